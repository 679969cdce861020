#pragma once
#include "engine/net/Synced.h"

class Player;

// A character's experience, counted from level 1 of the current rebirth. It is a running total: a gained level does not
// reset it.
class PlayerExperience : public NetworkBehaviour {
public:
    void Awake() override;
    int64_t Experience() const { return Current; }
    void Set(int64_t value) { Current = value; }
    void Add(int64_t value, bool fromKilling);  // can gain several levels at once
    void Remove(int64_t value);                 // but never below the start of the current level
    int64_t ExperienceToLevel(bool isPrev) const;
    float Percent() const;  // progress within the current level, 0 to 1
    std::string ClientGetExperienceProgress() const;
    void Change(int64_t old, int64_t now, bool asServer);

    SyncValue<int64_t, &PlayerExperience::Change> Current{this, SeenBy::Owner};

private:
    Player* _player = nullptr;
};
