// What those who serve wear and hold. Each is known by its dress, from across the square.
#pragma once
#include "people.h"

namespace art {

void apron(Doll& d, QColor colour, double hem = -14);
void spectacles(Doll& d, QColor rim, QColor lens = pigment::glass);
void brows(Doll& d, QColor colour, double wide = 5);
void moustache(Doll& d, QColor colour);
// Hand 0: right, 1: left.
void inHand(Doll& d, int hand, const char* asset, double degrees, double zoom, Point by = {});
void collar(Doll& d, QColor fur, double w = 15);

using Folk = std::vector<std::pair<QString, Look>>;
Folk lorenMarket(), lorenGuild(), frigidiaFolk(), towerFolk(), atlantisFolk(), tarkanFolk(), castleFolk();
// Hair.
inline const QColor grey = mix(pigment::steel, pigment::white, 0.35), raven{0x3a, 0x2c, 0x48},
                    chestnut{0x8a, 0x4a, 0x2c}, ginger{0xc9, 0x57, 0x2b}, blond{0xf2, 0xd3, 0x7c};

}  // namespace art
