// A picture with all letters that names and numbers in the world are written with. Each letter is painted when it is
// first needed, with a dark rim that keeps it readable on any ground.
#pragma once
#include <QFont>
#include <QImage>
#include <QRectF>
#include <vector>

struct Letter {  // box and advance in pixels from the start of the base line
    QRectF texels, box;
    float advance;
};

class Letters {
public:
    static constexpr int Wide = 1024, High = 640, Disc = 128;
    Letters();
    void Use(int pixels);  // sets the height of the letters; another one than before repaints the page
    const Letter& Of(QChar c) { return _letters[_index[c.unicode()] ? _index[c.unicode()] : Add(c)]; }
    float Width(const QString& words);
    QImage page;
    // Shapes on the same page: a white spot for bars, a disc for shadows, and a soft disc for light.
    QRectF plain, disc, glow;
    bool changed = true;  // since the page was last sent to the graphics processor

private:
    uint16_t Add(QChar c);
    QFont _font;
    std::vector<uint16_t> _index;
    std::vector<Letter> _letters;
    QPoint _next;
};
