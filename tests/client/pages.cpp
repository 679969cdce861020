/*
 * Checks how sheets are loaded, released when unused and kept within a memory limit. A sheet
 * counts as seen in a frame when Use is called for it after NextFrame, and Show repeats such
 * frames until all the given sheets are ready.
 */
#include "client/world/Pages.h"
#include "support/SheetsIn.h"
#include <gmock/gmock.h>
#include <thread>

namespace {

// Frames in which these are seen, until all of them can be drawn.
void Show(Pages& pages, const std::vector<const Sheet*>& seen) {
    // Gives up after 15000 frames, at least 15 seconds given the sleep of a millisecond in each.
    for (int frame = 0; frame < 15000; ++frame) {
        pages.NextFrame(0.001, false);
        pages.TakeLoads();
        bool ready = true;
        // The &= calls Use for every sheet even after one wasn't ready, so all of them count as
        // seen.
        for (const Sheet* sheet : seen) ready &= pages.Use(*sheet).ready;
        if (ready) return;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ADD_FAILURE() << "not everything was loaded";
}

std::vector<const Sheet*> Sheets(std::initializer_list<const char*> folders) {
    std::vector<const Sheet*> all;
    for (const char* folder : folders)
        for (const std::string& name : SheetsIn(folder)) all.push_back(FindSheet(name));
    return all;
}

}  // namespace

TEST(Pages, WhatIsOutOfSightIsReleasedAndReturns) {
    Pages pages;
    const Sheet *person = FindSheet("people/male_1"), *monster = FindSheet("monsters/AngryPuddle");
    Show(pages, {person, monster});
    // Time passes in small steps to a second beyond Patience, and only the person is used on the
    // way.
    for (double passed = 0; passed < Pages::Patience + 1; passed += 0.1) {
        pages.NextFrame(0.1, false);
        pages.Use(*person);
    }
    EXPECT_TRUE(pages.Use(*person).ready);
    EXPECT_FALSE(pages.Use(*monster).ready) << "it was released";
    Show(pages, {person, monster});
    // Nothing is used in these two frames, so no bytes may remain.
    pages.NextFrame(Pages::Patience + 1, false);
    pages.NextFrame(0.1, false);
    EXPECT_EQ(pages.Bytes(), 0u);
}

TEST(Pages, ACrowdOfAllLooksFitsIntoWhatAPhoneHas) {
    Pages pages;
    const std::vector<const Sheet*> crowd = Sheets({"people", "held", "wings", "pets"});
    Show(pages, crowd);
    EXPECT_LE(pages.Bytes(), 71'000'000u);
    const auto sharp = std::ranges::count_if(crowd, [&](const Sheet* sheet) { return pages.Use(*sheet).scale == 1; });
    // More than half must keep scale 1: of 100 sheets, at least 51.
    EXPECT_GT(sharp * 2, std::ssize(crowd)) << "only the last come at half their size";
}
