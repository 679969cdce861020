#pragma once
#include "model/GuildRecords.h"
#include <map>
#include <optional>
#include <string>
#include <vector>

// A guild as the server knows it.
struct GameGuild {
    // In the order in which they joined. Two members who exchange their ranks also exchange their places.
    std::vector<GameGuildMember> members;
    GameGuildIcon icon;
    bool isCastleOwner = false;
    int32_t id = 0;
    std::string name;
    uint8_t level = 1;
    int64_t experience = 0;    // since the last level
    int64_t coins = 0;         // its treasury
    int64_t writtenCoins = 0;  // how many of these coins the database already has
    std::string notice;
    uint8_t contractPoints = 0;
    uint8_t unlockedDimensionPortals = 0;  // portals that it can have open at once in the castle
    // Contract points have been given up to this day, in UtcTicks; 0: never.
    int64_t lastContractPointsUpdate = 0;
    std::map<BlessingType, GameGuildBlessing> blessings;        // may also hold some that have ended
    std::vector<GameAvailableGuildContract> avaiableContracts;  // on offer
    std::vector<GameGuildContract> contracts;
    int64_t lastContractsRefresh = 0;  // when the offers were drawn, in UtcTicks

    GameGuildMember* GetMember(std::string_view name) {
        const auto found = std::ranges::find(members, name, &GameGuildMember::name);
        return found == members.end() ? nullptr : &*found;
    }
};
