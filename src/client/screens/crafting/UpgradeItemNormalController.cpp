/*
 * Shows what one upgrade would do to an item and what it costs, and sends the request for it. Draw
 * makes an upgraded copy for the comparison, turns materials and coins into rows, and allows the
 * upgrade only if each row is covered. It may also raise a warning, once until the next Clear.
 * UpdateAction then goes through the window's Ask, which supplies the item and the slot in which
 * it is worn. The two row builders also stand free for other code, such as the tier exchange
 * panel, which uses the one for coins.
 */
#include "client/screens/crafting/UpgradeItemNormalController.h"

#include "client/controls/Words.h"
#include "client/screens/crafting/UpgradeItemPanel.h"
#include "foundation/Rounding.h"
#include "items/crafting/Materials.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/ConfirmUIController.h"

using enum UpgradeItemType;

// Counts inventory and storage together. The pattern needs %1 for the amount held and %2 for the
// amount needed: 3 of 5 with "[%1 / %2]" reads "[3 / 5]" and leaves the row disabled.
Row NeededMaterial(const Player& player, const ScriptableItem& material, int64_t amount, const char* pattern) {
    const int64_t held = CountInventoryAndStorageItems(player, material.Hash());
    Row row{
        .id = material.Hash(),
        .text = Text(material.Name()),
        .value = QString(pattern).arg(held).arg(amount),
        .enabled = held >= amount,
    };
    row.item.Setup(material);
    return row;
}
// Having exactly the price is enough to enable the row.
Row NeededCoins(const Player& player, int64_t price) {
    Row row{
        .id = ScriptableItem::Coins().Hash(),
        .text = Text(ScriptableItem::Coins().Name()),
        .value = QString("%1 / %2").arg(player.Coins()).arg(price),
        .enabled = player.Coins() >= price,
    };
    row.item.Setup(ScriptableItem::Coins());
    return row;
}

namespace {
// The item as it will be after the upgrade. The perk that a higher rarity brings is random, so it is missing here.
GameItem Upgraded(const GameItem& item, UpgradeItemType way) {
    // Works on a copy, so the player's own item is not touched by the preview.
    GameItem next = item.GetNewCopy();
    if (way == Level) next.UpgradeLevel();
    if (way == Quality) next.UpgradeQuality();
    if (way == Rarity) next.ClientUpgradeRarityForUpgradePanel();
    return next;
}

// What a fighter gets for it, at a glance; the items' own cards tell the rest.
QString Gain(const GameItem& now, const GameItem& then) {
    // Weapons show their damage range even if it stays the same. Other items get a text only if
    // their defense rises, such as "Defense 10 > 12"; otherwise it is empty.
    if (now.IsWeaponItem())
        return QString("Damage %1-%2 > %3-%4")
            .arg(now.MinimumDamage())
            .arg(now.MaximumDamage())
            .arg(then.MinimumDamage())
            .arg(then.MaximumDamage());
    return then.Defense() > now.Defense() ? QString("Defense %1 > %2").arg(now.Defense()).arg(then.Defense()) : "";
}
}

bool UpgradeItemNormalController::WillNotFit(const GameItem& item, int way, const Player& player) {
    // The comparison comes first, so that the numbers after Level, which are no UpgradeItemType,
    // never reach the cast.
    return way <= static_cast<int>(Level) && !Upgraded(item, static_cast<UpgradeItemType>(way)).CanBeEquiped(player);
}

void UpgradeItemNormalController::Draw(const Player& player, const GameItem& item, int way, bool busy) {
    // The ways after Level have pages of their own, so this one hides for them.
    shown = !item.IsEmpty() && way <= static_cast<int>(Level);
    if (!shown) return emit changed();
    const auto type = static_cast<UpgradeItemType>(way);
    // The preview is kept between redraws and made anew only for another item state or type. The
    // comparison must come before the next two lines, which overwrite the old values.
    if (item != _selectedItem || type != _upgradeItemType || _upgraded.IsEmpty()) _upgraded = Upgraded(item, type);
    _selectedItem = item;
    _upgradeItemType = type;
    _icon = {};
    _icon.Setup(item);
    name = Text(item.FullName());
    _upgradedIcon = {};
    _upgradedIcon.Setup(_upgraded);
    upgradedName = Text(_upgraded.FullName());
    // The perk from a higher rarity cannot be known beforehand, so a fixed text stands in for a
    // comparison.
    gain = type == Rarity ? QString("One more perk, drawn by lot") : Gain(item, _upgraded);

    const ItemUpgrade upgrade = ItemUpgrade::Of(type, item, player);
    std::vector<Row> needs;
    for (const GameItem& material : upgrade.materials)
        needs.push_back(NeededMaterial(player, *material.Data(), material.amountOrDurability, "[%1 / %2]"));
    if (upgrade.price > 0) needs.push_back(NeededCoins(player, upgrade.price));
    // With no rows all_of is true, so upgrade.allowed has to be tested on its own.
    ready = !busy && upgrade.allowed && std::ranges::all_of(needs, &Row::enabled);
    _materialInformations.Show(std::move(needs));
    share = upgrade.chance;
    // A chance of 0.5 can be stored as a little less, which would be shown as 49 %.
    const int percent = RoundFloorToInt(100 * upgrade.chance + 0.001f);
    _upgradeChanceTxt = QString(type == Level ? "%1% chance" : "%1% upgrade chance").arg(percent);
    // The loss of a level is named first, even though the chance is then usually below 1 too; a
    // certain upgrade shows no risk.
    risk = upgrade.falls ? "(downgrades level on fail)" : upgrade.chance < 1 ? "If it fails, the price is lost" : "";
    emit changed();
    // Draw runs often, so the flag limits the question to one for each choice of item or way.
    // Whether the item is worn now decides the wording.
    if (!_warningSet && WillNotFit(item, way, player)) Warn(player.Equipment().TryGetItem(item.id).has_value());
}

void UpgradeItemNormalController::Warn(bool worn) {
    // Set before the question appears, so that a redraw in the meantime does not ask again.
    _warningSet = true;
    ConfirmUIController::Show(
        "WARNING",
        worn ? "This item will be unequipped after a successful upgrade"
             : "You won't be able to equip that item after a successful upgrade",
        [] {}, [this] { _window.CloseWay(); });
}

void UpgradeItemNormalController::UpdateAction() {
    if (!ready) return;
    // Removes the last result, so that it is not taken for the answer to this request.
    outcome = 0;
    _window.Ask([this](Player& own, const GameItem& item, std::optional<EquipmentSlotType> worn) {
        const std::string id(item.id);
        // Each type has two calls: a worn item is named by its slot, a carried one by its id.
        switch (_upgradeItemType) {
        case Quality:
            return worn ? own.ServerUpgradeEquipedItemQuality(*worn) : own.ServerUpgradeInventoryItemQuality(id);
        case Rarity: return worn ? own.CmdUpgadeEquipedItemRarity(*worn) : own.CmdUpgradenventoryItemRarity(id);
        case Level: return worn ? own.ServerUpgradeEquipedItemLevel(*worn) : own.ServerUpgradeItemLevel(id);
        }
    });
}

void UpgradeItemNormalController::ItemInformation_OnClick() {
    using enum ItemInformationType;
    // Rarity is tested first, then a class sigil on its way to a higher level; whatever is left
    // uses the Upgrade view.
    _window.Look(_selectedItem, _upgradeItemType == Rarity                                      ? None
                                : _upgradeItemType == Level && _selectedItem.IsClassSigilItem() ? Inspect
                                                                                                : Upgrade);
}
void UpgradeItemNormalController::ItemUpgradeInformation_OnClick() {
    // This opens the preview copy and not an item the player has.
    _window.Look(
        _upgraded, _upgradeItemType == Rarity ? ItemInformationType::UpgradeRarity : ItemInformationType::Upgrade);
}
