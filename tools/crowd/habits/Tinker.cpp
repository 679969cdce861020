#include "crowd/habits/Mind.h"
#include "items/PlayerStorage.h"
#include "items/crafting/Upgrading.h"
#include "player/PlayerEquipment.h"

// Goes to and fro between the smith, who mends, betters, breaks up and buys what it has, and the storage. Now and then
// it asks for what cannot be: amounts that nobody has, and things that it has just given away.
class Tinker : public Mind {
    using Mind::Mind;
    void Think(Player& player) override {
        if (!_feet.Rests()) return;
        const bool atSmith = player.MayWorkOnEquipment(), atBank = player.MayUse(NeutralNpcType::Storage);
        if (_left-- <= 0 || (!atSmith && !atBank)) {
            _left = Random::Range(10, 40);
            return _feet.GoTo(_ways.Serving(player.Position(), atSmith ? "StorageNpc" : "Weaponsmithing"));
        }
        const std::string mine = AnyOf(player.InventoryItems()), stored = AnyOf(player.Storage().Slots());
        atSmith ? Work(player, mine, stored) : Store(player, mine, stored);
        ++_deeds.worked;
    }
    static std::string AnyOf(const std::vector<GameItem>& items) {
        return items.empty() ? "" : std::string(Random::Element(items)->id);
    }

    void Work(Player& player, const std::string& mine, const std::string& stored) {
        const auto slot = static_cast<EquipmentSlotType>(Random::Range(0, 20));
        const int wish = Random::Range(0, 16);
        Hope(player, wish > 0 && wish < 4 ? _deeds.sold : _deeds.bettered);
        switch (wish) {
        case 0: player.CmdRepairAllItems(); return player.Equipment().ServerRepairAllItems();
        case 1:
            player.CmdSellITems(std::vector{mine, mine, stored});
            player.CmdSalvage(mine, 1);
            return player.ServerUpgradeItemLevel(mine);
        case 2: player.CmdSalvageItems(std::vector{mine, mine, stored}); return player.CmdSellITems(std::vector{mine});
        case 3: return player.CmdSalvage(mine, Random::Range(-5, 1'000'000'000));
        case 4: return player.ServerUpgradeEquipedItemLevel(slot);
        case 5: return player.ServerUpgradeEquipedItemQuality(slot);
        case 6: return player.CmdUpgadeEquipedItemRarity(slot);
        case 7: return player.ServerUpgradeItemLevel(mine);
        case 8:
        case 9: return player.CmdUpgradenventoryItemRarity(Fit(player, UpgradeItemType::Rarity));
        case 10:
        case 11: return player.ServerUpgradeInventoryItemQuality(Fit(player, UpgradeItemType::Quality));
        default: return player.ServerUpgradeItemLevel(Fit(player, UpgradeItemType::Level));
        }
    }
    // Something that a smith makes better in that way.
    static std::string Fit(const Player& player, UpgradeItemType way) {
        std::vector<GameItem> fit = player.InventoryItems();
        std::erase_if(fit, [&](const GameItem& each) { return !ItemUpgrade::Of(way, each, player).allowed; });
        return AnyOf(fit);
    }
    void Store(Player& player, const std::string& mine, const std::string& stored) {
        Hope(player, _deeds.stored);
        const int amount = Random::Range(0, 3) ? Random::Range(1, 400) : Random::Range(-5, 1'000'000'000);
        switch (Random::Range(0, 4)) {
        case 0: player.CmdAllStorageItem(mine); return player.CmdStorageItem(mine, 1);
        case 1: return player.CmdStorageItem(mine, amount);
        case 2: player.Storage().CmdAllWithdrawItem(stored); return player.Storage().CmdWithdrawItem(stored, 1);
        default: return player.Storage().CmdWithdrawItem(stored, amount);
        }
    }

    int _left = Random::Range(10, 40);  // it begins where it stands
};
HABIT(Tinker)
