#pragma once
#include "crowd/habits/Mind.h"
#include <list>

struct CrowdPlan {
    LinkAddress server{};
    int first = 0, count = 100;  // numbers of the bots; Recruits::NameOf gives their names
    int company = 5;             // how many walk together
    int comeInOneFrame = 20;     // how many start their link in each frame
    int framesASecond = 20;      // a divisor of 20: as often the bots answer the server
    BotPlan each{};              // but for the name
};

// Many bots in one thread.
class Crowd {
public:
    Crowd(CrowdPlan plan, Deeds& deeds);
    void Tick();  // 20 a second; each bot has its frame in every one or in every so many
    [[noreturn]] void Run();

private:
    const CrowdPlan _plan;
    Deeds& _deeds;
    Ways& _ways = Ways::OfProcess();
    std::vector<Company> _companies;
    std::list<Bot> _bots;
    int _tick = 0;
};
