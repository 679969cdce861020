#pragma once
#include "entities/Energy.h"
#include <optional>

class Player;

// A character's pools: their maxima and rates follow from class, equipment, masteries and buffs at every reading.
class PlayerHealth : public Health {
public:
    void Awake() override;
    int Max() const override { return MaxWithCustomLevel(); }
    int MaxWithCustomLevel(std::optional<int> level = {}) const;  // as the character would have at another level
    float RecoveryRate() const override;

private:
    Player* _player = nullptr;
};

class PlayerMana : public Energy {
public:
    void Awake() override;
    int Max() const override;
    float RecoveryRate() const override;

private:
    Player* _player = nullptr;
};

// Preservation points take over part of some damage.
class PlayerPreservation : public Energy {
public:
    void Awake() override;
    int Max() const override;
    float RecoveryRate() const override;  // none in a fight
private:
    Player* _player = nullptr;
};
