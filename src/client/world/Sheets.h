// The pictures of the world: sheets of frames, each painted, packed and loaded as a whole.
// tools/art/README.md describes them.
#pragma once
#include <QImage>
#include <QRectF>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

inline constexpr int Unit = 64;  // painted pixels of one unit

struct Frame {
    QRectF place;      // pixels on its sheet
    QRectF box;        // units around the point that stands on the ground
    float shadow = 0;  // half width in units; negative: a building
};

struct Pose {  // columns of an animated figure, or frames that follow each other
    int first = 0, count = 0;
};

struct Sheet {
    std::string path;  // below content/sprites, without an ending
    QSize size;
    // 4: down, up, left, right; 2: left, right; 1: not a figure.
    int facings = 1, columns = 1;
    // Draw: a bow; hover and glide: with wings; beat: the wings.
    Pose stand, walk, strike, draw, fallen, hover, glide, beat;
    std::vector<Frame> frames;
    std::unordered_map<std::string, Pose> names;  // "tuft_3" is one frame, "tuft" all of them

    const Pose* Run(const std::string& name) const;
    const Frame* Find(const std::string& name) const;  // the first of that name
    QImage Read() const;                               // any thread, even before the application object exists
};

// The lists of all sheets are read at the first call.
const Sheet* FindSheet(const std::string& path);
// The sheet and the frame of "effects:Cut"; without a colon no frame is named.
std::pair<std::string, std::string> SplitLook(const std::string& look);
// "people/male_1:male_1_0"; with a folder in place of the sheet, whichever of its sheets has a frame of that name.
std::pair<const Sheet*, const Frame*> FindFrame(const std::string& look);
