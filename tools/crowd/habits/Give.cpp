/*
 * Two thoughts in three look for loot first; if there is none, it wanders about its home and may
 * drop part of one potion stack.
 */
#include "crowd/habits/Mind.h"

// Drops potions, and takes what others have dropped.
class Give : public Mind {
    using Mind::Mind;
    void Think(Player& player) override {
        if (Random::Range(0, 3) && TakeLoot(player)) return;
        if (_feet.Rests()) _feet.GoTo(_home + Random::InsideCircle() * 3);
        for (const GameItem& each : player.InventoryItems()) {
            if (!each.Data()->Is<PotionItem>() || Random::Range(0, 4)) continue;
            // Never more than the stack holds: 15 drawn from 7 drops 7.
            const int amount = std::min(each.amountOrDurability, Random::Range(1, 20));
            _deeds.dropped += static_cast<uint64_t>(amount);
            return player.CmdPlayerDrop(std::string(each.id), amount);
        }
    }
};
HABIT(Give)
