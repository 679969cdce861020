#pragma once
#include "engine/base/Vector2.h"

class GameEntity;
class Monster;
struct CharacterSave;
struct DbAccount;
struct DbCharacter;

// Lets a feature act when its character is loaded, saved, strikes, kills, warps or leaves. The component that holds the
// feature derives from this class. Only PlayerTemplate.cpp names it: every character gets what stands there.
class PlayerFeature {
public:
    virtual ~PlayerFeature() = default;
    // Name, class, level and items are loaded already.
    virtual void ServerLoad([[maybe_unused]] const DbCharacter& row, [[maybe_unused]] const DbAccount& account) {}
    virtual void ServerSave([[maybe_unused]] CharacterSave& save) const {}
    virtual void ServerStrikes([[maybe_unused]] GameEntity& target) {}
    virtual void ServerKilled([[maybe_unused]] const Monster& monster) {}  // the character had a share in the kill
    virtual void ServerWarped([[maybe_unused]] Vector2 place) {}
    virtual void ServerLeaves() {}  // for good; it is stored right afterwards
};
