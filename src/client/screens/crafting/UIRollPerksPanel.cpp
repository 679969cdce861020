/*
 * Shows an item's rollable perks and, for the chosen one, its range and the cost of a new roll.
 * UIRollPerksPanel::Draw settles which perk is chosen and hands it to UIRollPerkInfo::Draw, which
 * works out the price and whether it can be paid. Rolling goes through the window's Ask, which
 * supplies the player, the item and the slot if it is worn.
 */
#include "client/screens/crafting/UIRollPerksPanel.h"

#include "client/controls/Words.h"
#include "client/screens/crafting/UpgradeItemPanel.h"
#include "foundation/CustomColor.h"
#include "model/PerksProvider.h"
#include "player/Player.h"

namespace {
std::string Described(const GameItem& item, PerkType perk, std::string_view color = {}) {
    // The item stores a perk as a roll, which GetRealValue turns into the value that players read.
    return PerksProvider::GetDisplayName(perk, PerksProvider::GetRealValue(item, perk, item.GetPerk(perk)), color);
}
}

void UIRollPerksPanel::Draw(const Player& player, const GameItem& item, bool busy) {
    _selectedItem = item;
    shown = !item.IsEmpty();
    if (shown) {
        std::vector<PerkType> rollable;
        std::ranges::copy_if(item.perks, std::back_inserter(rollable), PerkReroll::IsRollable);
        // The choice is kept while the item still has that perk. Otherwise it falls to the first
        // rollable one, or to the default value if there is none.
        if (std::ranges::find(rollable, _perk) == rollable.end())
            _perk = rollable.empty() ? PerkType{} : rollable.front();
        std::vector<Row> rows;
        for (const PerkType perk : rollable)
            rows.push_back({
                .id = static_cast<int>(perk),
                .text = Text(Described(item, perk)),
                .color = Text("#" + ToHexString(GetRarityColor(item.GetRollRarity(perk)))),
                .share = item.GetPerk(perk) / 100.0,
                .checked = perk == _perk,
            });
        _rollPerksRows.Show(std::move(rows));
        line = ItemRows::Of(item);
        _rollPerkInfo.Draw(player, item, _perk, busy);
    }
    emit changed();
}

void UIRollPerksPanel::Rrr_OnSelectAction(int perk) {
    // Only the choice is stored here. The ticks and the price follow from the redraw.
    _perk = static_cast<PerkType>(perk);
    _window.Redraw();
}
void UIRollPerksPanel::ItemInformation_OnClick() { _window.Look(_selectedItem, ItemInformationType::Upgrade); }

void UIRollPerkInfo::Draw(const Player& player, const GameItem& item, PerkType perk, bool busy) {
    const PerkReroll roll = PerkReroll::Of(item, perk);
    _perk = perk;
    // A Normal jewel marks a perk that has no price to show, so this part is hidden.
    shown = roll.jewel != RarityType::Normal;
    if (shown) {
        _perkName = Markup(Described(item, perk, "green"));
        _minMaxValues = QString("Min [%1]  -  Max [%2]")
                            .arg(PerksProvider::GetRealValue(item, perk, 0))
                            .arg(PerksProvider::GetRealValue(item, perk, 100));
        // Rolls run from 0 to 100, the two ends used for the limits above, so a roll of 75 gives
        // 0.75.
        share = item.GetPerk(perk) / 100.0;
        std::vector<Row> needs{NeededCoins(player, roll.price),
            NeededMaterial(player, ScriptableItem::GetJewel(roll.jewel), 1, "%1 / %2")};
        // The needs are tested before they are moved into the rows, as the vector cannot be relied
        // on afterwards.
        ready = !busy && roll.allowed && std::ranges::all_of(needs, &Row::enabled);
        _needs.Show(std::move(needs));
    }
    emit changed();
}

void UIRollPerkInfo::RollAction() {
    if (!ready) return;
    _window.Ask([this](Player& own, const GameItem& item, std::optional<EquipmentSlotType> worn) {
        // A worn item is named to the server by its slot, a carried one by its id.
        if (worn) own.CmdEquipmentRollPerkValue(*worn, _perk);
        else own.CmdInventoryRollPerkValue(std::string(item.id), _perk);
    });
}
