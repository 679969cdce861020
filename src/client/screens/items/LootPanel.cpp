#include "client/screens/items/LootPanel.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "foundation/GameUtils.h"
#include "items/GameItemFactory.h"
#include "items/drops/Loot.h"
#include "player/Player.h"
#include <typeinfo>

namespace {
constexpr int CoinsRow = -1;
constexpr float Reach = 4.5f;                           // beyond that a bag is out of sight

// Among equals. Only the classes themselves count: a shield or a ring is no better than a plain item.
int TypesOrder(const GameItem& item) {
    static const std::pair<const std::type_info*, int> order[] = {
        {&typeid(FeatherItem), 10}, {&typeid(JewelItem), 10}, {&typeid(DimensionMap), 9}, {&typeid(WeaponItem), 8}, {&typeid(ArmorItem), 7},
        {&typeid(EquipmentItem), 6}, {&typeid(PotionItem), 5}, {&typeid(ClassSigilItem), 4}};
    const ScriptableItem* data = item.Data();
    for (const auto& [type, rank] : order)
        if (data && *type == typeid(*data)) return rank;
    return 0;
}
}

bool LootPanel::Before(const LootModel& one, const LootModel& other) {
    const auto worth = [](const GameItem& item) {
        const auto tier = item.GetTierType();
        return std::tuple(item.rarity, item.quality, tier ? Number(*tier) : -1, TypesOrder(item));
    };
    return worth(one.item) > worth(other.item);
}

LootPanel::LootPanel(Screens& all) : UIComponentBehaviour(all), view_(GetWorld().Of<LootUIController>()) {
    view_.OnOpen.Listen(this, [this](const auto& loots) { Open(loots); });
    view_.OnPickUpAll.Listen(this, [this] { PickUpAll(); });
}

void LootPanel::Open(const std::vector<Loot*>& loots) {
    _loots.assign(loots.begin(), loots.end());
    Changed();
    SetOpen(view_.isOpen = true);
}

void LootPanel::CloseAction() {
    view_.isOpen = false;
    SetOpen(false);
}

std::size_t LootPanel::CountSlots() const {
    std::size_t sum = 0;
    for (const auto& loot : _loots) sum += loot ? loot->Drop().size() : 0;
    return sum;
}

void LootPanel::Update(float) {
    const Player* player = ClientLocalPlayer::Get();
    const auto gone = [&](const Ref<Loot>& loot) { return !loot || !loot->IsSpawned() || !GameUtils::IsInRange(*player, *loot, Reach); };
    if (!player || CountSlots() == 0) return CloseAction();
    const bool fewer = std::erase_if(_loots, gone) > 0;
    if (_loots.empty()) return CloseAction();
    if (fewer || count != CountSlots()) Changed();
}

void LootPanel::Draw() {
    int coins = 0;
    items_.clear();
    for (const auto& loot : _loots)
        if (loot)
            for (const auto& [slot, item] : loot->Drop()) item.IsCoins() ? void(coins += item.amountOrDurability) : items_.push_back({loot->ObjectId() << 8 | slot, item, loot, slot});
    std::ranges::stable_sort(items_, Before);
    count = CountSlots();

    std::vector<Row> all;
    const auto add = [&](int id, const GameItem& item) {
        all.push_back({.id = id, .text = Text(item.FullName()), .note = Markup(item.GetUIItemInfo(true, false, false))});
        all.back().item.Setup(item);
    };
    if (coins > 0) add(CoinsRow, GameItemFactory::CreateCoins(coins));
    for (const LootModel& each : items_) add(each.id, each.item);
    rows.Show(std::move(all));
}

const LootPanel::LootModel* LootPanel::Find(int row) const {
    const auto found = std::ranges::find(items_, row, &LootModel::id);
    return found == items_.end() ? nullptr : &*found;
}

void LootPanel::PickUpAll() {
    const Player* player = ClientLocalPlayer::Get();
    for (const auto& loot : _loots)
        if (player && loot && loot->CanPickup(player->ObjectId())) loot->CmdPickUpAll(player->ObjectId());
}

void LootPanel::PickupItemAction(int row) {
    const Player* player = ClientLocalPlayer::Get();
    if (!player) return;
    if (const LootModel* model = Find(row)) {
        if (model->loot) model->loot->CmdPickup(player->ObjectId(), model->index);
    } else if (row == CoinsRow) {
        for (const auto& loot : _loots)
            if (loot) loot->CmdPickupCoins(player->ObjectId());
    }
}

void LootPanel::ShowInventoryItemInfo(int row) {
    if (const LootModel* model = Find(row))
        All().Get<ItemInformationWindowUIController>().ShowSimpleInfo(ItemInformationType::None, ClientLocalPlayer::Get(), model->item);
}
