// Letters for names and numbers over the world. Each is painted when it is first needed, with the dark rim
// that keeps it readable.
#pragma once
#include <QFont>
#include <QImage>
#include <QRectF>
#include <vector>

struct Letter {  // box and advance in pixels; the base line is at 0
    QRectF texels, box;
    float advance;
};

class Letters {
public:
    static constexpr int Wide = 1024, High = 640, Disc = 128;
    Letters();
    void Use(int pixels);  // repaints the page when the size of the screen has changed
    const Letter& Of(QChar c) { return _letters[_index[c.unicode()] ? _index[c.unicode()] : Add(c)]; }
    float Width(const QString& words);
    QImage page;
    QRectF plain, disc, glow;  // a white spot, for bars; a white disc, for marks on the ground; a soft one, for light
    bool changed = true;

private:
    uint16_t Add(QChar c);
    QFont _font;
    std::vector<uint16_t> _index;
    std::vector<Letter> _letters;
    QPoint _next;
};
