// The pages of the window of one's own guild. Each fills its properties from the character's guild when it is drawn.
#pragma once
#include "client/controls/Rows.h"
#include "social/guild/PlayerGuild.h"

// The common base through which UIGuildPanel draws whichever page is open, without knowing its
// kind. The pages hold no pointer to the guild; they get it with each drawing.
class UIGuildPage : public QObject {
    Q_OBJECT
public:
    // Runs for the page of the current tab, so the other pages keep the values of their last
    // drawing. UIGuildMembers also calls its own after a choice.
    virtual void Draw(const Player& player, const PlayerGuild& guild) = 0;
signals:
    // Assigning a member in C++ does not tell the bindings of a MEMBER property, so code that
    // changes one has to emit this afterwards. Pages that have only rows, a constant pointer, do
    // without it.
    void changed();
};

// Holds two kinds of state: what Draw replaces each time, and the dialog flags donating and
// editing, which Draw leaves alone. A redraw while the player types therefore does not close the
// dialog.
class UIGuildOverview : public UIGuildPage {
    Q_OBJECT
    Q_PROPERTY(int icon MEMBER icon NOTIFY changed)
    Q_PROPERTY(QColor color MEMBER color NOTIFY changed)
    Q_PROPERTY(QString level MEMBER level NOTIFY changed)
    Q_PROPERTY(QString experience MEMBER experience NOTIFY changed)
    Q_PROPERTY(double experienceShare MEMBER experienceShare NOTIFY changed)
    Q_PROPERTY(QString leader MEMBER leader NOTIFY changed)
    Q_PROPERTY(QString contractPoints MEMBER contractPoints NOTIFY changed)
    Q_PROPERTY(QString notice MEMBER notice NOTIFY changed)
    Q_PROPERTY(QString noticeText MEMBER noticeText NOTIFY changed)
    Q_PROPERTY(QString coins MEMBER coins NOTIFY changed)
    Q_PROPERTY(QString membersCount MEMBER membersCount NOTIFY changed)
    Q_PROPERTY(int ownCoins MEMBER ownCoins NOTIFY changed)
    Q_PROPERTY(bool mayEditNotice MEMBER mayEditNotice NOTIFY changed)
    Q_PROPERTY(bool donating MEMBER donating NOTIFY changed)
    Q_PROPERTY(bool editing MEMBER editing NOTIFY changed)
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
public:
    void Draw(const Player& player, const PlayerGuild& guild) override;
    // Only opens the dialog, provided there are coins; ConfirmDonate sends the amount, and
    // CloseDialogs ends it without sending.
    Q_INVOKABLE void DonateAction();
    Q_INVOKABLE void ConfirmDonate(int amount);
    Q_INVOKABLE void OpenSetNoticePanel() {
        editing = true;
        emit changed();
    }
    Q_INVOKABLE void ConfirmNotice(const QString& text);
    // Closes both dialogs whichever is open. The confirming actions use it, and UIGuildPanel::Show
    // does so to start without a dialog.
    Q_INVOKABLE void CloseDialogs() {
        donating = editing = false;
        emit changed();
    }
    Rows* AllRows() { return &rows; }
    // ownCoins is the player's own purse, capped to the range of int, unlike coins below, which is
    // the text for the guild's.
    int icon = 0, ownCoins = 0;
    QColor color;
    QString level, experience, leader, contractPoints, notice, noticeText, coins, membersCount;
    double experienceShare = 0;
    bool mayEditNotice = false, donating = false, editing = false;
    // UIGuildPanel sets this from its listener and clears it on each ShowTab; Draw only reads it
    // to choose the wording of the count.
    bool membersChanged = false;  // true once the list of members has changed while the page was open
    Rows rows;
};

// The choice is kept as a name and not as a place, because places shift when ranks change or
// people join and leave. Draw works out the flags for that member; mayLeave and mayTerminate
// concern the player himself and need no choice.
class UIGuildMembers : public UIGuildPage {
    Q_OBJECT
    Q_PROPERTY(QString chosen MEMBER chosen NOTIFY changed)
    Q_PROPERTY(QString rank MEMBER rank NOTIFY changed)
    Q_PROPERTY(QString rankIcon MEMBER rankIcon NOTIFY changed)
    Q_PROPERTY(bool mayInvite MEMBER mayInvite NOTIFY changed)
    Q_PROPERTY(bool mayPromote MEMBER mayPromote NOTIFY changed)
    Q_PROPERTY(bool mayDemote MEMBER mayDemote NOTIFY changed)
    Q_PROPERTY(bool maySetLeader MEMBER maySetLeader NOTIFY changed)
    Q_PROPERTY(bool mayKick MEMBER mayKick NOTIFY changed)
    Q_PROPERTY(bool mayLeave MEMBER mayLeave NOTIFY changed)
    Q_PROPERTY(bool mayTerminate MEMBER mayTerminate NOTIFY changed)
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
public:
    void Draw(const Player& player, const PlayerGuild& guild) override;
    // Takes the id of a row, the hash of a name. An id that fits nobody leaves the choice as it
    // was.
    Q_INVOKABLE void SelectAction(int id);
    Q_INVOKABLE void PartyAction();
    // Promoting and demoting are sent at once, while the four actions after them ask for
    // confirmation first.
    Q_INVOKABLE void PromoteAction();
    Q_INVOKABLE void DemoteAction();
    Q_INVOKABLE void SetLeaderAction();
    Q_INVOKABLE void KickAction();
    Q_INVOKABLE void LeaveAction();
    Q_INVOKABLE void TerminateAction();
    Rows* AllRows() { return &rows; }
    QString chosen, rank, rankIcon;  // chosen: the name of a member; stays chosen while he is in the guild
    bool mayInvite = false, mayPromote = false, mayDemote = false, maySetLeader = false, mayKick = false,
         mayLeave = false, mayTerminate = false;
    Rows rows;
};

// Lists only the blessings that are running. Their remaining time is fixed text in the rows, so it
// moves on only when the page is drawn again.
class UIGuildBlessings : public UIGuildPage {
    Q_OBJECT
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
public:
    void Draw(const Player& player, const PlayerGuild& guild) override;
    Rows* AllRows() { return &rows; }
    Rows rows;
};

class UIGuildContracts : public UIGuildPage {
    Q_OBJECT
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
public:
    void Draw(const Player& player, const PlayerGuild& guild) override;
    // Expects the place of the contract as drawn. After the question it looks the contract up
    // again by its description.
    Q_INVOKABLE void ResignAction(int id);
    Rows* AllRows() { return &rows; }
    Rows rows;
};

// A table of what each guild level brings, with the guild's own level checked.
class UIGuildBenefits : public UIGuildPage {
    Q_OBJECT
    Q_PROPERTY(int level MEMBER level NOTIFY changed)
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
public:
    void Draw(const Player& player, const PlayerGuild& guild) override;
    Rows* AllRows() { return &rows; }
    // Stands at 1 until the first drawing.
    int level = 1;
    Rows rows;
};

namespace GuildRows {
QString Time(int64_t ticks);  // "07:42:10"
// The row of a contract that was taken, or of one on offer.
Row Contract(int id, const auto& contract) {
    // The coins are twice the experience: a reward of 150 reads "150 xp, 300 coins".
    const int64_t reward = GuildHelper::GetXpReward(contract);
    Row row{
        .id = id,
        .text = QString::fromStdString(GuildHelper::GetDescription(contract)),
        .note = QString("%1 xp, %2 coins").arg(reward).arg(2 * reward),
    };
    const std::string_view tier = GetRomanNumerals(contract.tier);
    // The length is passed along, because a string_view need not end with a zero character.
    row.item.tier = QString::fromUtf8(tier.data(), static_cast<qsizetype>(tier.size()));
    return row;
}
}
