#include "crowd/habits/Mind.h"
#include "items/drops/Loot.h"
#include "player/PlayerEquipment.h"
#include "social/guild/PlayerGuild.h"
#include "world/instances/Portals.h"
#include <cmath>

// None of these calls may bring its caller anything that a screen would not give, or disturb anybody else.
class Misbehave : public Mind {
    using Mind::Mind;
    void Think(Player& player) override {
        ++_deeds.forged;
        const auto anybody = [&] { return Random::Range(-5, 70000); };
        const std::string item =
            player.InventoryItems().empty() ? "?" : std::string(Random::Element(player.InventoryItems())->id);
        switch (Random::Range(0, 22)) {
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
        case 8:  // things that nobody has, by the thousand
            return Random::Range(0, 2) ? player.CmdSellITems(Invented()) : player.CmdSalvageItems(Invented());
        case 9:  // a whole belt of potions in one swallow
            for (int i = 0; i < 4; ++i) player.CmdUseItem(item);
            return;
        case 10: return player.Equipment().CmdEnchantItem(EquipmentSlotType::Weapon, item, true);
        case 11: return player.CmdSetExperienceRate(NAN);
        case 12: return player.CmdAddStatsPoint(static_cast<StatType>(anybody()), -anybody());
        case 13: return player.CmdPurchaseMysteryBox(static_cast<TierType>(Random::Range(9, 256)));
        case 14: return player.CmdUseWarp(static_cast<WarpMapType>(Random::Range(100, 256)));
        case 15: return player.CmdClientError(std::string(60000, 'x'), std::string(60000, 'x'), LogType::Error);
        case 16:
            for (int i = 0; i < 100; ++i) player.CmdPlayerDrop(item, 1);
            return;
        case 17: ForgeWays(player); return ForgeWays(player);
        case 18:
            player.CmdUseDimensionMap(item, static_cast<uint8_t>(anybody()));
            return player.CmdUseDimensionMap(item, 1);
        case 19:
            player.Guild().CmdSpawnDimensionMap(static_cast<TierType>(anybody()), 1);
            return player.Guild().CmdGetObjectStages(
                static_cast<CastleObjectType>(anybody()), static_cast<CastlePart>(anybody()));
        case 20:
            player.CmdStartCastleFight();
            player.CmdStartRedDragonInvasionCounting();
            return player.CmdStartTurnOffServer(0, "now");
        default:  // another's bag, in another's name
            if (Loot* loot = Nearest<Loot>(player, 30, [](Loot&) { return true; }))
                loot->CmdPickUpAll(Random::Range(0, 2) ? anybody() : player.ObjectId());
            else WalkAbout(player);
        }
    }
    // Through every door that it sees, near or far, and home by all ways at once.
    static void ForgeWays(Player& player) {
        std::vector<Gate*> gates;
        for (const auto& [id, object] : NetworkClient::Of(player.GetWorld()).Spawned())
            if (Gate* gate = object->Get<Gate>()) gates.push_back(gate);
        for (Gate* each : gates) each->CmdEnter();
        player.CmdExitDarkDimension();
        player.CmdEnterCastleFight();
        player.CmdRespawnInCastle();
        player.CmdUseCastleWarp();
        player.CmdRebirth();
    }
    static std::vector<std::string> Invented() {
        std::vector<std::string> names(5000);
        for (std::string& each : names) each = std::to_string(Random::Range(0, 1'000'000));
        return names;
    }
};
HABIT(Misbehave)
