#pragma once
#include "engine/base/Codec.h"
#include "foundation/GameConstants.h"
#include <array>

// What a creature does, as one of GameConstants::EntityStates. It changes often, and everybody near hears of it: so it
// is sent as one byte.
struct StateName {
    std::string_view name = GameConstants::EntityStates::Idle;
    operator std::string_view() const { return name; }
    void Encode(Writer& to) const { to.Raw(static_cast<uint8_t>(std::ranges::find(All, name) - All.begin())); }
    static StateName Decode(Reader& from) {
        const auto number = from.Raw<uint8_t>();
        if (number < All.size()) return {All[number]};
        from.Spoil("unknown state");
        return {};
    }
    friend bool operator==(const StateName&, const StateName&) = default;

private:
    static constexpr std::array All{GameConstants::EntityStates::Idle, GameConstants::EntityStates::Dead,
        GameConstants::EntityStates::Moving, GameConstants::EntityStates::Combat, GameConstants::EntityStates::Stunned,
        GameConstants::EntityStates::Casting, GameConstants::EntityStates::Player::Teleporting,
        GameConstants::EntityStates::Summon::RandomMoving, GameConstants::EntityStates::Summon::ChaseTarget,
        GameConstants::EntityStates::Summon::ReturnToOwner};
};
