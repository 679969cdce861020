/*
 * Loads, saves, lists and deletes characters. CharacterSave is the form that travels between game
 * and database: CharacterSave::Of turns the JSON columns of a row into items, and SaveOne turns
 * the items back into JSON before it updates the row. Work on one account passes its id to
 * MySqlDataContext, while searches over all characters name no account. The Online flag links the
 * parts: UpdateSetOnline sets it, Save stores the value in its row, and Delete refuses while it is
 * set.
 */
#include "persistence/repositories/Characters.h"
#include "engine/base/Log.h"

namespace {
using Context = MySqlDataContext;

// Gives no slot to CreateNew, unlike SaveOne, which passes one for each worn item.
DbJson Stored(const std::vector<GameItem>& items) {
    std::vector<DbCharacterItem> stored;
    stored.reserve(items.size());
    for (const GameItem& item : items) stored.push_back(DbCharacterItem::CreateNew(item));
    return Json::Write(stored);
}

// Updates the account's row; the first save inserts it.
template <class Storage>
void SaveStorage(DbConnection& connection, int32_t accountId, const std::vector<GameItem>& items) {
    Storage storage;
    storage.AccountId = accountId;
    storage.ItemsData = Stored(items);
    // Each Storage type has its own copy of this static, so the two tables do not share a
    // statement.
    static const std::string update =
        fmt::format("update {} set ItemsData = @ItemsData where AccountId = @AccountId", Storage::Table);
    if (connection.Run(update, Db::Parameters(storage)).changed == 0) Db::Insert(connection, storage);
}

// Fills the row's JSON columns from the item lists first, since the update stores what the row
// holds at that moment.
void SaveOne(DbConnection& connection, CharacterSave& save) {
    save.Row.InventoryData = Stored(save.Inventory);
    std::vector<DbCharacterItem> worn;
    for (const auto& [slot, item] : save.Equipment) worn.push_back(DbCharacterItem::CreateNew(item, slot));
    save.Row.EquipmentData.Write(worn);
    // A row that is gone is an error and is not inserted anew, so a late save cannot bring back a
    // deleted character.
    if (!Db::Update(connection, save.Row))
        throw DatabaseError(fmt::format("there is no character {} to save", save.Row.Id), DatabaseError::Kind::Refused);
    // An unset storage leaves the stored items as they are. A storage that is set but empty
    // overwrites them with an empty list.
    if (save.Storage) SaveStorage<DbAccountStorage>(connection, save.Row.AccountId, *save.Storage);
    if (save.CastleStorage) SaveStorage<DbAccountCastleStorage>(connection, save.Row.AccountId, *save.CastleStorage);
}

// Columns are read by position: the statement must select a name, a number and a class, in this
// order. @classType is bound even when the statement does not use it.
Later<std::vector<TopPlayerModel>> TopList(std::string sql, DbValue classType = {}) {
    return Context::Instance().Read(Context::Nothing, [=](DbConnection& connection) {
        std::vector<TopPlayerModel> list;
        for (const auto& row : connection.Run(sql, {{"classType", classType}}).rows)
            list.push_back(
                {Db::FromValue<std::string>(row[0]), Db::FromValue<int32_t>(row[1]), Db::FromValue<ClassType>(row[2])});
        return list;
    });
}

// The first column of the first row, or T{} (0 for a number) when there are no rows.
template <class T> T First(const DbResult& result) {
    return result.rows.empty() ? T{} : Db::FromValue<T>(result.rows.front().front());
}
}

// If a stat is stored twice, the later entry wins: 3 and then 5 give 5, not 8.
std::map<StatType, int32_t> DbCharacter::AddedPoints() const {
    std::map<StatType, int32_t> points;
    for (const auto& each : AddedPointsData.Read<std::vector<DbCharacterPoints>>()) points[each.statType] = each.points;
    return points;
}

// Stores the character and, through "also", whatever must stand or fall with it, such as the other
// side of a deal. Both run in one write, and an error in either leaves the function, so neither is
// kept without the other.
Later<bool> DbCharacterRepository::Save(CharacterSave character, std::function<void(DbConnection&)> also) {
    // Both values are taken before the character is moved into the function below.
    const int32_t account = character.Row.AccountId;
    const bool isLeaving = !character.Row.Online;
    // Mutable, because SaveOne writes the JSON columns into the captured row.
    auto save = [character = std::move(character), also = std::move(also)](DbConnection& connection) mutable {
        bool isDeal = false;
        try {
            SaveOne(connection, character);
            // From here on an error comes from "also". Unable thrown by SaveOne stays Unable,
            // while the same kind thrown by "also" becomes Refused. Other kinds pass unchanged.
            isDeal = true;
            if (also) also(connection);
        } catch (const DatabaseError& error) {  // so that the log names the character whose things are at stake
            using enum DatabaseError::Kind;
            // When only the other side's table is full or damaged, the deal is off, and the character is in no trouble.
            throw DatabaseError(fmt::format("{}: {}", character.Row.Name, error.what()),
                isDeal && error.kind == Unable ? Refused : error.kind);
        }
        return true;
    };
    // The next save of a character that stays in the world holds all of this one. One that leaves has no next save.
    if (isLeaving) return Context::Instance().Write(account, std::move(save), false);
    return Context::Instance().TryWrite(account, std::move(save), false);
}

// Goes by the stored flag, which stays true from UpdateSetOnline until a Save whose row has Online
// false.
Later<bool> DbCharacterRepository::AnyOnlineByAccountId(int32_t accountId) {
    return Context::Instance().Read(accountId, [accountId](DbConnection& connection) {
        return !connection
                    .Run("select id from characters where AccountId = @accountId and Online = true Limit 1;",
                        {{"accountId", int64_t{accountId}}})
                    .rows.empty();
    });
}

// Looks through the characters of all accounts, since names are shared between them.
Later<bool> DbCharacterRepository::AnyByNameAsync(std::string name) {
    return Context::Instance().Read(Context::Nothing, [name = std::move(name)](DbConnection& connection) {
        return !connection.Run("select id from characters where Name=@name LIMIT 1", {{"name", name}}).rows.empty();
    });
}

Later<int32_t> DbCharacterRepository::CountByAccountIdAsync(int32_t accountId) {
    return Context::Instance().Read(accountId, [accountId](DbConnection& connection) {
        return First<int32_t>(connection.Run(
            "select count(id) from characters where AccountId = @accountId", {{"accountId", int64_t{accountId}}}));
    });
}

Later<std::vector<CharacterCard>> DbCharacterRepository::GetLoadCharactersByAccountIdAsync(int32_t accountId) {
    return Context::Instance().Read(accountId, [accountId](DbConnection& connection) {
        std::vector<CharacterCard> cards;
        // Only the four selected columns are filled; the other members of the row keep their
        // defaults. The order by Id keeps each card in its place from one load to the next.
        for (const auto& row : Db::Select<DbCharacter>(connection,
                 "select Name, Level, ClassType, EquippedSkin from characters "
                 "where AccountId = @accountId order by Id",
                 {{"accountId", int64_t{accountId}}})) {
            cards.push_back({row.Name, row.Level, row.EquippedSkin, row.ClassType});
        }
        return cards;
    });
}

CharacterSave CharacterSave::Of(DbCharacter row) {
    CharacterSave save;
    save.Inventory = GameItems(row.Inventory());
    // Worn items without a slot are dropped, as there is nowhere to put them.
    for (const DbCharacterItem& each : row.Equipment())
        if (each.EquipementSlot) save.Equipment.emplace_back(*each.EquipementSlot, GameItem::CreateNew(each));
    // Cleared only after both lists have been read. SaveOne fills them again, so code that stored
    // this row by any other way would write them out empty.
    row.InventoryData = row.EquipmentData = {};
    save.Row = std::move(row);
    return save;
}

// Name and account must both match: a character of another account gives an empty result, just
// like an unknown name.
Later<std::optional<CharacterSave>> DbCharacterRepository::GetCharacterSelectByName(
    std::string name, int32_t accountId) {
    return Context::Instance().Read(accountId, [name = std::move(name), accountId](DbConnection& connection) {
        static const std::string itself = Db::From<DbCharacter>("where Name = @name and AccountId = @accountId"),
                                 itsStorage = Db::From<DbAccountStorage>("where AccountId = @accountId");
        // Serves both queries; the one for the storage leaves @name unused.
        const DbParameters asked{{"name", name}, {"accountId", int64_t{accountId}}};
        std::optional<CharacterSave> character;
        auto row = Db::SelectOne<DbCharacter>(connection, itself, asked);
        if (!row) return character;
        const auto storage = Db::SelectOne<DbAccountStorage>(connection, itsStorage, asked);
        Guarded("loading " + name, [&] {
            CharacterSave read = CharacterSave::Of(std::move(*row));
            // Set even when the account has no storage row, so that the next save writes one.
            // CastleStorage is not loaded here and stays unset, which makes SaveOne leave it
            // alone.
            read.Storage = storage ? GameItems(storage->Items()) : std::vector<GameItem>();
            // Assigned as the last step: if building an item throws, the result does not hold a
            // half-read character.
            character = std::move(read);
        });
        return character;
    });
}

// Changes the caller's row at once, whatever becomes of the write. The function copies the id and
// the time, because it may run after the row is gone, and the stored time equals the one in
// memory.
Later<bool> DbCharacterRepository::UpdateSetOnline(DbCharacter& row) {
    row.Online = true;
    row.LoginTime = UtcTicks::Now();
    return Context::Instance().Write(row.AccountId, [id = row.Id, time = *row.LoginTime](DbConnection& connection) {
        return connection
                   .Run("update characters set Online = true, LoginTime = @loginTime where Id = @id;",
                       {{"loginTime", time.Text()}, {"id", int64_t{id}}})
                   .changed != 0;
    });
}

// Looks up, checks and deletes within one write. The result tells the caller why nothing was
// deleted: an empty Name means there is no such character, LeadsGuild that it is a guild's master,
// and otherwise it was online.
Later<DbCharacterRepository::Deletion> DbCharacterRepository::Delete(std::string name, int32_t accountId) {
    return Context::Instance().Write(accountId, [name = std::move(name), accountId](DbConnection& connection) {
        Deletion deletion;
        const auto row = Db::SelectOne<DbCharacter>(connection,
            "select Id, Name, Online from characters where Name = @name and AccountId = @accountId",
            {{"name", name}, {"accountId", int64_t{accountId}}});
        if (!row) return deletion;
        // From here on the stored spelling is used, as the database may compare names without
        // regard to case.
        deletion.Name = row->Name;
        const DbParameters parameters{
            {"name", row->Name}, {"master", int64_t{static_cast<int>(GameGuildRank::Master)}}};
        deletion.LeadsGuild =
            !connection
                 .Run("select Id from guild_members where CharacterName = @name and GuildRank = @master", parameters)
                 .rows.empty();
        // Nothing has been changed up to this point, so a refusal leaves guild and market rows as
        // they were.
        if (row->Online || deletion.LeadsGuild) return deletion;
        // The name is free from now on: its next owner must inherit nothing.
        connection.Run("delete from guild_members where CharacterName = @name", parameters);
        connection.Run("delete from market_items where Owner = @name", parameters);
        connection.Run("delete from market_sell_coins where Owner = @name", parameters);
        // These tables refer to the character by name, but the character itself is deleted by the
        // Id found above.
        deletion.IsDeleted = Db::Delete<DbCharacter>(connection, row->Id);
        return deletion;
    });
}

Later<std::vector<TopPlayerModel>> DbCharacterRepository::GetTopPlayersByLevel(ClassType classType) {
    return TopList(
        "select Name, Level, ClassType from characters where ClassType = @classType and PermissionType = 0 Order By "
        "Level Desc Limit 10;",
        Db::ToValue(classType));
}
// Despite the method's name, the list goes by kills, and the number in each entry is KillsCount.
// Level only decides between equal counts. Characters without kills are left out, so there may be
// fewer than ten.
Later<std::vector<TopPlayerModel>> DbCharacterRepository::GetKillerPlayersByLevel() {
    return TopList(
        "select Name, KillsCount, ClassType from characters where PermissionType = 0 and KillsCount > 0 "
        "Order By KillsCount Desc, Level Desc Limit 10;");
}

// If Id 3 has level 50 and Ids 7 and 9 have level 40, the place of Id 9 is 1 + 1 + 1 = 3. An
// unknown name, or a character whose PermissionType is not 0, gives no row and so 0.
Later<int32_t> DbCharacterRepository::GetTopPlayersPosition(std::string nickname) {
    return Context::Instance().Read(Context::Nothing, [nickname = std::move(nickname)](DbConnection& connection) {
        // Its place is 1, plus all with a higher level, plus those of the same level with a lower Id. An index counts
        // them; numbering the whole list would read every row.
        return First<int32_t>(connection.Run(
            "select 1 + (select count(*) from characters where PermissionType = 0 and Level > own.Level) + "
            "(select count(*) from characters where PermissionType = 0 and Level = own.Level and Id < own.Id) "
            "from characters own where own.Name = @nickname and own.PermissionType = 0 limit 1",
            {{"nickname", nickname}}));
    });
}

// This and the readers below return new objects. To change what is stored, write the changed
// object back to its column.
DbCharacterContracts DbCharacter::Contracts() const { return ContractsData.Read<DbCharacterContracts>(); }
std::vector<DbCharacterItem> DbCharacter::Inventory() const {
    return InventoryData.Read<std::vector<DbCharacterItem>>();
}
std::vector<DbCharacterItem> DbCharacter::Equipment() const {
    return EquipmentData.Read<std::vector<DbCharacterItem>>();
}
std::vector<DbCharacterProfession> DbCharacter::Professions() const {
    return ProfessionsData.Read<std::vector<DbCharacterProfession>>();
}
std::vector<DbCharacterSkill> DbCharacter::Skills() const { return SkillsData.Read<std::vector<DbCharacterSkill>>(); }
// Has the same record type as Skills but a column of its own, so a skill on the bar is stored in
// addition to the learned one.
std::vector<DbCharacterSkill> DbCharacter::EquipedSkills() const {
    return EquipedSkillsData.Read<std::vector<DbCharacterSkill>>();
}
// Two levels deep: each entry is a MasteryType with its own list of skills and their points.
std::vector<DbCharacterMasterySkills> DbCharacter::MasterySkills() const {
    return MasterySkillsData.Read<std::vector<DbCharacterMasterySkills>>();
}
