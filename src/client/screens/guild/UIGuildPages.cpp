/*
 * Fills the five pages of the guild window from the guild's current state and sends the player's
 * actions as Cmd calls. Each Draw builds its rows anew and hands them to Rows, and the flags it
 * sets decide what the actions allow until the next drawing. A row's id is what an action gets
 * back: a hash of the name for members, a place in the list for contracts. Giving up leadership,
 * kicking, leaving, deleting and resigning first ask a question, and the command goes out from its
 * callback. Such callbacks look the guild up again, since time has passed by then.
 */
#include "client/screens/guild/UIGuildPages.h"

#include "client/controls/Words.h"
#include "foundation/StableHash.h"
#include "foundation/UtcTicks.h"
#include "player/Player.h"
#include "social/party/PlayerParty.h"
#include "view/ConfirmUIController.h"
#include "view/GameMessageUIController.h"
#include "world/maps/MapHelper.h"

namespace {
// Gives null when there is no local player. Callers ask anew each time instead of keeping the
// pointer, which matters most in the answers to questions.
PlayerGuild* Own() {
    Player* player = ClientLocalPlayer::Get();
    return player ? &player->Guild() : nullptr;
}

QString NameOfRank(GameGuildRank rank) {
    constexpr const char* Names[]{"Member", "Recruiter", "War Master", "Guild Deputy", "Guild Master"};
    // The number of the rank is the index, so Names must keep the order of GameGuildRank, and a
    // new rank needs a name here.
    return Names[static_cast<int>(rank)];
}

// Each line goes through Harmless by itself and the line breaks are put back afterwards, so a
// notice keeps its lines.
QString HarmlessLines(const QString& typed) {
    QStringList lines = typed.split('\n');
    for (QString& line : lines) line = Harmless(line);
    return lines.join('\n');
}

Row Person(const GameGuildMember& member) {
    // The id is computed from the name, and UIGuildMembers::SelectAction repeats the same hash to
    // find the member. Someone offline gets a disabled row without level and picture.
    Row row{.id = GetScriptedStableHashCode(member.name), .text = Text(member.name), .enabled = member.online};
    if (!member.online) return row;
    // Level 80 with 2 rebirths reads "80(2)", without rebirths just "80".
    row.value =
        member.rebirths ? QString("%1(%2)").arg(member.level).arg(member.rebirths) : QString::number(member.level);
    row.picture = "icons/classes:" + Text(NameOf(member.classType));
    return row;
}

std::vector<GameGuildMember> ByRank(const PlayerGuild& guild) {
    std::vector<GameGuildMember> members = guild._members.All();
    // Highest rank first. The sort is stable, so members of equal rank keep the guild's order and
    // do not swap places between drawings. It works on a copy and leaves the guild's list alone.
    std::ranges::stable_sort(members, std::greater(), &GameGuildMember::rank);
    return members;
}
}

QString GuildRows::Time(int64_t ticks) { return QString::fromStdString(UtcTicks::Clock(ticks)); }

void UIGuildOverview::Draw(const Player& player, const PlayerGuild& guild) {
    const GameGuildIcon& emblem = guild._icon;
    // An emblem number outside the known range falls back to emblem 0.
    icon = emblem.icon < GuildHelper::Emblems ? emblem.icon : 0;
    // Colours are stored in hundredths, while fromRgbF takes 0 to 1: 50 gives 0.5, and whatever is
    // above 100 counts as 1.
    const auto part = [](uint8_t hundredths) { return std::min<float>(hundredths, 100) / 100; };
    color = QColor::fromRgbF(part(emblem.r), part(emblem.g), part(emblem.b));
    level = QString("%1 lvl").arg(int{guild._level});
    // A need of 0 is treated as having no further level. Then the text reads "EXP: 0/0" and the
    // share is 1, a full bar, which also avoids a division by zero.
    const int64_t need = GuildHelper::GetRequiredXpToLevelUp(guild._level + 1),
                  has = need ? guild._experience.Get() : 0;
    experience = QString("EXP: %1/%2").arg(has).arg(need);
    experienceShare = need ? static_cast<double>(has) / static_cast<double>(need) : 1;
    leader = Text(guild.Master());
    contractPoints = guild.CanUseManager() ? QString("Contract points: %1").arg(int{guild._contractPoints}) : QString();
    // noticeText keeps the notice for editing, while notice is the version for display. A notice
    // of nothing but spaces shows "No message" yet stays in noticeText.
    noticeText = Text(guild._notice.Get());
    notice = noticeText.trimmed().isEmpty() ? "No message" : HarmlessLines(noticeText);
    coins = QString("Coins %1").arg(guild._coins.Get());
    // The property is an int, so a larger purse is capped at 2147483647 instead of wrapping round.
    ownCoins = static_cast<int>(std::min<int64_t>(player.Coins(), std::numeric_limits<int>::max()));
    mayEditNotice = guild._rank == GameGuildRank::Master;

    std::vector<Row> online;
    for (const GameGuildMember& each : ByRank(guild))
        if (each.online) online.push_back(Person(each));
    // Counted before the rows are moved away below; afterwards the size of online could not be
    // relied on.
    const auto all = guild._members.size(), here = online.size();
    // With 12 members, 30 places and 4 online this reads "12/30 (4 online)" after a change, and
    // "Online members 4/12" before.
    membersCount = membersChanged ? QString("%1/%2 (%3 online)").arg(all).arg(guild.MaxMembers()).arg(here)
                                  : QString("Online members %1/%2").arg(here).arg(all);
    rows.Show(std::move(online));
    emit changed();
}

void UIGuildOverview::DonateAction() {
    // Compares with the coins of the last drawing. With none, the dialog does not open.
    if (ownCoins < 1) return GameMessageUIController::ShowMessage("You have no coins to donate");
    donating = true;
    emit changed();
}
void UIGuildOverview::ConfirmDonate(int amount) {
    // The dialog closes first, even when there is no guild left to receive the coins.
    CloseDialogs();
    if (PlayerGuild* guild = Own()) guild->CmdDepositCoins(amount);
}
void UIGuildOverview::ConfirmNotice(const QString& text) {
    CloseDialogs();
    if (PlayerGuild* guild = Own()) guild->CmdSetNotice(text.toStdString());
}

void UIGuildMembers::Draw(const Player& player, const PlayerGuild& guild) {
    const std::string name = chosen.toStdString();
    const GameGuildMember* member = guild.GetMember(name);
    // A chosen member who is no longer in the guild is forgotten, and his rank and icon become
    // empty.
    if (!member) chosen.clear();
    rank = member ? NameOfRank(member->rank) : QString();
    rankIcon = member ? QString("icons/guildRanks:%1").arg(static_cast<int>(member->rank)) : QString();
    mayPromote = guild.CanPromote(name);
    mayDemote = guild.CanDemote(name);
    mayKick = guild.CanKick(name);
    maySetLeader = guild.CanSetLeader(name);
    // WhyNotInvite returns a reason, so an empty one means that nothing speaks against the
    // invitation.
    mayInvite = member && member->online && PlayerParty::Of(player).WhyNotInvite(name, member->level).empty();
    mayLeave = guild.CanLeave();
    mayTerminate = guild.CanTerminate();
    std::vector<Row> all;
    for (const GameGuildMember& each : ByRank(guild)) {
        Row& row = all.emplace_back(Person(each));
        row.note = NameOfRank(each.rank) +
                   (each.online ? ", " + Text(MapHelper::GetMapDetails(each.mapType).mapName) : QString());
        // Both sides went through Text, so they compare equal for the same name.
        row.checked = row.text == chosen;
    }
    rows.Show(std::move(all));
    emit changed();
}

void UIGuildMembers::SelectAction(int id) {
    PlayerGuild* guild = Own();
    if (!guild) return;
    for (const GameGuildMember& each : guild->_members)
        if (GetScriptedStableHashCode(each.name) == id) chosen = Text(each.name);
    // Drawn at once, so that the flags and the mark fit the new choice. Own returned a guild, so
    // there is a local player to dereference.
    Draw(*ClientLocalPlayer::Get(), *guild);
}

void UIGuildMembers::PartyAction() {
    const Player* player = ClientLocalPlayer::Get();
    // mayInvite comes from the last drawing, which checked that the member is online and can be
    // invited.
    if (!player || !mayInvite) return;
    PlayerParty::Of(*player).CmdPartyInviteByName(chosen.toStdString());
    GameMessageUIController::ShowMessage("You invited " + chosen.toStdString() + " to your party");
}
void UIGuildMembers::PromoteAction() {
    if (PlayerGuild* guild = Own()) guild->CmdPromote(chosen.toStdString());
}
void UIGuildMembers::DemoteAction() {
    if (PlayerGuild* guild = Own()) guild->CmdDemote(chosen.toStdString());
}

// The question remembers the name: another member may be chosen before it is answered.
void UIGuildMembers::SetLeaderAction() {
    const std::string name = chosen.toStdString();
    ConfirmUIController::Show("SET LEADER", "Are you sure you want to give guild leadership to " + name + "?", [name] {
        if (PlayerGuild* guild = Own()) guild->CmdSetLeader(name);
    });
}
void UIGuildMembers::KickAction() {
    const std::string name = chosen.toStdString();
    ConfirmUIController::Show("KICK", "Are you sure you want to kick " + name + " from the guild?", [name] {
        if (PlayerGuild* guild = Own()) guild->CmdKick(name);
    });
}
void UIGuildMembers::LeaveAction() {
    ConfirmUIController::Show("LEAVE GUILD", "Are you sure you want to leave the guild?", [] {
        if (PlayerGuild* guild = Own()) guild->CmdLeave();
    });
}
void UIGuildMembers::TerminateAction() {
    ConfirmUIController::Show(
        "TERMINATE", "Are you sure you want to delete the guild?",
        [] {
            if (PlayerGuild* guild = Own()) guild->CmdTerminate();
        },
        {}, true);
}

void UIGuildBlessings::Draw(const Player&, const PlayerGuild& guild) {
    std::vector<Row> running;
    for (const auto& [type, each] : guild._blessings)
        if (GuildHelper::IsActive(each))
            running.push_back({
                .id = static_cast<int>(type),
                .text = Text(GuildHelper::BlessingDescription(type, each.level)),
                .value = GuildRows::Time(GuildHelper::BuffTicksRemaining(each)),
                .picture = type == BlessingType::EXP ? "icons/buffs:RiseMoraleProficiency" : "icons:Coins",
            });
    // Sorted by type, so the rows keep their places whatever order the container yields.
    std::ranges::sort(running, {}, &Row::id);
    rows.Show(std::move(running));
}

void UIGuildContracts::Draw(const Player&, const PlayerGuild& guild) {
    std::vector<Row> taken;
    for (const GameGuildContract& each : guild._contracts) {
        // The id is the contract's place in the list at this moment, which ResignAction takes as
        // its starting point.
        Row& row = taken.emplace_back(GuildRows::Contract(static_cast<int>(taken.size()), each));
        // A progress of 45 gives a share of 0.45 for the bar and "45%" as text.
        row.share = each.progressPercent / 100.0;
        row.value = QString("%1%").arg(each.progressPercent);
        row.enabled = guild.CanUseManager();
    }
    rows.Show(std::move(taken));
}
void UIGuildContracts::ResignAction(int id) {
    const PlayerGuild* guild = Own();
    // A negative id turns into a huge unsigned number, so the one comparison below refuses it too.
    const auto at = static_cast<std::size_t>(id);
    if (!guild || at >= guild->_contracts.size()) return;
    const auto text = [](const GameGuildContract& each) { return GuildHelper::GetDescription(each); };
    // The answer may come after another contract has ended, and the places in the list have changed.
    const auto resign = [at, text, asked = text(guild->_contracts[at])] {
        PlayerGuild* own = Own();
        if (!own) return;
        const std::vector<GameGuildContract>& now = own->_contracts.All();
        // The old place is tried first, because two contracts may have the same description.
        // Otherwise the first one with that text is taken: if B was at place 1 in A, B, C and A
        // has ended, place 1 now holds C, and the search finds B at 0.
        const auto there = at < now.size() && text(now[at]) == asked ? now.begin() + static_cast<std::ptrdiff_t>(at)
                                                                     : std::ranges::find(now, asked, text);
        // When the contract itself has ended meanwhile, nothing is sent.
        if (there != now.end()) own->CmdRemoveContract(static_cast<uint8_t>(there - now.begin()));
    };
    ConfirmUIController::Show(
        "Resign", "Are you sure you want to abandon this task? You will not get the contract point back!", resign);
}

void UIGuildBenefits::Draw(const Player&, const PlayerGuild& guild) {
    level = guild._level;
    std::vector<Row> levels;
    for (const auto& [content, skills, buffs] : GuildHelper::GetBenefits()) {
        // The benefits are listed by level without a number of their own, so the first entry is
        // level 1.
        const int at = static_cast<int>(levels.size()) + 1;
        QStringList brings{Text(content), Text(skills), Text(buffs)};
        // Empty parts would leave stray commas in the joined note.
        brings.removeAll(QString());
        levels.push_back({
            .id = at,
            .text = QString::number(at),
            .note = brings.join(", "),
            .value = QString::number(GuildHelper::MaxMembers(at)),
            .checked = at == level,
        });
    }
    rows.Show(std::move(levels));
    emit changed();
}
