#pragma once
#include "model/GuildRecords.h"
#include <map>
#include <optional>
#include <string>
#include <vector>

// A guild as the server knows it.
struct GameGuild {
    // In the order in which they came; who changes ranks with another changes places too.
    std::vector<GameGuildMember> members;
    GameGuildIcon icon;
    bool isCastleOwner = false;
    int32_t id = 0;
    std::string name;
    uint8_t level = 1;
    int64_t experience = 0;    // towards the next level
    int64_t coins = 0;         // its treasury
    int64_t writtenCoins = 0;  // what of it the tables were told
    std::string notice;
    uint8_t contractPoints = 0;
    uint8_t unlockedDimensionPortals = 0;  // of its castle
    // The day until which points were given, in ticks; 0: never.
    int64_t lastContractPointsUpdate = 0;
    std::map<BlessingType, GameGuildBlessing> blessings;        // also those that are over
    std::vector<GameAvailableGuildContract> avaiableContracts;  // on offer
    std::vector<GameGuildContract> contracts;
    int64_t lastContractsRefresh = 0;  // of the offers, in ticks

    GameGuildMember* GetMember(std::string_view name) {
        const auto found = std::ranges::find(members, name, &GameGuildMember::name);
        return found == members.end() ? nullptr : &*found;
    }
};
