// The game's pictures. They come in sheets, each of which is one file with many frames; tools/art/README.md describes
// how they are painted and packed.
#pragma once
#include <QImage>
#include <QRectF>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

inline constexpr int Unit = 64;  // pixels in a painted picture for one unit of the world

struct Frame {
    QRectF place;      // pixels on its sheet
    QRectF box;        // units around the point that stands on the ground
    float shadow = 0;  // half the width of its shadow in units; negative: the long shadow of a building
};

struct Pose {  // frames that follow each other; of a figure, the columns in each facing's row
    int first = 0, count = 0;
};

struct Sheet {
    std::string path;  // below content/sprites, without an ending
    QSize size;
    // The directions in which a figure is painted. 4: down, up, left, right; 2: left, right; 1: it is not a figure.
    int facings = 1, columns = 1;
    // Draw: shooting with a bow; hover and glide: standing and walking with wings; beat: the wings themselves.
    Pose stand, walk, strike, draw, fallen, hover, glide, beat;
    std::vector<Frame> frames;
    std::unordered_map<std::string, Pose> names;  // "tuft_3" is one frame, "tuft" all of them

    const Pose* Run(const std::string& name) const;
    const Frame* Find(const std::string& name) const;  // the first frame of that name
    QImage Read() const;  // can be called by any thread, even before the application object exists
};

// The lists of all sheets are read at the first call.
const Sheet* FindSheet(const std::string& path);
// Divides "effects:Cut" into the names of sheet and frame; without a colon the frame is empty.
std::pair<std::string, std::string> SplitLook(const std::string& look);
// Finds "people/male_1:male_1_0". A folder can stand in place of the sheet: then all sheets in it are searched.
std::pair<const Sheet*, const Frame*> FindFrame(const std::string& look);
