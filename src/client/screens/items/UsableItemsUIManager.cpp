/*
 * Keeps an item's hash for each quick slot, both in memory and in the stored preferences.
 * SetupPlayer reads the preferences, Bind writes both, and Draw clears only the memory when an
 * item has run out. Clicks and keys end in UseAction, which uses the item or opens the list to
 * choose one. Update follows the cooldown that blocks all slots together.
 */
#include "client/screens/items/UsableItemsUIManager.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/items/UsableItemsListUIController.h"
#include "engine/net/NetworkTime.h"
#include "player/Player.h"
#include "view/GameMessageUIController.h"
#include "view/GamePlayerPrefs.h"
#include "view/StartupManager.h"

namespace {
// Slot 0 is stored as "BindedUsableItemHash0". Another format would no longer find the choices
// already stored on the device.
std::string Key(int slot) { return fmt::format("BindedUsableItemHash{}", slot); }
ShortcutActionType Action(int slot) {
    // Relies on the actions for the slots following UseItem1 without gaps.
    return static_cast<ShortcutActionType>(static_cast<int>(ShortcutActionType::UseItem1) + slot);
}

// Another meal would be wasted. Better food may take the place of what was eaten before.
bool StillWorks(const Player& player, const GameItem& item) {
    constexpr double NearlyOver = 10;  // seconds
    // Anything but cooked fish yields null here, so the function returns false before it asks for
    // the recovery value. If a meal of value 20 has 60 seconds left, food worth 15 or 20 is held
    // back and food worth 25 is allowed. With 10 seconds or less, any is allowed.
    const GameBuff* eaten = item.IsCookedFishItem() ? player.TryGetActiveBuff(BuffType::CookedFish) : nullptr;
    return eaten && eaten->buffTimeEnd - NetworkTime::Time() > NearlyOver &&
           item.CookedFishItem()->RecoveryValue() <= eaten->value;
}
}

void UsableItemsUIManager::Prepare() {
    GamePlayerPrefs::Shortcuts::UpdateShortcut().Listen(this, [this] { Changed(); });
}

void UsableItemsUIManager::SetupPlayer(Player& player) {
    for (int slot = 0; slot < Places; ++slot) _hashes[slot] = PlayerPrefs::Get(Key(slot), 0);
    player._inventory.OnChange.Listen(this, [this](const auto& change) {
        // Waits for the Complete operation, because Draw empties every slot whose item it cannot
        // count; a redraw with a partly filled inventory would clear slots wrongly.
        if (change.operation == SyncOperation::Complete) Changed();
    });
    Changed();
    BaseUIController::SetupPlayer(player);
}

void UsableItemsUIManager::Update(float) {
    const Player* player = ClientLocalPlayer::Get();
    const double left = player ? std::max(0.0, player->UsableItemCooldownEnd() - NetworkTime::Time()) : 0;
    // Avoids sending a signal each frame while no cooldown is running.
    if (left == wait) return;
    wait = left;
    // Rounds to one decimal: 3.26 becomes 32.6, then 33, and is shown as 3.3.
    waitText = left > 0 ? QString::number(std::nearbyint(left * 10) / 10) : QString();
    emit changed();
}

void UsableItemsUIManager::Draw(const Player& player) {
    std::vector<Row> rows;
    for (int slot = 0; slot < Places; ++slot) {
        // What has run out leaves its place empty, but stays stored: the next log-in looks for it again.
        int& hash = _hashes[slot];
        const int amount = hash ? player.CountInventoryItemsByRarity(hash, RarityType::Normal) : 0;
        if (amount < 1) hash = 0;
        Row row{
            .id = slot,
            .value = StartupManager::IsMobile() ? QString()
                                                : Text(GamePlayerPrefs::Shortcuts::MapShortcut(
                                                      GamePlayerPrefs::Shortcuts::GetShortcut(Action(slot)))),
            .enabled = hash != 0,
        };
        if (hash) {
            row.item.Setup(ScriptableItem::GetItem(hash));
            row.text = Text(ScriptableItem::GetItem(hash).Name());
            // The number shown stops at 255, so 300 pieces also read 255.
            row.item.corner = QString::number(std::min(amount, 255));
        }
        rows.push_back(std::move(row));
    }
    buttons.Show(std::move(rows));
    hasSupplies = !player.GetAllUsableItems().empty();
}

// A hash of 0 is stored as well, so a slot emptied by hand stays empty at the next log-in.
void UsableItemsUIManager::Bind(int slot, int itemHash) {
    PlayerPrefs::Set(Key(slot), itemHash);
    _hashes[slot] = itemHash;
    Changed();
}

void UsableItemsUIManager::Keep(const GameItem& item) {
    // Looks for the item itself first, so that one already bound keeps its slot instead of taking
    // a second. Only then is the first empty slot searched for, as the first 0.
    int* slot = std::ranges::find(_hashes, item.hashId);
    if (slot == std::end(_hashes)) slot = std::ranges::find(_hashes, 0);
    if (slot == std::end(_hashes))
        return GameMessageUIController::ShowRedMessage(
            "All three places for quick use are taken: press one long to change it");
    // The distance from the start of the array is the slot: a pointer to the third element gives
    // 2.
    const int at = static_cast<int>(slot - _hashes);
    Bind(at, item.hashId);
    GameMessageUIController::ShowMessage(
        StartupManager::IsMobile()
            ? fmt::format("{} waits beside the sword: tap it there", item.FullName())
            : fmt::format("{} waits beside your skills: press {}", item.FullName(),
                  GamePlayerPrefs::Shortcuts::MapShortcut(GamePlayerPrefs::Shortcuts::GetShortcut(Action(at)))));
}

void UsableItemsUIManager::UseAction(int slot) {
    if (slot < 0 || slot >= Places) return;
    // The cooldown is tested first, so during it even an empty slot only shows the message. The
    // later branches look the item up by its hash and therefore come after the test for an empty
    // slot.
    if (wait > 0) return GameMessageUIController::ShowMessage("One after the other: wait a moment", 1.5f);
    Player* player = ClientLocalPlayer::Get();
    if (!_hashes[slot]) HoldAction(slot);
    else if (player && StillWorks(*player, player->GetInventoryItem(_hashes[slot])))
        GameMessageUIController::ShowMessage("The last one still works", 1.5f);
    else if (player && !player->GetInventoryItem(_hashes[slot]).CanBeUsed(*player))
        GameMessageUIController::ShowMessage("You don't need that now", 1.5f);
    else if (player) player->ClientUse(_hashes[slot]);
}

void UsableItemsUIManager::HoldAction(int slot) {
    if (slot < 0 || slot >= Places) return;
    All().Get<UsableItemsListUIController>().Show(
        [this](int place, int hash) {
            // Ignores 0, which would empty the slot instead of filling it.
            if (hash) Bind(place, hash);
        },
        slot);
}

void UsableItemsUIManager::RightClickAction(int slot) {
    if (slot >= 0 && slot < Places) Bind(slot, 0);
}

void UsableItemsUIManager::Press(int code) {
    // Does not stop at the first match, so slots that share a key all react. An empty slot gives
    // only a message here, whereas UseAction would open the list.
    for (int slot = 0; slot < Places; ++slot)
        if (GamePlayerPrefs::Shortcuts::GetShortcut(Action(slot)) == code)
            _hashes[slot]
                ? UseAction(slot)
                : GameMessageUIController::ShowRedMessage("This slot is empty. Click it to choose a potion or food", 2);
}
