#include "crowd/habits/Mind.h"
#include "social/guild/PlayerGuild.h"
#include "world/castle/PlayerCastleStorage.h"

// Lives in the castle's court: stores things and takes them out, pays into the treasury, makes the castle
// stronger and opens portals. It asks for all of that whether it may or not, so guests and the castle's former
// owners forge what they ask for.
class Reign : public Mind {
    using Mind::Mind;

    void Think(Player& player) override {
        Ways::Place* keeper = _ways.Serving(player.Position(), "StorageNpc");
        if (keeper && _feet.Rests() && Distance(player.Position(), keeper->at) > 2) _feet.GoTo(keeper);
        Random::Range(0, 3) ? Store(player) : Rule(player, player.Guild());
        ++_deeds.worked;
    }

    void Store(Player& player) {
        auto& storage = *player.Get<PlayerCastleStorage>();
        if (!storage.IsLoaded()) return player.CmdLoadCastleStorage();
        const auto any = [](const std::vector<GameItem>& items) {
            return items.empty() ? GameItem() : *Random::Element(items);
        };
        const GameItem mine = any(player.InventoryItems()), stored = any(player._castleStorage.All());
        Hope(player, _deeds.stored);
        const int amount = Random::Range(0, 3) ? Random::Range(1, 400) : Random::Range(-5, 1'000'000'000);
        switch (Random::Range(0, 5)) {
        case 0:
            player.CmdStorageAllItemToCastleSiege(std::string(mine.id));
            return player.CmdStorageItemToCastleStorage(std::string(mine.id), 1);
        case 1: return player.CmdStorageItemToCastleStorage(std::string(mine.id), amount);
        case 2:
            player.CmdAllWithdrawCastleStorageItem(std::string(stored.id));
            return player.CmdWithdrawCastleStorageItem(std::string(stored.id), 1);
        case 3: return player.CmdWithdrawCastleStorageItem(std::string(stored.id), amount);
        default: storage.ClientTryStorageItem(mine, PlayerCastleStorage::Whole(mine));
        }
    }

    void Rule(Player& player, PlayerGuild& guild) {
        const auto type = static_cast<CastleObjectType>(Random::Range(0, 4));
        const auto part = static_cast<CastlePart>(Random::Range(0, 5));
        switch (Random::Range(0, 7)) {
        case 0: return guild.CmdUpgradeHp(type, part);
        case 1: return guild.CmdUpgradeDefense(type, part);
        case 2: return guild.CmdUpgradeRecovery(type, part);
        case 3: return guild.CmdUnlockCastleDimensionPortal();
        case 4: return guild.CmdSpawnDimensionMap(TierType::I, static_cast<uint8_t>(Random::Range(0, 8)));
        default: guild.CmdDepositCoins(Random::Range(-1000, 400'000)); Hope(player, _deeds.paid);
        }
    }
};
HABIT(Reign)
