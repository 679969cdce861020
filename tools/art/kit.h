// What creatures are made of: eyes, mouths, limbs, and the moment that a frame shows.
#pragma once
#include "palette.h"
#include "sheet.h"

namespace art {

// Creatures are painted looking left, standing on (0, 0), y downwards.
struct Act {
    double s = 0, c = 0;  // sine and cosine of the step, or of the breath where it stands
    double bob = 0;       // how far the body is lifted, negative: up
    double strike = 0;    // -1 drawn back, 1 the blow lands, 0 at rest
    double fall = 0;      // 0 stands, 1 lies
    bool walks = false;
    bool dead() const { return fall > 0; }
};

enum class Fall { Topple, Sink, Lie };  // small ones tip over, great ones sink down, four legs give way

struct Creature {
    const char* name;
    double reach, high;  // half width and height of the space it needs, in 64ths of a unit
    double shadow;
    void (*paint)(Canvas&, const Act&);
    Fall fall = Fall::Topple;
    double lunge = 7;  // how far the whole body goes with a blow
    double veil = 0;   // ghosts: how much their hem fades away
    double pixels = 1.25;
};

Sprite frame(const Creature& creature, int column, bool mirrored);
Sheet creatureSheet(const Creature& creature, int poses = 4);  // stand, walk, strike, fallen
const std::vector<Creature>& creatures();
std::vector<std::pair<QString, std::vector<Creature>>> creaturesByPlace();

void bead(Canvas& c, const Act& a, Point at, double r, double tall = 1.3);  // a dark, friendly eye
void glare(Canvas& c, const Act& a, Point at, double r, QColor iris, bool slit = false);
void spark(Canvas& c, const Act& a, Point at, double r, QColor light);  // an eye of light in a dark hole
void brow(Canvas& c, Point from, Point to, QColor colour, double wide = 2.6);
void mouth(Canvas& c, Point at, double half, double bend, QColor colour = pigment::wine);  // bend > 0 smiles
void teeth(Canvas& c, Point from, Point to, int count, double length);                     // length < 0: they point up
void spike(Canvas& c, Point base, Point tip, double wide, QColor colour = pigment::bone);
void scales(Canvas& c, const Path& hide, QColor colour, double size);
void stroke(Canvas& c, const Points& line, QColor colour, double wide);  // a drawn line
void rod(Canvas& c, Point from, Point to, double wide, QColor colour, double gloss = 0);
void leg(Canvas& c, Point hip, Point foot, double wide, QColor cloth, QColor shoe, double lift = 0);
void arm(
    Canvas& c, Point shoulder, Point hand, double wide, QColor sleeve, QColor skin, double bend = 3, double lift = 0);
void flameShape(Canvas& c, Point base, double wide, double tall, QColor colour, double sway);
void puff(Canvas& c, Point at, double r, QColor colour);  // smoke or dust: one cloud, never a heap of balls
void sword(
    Canvas& c, Point hand, double degrees, double length, QColor steel = pigment::steel, QColor hilt = pigment::gold);
Points moved(Points all, Point by, double scale = 1);

}  // namespace art
