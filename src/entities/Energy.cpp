#include "entities/Energy.h"
#include "engine/net/NetworkObject.h"
#include "entities/Buffs.h"
#include "entities/GameEntity.h"
#include "foundation/Rounding.h"

void Energy::Awake() { _gameEntity = Get<GameEntity>(); }

bool Energy::Alive() const { return IsActive() && !_gameEntity->IsDead(); }

void Energy::SetCurrent(int value) { _current = std::clamp(value, 0, std::max(Max(), 0)); }

float Energy::Percent() const {
    const int max = Max();
    return Current() == 0 || max == 0 ? 0.0f : static_cast<float>(Current()) / static_cast<float>(max);
}

void Energy::Add(int value) {
    if (!ServerOnly("Add") || !Alive()) return;
    SetCurrent(static_cast<int>(std::min<int64_t>(int64_t{Current()} + value, Max())));
}

void Energy::Subtract(int value) {
    if (!ServerOnly("Subtract") || !Alive()) return;
    SetCurrent(static_cast<int>(std::clamp<int64_t>(int64_t{Current()} - value, 0, INT32_MAX)));
}

void Energy::AddRecovery(int value, bool instant) {
    if (!ServerOnly("AddRecovery") || Current() >= Max()) return;
    if (instant) Add(value);
    else _toRecovery += static_cast<float>(value);
}

void Energy::ServerRecover() {
    if (!ServerOnly("ServerRecover") || !IsActive() || Current() >= Max()) return;
    const auto cap = static_cast<float>(RoundFloorToInt(0.2f * static_cast<float>(Max())));
    const float rate = GetRecoveryRate();
    const auto step = static_cast<float>(RoundFloorToInt(std::min(_toRecovery + rate, cap)));
    if (_toRecovery > 0) _toRecovery -= step - rate;  // the part of the step that came from _toRecovery
    Add(static_cast<int>(step));
}

void Energy::ServerCheckEnergy() {
    if (ServerOnly("ServerCheckEnergy") && Max() < Current()) SetCurrent(Max());
}

void Health::Awake() {
    Energy::Awake();
    Network().pulse = &_hpPercent;
}

// The fraction is set before the current value, because hooks of the current value read it. Every change of the
// fraction is sent to all players who see the creature, so changes too small to show in a health bar are skipped.
void Health::SetCurrent(int value) {
    constexpr float Unseen = 0.02f;
    const int max = std::max(Max(), 0), kept = std::clamp(value, 0, max);
    _exactly = kept == 0 || max == 0 ? 0.0f : static_cast<float>(kept) / static_cast<float>(max);
    if (const float shown = _hpPercent.Get();
        kept == 0 || kept == max || shown == 0 || shown == 1 || std::abs(_exactly - shown) >= Unseen) {
        _hpPercent = HealthShare{_exactly};
    }
    _current = kept;
}

float Health::GetRecoveryRate() const {
    const float rate = RecoveryRate();
    const Buffs* buffs = _gameEntity->GetBuffs();
    return buffs && buffs->HasDot(DebuffType::Bleeding) ? std::max(0.25f * rate, 1.0f) : rate;
}
