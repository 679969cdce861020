/*
 * Goes round the services in turn, and at each one sends its requests once per thought for a
 * while. Nothing happens while it is still walking.
 */
#include "crowd/habits/Mind.h"

// Sees to what one does in town: contracts, potions, boxes and gems. Every fourth time it asks for
// what is not on offer.
class Errands : public Mind {
    using Mind::Mind;
    void Think(Player& player) override {
        if (!_feet.Rests()) return;
        // A draw of 5 gives five thoughts of work before the next walk. As _left starts at 0, the
        // first thought already walks, to the second service.
        if (_left-- <= 0) {
            _left = Random::Range(5, 20);
            _service = (_service + 1) % static_cast<int>(std::size(Services));
            return _feet.GoTo(_ways.Serving(player.Position(), Services[_service]));
        }
        // Drawn once, so the requests of one thought are forged together: any(6) then gives 0 to
        // 255 instead of 0 to 5.
        const bool forged = Random::Range(0, 4) == 0;
        const auto any = [forged](int count) { return Random::Range(0, forged ? 256 : count); };
        switch (_service) {
        case 0:
            player.CmdRefreshContracts(static_cast<TierType>(any(6)));
            player.CmdSelectNormalContract(static_cast<uint8_t>(any(6)));
            player.CmdCompleteContract(static_cast<uint8_t>(any(3)));
            if (player._contracts.size() == 3) player.CmdResignNormalContact(static_cast<uint8_t>(any(3)));
            break;
        case 1:
            player.CmdBuyPotions(static_cast<TierType>(any(6)), static_cast<PotionType>(any(3)),
                forged ? Random::Range(-5, 1'000'000'000) : 3);
            break;
        case 2:
            player.CmdPurchaseMysteryBox(static_cast<TierType>(any(6)));
            player.CmdBuyPremiumItem(static_cast<PremiumItemType>(any(4)));
            break;
        }
        ++_deeds.worked;
    }

    // The order must match the cases above.
    static constexpr const char* Services[] = {"ContractManagerNpc", "PotionShopNpc", "TrialsShardMerchantNpc"};
    int _left = 0, _service = 0;
};
HABIT(Errands)
