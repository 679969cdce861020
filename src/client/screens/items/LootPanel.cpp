/*
 * Shows the contents of several loot bags as one sorted list and sends the player's choices back
 * to the bags. Open stores the bags, Update drops those that are gone and asks for a redraw when
 * the counts from Look differ from the drawn ones, and Draw rebuilds the items and rows. A row's
 * number leads back through Find to the bag and slot it came from. Taking something only sends a
 * command to the bag; the list follows once the bag's contents have changed.
 */
#include "client/screens/items/LootPanel.h"

#include "client/controls/ItemRows.h"
#include "client/screens/Screens.h"
#include "client/screens/hud/ForegroundUIButtonsController.h"
#include "client/screens/items/InventoryRoom.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "foundation/GameUtils.h"
#include "items/GameItemFactory.h"
#include "items/drops/Loot.h"
#include "player/Player.h"
#include "view/AudioController.h"
#include "view/GameMessageUIController.h"
#include <typeinfo>

namespace {
// Numbers of items start at 0, so this one cannot collide with them, and Find returns null for it.
constexpr int CoinsRow = -1;
// In world units: bags farther away are not listed. To take something the player must stand closer.
constexpr float Sight = 4.5f;

bool IsInReach(const Loot& loot) {
    const Player* player = ClientLocalPlayer::Get();
    return player && GameUtils::IsInRange(*player, loot, GameConstants::InteractionRange);
}

// Coins need no room. A stack needs room for its whole amount, while for other items the same
// field is not an amount, so they count as one: a stack of 5 asks for 5, a sword with 80
// durability for 1.
bool IsRoomFor(const Player& player, const GameItem& item) {
    return item.IsCoins() || HasRoomFor(player, item, item.IsStackable() ? item.amountOrDurability : 1);
}

// Sorts items of equal rarity and quality. Only the C++ classes named here count: shields and rings are sorted like
// plain items.
int TypesOrder(const GameItem& item) {
    static const std::pair<const std::type_info*, int> order[] = {
        {&typeid(FeatherItem), 10},
        {&typeid(JewelItem), 10},
        {&typeid(DimensionMap), 9},
        {&typeid(WeaponItem), 8},
        {&typeid(ArmorItem), 7},
        {&typeid(EquipmentItem), 6},
        {&typeid(PotionItem), 5},
        {&typeid(ClassSigilItem), 4},
    };
    const ScriptableItem* data = item.Data();
    for (const auto& [type, rank] : order)
        if (data && *type == typeid(*data)) return rank;
    return 0;
}
}

// The tuples are compared from left to right, so quality matters only between items of equal
// rarity, then the tier, then the type. An item without a tier counts as -1. The comparison must
// stay a strict one, because the sort requires that equal items come before each other in neither
// direction.
bool LootPanel::Before(const LootModel& one, const LootModel& other) {
    const auto worth = [](const GameItem& item) {
        const auto tier = item.GetTierType();
        return std::tuple(item.rarity, item.quality, tier ? Number(*tier) : -1, TypesOrder(item));
    };
    return worth(one.item) > worth(other.item);
}

LootPanel::LootPanel(Screens& all) : UIComponentBehaviour(all), _view(GetWorld().Of<LootUIController>()) {
    _view.OnOpen.Listen(this, [this](const auto& loots) { Open(loots); });
    _view.OnPickUpAll.Listen(this, [this] { PickUpAll(); });
    _view.isOpen = [this] { return IsOpen(); };
}

void LootPanel::Open(const std::vector<Loot*>& loots) {
    _loots.assign(loots.begin(), loots.end());
    _numbers.clear();
    Changed();
    SetOpen(true);
}

void LootPanel::FightOn() { All().Get<ForegroundUIButtonsController>().AttackAction(); }

// Counts slots for `items`, coins included, but whole bags for `inReach`. References that have
// become null are skipped.
LootPanel::Contents LootPanel::Look() const {
    Contents all;
    for (const auto& loot : _loots)
        if (loot) {
            all.items += loot->Drop().size();
            all.inReach += IsInReach(*loot);
        }
    return all;
}

void LootPanel::Update(float) {
    const Player* player = ClientLocalPlayer::Get();
    const auto gone = [&](const Ref<Loot>& loot) {
        return !loot || !loot->IsSpawned() || !GameUtils::IsInRange(*player, *loot, Sight);
    };
    // The player is checked before `gone` runs, because that lambda dereferences the pointer.
    if (!player || Look().items == 0) return CloseAction();
    const bool fewer = std::erase_if(_loots, gone) > 0;
    if (_loots.empty()) return CloseAction();
    // The number of bags in reach is part of the comparison, so a step towards a bag also redraws
    // the list and enables its rows.
    if (fewer || !(_drawn == Look())) Changed();
}

void LootPanel::Draw() {
    int64_t coins = 0;
    bool coinsInReach = false;
    _items.clear();
    for (const auto& loot : _loots) {
        if (!loot) continue;
        for (const auto& [slot, item] : loot->Drop())
            if (item.IsCoins()) {
                coins += item.amountOrDurability;
                coinsInReach |= IsInReach(*loot);
            } else {
                const int next = static_cast<int>(_numbers.size());
                // try_emplace returns the number already given to this bag and slot, or stores the
                // next one. Entries stay until Open clears the map, so no number is reused: after
                // 0, 1 and 2, a new item gets 3 even if item 1 has been taken.
                const int id = _numbers.try_emplace({loot->ObjectId(), slot}, next).first->second;
                _items.push_back({id, item, loot, slot});
            }
    }
    // Numbers are given before sorting, so they are not positions in the list. The stable sort
    // keeps equal items in the order of their bags and slots, so they don't swap places at a
    // redraw.
    std::ranges::stable_sort(_items, Before);
    _drawn = Look();

    std::vector<Row> all;
    const auto add = [&](int id, const GameItem& item, bool inReach) {
        all.push_back(ItemRows::Of(item));
        all.back().id = id;
        all.back().enabled = inReach;
    };
    // The sum is kept in 64 bits and cut to what an int can hold: 3,000,000,000 coins are shown as
    // 2,147,483,647. This affects only the row, since coins are taken bag by bag.
    if (coins > 0)
        add(CoinsRow, GameItemFactory::CreateCoins(static_cast<int>(std::min<int64_t>(coins, INT32_MAX))),
            coinsInReach);
    for (const LootModel& each : _items) add(each.id, each.item, IsInReach(*each.loot));
    rows.Show(std::move(all));
}

const LootPanel::LootModel* LootPanel::Find(int row) const {
    const auto found = std::ranges::find(_items, row, &LootModel::id);
    return found == _items.end() ? nullptr : &*found;
}

void LootPanel::PickUpAll() {
    if (Look().inReach == 0) return GameMessageUIController::ShowMessage("Go closer to take it", 2);
    AudioController::PlaySound("pick-up");
    const Player* player = ClientLocalPlayer::Get();
    bool room = true;  // the notice for a full inventory comes once; the server still gives whatever fits
    for (const auto& loot : _loots) {
        if (!player || !loot || !loot->CanPickup(player->ObjectId())) continue;
        for (const auto& [slot, item] : loot->Drop()) room = room && IsRoomFor(*player, item);
        loot->CmdPickUpAll(player->ObjectId());
    }
}

void LootPanel::PickupItemAction(int row) {
    const Player* player = ClientLocalPlayer::Get();
    if (!player) return;
    if (const LootModel* model = Find(row)) {
        // Unlike PickUpAll, a single item is not requested at all when there is no room for it.
        if (!IsRoomFor(*player, model->item)) return;
        AudioController::PlaySound("pick-up");
        if (model->loot) model->loot->CmdPickup(player->ObjectId(), model->index);
    } else if (row == CoinsRow) {
        for (const auto& loot : _loots)
            if (loot) loot->CmdPickupCoins(player->ObjectId());
    }
}

void LootPanel::ShowInventoryItemInfo(int row) {
    // The button captures the row's number and not the model, because Draw rebuilds _items while
    // the card is open. If the item is gone by then, Find returns null and nothing is taken.
    if (const LootModel* model = Find(row))
        All().Get<ItemInformationWindowUIController>().ShowSimpleInfo(ItemInformationType::None,
            ClientLocalPlayer::Get(), model->item, {{"Take", [this, row] { PickupItemAction(row); }}});
}
