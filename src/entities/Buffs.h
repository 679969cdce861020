#pragma once
#include "engine/net/Synced.h"
#include "model/EffectTypes.h"
#include "model/SkillRecords.h"
#include <map>

class GameEntity;

// The kinds of debuffs that one suffers from, a bit each: all that onlookers can see of them.
struct Ailments {
    uint32_t kinds = 0;
    bool Has(DebuffType type) const { return kinds >> static_cast<unsigned>(type) & 1; }
    void Add(DebuffType type) { kinds |= 1u << static_cast<unsigned>(type); }
    void Encode(Writer& to) const { to.Packed(kinds); }
    static Ailments Decode(Reader& from) { return {static_cast<uint32_t>(from.Packed())}; }
    friend bool operator==(const Ailments&, const Ailments&) = default;
};

// An entity's timed effects. The server checks them once a second.
class Buffs : public NetworkBehaviour {
public:
    void Awake() override;

    void ServerAddBuff(BuffType type, int value, double durationInSeconds);
    void ServerRemoveBuff(BuffType type);
    void ServerAddDebuff(DebuffType type, int value, float duration);
    void ServerAddDot(GameEntity* attacker, DebuffType type, int value, float duration);
    void ServerClearDebuffs();  // all four kinds
    void ServerCheckBuffs();
    void ServerCheckDebuffs();
    void ServerChecDots();

    const GameBuff* TryGetValue(BuffType type) const { return Current.Find(type); }  // also one that has run out
    const GameDebuff* TryGetValue(DebuffType type) const;                            // only while it lasts
    bool HasDot(DebuffType type) const;

    SyncDictionary<DebuffType, GameDebuff> Debuffs{this, SeenBy::Owner};
    SyncDictionary<BuffType, GameBuff> Current{this};
    SyncList<DebuffType> DotTypes{this, SeenBy::Owner};
    // That one debuff apart: each skill brings it, and no onlooker sees it.
    SyncValue<GameDebuff> Casting{this, SeenBy::Owner};
    SyncValue<Ailments> Shown{this, SeenBy::AllSoon};

private:
    void ServerCheckPotionBuff();
    void ServerCheckDots(DebuffType type);
    void ServerShow();

    GameEntity* _entity = nullptr;
    std::map<DebuffType, std::vector<GameDebuff>> _dots;  // the stacks of each kind, in the order they were added
    double _potionTicks = 0, _etherTicks = 0;
};
