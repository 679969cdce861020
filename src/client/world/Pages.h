// Everything that stands in the world is drawn in one call, from a few large textures: the pages. A sheet of pictures
// is copied onto a page when it is first needed, and leaves it when nothing of it has been seen for a while.
#pragma once
#include "client/world/Sheets.h"
#include <array>
#include <bitset>
#include <deque>
#include <future>

class Pages {
public:
    static constexpr int Count = 5;    // pages beside that of the letters
    static constexpr int Wide = 2048;  // pixels
    // The last page takes only sheets that were shrunk in a crowd, and is half as high: 71 MB in all.
    static constexpr int High(std::size_t page) { return page == Count - 1 ? 960 : 1920; }
    static constexpr double Patience = 20;  // seconds after which a sheet that nobody saw leaves
    struct Lot {                            // the place of a sheet on the pages
        uint8_t page = 0;
        QPoint at;
        double scale = 1;  // less than 1: the sheet was shrunk, as a crowd left no room for all of it
        bool ready = false;
        QRectF Texels(const QRectF& place) const {  // the place of a frame on the page, whose sides are 1
            const double right = 1.0 / Wide, down = 1.0 / High(page);
            return {(at.x() + place.x() * scale) * right, (at.y() + place.y() * scale) * down,
                place.width() * scale * right, place.height() * scale * down};
        }
    };
    struct Load {  // a part of a sheet on its way to the graphics processor
        uint8_t page;
        QPoint at;
        QImage image;
        QRect part;
    };

    // The place of a sheet. The first call lets a thread read the file; nothing can be drawn from it before it is
    // `ready`.
    const Lot& Use(const Sheet& sheet);
    bool Reads() const;  // whether a sheet that somebody asked for is not ready yet
    // In a hurry, all sheets that were read go to the graphics processor at once; otherwise only as much as one frame
    // can send without a stutter.
    void NextFrame(double seconds, bool hurry);
    std::vector<Load> TakeLoads() { return std::exchange(_loads, {}); }
    std::bitset<Count> Used() const;  // the pages that hold at least one sheet
    std::size_t Bytes() const;
    void Lost();  // to be called when the graphics processor has lost all textures

private:
    struct Entry {
        std::future<QImage> reading;
        QImage image;    // kept until all of it was sent to the graphics processor
        int loaded = 0;  // rows of it that were sent
        QSize size;
        Lot lot;
        double used = 0;
        bool placed = false;
    };
    using Entries = std::unordered_map<const Sheet*, Entry>;
    void DropUnseen();
    void Settle(const Sheet& sheet, Entry& entry);
    void SendWaiting(bool hurry);
    // Finds room for a sheet among the first `most` pages: on those in use, or on an empty one.
    bool Place(Entry& entry, int most, bool empty);
    bool DropOldest(double before);
    Entries::iterator Drop(Entries::iterator each);
    Entries _entries;
    std::deque<const Sheet*> _waiting;  // sheets with a place whose picture was not sent completely
    std::vector<Load> _loads;
    double _time = 0, _before = 0;
};
