#pragma once
#include "engine/net/Synced.h"
#include "model/EffectTypes.h"
#include "model/SkillRecords.h"
#include <map>

class GameEntity;

// The kinds of debuffs that a creature has, one bit for each. Other players are told only this, not values or times.
struct Ailments {
    uint32_t kinds = 0;
    bool Has(DebuffType type) const { return kinds >> static_cast<unsigned>(type) & 1; }
    void Add(DebuffType type) { kinds |= 1u << static_cast<unsigned>(type); }
    void Encode(Writer& to) const { to.Packed(kinds); }
    static Ailments Decode(Reader& from) { return {static_cast<uint32_t>(from.Packed())}; }
    friend bool operator==(const Ailments&, const Ailments&) = default;
};

// The timed effects on a creature: buffs, debuffs, and damage over time ("dots"). The server checks them once a second.
class Buffs : public NetworkBehaviour {
public:
    void Awake() override;

    void ServerAddBuff(BuffType type, int value, double durationInSeconds);
    void ServerRemoveBuff(BuffType type);
    void ServerAddDebuff(DebuffType type, int value, float duration);
    void ServerAddDot(GameEntity* attacker, DebuffType type, int value, float duration);
    void ServerClearDebuffs();  // buffs, debuffs, damage over time, and casting
    void ServerCheckBuffs();
    void ServerCheckDebuffs();
    void ServerChecDots();

    const GameBuff* TryGetValue(BuffType type) const { return Current.Find(type); }  // may have run out already
    const GameDebuff* TryGetValue(DebuffType type) const;                            // null when it has run out
    bool HasDot(DebuffType type) const;

    SyncDictionary<DebuffType, GameDebuff> Debuffs{this, SeenBy::Owner};
    SyncDictionary<BuffType, GameBuff> Current{this};
    SyncList<DebuffType> DotTypes{this, SeenBy::Owner};
    // DebuffType::Casting has a value of its own: every use of a skill sets it, and only the owner needs to know.
    SyncValue<GameDebuff> Casting{this, SeenBy::Owner};
    SyncValue<Ailments> Shown{this, SeenBy::AllSoon};

private:
    void ServerCheckPotionBuff();
    void ServerCheckDots(DebuffType type);
    void ServerShow();

    GameEntity* _entity = nullptr;
    std::map<DebuffType, std::vector<GameDebuff>> _dots;  // several of a kind can run at once; oldest first
    double _potionTicks = 0, _etherTicks = 0;
};
