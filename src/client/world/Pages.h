// The large textures from which all that stands in the world is drawn in one call. Sheets, which are as wide as a page, are laid on
// them one below the other when they are first needed, and those longest unseen make room.
#pragma once
#include "client/world/Sheets.h"
#include <array>
#include <future>

class Pages {
public:
    static constexpr int kCount = 15, kSide = 2048;     // and one page more for letters
    struct Lot { uint8_t page = 0; int top = 0; bool ready = false; };
    struct Load { uint8_t page; int top; QImage image; };

    // Where a sheet lies. The first call sends a thread for it; until it is there, nothing can be drawn from it.
    const Lot& Use(const Sheet& sheet);
    bool Reads() const;                                 // something that was asked for is not there yet
    void NextFrame();
    std::vector<Load> TakeLoads() { return std::exchange(loads_, {}); }     // to the graphics processor
    void Lost();                                        // it forgot everything

private:
    struct Entry {
        std::future<QImage> reading;
        Lot lot;
        long used = 0;
    };
    bool Place(const Sheet& sheet, Entry& entry);
    bool DropOldest();
    void Wait();
    void Settle(const Sheet& sheet, Entry& entry);
    std::unordered_map<const Sheet*, Entry> entries_;
    std::vector<Load> loads_;
    long frame_ = 0;
};
