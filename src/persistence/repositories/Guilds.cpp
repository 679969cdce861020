#include "persistence/repositories/Guilds.h"

namespace {
using Context = MySqlDataContext;

DbParameters ById(int32_t id) { return {{"id", int64_t{id}}}; }
}

Later<std::optional<DbGuild>> DbGuildRepository::GetById(int32_t id) {
    return Context::Instance().Read(Context::Everything, [id](DbConnection& connection) {
        return Db::SelectOne<DbGuild>(connection, Db::From<DbGuild>("where Id = @id"), ById(id));
    });
}

Later<bool> DbGuildRepository::GuildExistsWithName(std::string name) {
    return Context::Instance().Read(Context::Everything, [name = std::move(name)](DbConnection& connection) {
        return !connection.Run("select id from guilds where Name = @name;", {{"name", name}}).rows.empty();
    });
}

Later<bool> DbGuildRepository::Save(DbGuild guild, std::vector<GameGuildContract> contracts, std::vector<GameGuildMember> members) {
    return Context::Instance().Write({}, [guild = std::move(guild), contracts = std::move(contracts), members = std::move(members)](DbConnection& connection) {
        const bool exists = Db::Update(connection, guild);
        for (const GameGuildContract& each : contracts) {
            DbGuildContract row;
            row.Id = each.dbId;
            row.Progress = each.progress;
            Db::Update(connection, row);
        }
        for (const GameGuildMember& each : members) {
            DbGuildMember row;
            row.Id = each.dbId;
            row.GuildRank = each.rank;
            Db::Update(connection, row);
        }
        return exists;
    }, false);
}

Later<std::pair<int32_t, int32_t>> DbGuildRepository::CreateWithMaster(DbGuild guild, std::string founder) {
    return Context::Instance().Write({}, [guild = std::move(guild), founder = std::move(founder)](DbConnection& connection) {
        DbGuildMember master;
        master.CharacterName = founder;
        master.GuildRank = GameGuildRank::Master;
        if (!connection.Run("select Id from guild_members where CharacterName = @name", {{"name", founder}}).rows.empty()) return std::pair(0, 0);
        master.GuildId = Db::Insert(connection, guild);
        return master.GuildId ? std::pair(master.GuildId, Db::Insert(connection, master)) : std::pair(0, 0);
    });
}

Later<std::vector<GameGuildContract>> DbGuildContractRepository::Get(int32_t guildId) {
    return Context::Instance().Read(Context::Everything, [guildId](DbConnection& connection) {
        std::vector<GameGuildContract> contracts;
        for (const auto& row : Db::Select<DbGuildContract>(connection, Db::From<DbGuildContract>("where GuildId = @id;"), ById(guildId)))
            contracts.push_back({row.QuestType, row.Tier, 0, row.Count, row.Metadata, row.Id, row.Progress.value_or(0), 0});
        return contracts;
    });
}

Later<std::vector<GameGuildMember>> DbGuildMemberRepository::GetGuildMembers(int32_t guildId) {
    return Context::Instance().Read(Context::Everything, [guildId](DbConnection& connection) {
        std::vector<GameGuildMember> members;
        for (const auto& row : Db::Select<DbGuildMember>(connection, Db::From<DbGuildMember>("where GuildId = @id;"), ById(guildId))) {
            GameGuildMember& member = members.emplace_back();
            member.name = row.CharacterName;
            member.rank = row.GuildRank;
            member.dbId = row.Id;
        }
        return members;
    });
}

Later<std::optional<DbCastleStatus>> DbCastleStatusRepository::GetLastStatus() {
    return Context::Instance().Read(Context::Everything, [](DbConnection& connection) {
        return Db::SelectOne<DbCastleStatus>(connection, Db::From<DbCastleStatus>("order by DateCreate desc, Id desc limit 1"));
    });
}
