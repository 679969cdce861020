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
        if (++guild.level == 3) {
            guild.contractPoints = 1;
            guild.lastContractPointsUpdate = GuildHelper::Today();
        }
    }
    ShowFigures(guild);
}

// It leaves the member and reaches the guild in one step of the database. Until then nobody can spend it, and no other
// write of the guild holds it.
Routine GuildSystem::Deposit(Player& member, int32_t amount) {
    const GameGuild* guild = GuildOf(member.Nickname());
    if (!guild || amount < 1) co_return;
    const int32_t id = guild->id;  // it may be dissolved meanwhile
    const Player::Exchange payment{
        .pays = amount,
        .also = [=](DbConnection& connection) { DbGuildRepository::AddCoins(connection, id, amount); },
    };
    if (!co_await member.ServerExchange(payment)) co_return;
    if (GameGuild* paid = Find(id)) {
        paid->coins += amount;
        paid->writtenCoins += amount;
        ShowFigures(*paid);
    }
}

// One that runs is never replaced: a second tap would pay twice.
void GuildSystem::ActivateBlessing(GameGuild& guild, BlessingType type, int level) {
    if (type > BlessingType::Coins || type < BlessingType::EXP || level < 1 ||
        level > GuildHelper::GetMaxBlessingLevelAvailable(type, guild.level)) {
        return;
    }
    const int cost = GuildHelper::GetBlessingCost(level);
    const auto running = guild.blessings.find(type);
    if (guild.coins < cost || (running != guild.blessings.end() && GuildHelper::IsActive(running->second))) return;
    guild.coins -= cost;
    guild.blessings[type] = {type, static_cast<uint8_t>(level),
        UtcTicks::Now() + GuildHelper::GetBlessingDurationInHours(level) * 3600 * UtcTicks::PerSecond};
    ShowFigures(guild);
}
