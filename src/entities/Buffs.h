#pragma once
#include "engine/net/Synced.h"
#include "model/EffectTypes.h"
#include "model/SkillRecords.h"
#include <map>

class GameEntity;

// An entity's timed effects. Everybody sees them; the server checks them once a second.
class Buffs : public NetworkBehaviour {
public:
    void Awake() override;

    void ServerAddBuff(BuffType type, int value, double durationInSeconds);
    void ServerRemoveBuff(BuffType type);
    void ServerAddDebuff(DebuffType type, int value, float duration);
    void ServerAddDot(GameEntity* attacker, DebuffType type, int value, float duration);
    void ServerClearDebuffs();                          // all four kinds
    void ServerCheckBuffs();
    void ServerCheckDebuffs();
    void ServerChecDots();

    const GameBuff* TryGetValue(BuffType type) const { return Current.Find(type); }     // also one that has run out
    const GameDebuff* TryGetValue(DebuffType type) const;                               // only while it lasts
    bool HasDot(DebuffType type) const;

    SyncDictionary<DebuffType, GameDebuff> Debuffs{this};
    SyncDictionary<BuffType, GameBuff> Current{this};
    SyncList<DebuffType> DotTypes{this};
    SyncValue<GameDebuff> Casting{this, SeenBy::Owner}; // that one debuff apart: each skill brings it, and no onlooker sees it

private:
    void ServerCheckPotionBuff();
    void ServerCheckDots(DebuffType type);

    GameEntity* _entity = nullptr;
    std::map<DebuffType, std::vector<GameDebuff>> _dots;            // the stacks of each kind, in the order they were added
    double _potionTicks = 0, _etherTicks = 0;
};
