#pragma once
#include "engine/net/Synced.h"

class Player;

// The character's experience: a running total since level 1 of this rebirth. A level-up does not lower it.
class PlayerExperience : public NetworkBehaviour {
public:
    void Awake() override;
    int64_t Experience() const { return Current; }
    void Set(int64_t value) { Current = value; }
    void Add(int64_t value, bool fromKilling);  // and rises through as many levels as it reaches
    void Remove(int64_t value);                 // never below the start of the level
    int64_t ExperienceToLevel(bool isPrev) const;
    float Percent() const;  // the fraction of the level that is done
    std::string ClientGetExperienceProgress() const;
    void Change(int64_t old, int64_t now, bool asServer);

    SyncValue<int64_t, &PlayerExperience::Change> Current{this, SeenBy::Owner};

private:
    Player* _player = nullptr;
};
