#include "entities/Buffs.h"
#include "engine/net/NetworkTime.h"
#include "entities/GameEntity.h"
#include "foundation/Rounding.h"
#include "player/Player.h"
#include <algorithm>

namespace {
FloatingValueType TextOf(DebuffType type) {
    switch (type) {
    case DebuffType::Poison: return FloatingValueType::Poison;
    case DebuffType::Bleeding: return FloatingValueType::Bleeding;
    case DebuffType::Ignite: return FloatingValueType::Ignite;
    default: return FloatingValueType::Normal;
    }
}

// The checks below loop over a copy of the keys, because they remove entries on the way.
template <class Dictionary> auto KeysOf(const Dictionary& of) {
    std::vector<std::remove_const_t<typename Dictionary::value_type::first_type>> keys;
    for (const auto& each : of) keys.push_back(each.first);
    return keys;
}
}

void Buffs::Awake() { _entity = Get<GameEntity>(); }

const GameDebuff* Buffs::TryGetValue(DebuffType type) const {
    const GameDebuff* found = type == DebuffType::Casting ? &Casting.Get() : Debuffs.Find(type);
    return found && found->IsActive() ? found : nullptr;
}

bool Buffs::HasDot(DebuffType type) const { return std::ranges::find(DotTypes, type) != DotTypes.end(); }

void Buffs::ServerAddBuff(BuffType type, int value, double durationInSeconds) {
    if (!ServerOnly("ServerAddBuff")) return;
    if (type == BuffType::Ether) _etherTicks = durationInSeconds;
    if (type == BuffType::Potion) _potionTicks = durationInSeconds;
    Current.Set(type, {type, value, NetworkTime::Time() + durationInSeconds});
}

void Buffs::ServerRemoveBuff(BuffType type) {
    if (ServerOnly("ServerRemoveBuff")) Current.Remove(type);
}

void Buffs::ServerShow() {
    Ailments now;
    for (const auto& [type, debuff] : Debuffs) now.Add(type);
    for (const DebuffType type : DotTypes) now.Add(type);
    Shown = now;
}

// If a debuff of this type runs with an equal or smaller value, the new one is ignored. Otherwise the debuff starts
// again, with the value and the attacker of the running one.
void Buffs::ServerAddDebuff(DebuffType type, int value, float duration) {
    if (!ServerOnly("ServerAddDebuff")) return;
    const double now = NetworkTime::Time();
    GameDebuff entry{value, now, now + duration, nullptr};
    if (type == DebuffType::Casting) {
        Casting = entry;
        return;
    }
    if (const GameDebuff* running = Debuffs.Find(type)) {
        if (running->IsActive() && running->value <= value) return;
        entry.value = running->value;
        entry.attacker = running->attacker;
    }
    Debuffs.Set(type, entry);
    ServerShow();
    // A stun must not last up to a second longer than it says, so its end is checked at the exact time.
    if (type == DebuffType::Dazzle) After(duration + TickLength, [this] { ServerCheckDebuffs(); });
}

void Buffs::ServerAddDot(GameEntity* attacker, DebuffType type, int value, float duration) {
    if (!ServerOnly("ServerAddDot")) return;
    const double now = NetworkTime::Time();
    std::vector<GameDebuff>& stacks = _dots[type];
    for (GameDebuff& stack : stacks)
        stack.buffTimeEnd = stack.buffTimeEnd + duration / static_cast<float>(stacks.size() + 1);
    stacks.push_back({value, now, now + duration, attacker});
    if (!HasDot(type)) {
        DotTypes.Add(type);
        ServerShow();
    }
}

void Buffs::ServerClearDebuffs() {
    if (!ServerOnly("ServerClearDebuffs")) return;
    if (!Current.empty()) Current.Clear();
    if (!DotTypes.empty()) DotTypes.Clear();
    if (!Debuffs.empty()) Debuffs.Clear();
    Casting = GameDebuff{};
    _dots.clear();
    ServerShow();
}

void Buffs::ServerCheckBuffs() {
    if (Current.empty()) return;
    ServerCheckPotionBuff();
    for (const BuffType type : KeysOf(Current.All()))
        if (const GameBuff* buff = Current.Find(type); buff && !buff->IsActive()) Current.Remove(type);
}

void Buffs::ServerCheckPotionBuff() {
    if (const GameBuff* potion = Current.Find(BuffType::Potion); potion && _potionTicks > 0) {
        --_potionTicks;
        _entity->ServerDrinkPotion(*potion);
    }
    if (const GameBuff* ether = Current.Find(BuffType::Ether); ether && _etherTicks > 0) {
        --_etherTicks;
        _entity->ServerDrinkPotion(*ether);
    }
}

void Buffs::ServerCheckDebuffs() {
    if (Debuffs.empty()) return;
    for (const DebuffType type : KeysOf(Debuffs.All()))
        if (!TryGetValue(type)) Debuffs.Remove(type);
    ServerShow();
}

void Buffs::ServerChecDots() {
    for (const DebuffType type : KeysOf(_dots)) ServerCheckDots(type);
}

// The stacks of one kind are added up to a single hit. That hit can kill the creature, which clears all members of this
// class, so it comes last.
void Buffs::ServerCheckDots(DebuffType type) {
    const Player* player = _entity->Responsible();
    const bool isSafe = player && player->InSafeSonze();  // that ends it
    int64_t sum = 0;
    std::vector<GameDebuff> kept;
    for (GameDebuff stack : _dots[type]) {
        if (isSafe || !stack.CanTick() || !stack.IsActive()) continue;
        sum += stack.value;
        stack.lastTick = NetworkTime::Time();
        kept.push_back(stack);
    }
    if (kept.empty()) {
        _dots.erase(type);
        if (const auto at = std::ranges::find(DotTypes, type); at != DotTypes.end()) {
            DotTypes.RemoveAt(static_cast<int>(at - DotTypes.begin()));
            ServerShow();
        }
    } else {
        _dots[type] = std::move(kept);
    }
    if (sum > 0) _entity->ServerDoDamage(nullptr, TextOf(type), static_cast<int>(std::min<int64_t>(sum, INT32_MAX)));
}
