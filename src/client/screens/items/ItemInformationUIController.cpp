#include "client/screens/items/ItemInformationUIController.h"

#include "client/controls/Words.h"
#include "client/screens/items/DropItemConfirmController.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"

namespace {
std::string Joined(const std::vector<std::string>& parts, std::string_view between) { return fmt::format("{}", fmt::join(parts, between)); }
}

void ItemInformationUIController::SetDropDialog(DropItemConfirmController& drop) {
    _destroyItemConfirmController = &drop;
    drop.OnConfirmAction.Listen(this, [this](const GameItem& item, int amount) {
        if (Player* player = ClientLocalPlayer::Get()) player->ClientDrop(item, amount);
        Close();
    });
}

void ItemInformationUIController::ShowInfo(const GameItem& item, const Player* player, ItemInformationType infoType) {
    const ItemDescription text = Describe(item, player, infoType);
    _item = item;
    _actions.clear(), actions.clear();
    icon = {}, icon.Setup(item);
    name = Text(text.name);
    note = Markup((text.kind.empty() ? "" : text.kind + '\n') + Joined(text.marks, ", "));
    words = Markup(Joined(text.words, "\n"));
    facts.clear();
    for (const auto& fact : text.facts)
        facts.push_back(QVariantMap{{"text", Text(fact.text)}, {"value", Text(fact.value)}, {"compare", Markup(fact.compare)}, {"range", Text(fact.range)}, {"unmet", fact.unmet}});
    shown = true;
    emit changed();
}

void ItemInformationUIController::SetupActionOneBtn(const char* text, std::function<void()> action, After after) {
    actions.push_back(text);
    _actions.emplace_back(std::move(action), after);
    emit changed();
}

void ItemInformationUIController::ShowSimpleInfo(ItemInformationType type, const Player* player, const GameItem& item, std::function<void()> additionalAction) {
    ShowInfo(item, player, type);
    using enum ItemInformationType;
    for (const auto& [where, text] : {std::pair{Loot, "Take"}, {StorageInventory, "Storage"}, {StorageStorage, "Withdraw"}})
        if (type == where) SetupActionOneBtn(text, additionalAction);
}

void ItemInformationUIController::ShowInventoryInfo(Player& player, const GameItem& item, int amount) {
    ShowInfo(item, &player, ItemInformationType::Inventory);
    if (amount > 1) name += QString(" x%1").arg(amount);
    const auto with = [to = Ref<Player>(&player), item](auto act) { return [=] { if (to) act(*to, item); }; };
    if (item.CanBeEquiped(player)) {
        const auto wear = [&](const char* text, EquipmentSlotType hand) {
            SetupActionOneBtn(text, with([hand](Player& who, const GameItem& ring) { who.ClientEquipRing(ring, hand); }));
        };
        if (item.IsRing()) wear("Left", EquipmentSlotType::LeftRing), wear("Right", EquipmentSlotType::RightRing);
        else SetupActionOneBtn("Equip", with([](Player& who, const GameItem& what) { who.ClientEquip(what); }));
    }
    // A map is used with a level, which is asked for elsewhere.
    if (item.IsUsableItm() && !item.IsMapItem() && item.CanBeUsed(player))
        SetupActionOneBtn("Use", with([this](Player& who, const GameItem& what) {
            who.ClientUse(what.id);
            if (what.IsLegendaryBoxItem()) OnLook();
        }));
    if (item.CanBeDropped()) SetupActionOneBtn("Drop", [this] { Drop(); }, After::Stay);
    emit changed();
}

// Asks first when it could hurt.
void ItemInformationUIController::Drop() {
    if (_destroyItemConfirmController && (_item.IsStackable() || _item.rarity >= RarityType::Magic)) return _destroyItemConfirmController->Show(_item);
    if (Player* player = ClientLocalPlayer::Get()) player->ClientDrop(_item, 1);
    Close();
}

void ItemInformationUIController::ShowEquipmentInfo(const GameItem& item, Player& player, EquipmentSlotType slotType) {
    ShowInfo(item, &player, ItemInformationType::Equipment);
    if (!item.IsRookieTool()) SetupActionOneBtn("Unequip", [to = Ref<Player>(&player), slotType] { if (to) to->Equipment().CmdTakeOff(slotType); });
}

void ItemInformationUIController::Press(int action) {
    if (action < 0 || action >= static_cast<int>(_actions.size())) return;
    const auto [run, after] = _actions[static_cast<std::size_t>(action)];       // a copy: it may show another item
    if (run) run();
    if (after == After::Close) Close();
}

void ItemInformationUIController::Close() {
    if (!std::exchange(shown, false)) return;
    OnCloseAction();
    emit changed();
}
