/*
 * Turns a character's guild requests into calls on GuildSystem and copies the guild's state back
 * into synced values. A member's request is first checked against the values synced here; then
 * Change looks up the guild by the character's nickname and hands it to the GuildSystem method
 * that alters it. GuildSystem answers through ServerUpdateSyncVars, ServerSetMembers and
 * ServerRemoveGuild, and the next check of rights works on what these have stored. Requests that
 * may take time, such as founding, joining and depositing, go through the player's ServerAsked
 * instead of running directly. _player must be set by Awake before anything else here runs.
 */
#include "social/guild/PlayerGuild.h"
#include "engine/net/NetworkServer.h"
#include "entities/Monster.h"
#include "persistence/repositories/Characters.h"
#include "player/Player.h"
#include "social/chat/PlayerChat.h"
#include "social/guild/GuildSystem.h"
#include "view/Figure.h"
#include "view/GameMessageUIController.h"
#include "view/GuildInvitation.h"
#include "world/castle/CastleController.h"
#include "world/castle/CastleControllerEvent.h"

using enum GameGuildRank;

namespace {
// Makes the list equal to `to`, but changes only entries that differ, because each change is sent to the client.
template <class T> void Bring(SyncList<T>& list, const std::vector<T>& to) {
    // Surplus entries go from the end, so no remaining entry changes its index: from five entries
    // to three, it removes index 4, then 3.
    for (int i = static_cast<int>(list.size()); i > static_cast<int>(to.size());) list.RemoveAt(--i);
    // The list is now no longer than `to`, so an Add lands exactly at index i. Entries are
    // compared by position: bringing A, B, C to B, C removes the third entry and then sets both
    // others, three changes in all.
    for (std::size_t i = 0; i < to.size(); ++i) {
        if (i >= list.size()) list.Add(to[i]);
        else if (!(list[i] == to[i])) list.Set(static_cast<int>(i), to[i]);
    }
}
}

// Runs `change` at once, or not at all if `may` is false, there is no GuildSystem or the character
// has no guild. The request is then dropped without a message, so a caller that wants to explain a
// refusal must do so itself. Since `change` has finished when this returns, the lambdas can
// capture the caller's arguments by reference.
void PlayerGuild::Change(bool may, auto&& change) {
    auto* guilds = GuildSystem::Instance();
    if (GameGuild* guild = may && guilds ? guilds->GuildOf(_player->Nickname()) : nullptr) change(*guilds, *guild);
}
// The right is read from the synced rank and name, before the guild itself is looked up.
void PlayerGuild::Manage(auto&& change) { Change(CanUseManager(), change); }

void PlayerGuild::Awake() { _player = Get<Player>(); }

// ---- Its life on the server

void PlayerGuild::OnStartServer() {
    auto* guilds = GuildSystem::Instance();
    if (!guilds) return;
    guilds->SetGuildOnline(*_player, true);
    // Only the map is watched here. After a change of level somebody else has to call
    // ServerShowLevelAndMap, or the other members keep seeing the old level.
    _player->_map.OnChange.Listen(this, [this](const auto&...) { ServerShowLevelAndMap(); });
}

void PlayerGuild::OnStopServer() {
    if (auto* guilds = GuildSystem::Instance()) guilds->SetGuildOnline(*_player, false);
}

void PlayerGuild::ServerShowLevelAndMap() {
    // SetGuildOnline with true also marks the member as online, so a map change while the object
    // is not spawned must not get through.
    if (auto* guilds = GuildSystem::Instance(); guilds && IsSpawned()) guilds->SetGuildOnline(*_player, true);
}

void PlayerGuild::ServerSave(CharacterSave& save) const {
    auto* guilds = GuildSystem::Instance();
    const GameGuild* guild = guilds ? guilds->GuildOf(_player->Nickname()) : nullptr;
    // Without a GuildSystem the row keeps the guild id it has. Writing 0 then would record that
    // the character is in no guild, though nobody has looked.
    if (guilds) save.Row.GuildId = guild ? guild->id : 0;
}

void PlayerGuild::ServerAddExperience(int value) {
    Change(IsInGuild(), [=](GuildSystem& guilds, GameGuild& guild) { guilds.AddExperience(guild, value); });
}

// Any member's kill counts for the contracts, whatever his rank. The guild gets only the monster's
// level, not its kind.
void PlayerGuild::ServerKilled(const Monster& monster) {
    Change(IsInGuild(),
        [&](GuildSystem& guilds, GameGuild& guild) { guilds.UpdateContracts(guild, monster.CurrentLevel()); });
}

// Copies everything but the member list. The order matters: _rank and _guildName must be set
// before CanUseManager is asked below, because it reads both.
void PlayerGuild::ServerUpdateSyncVars(const GameGuild& guild) {
    // A guild without this character, such as the blank one from ServerRemoveGuild, gives the rank
    // Member.
    const auto own = std::ranges::find(guild.members, _player->Nickname(), &GameGuildMember::name);
    _rank = own == guild.members.end() ? Member : own->rank;
    _icon = guild.icon;
    _experience = guild.experience;
    _level = guild.level;
    _coins = guild.coins;
    _notice = guild.notice;
    _isCastleOwner = guild.isCastleOwner;
    _unlockedDimensionPortals = guild.unlockedDimensionPortals;
    // Goes through all types and not just the guild's blessings, so that one the guild no longer
    // has is also removed from the client's view. An unchanged blessing is not set again.
    for (const BlessingType type : AllOf<BlessingType>()) {
        const auto now = guild.blessings.find(type);
        const GameGuildBlessing* shown = _blessings.Find(type);
        if (now == guild.blessings.end()) _blessings.Remove(type);
        else if (!shown || !(*shown == now->second)) _blessings.Set(type, now->second);
    }
    // A copy, because progress and dbId are cleared only for the client; the guild must keep its
    // own. With them cleared, a kill that leaves the percentage as it was yields an equal entry,
    // and Bring sends nothing.
    std::vector<GameGuildContract> contracts = guild.contracts;
    // Clients only need the percentage. The exact progress would be sent anew after each kill.
    for (GameGuildContract& each : contracts) each.progress = each.dbId = 0;
    Bring(_contracts, contracts);
    _guildName = guild.name;
    // A member who has just lost the rank gets zeros and an empty list from the lines below, so
    // the offers he saw before vanish from his client.
    const bool manages = CanUseManager();
    _contractPoints = manages ? guild.contractPoints : uint8_t{};
    _lastContractRefresh = manages ? guild.lastContractsRefresh : 0;
    Bring(_availableContracts, manages ? guild.avaiableContracts : std::vector<GameAvailableGuildContract>());
}

// A change of rank needs this and ServerUpdateSyncVars: the character's own rank stands both in
// _members and in _rank, and the rights functions read the two together.
void PlayerGuild::ServerSetMembers(const GameGuild& guild) { Bring(_members, guild.members); }

// Shows a blank guild instead of clearing field by field, so a value added to ServerUpdateSyncVars
// is reset here too. The empty name is what makes IsInGuild false.
void PlayerGuild::ServerRemoveGuild() {
    GameGuild none;
    none.level = 0;
    ServerSetMembers(none);
    ServerUpdateSyncVars(none);
}

// ---- Who may do what

bool PlayerGuild::InSameGuild(const Player& player) const {
    // Two characters without a guild both have an empty name and would count as guild mates
    // without the first test. Names are compared because they are synced to other clients too.
    return IsInGuild() && player.Guild()._guildName.Get() == _guildName.Get();
}

// The result points into _members, so don't keep it beyond the next change of that list.
const GameGuildMember* PlayerGuild::GetMember(std::string_view name) const {
    const auto found = std::ranges::find(_members, name, &GameGuildMember::name);
    return found == _members.end() ? nullptr : &*found;
}

// Inside this class the bare name Master means this method, which is why the rank is written as
// GameGuildRank::Master here and in the checks below. Empty if the list holds no master, as when
// the character is in no guild.
std::string PlayerGuild::Master() const {
    const auto found = std::ranges::find(_members, GameGuildRank::Master, &GameGuildMember::rank);
    return found == _members.end() ? "" : found->name;
}

// The rights below all ask this first, so nobody can promote, demote, kick or appoint himself.
const GameGuildMember* PlayerGuild::Other(std::string_view member) const {
    return member == _player->Nickname() ? nullptr : GetMember(member);
}

// The blessing's bonus comes in percent and is divided by 100, while `ofLevel` is added as it is.
// With 0.05 from the level and an active blessing of 20, the result is 0.25. A blessing that is
// listed but has run out adds nothing.
float PlayerGuild::GetBonus(BlessingType type, float ofLevel) const {
    if (!IsInGuild()) return 0;
    const GameGuildBlessing* blessing = _blessings.Find(type);
    return ofLevel + (blessing && GuildHelper::IsActive(*blessing)
                             ? static_cast<float>(GuildHelper::GetBlessingBonus(type, blessing->level)) / 100
                             : 0);
}

bool PlayerGuild::CanCreateGuild() const {
    return !IsInGuild() && _player->Coins() >= GuildHelper::CoinsToCreate &&
           _player->CurrentLevel() >= GuildHelper::LevelToCreate;
}
// The first reason that applies is returned, so the order counts: a guild mate is in a guild as
// well and would be reported as belonging to another one if the second and third tests were
// swapped.
std::string_view PlayerGuild::WhyNotInvite(const Player& invited) const {
    if (!IsInGuild()) return "You are not in a guild";
    if (InSameGuild(invited)) return "You are in the same guild";
    if (invited.Guild().IsInGuild()) return "That player is in another guild";
    if (_rank < Recruiter) return "Only a Recruiter or a higher rank can invite others to your guild";
    return static_cast<int>(_members.size()) < MaxMembers() ? "" : "Your guild is full";
}
bool PlayerGuild::CanPromote(std::string_view member) const {
    const GameGuildMember* other = Other(member);
    // The new rank must stay below the character's own. If his is 3, he can raise a 1 to 2, but
    // not a 2 to 3. ChangeRank swaps ranks with the present holder, so the latter would cost him
    // his own rank.
    return other && _rank >= Vice && static_cast<int>(other->rank) + 1 < static_cast<int>(_rank.Get());
}
bool PlayerGuild::CanDemote(std::string_view member) const {
    const GameGuildMember* other = Other(member);
    // The lower bound leaves out plain members, who have no rank to lose; the upper one keeps the
    // Master out of reach.
    return other && _rank >= Vice && other->rank >= Recruiter && other->rank <= Vice;
}
bool PlayerGuild::CanKick(std::string_view member) const {
    const GameGuildMember* other = Other(member);
    return other && _rank >= WarMaster && other->rank < _rank;
}
bool PlayerGuild::CanSetLeader(std::string_view member) const {
    const GameGuildMember* other = Other(member);
    // Only the Vice can take over, so any other member has to be promoted up to that rank first.
    return other && _rank == GameGuildRank::Master && other->rank == Vice;
}

// ---- What the owner asks for

void PlayerGuild::CmdCreateGuild(FromOwner, const std::string& name, uint8_t icon, const Color& color) {
    // Also safe if the client sends NaN.
    const auto hundredths = [](float part) { return static_cast<uint8_t>(part > 0 ? std::min(part, 1.0f) * 100 : 0); };
    // The colour travels as hundredths: 0.5 becomes 50, and anything above 1 becomes 100.
    // Tag_OnChange divides by 100 again. The alpha value is not used.
    if (auto* guilds = GuildSystem::Instance())
        _player->ServerAsked(
            guilds->CreateGuild(*_player, name, {icon, hundredths(color.r), hundredths(color.g), hundredths(color.b)}));
}

void PlayerGuild::CmdSendGuildInvitation(FromOwner, int receiver) {
    // The client sends an object id that may be gone or belong to something other than a player.
    // The invited player must also be among this character's observers. In all these cases the
    // request is dropped silently.
    const NetworkObject* found = NetworkServer::Of(GetWorld()).Find(receiver);
    Player* invited = found ? found->Get<Player>() : nullptr;
    if (!invited || !CanInvite(*invited) || !std::ranges::count(Network().Observers(), invited->OwnerConnection()))
        return;
    // A receiver not asked before starts at 0 and is not held back. After an invitation at 100,
    // one at 105 is refused and one at 110 goes out; the refused one does not prolong the wait.
    // The wait is kept per inviter, so another member can still ask the same player.
    double& rests = _invited[receiver];  // nobody can be asked again for ten seconds
    if (GetWorld().Now() < rests)
        return _player->Get<PlayerChat>()->TargetMsgRefusal(invited->Nickname() + " was asked a moment ago");
    rests = GetWorld().Now() + 10;
    // Kept on the invited player's side for Join. A later invitation replaces it, so only the last
    // inviter counts.
    invited->Guild()._invitationFrom = _player->Nickname();
    invited->Guild().TargetRpcGuildInvitation(_player->Nickname(), _guildName.Get());
}

// This is a request like founding a guild, so it waits if the character is founding one at this moment.
static Routine Join(Player& player, PlayerGuild& own, std::string guildName) {
    // Tested when the routine runs and not when the request arrives, since the character may have
    // founded a guild while this one waited. `guildName` is taken by value for the same reason:
    // the command's argument may be gone by then.
    if (!own.IsInGuild() && !GuildSystem::Instance()->AddToGuild(own._invitationFrom.Get(), guildName, player))
        player.Get<PlayerChat>()->TargetMsgRefusal("That invitation has expired. Ask for a new one");
    // Cleared whether or not joining worked, so each invitation can be used once.
    own._invitationFrom = "";
    co_return;
}
void PlayerGuild::CmdAcceptGuildInvitation(FromOwner, const std::string& guildName) {
    if (GuildSystem::Instance()) _player->ServerAsked(Join(*_player, *this, guildName));
}

void PlayerGuild::CmdTerminate(FromOwner) {
    Change(CanTerminate(), [](GuildSystem& guilds, GameGuild& guild) { guilds.TerminateGuild(guild); });
}
void PlayerGuild::CmdLeave(FromOwner) {
    Change(
        CanLeave(), [this](GuildSystem& guilds, GameGuild& guild) { guilds.LeaveGuild(guild, _player->Nickname()); });
}
// Being kicked and leaving are the same step in GuildSystem; only the right differs.
void PlayerGuild::CmdKick(FromOwner, const std::string& member) {
    Change(CanKick(member), [&](GuildSystem& guilds, GameGuild& guild) { guilds.LeaveGuild(guild, member); });
}
void PlayerGuild::CmdPromote(FromOwner, const std::string& member) {
    Change(CanPromote(member), [&](GuildSystem& guilds, GameGuild& guild) { guilds.ChangeRank(guild, member, 1); });
}
void PlayerGuild::CmdDemote(FromOwner, const std::string& member) {
    Change(CanDemote(member), [&](GuildSystem& guilds, GameGuild& guild) { guilds.ChangeRank(guild, member, -1); });
}
void PlayerGuild::CmdSetLeader(FromOwner, const std::string& member) {
    Change(CanSetLeader(member),
        [&](GuildSystem& guilds, GameGuild& guild) { guilds.SetLeader(guild, _player->Nickname(), member); });
}
void PlayerGuild::CmdSetNotice(FromOwner, const std::string& text) {
    // Counts bytes, not characters, so letters that take several bytes in UTF-8 reach the limit
    // sooner.
    if (text.size() > Db::LongestText)
        return _player->Get<PlayerChat>()->TargetMsgRefusal("That is too long for a notice");
    Change(
        _rank == GameGuildRank::Master, [&](GuildSystem& guilds, GameGuild& guild) { guilds.SetNotice(guild, text); });
}
void PlayerGuild::CmdDepositCoins(FromOwner, int amount) {
    // Any rank may pay in. The test for a positive amount matters because a negative one would
    // pass the comparison with the player's coins.
    Change(amount > 0 && amount <= _player->Coins(),
        [&](GuildSystem& guilds, GameGuild&) { _player->ServerAsked(guilds.Deposit(*_player, amount)); });
}

void PlayerGuild::CmdActivateBlessing(FromOwner, BlessingType type, uint8_t level) {
    Manage([=, this](GuildSystem& guilds, GameGuild& guild) {
        const auto running = guild.blessings.find(type);
        // A blessing the guild never had counts as run out. While one runs it cannot be replaced,
        // not even by a higher level of the same type; other types are not affected.
        const int64_t rest = running == guild.blessings.end() ? 0 : GuildHelper::BuffTicksRemaining(running->second);
        if (rest <= 0) guilds.ActivateBlessing(guild, type, level);
        else _player->Get<PlayerChat>()->TargetMsgRefusal("That blessing still runs for " + UtcTicks::Clock(rest));
    });
}
void PlayerGuild::CmdCheckContractPoints(FromOwner) {
    Manage([](GuildSystem& guilds, GameGuild& guild) { guilds.CheckContractPoints(guild); });
}
void PlayerGuild::CmdCheckAvailableContracts(FromOwner) {
    Manage([](GuildSystem& guilds, GameGuild& guild) {
        // Only fills an empty list. Replacing offers that are still there is left to
        // CmdRefreshContracts, which tells the player how long he has to wait.
        if (guild.avaiableContracts.empty()) guilds.RefreshAvaiableContracts(guild);
    });
}
void PlayerGuild::CmdRefreshContracts(FromOwner) {
    Manage([this](GuildSystem& guilds, GameGuild& guild) {
        // Stands before the test of the waiting time, so the points are checked even when new
        // offers are refused.
        guilds.CheckContractPoints(guild);
        const int64_t rest = GuildHelper::TicksToNewContracts(guild.lastContractsRefresh);
        if (rest <= 0) guilds.RefreshAvaiableContracts(guild);
        else _player->Get<PlayerChat>()->TargetMsgRefusal("New contracts come in " + UtcTicks::Clock(rest));
    });
}
void PlayerGuild::CmdSelectGuildContract(FromOwner, uint8_t index) {
    Manage([=](GuildSystem& guilds, GameGuild& guild) { guilds.AddContract(guild, index); });
}
void PlayerGuild::CmdRemoveContract(FromOwner, uint8_t index) {
    Manage([=](GuildSystem& guilds, GameGuild& guild) { guilds.RemoveContract(guild, index); });
}

// ---- The castle. Masters and Deputies of all guilds see how strong it is; only those of its owners can upgrade it.

void PlayerGuild::CmdGetObjectStages(FromOwner, CastleObjectType type, CastlePart part) {
    Manage([=, this](const GuildSystem& guilds, GameGuild&) { ShowStages(guilds, {type, part}); });
}
// Both values must be set together: Upgrade trusts _objectStages only for the object named in
// _shownObject.
void PlayerGuild::ShowStages(const GuildSystem& guilds, const GameCastleObject& object) {
    _objectStages = guilds.GetObjectStage(object.type, object.part);
    _shownObject = object;
}
// The price rises with the stage. An officer who still sees an old price, because another one was quicker, buys
// nothing: he sees the new price first.
void PlayerGuild::Upgrade(const GameCastleObject& object, uint8_t GameGuildStages::*which) {
    Manage([&](GuildSystem& guilds, GameGuild& guild) {
        // If the officer sees stage 2 and another has just raised it to 3, the first request only
        // shows him 3, and the next one buys. All stages of the object are compared, so a raised
        // defense also holds back an upgrade of hp. For an object he has not been shown there is
        // no old price, and TryUpdate decides at once.
        const GameGuildStages now = guilds.GetObjectStage(object.type, object.part);
        const bool seesOldPrice = _shownObject.Get() == object && _objectStages.Get() != now;
        if (seesOldPrice || guilds.TryUpdate(guild, object.type, object.part, which)) ShowStages(guilds, object);
    });
}
void PlayerGuild::CmdUpgradeHp(FromOwner, CastleObjectType type, CastlePart part) {
    Upgrade({type, part}, &GameGuildStages::hp);
}
void PlayerGuild::CmdUpgradeDefense(FromOwner, CastleObjectType type, CastlePart part) {
    Upgrade({type, part}, &GameGuildStages::defense);
}
void PlayerGuild::CmdUpgradeRecovery(FromOwner, CastleObjectType type, CastlePart part) {
    Upgrade({type, part}, &GameGuildStages::recovery);
}
void PlayerGuild::CmdUnlockCastleDimensionPortal(FromOwner) {
    Manage([this](GuildSystem& guilds, GameGuild& guild) { guilds.UnlockDimensionPortal(guild, _player->Nickname()); });
}

// Any member of the owners' guild may open a portal, with coins of his own.
void PlayerGuild::CmdSpawnDimensionMap(FromOwner, TierType type, uint8_t level) {
    auto* castle = CastleController::Instance();
    const auto price = CastleController::CastleDimensionMapCost(type);
    // A type without a price cannot be opened at all.
    if (!castle || !_isCastleOwner || !price || _player->Coins() < *price) return;
    // With two portals unlocked and two active, a third is refused. Spawning comes last in the
    // condition because it is the step that takes effect; the tests before it must have passed.
    if (CastleControllerEvent::Instance()->ActiveDimensionPortals() >= _unlockedDimensionPortals ||
        !castle->ServerSpawnDimensionMap(type, level)) {
        return _player->Get<PlayerChat>()->TargetMsgRefusal("No dimension can be opened now");
    }
    // Paid only after the portal has been spawned, so a refusal costs nothing.
    _player->ServerRemoveCoins(*price);
    TargetRpcDimensionPortalOpened();
}

// ---- What clients show

void PlayerGuild::TargetRpcGuildInvitation(ToOwner, const std::string& sender, const std::string& guildName) {
    GuildInvitation::Show(sender, guildName);
}

// The portal may be out of sight.
void PlayerGuild::TargetRpcDimensionPortalOpened(ToOwner) {
    GameMessageUIController::ShowMessage("The portal opens in the north of the court");
}

// Runs after a change of icon, rank or guild name and rebuilds the whole tag each time, so the
// order in which the three arrive doesn't matter. Only clients have a figure to dress.
void PlayerGuild::Tag_OnChange() {
    if (!GetWorld().IsClient()) return;
    Being& being = Get<Figure>()->Look();
    const GameGuildIcon& icon = _icon;
    // A byte can hold up to 255, so values above 100 are cut: 50 gives 0.5 and 250 gives 1.
    const auto part = [](uint8_t hundredths) { return std::min<float>(hundredths, 100) / 100; };
    being.title = IsInGuild() ? "[" + _guildName.Get() + "]" : "";
    // An emblem number beyond the known ones falls back to emblem 0, since the number comes from
    // the founder's client.
    being.emblem = fmt::format("icons/guildEmblems:{}", icon.icon < GuildHelper::Emblems ? icon.icon : 0);
    being.rank = fmt::format("icons/guildRanks:{}", static_cast<int>(_rank.Get()));
    being.dye = {part(icon.r), part(icon.g), part(icon.b)};
}
