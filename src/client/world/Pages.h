// The large textures from which all that stands in the world is drawn in one call. Sheets are laid on them when they
// are first needed, and leave them when nothing of them has been seen for a while.
#pragma once
#include "client/world/Sheets.h"
#include <array>
#include <bitset>
#include <deque>
#include <future>

class Pages {
public:
    static constexpr int Count = 15, Side = 2048;  // places for pages, and one page more for letters
    static constexpr int Most = 5;                 // that there are at one time, of 17 MB each
    static constexpr double Patience = 20;         // seconds that a sheet stays unseen
    struct Lot {
        uint8_t page = 0;
        QPoint at;
        double scale = 1;  // less than 1 in a crowd that has no room otherwise
        bool ready = false;
        QRectF Texels(const QRectF& place) const {  // of a frame: the whole page is 1
            return {QPointF(at) / Side + place.topLeft() * (scale / Side), place.size() * (scale / Side)};
        }
    };
    struct Load {
        uint8_t page;
        QPoint at;
        QImage image;
        QRect part;
    };

    // Where a sheet lies. The first call sends a thread for it; until it is there, nothing can be drawn from it.
    const Lot& Use(const Sheet& sheet);
    bool Reads() const;  // something that was asked for is not there yet
    // In a hurry all that was read goes to the graphics processor at once, otherwise as much as a frame can bear.
    void NextFrame(double seconds, bool hurry);
    std::vector<Load> TakeLoads() { return std::exchange(_loads, {}); }
    std::bitset<Count> Used() const;  // pages on which something lies
    std::size_t Bytes() const;
    void Lost();  // the graphics processor forgot everything

private:
    struct Entry {
        std::future<QImage> reading;
        QImage image;    // until all of it is on the graphics processor
        int loaded = 0;  // rows of it
        QSize size;
        Lot lot;
        double used = 0;
        bool placed = false;
    };
    using Entries = std::unordered_map<const Sheet*, Entry>;
    void DropUnseen();
    void Settle(const Sheet& sheet, Entry& entry);
    void SendWaiting(bool hurry);
    bool Place(Entry& entry, int most);
    bool DropOldest();
    Entries::iterator Drop(Entries::iterator each);
    Entries _entries;
    std::deque<const Sheet*> _waiting;  // for their way to the graphics processor
    std::vector<Load> _loads;
    double _time = 0, _before = 0;
};
