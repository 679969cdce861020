/*
 * Shows the premium articles of one tab and starts buying them or changing skins. Draw filters all
 * articles by TabOf and builds a row for each, whose id is the article's type; ChooseAction and
 * InfoAction get that id back and look the article up again. The followed fields cover gems, skins
 * and the end of VIP, while Update watches for the moment when VIP starts or runs out.
 */
#include "client/screens/town/UIPremiumController.h"

#include "client/controls/Words.h"
#include "foundation/UtcTicks.h"
#include "model/PremiumItemData.h"
#include "player/Player.h"
#include "view/ConfirmUIController.h"
#include "view/GameMessageUIController.h"
#include <QDateTime>
#include <QLocale>

namespace {
// The numbers index Titles in Draw and match those passed to ShowTab. Pet days are tested first,
// so an article with both pet days and a skin belongs to Pets; one with neither belongs to
// Boosters.
int TabOf(const PremiumItemData& article) { return article.PetDays ? 2 : article.Skin ? 1 : 0; }

// Tests in the same order as TabOf, then VIP before boosts. A boost of any length other than 1 or
// 2 hours gets the last picture.
QString PictureOf(const PremiumItemData& article) {
    if (article.PetDays) return "pets/Skeleton:Skeleton_0";
    if (article.Skin) return QString("people/%1:%1_0").arg(Text(NameOf(*article.Skin)));
    return article.VipDays           ? "icons/guildRanks:4"
           : article.BoostHours == 1 ? "icons/buffs:RiseMorale"
           : article.BoostHours == 2 ? "icons/buffs:RiseMoraleProficiency"
                                     : "icons/buffs:RiseMoraleMastery";
}

// Ticks are first counted from the Unix epoch, then cut to whole seconds: UnixStart + 90 *
// PerSecond gives 90 seconds after the epoch, shown in the player's time zone.
QString LocalTime(int64_t ticks) {
    return QLocale().toString(
        QDateTime::fromSecsSinceEpoch((ticks - UtcTicks::UnixStart) / UtcTicks::PerSecond), QLocale::ShortFormat);
}
}

void UIPremiumController::SetupPlayer(Player& player) {
    Follow(player._availablePremiumGems, player._vipEndDate, player._premiumSkins, player._skin);
}

void UIPremiumController::Show() {
    BoostersAction();
    UIComponentBehaviour::Show();
}

void UIPremiumController::ShowTab(int tab) {
    _tab = tab;
    // Also announces the new tab, since CloseInfo ends with Changed.
    CloseInfo();
}

void UIPremiumController::Update(float) {
    // Time alone can end VIP without any followed field changing, so the state is compared with
    // the one that Draw last stored.
    if (Own() && _vip != Own()->IsVipActive()) Changed();  // VIP has just begun or ended
}

void UIPremiumController::Draw(const Player& player) {
    constexpr const char* Titles[] = {"Boosters", "Skins", "Pets"};
    // _tab must stay within 0 to 2, as there are three titles.
    _title = Titles[_tab];
    gems = QString::number(player._availablePremiumGems);
    _vip = player.IsVipActive();
    std::vector<Row> all;
    for (const PremiumItemData& each : PremiumItemData::All()) {
        if (TabOf(each) != _tab) continue;
        Row& row = all.emplace_back(Row{
            .id = static_cast<int>(each.Type),
            .text = Text(each.Title),
            .note = Markup(each.GetInfoMessage()),
            .value = QString::number(each.Price),
            .picture = PictureOf(each),
        });
        // While VIP runs, its row shows the end date in place of the price and cannot be chosen.
        if (each.VipDays && _vip) {
            row.value = LocalTime(player._vipEndDate);
            row.enabled = false;
        }
        // For a skin that is already owned, the price gives way to what a click will do.
        if (each.Skin && std::ranges::count(player._premiumSkins, *each.Skin)) {
            row.checked = player._skin == *each.Skin;
            row.value = row.checked ? "Take off" : "Wear";
        }
    }
    rows.Show(std::move(all));
}

void UIPremiumController::ChooseAction(int type) {
    Player* player = Own();
    const PremiumItemData* article = PremiumItemData::Find(static_cast<PremiumItemType>(type));
    if (!player || !article) return;
    // Comes before the gem check, so that owned skins can be changed with no gems left.
    if (article->Skin && std::ranges::count(player->_premiumSkins, *article->Skin))
        return player->_skin == *article->Skin ? player->CmdTakeOffPremiumSkin()
                                               : player->CmdUsePremiumSkin(*article->Skin);
    if (player->_availablePremiumGems < article->Price)
        return GameMessageUIController::ShowMessage("You don't have enough gems");
    // The player is fetched again when the answer comes, as there may be none by then. The article
    // is captured as a pointer and must stay valid until that moment.
    ConfirmUIController::Show(std::string(article->Title), article->GetConfirmMessage(), [this, article] {
        if (Own()) Own()->CmdBuyPremiumItem(article->Type);
    });
}

void UIPremiumController::InfoAction(int type) {
    const PremiumItemData* article = PremiumItemData::Find(static_cast<PremiumItemType>(type));
    if (!article || article->GetInfoMessage().empty()) return;
    infoTitle = Text(article->GetInfoTitle());
    infoText = Markup(article->GetInfoMessage());
    Changed();
}
