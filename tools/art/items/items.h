// Every item, drawn once: as the icon in a bag and, for what one holds, as the thing in the hand.
#pragma once
#include "../kit.h"

namespace art {

// One look at the colours tells the tier: copper and wood, ice, the tower's old iron, the sea, the sun; relics are
// pale as salt or black.
namespace tier {
using namespace pigment;
inline const QColor copper = mix(canyon, brass, 0.3), iron1 = mix(steel, canyon, 0.13), frost = mix(ice, cyan, 0.12),
                    old = mix(steel, obsidian, 0.4), tide = mix(teal, steel, 0.35), pale = salt,
                    black = mix(obsidian, pigment::ink, 0.45);
}  // namespace tier

enum class Grip { None, Blade, Bow, Shield, Small };  // how it is held

struct Item {
    const char* asset;       // the name of its definition
    double turn;             // degrees, for the icon
    void (*paint)(Canvas&);  // what is held lies along +x, the hand around (0, 0)
    Grip grip = Grip::None;
};

const std::vector<Item>& items();
const Item& item(const char* asset);
std::vector<Item> weapons(), armour(), offhands(), tools(), goods();
Sprite icon(const Item& item);

// Strokes that many items share.
void gem(Canvas& c, Point at, double r, QColor colour);
void ring(Canvas& c, Point at, double rx, double ry, double wide, QColor colour);  // a hoop
void gear(Canvas& c, Point at, double r, QColor metal);
void stitches(Canvas& c, Point from, Point to, QColor thread, int count = 5);

}  // namespace art
