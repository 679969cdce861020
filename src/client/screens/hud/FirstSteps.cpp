#include "client/screens/hud/FirstSteps.h"

#include "client/screens/Screens.h"
#include "client/screens/hud/SmallMap.h"
#include "engine/net/NetworkTime.h"
#include "player/Player.h"
#include "skills/PlayerSkills.h"
#include "view/Hints.h"
#include "view/WorldView.h"

constexpr float Sight = 16;     // units: who is farther away has left the person whom he should see
constexpr float OnTheWay = 20;  // units nearer to where the arrow leads: whoever has come so far follows it
constexpr int InTown = 1;       // seconds between two hints for who has nothing to do there: he is about to leave

void FirstSteps::Begin() {
    _told.clear();
    _aim = nullptr;
    _chosen.reset();
    _lastWord = -LongAgo;
}

void FirstSteps::Advise(const Player& player) {
    const auto& map = _all.GetWorld().Of<WorldView>().map;
    if (!map || map->map != MapType::Loren || player.IsDead()) return;
    FollowUp(player);
    if (_all.IsBlocked()) return;  // a hint would wait until the window closes, and could have lost its reason by then
    // What leads somewhere can be told again when the player has got on, or does not know what to do.
    const int stage =
        4 * player.CurrentLevel() + 2 * !player.Get<PlayerSkills>()->_skills.empty() + !player._contracts.empty();
    const bool idle = player.InSafeSonze() && !_aim, isLost = idle && Silence() >= LongAgo;
    const GameEntity* foe = player.Target();
    const bool fights = foe && !foe->IsDead() && foe->HpPercent() < 1;  // nobody follows an arrow out of a fight
    for (const Step& step : Step::All()) {
        const auto found = _told.find(&step);
        const Told* told = found == _told.end() || isLost ? nullptr : &found->second;
        const int pause = idle ? std::min(step.pause, InTown) : step.pause;
        const bool again = told && told->waitsForTown && player.InSafeSonze();
        if ((told && told->stage == stage && !again) || Silence() < pause) continue;
        const Advice advice = step.find(player, _all);
        const bool isNew = !told || step.weight > Step::Light || told->advice.text != advice.text;
        if (advice.place && fights) continue;
        if (advice.text.empty() || !isNew || (advice.place ? !MayLead(step) : !HintOnce(step.key, advice.text)))
            continue;
        _told[&step] = {stage, advice};
        _lastWord = NetworkTime::Time();
        if (advice.place) Lead(step, advice);
        return;
    }
}

double FirstSteps::Silence() const { return NetworkTime::Time() - _lastWord; }

// Takes back what has lost its reason, and sees whether the player has got where the arrow led.
void FirstSteps::FollowUp(const Player& player) {
    auto& map = _all.Get<SmallMap>();
    for (auto& [step, told] : _told) {
        if (!told.isOpen) continue;
        // Whoever stands at the place and hears something else by now has done what he came for.
        const std::string now = step->find(player, _all).text;
        const bool isThere = told.advice.place && Distance(*told.advice.place, player.Position()) < told.advice.near;
        if (!now.empty() && (now == told.advice.text || !isThere)) continue;
        told.isOpen = false;
        _all.GetWorld().Of<Hints>().OnOutdated(told.advice.text);
        if (step == _aim && map.sought == told.advice.place) map.sought.reset();
    }
    if (!_aim) return;
    auto& [stage, advice, isOpen, waitsForTown] = _told[_aim];
    const float left = Distance(*advice.place, player.Position());
    const bool follows = left < _left - OnTheWay;
    if (follows) _lastWord = NetworkTime::Time();
    if (follows || left > _left) _left = left;
    const bool isThere = !map.sought && isOpen && left < Sight;
    if ((isThere || map.sought == advice.place) && Silence() < LongAgo) return;
    // It waits if the player goes elsewhere first. The first skill is worth another word.
    const bool turnsAway = map.sought && map.isChosen;
    if (turnsAway || (_aim->weight == Step::Skill && isOpen)) Postpone(*_aim);
    else waitsForTown = isOpen && _aim->weight == Step::Contract;
    if (!turnsAway) map.sought.reset();
    if (!map.sought && _chosen) {
        map.LeadTo(*_chosen);
        map.isChosen = true;
    }
    _chosen.reset();
    _aim = nullptr;
}

// It will be told again.
void FirstSteps::Postpone(const Step& step) {
    _all.GetWorld().Of<Hints>().OnOutdated(_told[&step].advice.text);
    _told.erase(&step);
}

bool FirstSteps::MayLead(const Step& step) const {
    const auto& map = _all.Get<SmallMap>();
    if (map.sought && map.isChosen) return step.weight > Step::Choice;
    return !_aim || step.weight > _aim->weight;
}

void FirstSteps::Lead(const Step& step, const Advice& advice) {
    auto& map = _all.Get<SmallMap>();
    if (map.sought && map.isChosen) _chosen = map.LastAim();
    if (_aim) Postpone(*_aim);
    _aim = &step;
    _left = 0;
    _all.GetWorld().Of<Hints>().OnHint(advice.text);
    map.LeadTo({*advice.place, advice.near, advice.name, advice.text});
}
