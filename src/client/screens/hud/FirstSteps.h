#pragma once
#include "engine/base/Vector2.h"
#include <map>
#include <optional>
#include <string>

class Player;
class Screens;
struct NeutralNpcPlacement;

// Tells a newcomer what can be done next, as soon as it can be done, and lets the small map's pointer lead there.
class FirstSteps {
public:
    explicit FirstSteps(Screens& all) : _all(all) {}
    void Begin() { _told.clear(); }  // with another character
    void Advise(const Player& player);
    // Who teaches the first skill of the player's class, for how much, and who pays for finds.
    static std::string WayToFirstSkill(const Player& player);

private:
    // Once to each account. `place`: where the pointer leads, until the player is that near.
    void Tell(const std::string& key, const std::string& text, std::optional<Vector2> place = {}, float near = 0);
    void Tell(const std::string& key, const std::string& text, const NeutralNpcPlacement& person);
    void Outdate(std::initializer_list<const char*> keys);  // takes back what was told, and its arrow
    void TellAboutHunts(const Player& player);
    bool SendToTown(const Player& player);
    void TellAboutUpgrades(const Player& player);
    void TellAboutThings(const Player& player);
    void TellAboutCrafts(const Player& player);
    Screens& _all;
    struct Advice {
        std::string text;
        std::optional<Vector2> place;
    };
    std::map<std::string, Advice> _told;  // since the character came into the world
};
