#include "crowd/habits/Mind.h"
#include "items/PlayerStorage.h"
#include "player/PlayerEquipment.h"

// Goes to and fro between the smith, who mends, betters, breaks up and buys what it has, and the storage. Now and then it asks for what
// cannot be: amounts that nobody has, and things that it has just given away.
class Tinker : public Mind {
    using Mind::Mind;
    void Think(Player& player) override {
        if (!_feet.Rests()) return;
        if (_left-- <= 0) {
            _left = Random::Range(10, 40), _atSmith = !_atSmith;
            return _feet.GoTo(_ways.Serving(player.Position(), _atSmith ? "Weaponsmithing" : "StorageNpc"));
        }
        const std::string mine = AnyOf(player.InventoryItems()), stored = AnyOf(player.Storage().Slots());
        _atSmith ? Work(player, mine, stored) : Store(player, mine, stored);
        ++_deeds.worked;
    }
    static std::string AnyOf(const std::vector<GameItem>& items) { return items.empty() ? "" : std::string(Random::Element(items)->id); }

    static void Work(Player& player, const std::string& mine, const std::string& stored) {
        const auto slot = static_cast<EquipmentSlotType>(Random::Range(0, 20));
        switch (Random::Range(0, 12)) {
        case 0: return player.ServerUpgradeInventoryItemQuality(mine);
        case 1: return player.CmdUpgradenventoryItemRarity(mine);
        case 2: return player.ServerUpgradeEquipedItemLevel(slot);
        case 3: return player.ServerUpgradeEquipedItemQuality(slot);
        case 4: return player.CmdUpgadeEquipedItemRarity(slot);
        case 5: return player.CmdRepairAllItems(), player.Equipment().ServerRepairAllItems();
        case 6: return player.CmdSellITems(std::vector{mine, mine, stored}), player.CmdSalvage(mine, 1), player.ServerUpgradeItemLevel(mine);
        case 7: return player.CmdSalvageItems(std::vector{mine, mine, stored}), player.CmdSellITems(std::vector{mine});
        case 8: return player.CmdSalvage(mine, Random::Range(-5, 1'000'000'000));
        default: return player.ServerUpgradeItemLevel(mine);
        }
    }
    static void Store(Player& player, const std::string& mine, const std::string& stored) {
        const int amount = Random::Range(0, 3) ? Random::Range(1, 400) : Random::Range(-5, 1'000'000'000);
        switch (Random::Range(0, 4)) {
        case 0: return player.CmdAllStorageItem(mine), player.CmdStorageItem(mine, 1);
        case 1: return player.CmdStorageItem(mine, amount);
        case 2: return player.Storage().CmdAllWithdrawItem(stored), player.Storage().CmdWithdrawItem(stored, 1);
        default: return player.Storage().CmdWithdrawItem(stored, amount);
        }
    }

    int _left = 0;
    bool _atSmith = false;
};
HABIT(Tinker)
