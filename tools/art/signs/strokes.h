// What signs are made of, and the frames around them.
#pragma once
#include "items/items.h"
#include "sheet.h"
#include "signs/signs.h"

namespace art::signs {

struct Sign {
    const char* name;
    QColor ground;
    void (*paint)(Canvas&);
};

void thing(Canvas& c, const char* asset, double turn, double zoom, Point at = {});
void star(Canvas& c, Point at, double r, QColor colour, int points = 5);
void swish(Canvas& c, double r, double wide, double from, double sweep, QColor colour);
void bolt(Canvas& c, Point at, double size, QColor colour);
void flake(Canvas& c, Point at, double r, QColor colour);
void cross(Canvas& c, Point at, double r, QColor colour);
void shieldOf(Canvas& c, Point at, double r, QColor colour);
void shaftOf(Canvas& c, Point from, Point to, QColor wood, QColor tip);

const std::vector<Sign>& skills();

Sprite medal(const Sign& sign);  // a golden ring around an enamelled field, as the other buttons
Sprite plate(const Sign& sign);  // square, for what comes and goes: blue for help, red for harm
Sprite bare(const Sign& sign, double outline = 2);
template <class Painter> Sheet sheetOf(const std::vector<Sign>& signs, Painter paint) {
    Sheet sheet{.pixels = 2, .rich = true};
    for (const Sign& sign : signs) sheet.frames.push_back({sign.name, paint(sign)});
    return sheet;
}

}  // namespace art::signs
