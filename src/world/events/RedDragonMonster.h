#pragma once
#include "entities/MonsterWithBehaviour.h"
#include "foundation/Tiers.h"

// The dragon of the invasions. It gives double experience and leaves a legendary box, which anybody may take once the
// bag opens.
class RedDragonMonster : public MonsterWithBehaviour {
public:
    static constexpr const char* Kind = "RedDragon";
    using MonsterWithBehaviour::MonsterWithBehaviour;
    void ServerSetupRedDragon(const ScriptableMonsterStats& stats, TierType tier, Vector2 spawn);
    TierType Tier() const { return _tier; }
    int64_t GetBaseXP() const override { return 2 * Monster::GetBaseXP(); }

protected:
    void ServerGenerateDropAsync(Player* owner, int64_t baseXp) override;

private:
    TierType _tier{};
};
