#pragma once
#include "crowd/Bot.h"
#include <list>

struct CrowdPlan {
    LinkAddress server{};
    int first = 0, count = 100;                         // numbers of the bots; Recruits::NameOf gives their names
    int company = 5;                                    // how many walk together
    int comeInOneFrame = 20;                            // how many start their link in each frame
    int framesASecond = 20;
    BotPlan each{};                                     // but for the name
};

// Many bots in one thread.
class Crowd {
public:
    Crowd(CrowdPlan plan, Deeds& deeds);
    void Frame();                                       // of all, as long as the plan says
    [[noreturn]] void Run();

private:
    const CrowdPlan plan_;
    Deeds& deeds_;
    Ways ways_;
    std::vector<Company> companies_;
    std::list<Bot> bots_;
};
