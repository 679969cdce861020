/*
 * Holds the guilds in memory, with an index from member names to guild ids, and keeps the players'
 * view and the database up to date. AwakeSingleton loads the castle and then the guilds. Later
 * changes are made in memory first, and the guild's id is noted in a set; Tick sends out new
 * figures and starts a Save when members have changed, and the autosave takes the rest. Founding a
 * guild is the exception: the database goes first. Every change of members must keep the list and
 * the index in step, since several methods use GetMember's result unchecked after GuildOf.
 */
#include "social/guild/GuildSystem.h"
#include "foundation/UtcTicks.h"
#include "lobby/ServerController.h"
#include "persistence/repositories/Guilds.h"
#include "player/Player.h"
#include "social/chat/PlayerChat.h"
#include "social/guild/GuildHelper.h"
#include "social/guild/PlayerGuild.h"

namespace {
GameGuildMember MemberOf(const Player& player, GameGuildRank rank) {
    // The entry is marked online, so this is for a player who is present.
    return {player.Nickname(), player.CurrentLevel(), player.Rebirths(), true, rank, player.MapType(),
        player.ClassTypeValue()};
}

GameGuild Live(const StoredGuild& stored) {
    GameGuild guild;
    const DbGuild& row = stored.Row;
    const DbGuildIcon icon = row.Icon();
    // Members is optional, because a save may leave it out; a loaded guild must have it.
    guild.members = *stored.Members;
    guild.contracts = stored.Contracts;
    guild.id = row.Id;
    guild.name = row.Name;
    guild.icon = {icon.Icon, icon.R, icon.G, icon.B};
    guild.level = row.Level;
    guild.experience = row.Experience;
    // Both start equal, so the first save adds no coins.
    guild.coins = guild.writtenCoins = row.Coins;
    guild.notice = row.Notice;
    guild.contractPoints = row.ContractPoints;
    // Stored times may lie ahead, after somebody has set the machine's clock back: the guild must not wait for them.
    if (row.LastContractsRefresh <= UtcTicks::Now()) guild.lastContractsRefresh = row.LastContractsRefresh;
    // A day in the future would stop the daily points until it comes, so it is cut to today.
    if (row.LastContractPointsUpdate)
        guild.lastContractPointsUpdate = std::min(row.LastContractPointsUpdate->ticks, GuildHelper::Today());
    for (const DbGuildBlessing& each : row.Blessings())
        guild.blessings[each.BlessingType] = {each.BlessingType, each.Level, each.BlessingEndTicks};
    for (const DbCharacterContract& each : row.AvaiableContracts())
        guild.avaiableContracts.push_back({each.QuestType, each.Tier, each.Selected, each.Count, each.Metadata});
    for (GameGuildContract& each : guild.contracts)
        each.progressPercent = static_cast<uint8_t>(each.count > 0 ? int64_t{100} * each.progress / each.count : 0);
    return guild;
}

// The reverse of Live, with two gaps. The coins are missing because they are saved as a
// difference: a deposit adds to the row by itself, and a full amount could overwrite it. The
// members are added by AsItIs if they have changed.
StoredGuild Stored(const GameGuild& guild) {
    StoredGuild stored;
    DbGuild& row = stored.Row;
    row.Id = guild.id;
    row.Name = guild.name;
    row.IconData.Write(DbGuildIcon(guild.icon));
    row.Level = guild.level;
    row.Experience = guild.experience;
    row.Notice = guild.notice;
    row.ContractPoints = guild.contractPoints;
    row.LastContractsRefresh = guild.lastContractsRefresh;
    // 0 means never, and the column then stays empty.
    if (guild.lastContractPointsUpdate) row.LastContractPointsUpdate = DbTime(guild.lastContractPointsUpdate);
    std::vector<DbGuildBlessing> blessings;
    for (const auto& [type, each] : guild.blessings) blessings.emplace_back(each);
    row.BlessingsData.Write(blessings);
    std::vector<DbCharacterContract> offers;
    for (const GameAvailableGuildContract& each : guild.avaiableContracts)
        offers.emplace_back(each).Selected = each.selected;
    row.AvaiableContractsData.Write(offers);
    stored.Contracts = guild.contracts;
    return stored;
}
}

void GuildSystem::AwakeSingleton() {
    MySqlDataContext& database = MySqlDataContext::Instance();
    // Must come before the guilds: the loop compares each id with CastleOwnerId and copies the
    // number of portals.
    TakeUpCastle();
    for (const StoredGuild& stored : database.Wait(DbGuildRepository::GetAll())) {
        GameGuild& guild = _serverGuilds[stored.Row.Id] = Live(stored);
        guild.isCastleOwner = guild.id == CastleOwnerId;
        if (guild.isCastleOwner) guild.unlockedDimensionPortals = _unlockedDimensionPortals;
        for (const GameGuildMember& each : guild.members) _guildOf[each.name] = guild.id;
    }
    if (auto* host = ServerController::Instance())
        host->OnSave.Listen(this, [this] {
            // Guilds that the database refused are tried again with their members, because nobody
            // knows here which part was not written.
            _membersUnsaved.merge(std::exchange(_refused, {}));
            GetWorld().GetRoutines().Start(Save(std::exchange(_unsaved, {})), nullptr);
        });
    WantTicks();
}

void GuildSystem::Tick(float) {
    // The set is emptied first, and holds each id once, so many changes within a tick are sent
    // once. A guild dissolved meanwhile is passed over.
    for (const int32_t id : std::exchange(_unshown, {}))
        if (GameGuild* guild = Find(id))
            ToOnline(*guild, [&](PlayerGuild& each) { each.ServerUpdateSyncVars(*guild); });
    // Changes of members are written at once. What each kill adds waits for the next such write, or for the autosave.
    if (!_saves && !_membersUnsaved.empty() && !MySqlDataContext::Instance().Busy()) {
        // Set before the routine starts, so that the next tick does not start a second one. Save
        // resets it at its end.
        _saves = true;
        // The empty set is enough, because TakeUnsaved adds the guilds with changed members.
        StartRoutine(Save({}));
    }
}

GameGuild* GuildSystem::Find(int32_t id) {
    const auto found = _serverGuilds.find(id);
    // Null for a dissolved guild. So code that waits should keep the id and ask again, as Deposit
    // does.
    return found == _serverGuilds.end() ? nullptr : &found->second;
}

GameGuild* GuildSystem::GuildOf(std::string_view member) {
    const auto found = _guildOf.find(std::string(member));
    return found == _guildOf.end() ? nullptr : Find(found->second);
}

// ---- Showing and saving

void GuildSystem::ToOnline(const GameGuild& guild, const std::function<void(PlayerGuild&)>& show) const {
    // Works from the list that is passed in, not from the stored guilds, so it also reaches the
    // members of a guild that has just been removed.
    const auto& online = GetWorld().Of<ServerOnlinePlayers>();
    for (const GameGuildMember& each : guild.members)
        if (Player* player = each.online ? online.Find(each.name) : nullptr) show(player->Guild());
}

void GuildSystem::ShowMembers(GameGuild& guild) {
    // Sends at once but marks nothing for saving; that is up to the caller.
    ToOnline(guild, [&](PlayerGuild& each) {
        each.ServerSetMembers(guild);
        each.ServerUpdateSyncVars(guild);
    });
}

std::vector<StoredGuild> GuildSystem::TakeUnsaved(std::set<int32_t> guilds) {
    std::vector<StoredGuild> all;
    // The marks are cleared while the copies are made, with no wait in between. What changes
    // during the write is marked anew and goes into the next one.
    const auto members = std::exchange(_membersUnsaved, {});
    guilds.insert(members.begin(), members.end());
    for (const int32_t id : guilds) {
        _unsaved.erase(id);
        GameGuild* guild = Find(id);
        // The order of the conditions matters: the castle's mark is cleared only when its owner is
        // in this list, otherwise it waits.
        const bool castle = guild && id == CastleOwnerId && std::exchange(_castleUnsaved, false);
        StoredGuild& stored = all.emplace_back(AsItIs(id, members.contains(id), castle));
        // A guild that had 800 coins written and has 500 now gets -300, and 500 counts as written
        // from here on. Save takes this back if the write fails.
        if (guild) stored.CoinsAdded = guild->coins - std::exchange(guild->writtenCoins, guild->coins);
    }
    return all;
}

// A guild that was dissolved has no members: its row goes.
StoredGuild GuildSystem::AsItIs(int32_t id, bool withMembers, bool withCastle) {
    const GameGuild* guild = Find(id);
    StoredGuild stored = guild ? Stored(*guild) : StoredGuild();
    stored.Row.Id = id;
    // An empty list means that the guild is gone; no list at all means that its members have not
    // changed.
    if (!guild) stored.Members.emplace();
    else if (withMembers) stored.Members = guild->members;
    if (withCastle) stored.Castle = StoredCastle();
    return stored;
}

// If the database refuses the whole list, each guild is written by itself, so that one bad guild does not keep the
// others from being saved.
Routine GuildSystem::Save(std::set<int32_t> guilds) {
    // Taken before the first wait. The list is kept as a copy, because it is needed again if the
    // write fails.
    const std::vector<StoredGuild> all = TakeUnsaved(std::move(guilds));
    const auto write = [](std::vector<StoredGuild> guilds) {
        return MySqlDataContext::Instance().Write(
            {},
            [guilds = std::move(guilds)](DbConnection& connection) {
                DbGuildRepository::Write(connection, guilds);
                return true;
            },
            false);
    };
    if (!co_await write(all))
        for (const StoredGuild& each : all) {
            // An autosave may have written something newer meanwhile.
            StoredGuild now = AsItIs(each.Row.Id, each.Members.has_value(), each.Castle.has_value());
            // The difference must be the refused one: writtenCoins has already moved on, and
            // whatever was earned or spent since belongs to the next save.
            now.CoinsAdded = each.CoinsAdded;
            if (co_await write({std::move(now)})) continue;
            Log::Error("The guild {} could not be saved; the next autosave tries again.", each.Row.Name);
            // Not put into _membersUnsaved, because Tick would then try the same guild again and
            // again. The autosave moves it there.
            _refused.insert(each.Row.Id);
            _castleUnsaved |= each.Castle.has_value();
            // In the example above, 500 - (-300) makes 800 again, so the next save includes the
            // 300 once more.
            if (GameGuild* guild = Find(each.Row.Id)) guild->writtenCoins -= each.CoinsAdded;
        }
    _saves = false;
}

// ---- Members

Routine GuildSystem::CreateGuild(Player& creator, std::string name, GameGuildIcon icon) {
    PlayerGuild& own = creator.Guild();
    // Asked twice, because the creator may have died or joined a guild while the database looked
    // for the name.
    const auto may = [&] { return !creator.IsDead() && own.CanCreateGuild() && GuildHelper::IsValidGuildName(name); };
    if (!may()) co_return;
    if (co_await DbGuildRepository::GuildExistsWithName(name))
        co_return creator.Get<PlayerChat>()->TargetMsgRefusal("Guild with " + name + " name already exists!");
    if (!may()) co_return;
    GameGuild guild;
    guild.name = name;
    guild.icon = icon;
    // Shared, because the transaction fills in the id that this routine reads after the wait.
    const auto id = std::make_shared<int32_t>();
    const auto create = [id, row = Stored(guild).Row, founder = creator.Nickname()](DbConnection& connection) {
        *id = DbGuildRepository::CreateWithMaster(connection, row, founder);
    };
    // The payment and the new row belong to one exchange: if it fails, the routine ends and there
    // is no guild in memory either.
    const Player::Exchange founding{.pays = GuildHelper::CoinsToCreate, .also = create};
    if (!co_await creator.ServerExchange(founding)) co_return;
    guild.id = *id;
    guild.members = {MemberOf(creator, GameGuildRank::Master)};
    _guildOf[creator.Nickname()] = guild.id;
    // Not marked for saving, because the row and its founder are already in the database.
    ShowMembers(_serverGuilds[guild.id] = std::move(guild));
    Log::Info("{} has founded the guild {}", creator.Nickname(), name);
}

void GuildSystem::SetGuildOnline(const Player& member, bool online) {
    GameGuild* guild = GuildOf(member.Nickname());
    if (!guild) return;
    GameGuildMember& entry = *guild->GetMember(member.Nickname());
    // A player who arrives gets a fresh entry with his present level and class but keeps his rank.
    // One who leaves keeps the last known entry.
    const GameGuildMember now = online ? MemberOf(member, entry.rank) : entry;
    // On arrival, nothing is sent if the entry is the same as before. On leaving it is the same as
    // well, so only the flag below changes.
    if (std::exchange(entry, now) == now && online) return;
    entry.online = online;
    ShowMembers(*guild);
}

bool GuildSystem::AddToGuild(std::string_view requester, std::string_view guildName, const Player& member) {
    GameGuild* guild = GuildOf(requester);
    // Checked when the player joins, not when he was invited: the inviter may have left or changed
    // his guild since, and the player may have found another.
    if (!guild || guild->name != guildName || GuildOf(member.Nickname())) return false;
    const GameGuildMember& inviting = *guild->GetMember(requester);
    // The inviter needs a rank above Member. A guild of level 1 has room for 10.
    if (!inviting.online || inviting.rank == GameGuildRank::Member ||
        static_cast<int>(guild->members.size()) >= GuildHelper::MaxMembers(guild->level)) {
        return false;
    }
    guild->members.push_back(MemberOf(member, GameGuildRank::Member));
    _guildOf[member.Nickname()] = guild->id;
    _membersUnsaved.insert(guild->id);
    ShowMembers(*guild);
    return true;
}

void GuildSystem::LeaveGuild(GameGuild& guild, const std::string& member) {
    // `member` must not refer to the name inside this list, because the entries move while they
    // are compared.
    if (std::erase_if(guild.members, [&](const GameGuildMember& each) { return each.name == member; }) == 0) return;
    _guildOf.erase(member);
    _membersUnsaved.insert(guild.id);
    if (Player* player = GetWorld().Of<ServerOnlinePlayers>().Find(member)) player->Guild().ServerRemoveGuild();
    KeepLed(guild);
    ShowMembers(guild);
}

// The member with the highest rank becomes Master, because the Master's character may have been deleted.
void GuildSystem::KeepLed(GameGuild& guild) {
    // Among equal ranks the first counts, which is the one higher up in the list. If the Master is
    // still there, nothing changes.
    const auto highest = std::ranges::max_element(guild.members, {}, &GameGuildMember::rank);
    if (highest != guild.members.end()) highest->rank = GameGuildRank::Master;
}

void GuildSystem::ForgetCharacter(const std::string& name) {
    GameGuild* guild = GuildOf(name);
    if (!guild) return;
    if (guild->members.size() > 1) LeaveGuild(*guild, name);
    else TerminateGuild(*guild);
}

void GuildSystem::SetLeader(GameGuild& guild, std::string_view leader, std::string_view member) {
    GameGuildMember *old = guild.GetMember(leader), *next = guild.GetMember(member);
    if (!old || !next) return;
    // The entries change places, then the ranks are changed back, so each place keeps its rank.
    // With the Master first and an Officer fourth, the Officer's entry moves to the first place
    // and becomes Master, and the old Master is fourth with the other's rank.
    std::swap(*old, *next);
    std::swap(old->rank, next->rank);
    _membersUnsaved.insert(guild.id);
    ShowMembers(guild);
}

void GuildSystem::ChangeRank(GameGuild& guild, std::string_view member, int by) {
    GameGuildMember* moved = guild.GetMember(member);
    if (!moved) return;
    // Not checked against the ends of the ranks: the caller must pass a step that leads to an
    // existing one.
    const auto rank = static_cast<GameGuildRank>(static_cast<int>(moved->rank) + by);
    // Only the rank Member can have several holders.
    const auto holder = rank == GameGuildRank::Member ? guild.members.end()
                                                      : std::ranges::find(guild.members, rank, &GameGuildMember::rank);
    if (holder != guild.members.end()) {
        // The rank is taken, so both exchange places and ranks as in SetLeader. That way a rank
        // above Member keeps a single holder.
        std::swap(*holder, *moved);
        std::swap(holder->rank, moved->rank);
    } else {
        moved->rank = rank;
    }
    _membersUnsaved.insert(guild.id);
    ShowMembers(guild);
}

void GuildSystem::TerminateGuild(GameGuild& guild) {
    // Moved out first, because `guild` refers to the entry that is erased next. The rest works on
    // `gone`.
    const GameGuild gone = std::move(guild);
    _serverGuilds.erase(gone.id);
    // The id is enough: Save finds no such guild any more and writes an empty member list, which
    // removes the row.
    _membersUnsaved.insert(gone.id);
    if (CastleOwnerId == gone.id) {
        // Reset before ShowCastleOwner, which then shows an empty name.
        CastleOwnerId.reset();
        ShowCastleOwner();
    }
    for (const GameGuildMember& each : gone.members) _guildOf.erase(each.name);
    ToOnline(gone, [](PlayerGuild& each) { each.ServerRemoveGuild(); });
}

void GuildSystem::SetNotice(GameGuild& guild, const std::string& text) {
    // A text that is too long is dropped and the old notice stays. The limit counts bytes.
    if (text.size() > Db::LongestText) return;
    guild.notice = text;
    ShowFigures(guild);
}
