#include "crowd/habits/Mind.h"
#include "items/drops/Loot.h"

// All of these calls must change nothing, and disturb nobody else.
class Misbehave : public Mind {
    using Mind::Mind;
    void Think(Player& player) override {
        ++_deeds.forged;
        const auto anybody = [&] { return Random::Range(-5, 70000); };
        const std::string item = player.InventoryItems().empty() ? "?" : std::string(Random::Element(player.InventoryItems())->id);
        switch (Random::Range(0, 9)) {
        case 0: return player.CmdAttackTarget(anybody());
        case 1: return player.CmdPlayerKillAction(anybody());
        case 2: return player.CmdPlayerDrop(item, Random::Range(-1000, 0));
        case 3: return player.CmdEquipWeapon(item);
        case 4: return player.ServerRpcAdminAddCoins(1'000'000);
        case 5: return player.CmdStorageItem(item, -5);
        case 6: return player.CmdEquipArmor(std::string(60000, 'x'));
        case 7:
            for (int i = 0; i < 500; ++i) player.CmdRespawnMainTown();
            return;
        default:                                        // another's bag, in another's name
            if (Loot* loot = Nearest<Loot>(player, 30, [](Loot&) { return true; })) loot->CmdPickUpAll(Random::Range(0, 2) ? anybody() : player.ObjectId());
            else WalkAbout(player);
        }
    }
};
HABIT(Misbehave)
