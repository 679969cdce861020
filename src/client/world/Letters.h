// Letters for names and numbers over the world. Each is painted when it is first needed, with the dark rim that keeps it readable.
#pragma once
#include <QFont>
#include <QImage>
#include <QRectF>
#include <vector>

struct Letter { QRectF texels, box; float advance; };   // box and advance in pixels; the base line is at 0

class Letters {
public:
    static constexpr int kWide = 1024, kHigh = 640, kDisc = 128;
    Letters();
    void Use(int pixels);                   // repaints the page when the size of the screen has changed
    const Letter& Of(QChar c) { return letters_[index_[c.unicode()] ? index_[c.unicode()] : Add(c)]; }
    float Width(const QString& words);
    QImage page;
    QRectF plain, disc, glow;               // a white spot, for bars; a white disc, for marks on the ground; a soft one, for light
    bool changed = true;

private:
    uint16_t Add(QChar c);
    QFont font_;
    std::vector<uint16_t> index_;
    std::vector<Letter> letters_;
    QPoint next_;
};
