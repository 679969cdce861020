#include "foundation/GameConstants.h"
#include "foundation/UtcTicks.h"
#include "persistence/repositories/Guilds.h"
#include "player/Player.h"
#include "social/guild/GuildHelper.h"
#include "social/guild/GuildSystem.h"

// One level at a time, and what was too much is dropped.
void GuildSystem::AddExperience(GameGuild& guild, int64_t value) {
    guild.experience += value;
    const int64_t need = GuildHelper::GetRequiredXpToLevelUp(guild.level + 1);
    if (need && guild.experience > need) {
        guild.experience = 0;
        if (++guild.level == 3) guild.contractPoints = 1, guild.lastContractPointsUpdate = GuildHelper::Today();
    }
    ShowFigures(guild);
}

// It leaves the member and reaches the guild in one step, in the tables too. One after another: what is refused must not be in the sum that
// the next one stores. Who leaves the world in the middle holds up nobody.
Routine GuildSystem::Deposit(Player& member, int32_t amount) {
    GameGuild* guild = GuildOf(member.Nickname());
    for (; guild && _payers[guild->id]; guild = GuildOf(member.Nickname())) co_await NextFrame{};
    if (!guild || amount < 1 || !member.ServerPay(amount)) co_return;
    guild->coins += amount;
    ShowFigures(*guild);
    const int32_t id = guild->id;                       // it may be dissolved meanwhile
    _payers[id] = &member;
    const auto guilds = std::make_shared<const std::vector<StoredGuild>>(TakeUnsaved({id}));
    const auto write = [guilds](DbConnection& connection) { DbGuildRepository::Write(connection, *guilds); };
    const bool isStored = co_await member.ServerSaveWith(write);
    _payers.erase(id);
    if (isStored) co_return;
    member.ServerAddCoins(amount);
    for (const StoredGuild& each : *guilds) _membersUnsaved.insert(each.Row.Id), _castleUnsaved |= each.Castle.has_value();
    if (GameGuild* still = Find(id)) still->coins -= amount, ShowFigures(*still);       // if it has spent them already, it owes them
}

// One that runs is never replaced: a second tap would pay twice.
void GuildSystem::ActivateBlessing(GameGuild& guild, BlessingType type, int level) {
    if (type > BlessingType::Coins || type < BlessingType::EXP || level < 1 || level > GuildHelper::GetMaxBlessingLevelAvailable(type, guild.level)) return;
    const int cost = GuildHelper::GetBlessingCost(level);
    const auto running = guild.blessings.find(type);
    if (guild.coins < cost || (running != guild.blessings.end() && GuildHelper::IsActive(running->second))) return;
    guild.coins -= cost;
    guild.blessings[type] = {type, static_cast<uint8_t>(level), UtcTicks::Now() + GuildHelper::GetBlessingDurationInHours(level) * 3600 * UtcTicks::PerSecond};
    ShowFigures(guild);
}
