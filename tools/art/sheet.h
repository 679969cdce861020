// What the game loads: pages of frames, a PNG and a list of the same name beside it. README.md describes the list.
#pragma once
#include "sprites.h"
#include <functional>

namespace art {

struct Frame {
    QString name;
    Sprite sprite;
};

struct PoseName {
    QString name;
    int count;
};

struct Sheet {
    double pixels = 1;                 // of the page for each sixty-fourth of a unit
    std::vector<PoseName> poses = {};  // the columns of an animated figure, from left to right
    int facings = 1;                   // its rows: down, up, left, right; or left, right
    std::vector<Frame> frames = {};
    bool rich = false;  // many things of many colours: saved with all of them
};

struct Entry {
    QString path;  // below content/sprites, without an ending
    std::function<Sheet()> paint;
};

const std::vector<Entry>& catalogue();
void save(const QString& path, Sheet sheet);

}  // namespace art
