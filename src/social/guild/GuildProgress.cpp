#include "foundation/GameConstants.h"
#include "foundation/UtcTicks.h"
#include "persistence/repositories/Guilds.h"
#include "player/Player.h"
#include "social/guild/GuildHelper.h"
#include "social/guild/GuildSystem.h"

// A guild gains one level at a time; experience beyond that level is lost.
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

// The database takes the coins from the member and adds them to the guild in one transaction. The guild's coins in
// memory change only afterwards, so nobody can spend them before, and no other write of the guild includes them.
Routine GuildSystem::Deposit(Player& member, int32_t amount) {
    const GameGuild* guild = GuildOf(member.Nickname());
    if (!guild || amount < 1) co_return;
    const int32_t id = guild->id;  // the guild may be dissolved while this waits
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

// A running blessing is never replaced: a second tap would pay twice.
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
