/*
 * Loads guilds, their contracts and their members into StoredGuild copies, and writes such copies
 * back within a transaction of the caller. Member rows are matched by character name and kept
 * while the member stays, contracts are replaced as a whole, and coins are added as a difference.
 * The castle's state lives in a history of rows of which the newest counts, so both the guild
 * write and the siege update start by reading that row. Refusals are thrown as DatabaseError, so
 * that the caller's whole transaction fails with them.
 */
#include "persistence/repositories/Guilds.h"
#include <map>

using Context = MySqlDataContext;

// Joins the three tables in memory through a map by guild id, so the result is ordered by that id.
// Contracts and members whose guild has no row are skipped.
Later<std::vector<StoredGuild>> DbGuildRepository::GetAll() {
    return Context::Instance().Read(Context::Everything, [](DbConnection& connection) {
        std::map<int32_t, StoredGuild> guilds;
        for (DbGuild& row : Db::Select<DbGuild>(connection, Db::From<DbGuild>())) {
            StoredGuild& guild = guilds[row.Id];
            guild.Row = std::move(row);
            // The list must exist before members are appended below. A guild without member rows
            // keeps an empty list, which Write takes as dissolved, and not as unchanged.
            guild.Members.emplace();
        }
        for (const auto& row : Db::Select<DbGuildContract>(connection, Db::From<DbGuildContract>("order by Id"))) {
            if (const auto guild = guilds.find(row.GuildId); guild != guilds.end())
                guild->second.Contracts.push_back(
                    {row.QuestType, row.Tier, 0, row.Count, row.Metadata, row.Id, row.Progress.value_or(0)});
        }
        for (const auto& row : Db::Select<DbGuildMember>(connection, Db::From<DbGuildMember>("order by Id"))) {
            const auto guild = guilds.find(row.GuildId);
            if (guild == guilds.end()) continue;
            GameGuildMember& member = guild->second.Members->emplace_back();
            member.name = row.CharacterName;
            member.rank = row.GuildRank;
        }
        std::vector<StoredGuild> all;
        for (auto& [id, guild] : guilds) all.push_back(std::move(guild));
        return all;
    });
}

Later<bool> DbGuildRepository::GuildExistsWithName(std::string name) {
    return Context::Instance().Read(Context::Everything, [name = std::move(name)](DbConnection& connection) {
        return !connection.Run("select id from guilds where Name = @name;", {{"name", name}}).rows.empty();
    });
}

// The newest row is the castle's. Each siege that is won gets a row of its own, so that the older ones tell who had it
// before.
static std::optional<DbCastleStatus> LastStatus(DbConnection& connection) {
    return Db::SelectOne<DbCastleStatus>(
        connection, Db::From<DbCastleStatus>("order by DateCreate desc, Id desc limit 1"));
}
// Updates the newest row while the same guild holds the castle, and inserts one for a new owner, a
// won siege or an empty table. The Id that comes in with `status` doesn't choose the row.
static void WriteCastle(DbConnection& connection, DbCastleStatus status) {
    const auto last = LastStatus(connection);
    // A win shows as a change of sign: with 500 stored and -500 coming in, the owner has held out
    // and gets a new row. The next write finds -500 stored, and so updates that row.
    const bool won = last && last->SiegeStart > 0 && status.SiegeStart < 0;
    if (last && last->GuildId == status.GuildId && !won) {
        status.Id = last->Id;
        Db::Update(connection, status);
    } else {
        Db::Insert(connection, status);
    }
}

// A member's row stays as long as he does, because its date tells when he joined.
static std::map<std::string, DbGuildMember> Staying(DbConnection& connection, const StoredGuild& guild) {
    // Deletes the rows of those who are no longer in the list and returns the others by name. The
    // list must be set; an empty one removes all members, which is how a dissolved guild loses
    // them.
    std::map<std::string, DbGuildMember> staying;
    for (DbGuildMember& each : Db::Select<DbGuildMember>(
             connection, Db::From<DbGuildMember>("where GuildId = @id"), {{"id", int64_t{guild.Row.Id}}})) {
        if (std::ranges::find(*guild.Members, each.CharacterName, &GameGuildMember::name) == guild.Members->end())
            Db::Delete<DbGuildMember>(connection, each.Id);
        else staying.emplace(each.CharacterName, std::move(each));
    }
    return staying;
}

void DbGuildRepository::Write(DbConnection& connection, const std::vector<StoredGuild>& guilds) {
    const auto run = [&](const char* sql, const StoredGuild& guild) {
        connection.Run(sql, {{"id", int64_t{guild.Row.Id}}});
    };
    // All who have left go before anybody is added: they may have joined another guild in the same transaction.
    std::map<int32_t, std::map<std::string, DbGuildMember>> staying;
    // Character names are unique in the table. If a member moves from guild 2 to guild 1, his old
    // row must go before guild 1 is written, or the insert would be refused.
    for (const StoredGuild& guild : guilds) {
        run("delete from guild_contracts where GuildId = @id", guild);
        if (guild.Members) staying[guild.Row.Id] = Staying(connection, guild);
    }
    for (const StoredGuild& guild : guilds) {
        // Members and contracts went in the first pass. The castle's rows stay as history, without
        // an owner.
        if (guild.Members && guild.Members->empty()) {
            run("delete from guilds where Id = @id", guild);
            run("update castle_statuses set GuildId = null where GuildId = @id", guild);
            continue;
        }
        // This leaves the name and the coins alone. With 100 stored, a member's payment of 20 and
        // CoinsAdded of -30 end at 90 in either order; writing a total would lose one of them.
        Db::Update(connection, guild.Row);
        if (guild.CoinsAdded) AddCoins(connection, guild.Row.Id, guild.CoinsAdded);
        if (guild.Castle) WriteCastle(connection, *guild.Castle);
        for (const GameGuildContract& each : guild.Contracts) {
            DbGuildContract row;
            row.GuildId = guild.Row.Id;
            row.QuestType = each.questType;
            row.Tier = each.tier;
            row.Progress = each.progress;
            row.Count = each.count;
            row.Metadata = each.metadata;
            Db::Insert(connection, row);
        }
        // Without a list the loop has nothing to do, and the member rows stay as they are.
        for (const GameGuildMember& each : guild.Members.value_or(std::vector<GameGuildMember>())) {
            // A newcomer isn't in the map, so this makes a blank row for him. Its Id of 0 leads to
            // the insert below.
            DbGuildMember& row = staying[guild.Row.Id][each.name];
            if (row.Id && row.GuildRank == each.rank) continue;
            row.GuildId = guild.Row.Id;
            row.CharacterName = each.name;
            row.GuildRank = each.rank;
            if (row.Id) Db::Update(connection, row);
            else if (!Db::Insert(connection, row))
                throw DatabaseError(each.name + " is in another guild", DatabaseError::Kind::Refused);
        }
    }
}

// The database does the sum, so no total read earlier can overwrite a newer one. Coins below 0 are
// taken off.
void DbGuildRepository::AddCoins(DbConnection& connection, int32_t id, int64_t coins) {
    if (!connection
             .Run("update guilds set Coins = Coins + @coins where Id = @id", {{"coins", coins}, {"id", int64_t{id}}})
             .changed) {
        throw DatabaseError("the guild is gone", DatabaseError::Kind::Refused);
    }
}

// The guild goes first because the member's row needs its id. When the founder is refused, the
// guild's row is already inserted, so the caller must let the exception undo the transaction.
int32_t DbGuildRepository::CreateWithMaster(
    DbConnection& connection, const DbGuild& guild, const std::string& founder) {
    DbGuildMember master;
    master.GuildId = Db::Insert(connection, guild);
    master.CharacterName = founder;
    master.GuildRank = GameGuildRank::Master;
    if (!master.GuildId) throw DatabaseError("there is a guild " + guild.Name, DatabaseError::Kind::Refused);
    if (!Db::Insert(connection, master)) throw DatabaseError(founder + " has a guild", DatabaseError::Kind::Refused);
    return master.GuildId;
}

Later<std::optional<DbCastleStatus>> DbCastleStatusRepository::GetLastStatus() {
    return Context::Instance().Read(Context::Everything, LastStatus);
}

// Changes the siege in the newest row and keeps its owner and stages; an empty table gets a first
// row without an owner. WriteCastle compares with what is stored here, so once a start below 0 is
// stored it no longer sees a win.
Later<bool> DbCastleStatusRepository::UpdateSiege(int32_t fallen, int64_t start) {
    return Context::Instance().Write({}, [=](DbConnection& connection) {
        DbCastleStatus status = LastStatus(connection).value_or(DbCastleStatus());
        status.Siege = fallen;
        status.SiegeStart = start;
        return status.Id ? Db::Update(connection, status) : Db::Insert(connection, status) != 0;
    });
}
