#pragma once
#include "engine/net/Synced.h"
#include <algorithm>
#include <cmath>

class GameEntity;

// Health, mana or preservation points of a creature: a number between 0 and a maximum. Each recovery step adds at most
// a fifth of the maximum.
class Energy : public NetworkBehaviour {
public:
    void Awake() override;

    int Current() const { return _current; }
    virtual void SetCurrent(int value);  // limited to 0..Max()
    virtual int Max() const = 0;
    virtual float RecoveryRate() const = 0;
    virtual float GetRecoveryRate() const { return RecoveryRate(); }
    float Percent() const;

    void ServerReset() { SetCurrent(Max()); }
    void Add(int value);  // ignored for dead creatures, and so is Subtract
    void Subtract(int value);
    void AddRecovery(int value, bool instant);
    void ServerRecover();
    void ServerCheckEnergy();  // lowers the current value to a maximum that has become smaller

    SyncValue<int> _current{this, SeenBy::Owner};

protected:
    GameEntity* _gameEntity = nullptr;

private:
    bool Alive() const;
    float _toRecovery = 0;
};

// Health as a fraction: 0 is dead, 1 is full. It is sent as one byte in 60 steps, which is finer than any health bar
// and keeps halves, quarters and fifths exact. Values just above 0 or just below 1 are never rounded to dead or full.
struct HealthShare {
    static constexpr int All = 60;
    float part = 0;
    operator float() const { return part; }
    void Encode(Writer& to) const {
        to.Raw(static_cast<uint8_t>(part <= 0   ? 0
                                    : part >= 1 ? All
                                                : std::clamp<long>(std::lround(part * All), 1, All - 1)));
    }
    static HealthShare Decode(Reader& from) { return {std::min(1.0f, static_cast<float>(from.Raw<uint8_t>()) / All)}; }
    friend bool operator==(const HealthShare&, const HealthShare&) = default;
};

// All players see a creature's health as a fraction; only the owner gets the number of points.
class Health : public Energy {
public:
    void Awake() override;
    void SetCurrent(int value) override;
    float GetRecoveryRate() const override;  // a quarter of the rate while bleeding
    float HpPercent() const { return GetWorld().IsServer() ? _exactly : _hpPercent.Get(); }

    SyncValue<HealthShare> _hpPercent{this, SeenBy::AllSoon};

private:
    float _exactly = 0;  // the fraction on the server
};

class MonsterHealth : public Health {
public:
    int Max() const override { return _max; }
    float RecoveryRate() const override { return _recoveryRate; }
    void ServerSetMax(int max) { _max = max; }
    void ServerSetRecoveryRate(int rate) { _recoveryRate = static_cast<float>(rate); }

private:
    int _max = 0;
    float _recoveryRate = 0;
};
