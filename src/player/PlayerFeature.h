#pragma once
#include "engine/base/Vector2.h"

class GameEntity;
class Monster;
struct CharacterSave;
struct DbAccount;
struct DbCharacter;

// What a feature of a character does at the turns of the character's life. Mixed into the component that holds the
// feature: the list of PlayerTemplate.cpp is the only other place that names it.
class PlayerFeature {
public:
    virtual ~PlayerFeature() = default;
    // Name, class, level and items are there.
    virtual void ServerLoad([[maybe_unused]] const DbCharacter& row, [[maybe_unused]] const DbAccount& account) {}
    virtual void ServerSave([[maybe_unused]] CharacterSave& save) const {}
    virtual void ServerStrikes([[maybe_unused]] GameEntity& target) {}
    virtual void ServerKilled([[maybe_unused]] const Monster& monster) {}  // it has had a share in that
    virtual void ServerWarped([[maybe_unused]] Vector2 place) {}
    virtual void ServerLeaves() {}  // for good; it is stored right afterwards
};
