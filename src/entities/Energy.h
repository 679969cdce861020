#pragma once
#include "engine/net/Synced.h"
#include <algorithm>
#include <cmath>

class GameEntity;

// A pool of points between 0 and a maximum, with a recovery that pays in steps of at most a fifth of it.
class Energy : public NetworkBehaviour {
public:
    void Awake() override;

    int Current() const { return _current; }
    virtual void SetCurrent(int value);  // kept within 0 and Max
    virtual int Max() const = 0;
    virtual float RecoveryRate() const = 0;
    virtual float GetRecoveryRate() const { return RecoveryRate(); }
    float Percent() const;

    void ServerReset() { SetCurrent(Max()); }
    void Add(int value);  // the dead neither gain nor lose
    void Subtract(int value);
    void AddRecovery(int value, bool instant);
    void ServerRecover();
    void ServerCheckEnergy();  // a maximum that fell takes the rest along

    SyncValue<int> _current{this, SeenBy::Owner};

protected:
    GameEntity* _gameEntity = nullptr;

private:
    bool Alive() const;
    float _toRecovery = 0;
};

// From none (0) to all (1). It travels as a pulse, in 60 steps: no bar shows more, and halves, quarters and fifths stay
// what they are. Only who has none of it or all of it reads as such.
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

// Everybody sees the fraction that is left, the owner alone the number.
class Health : public Energy {
public:
    void Awake() override;
    void SetCurrent(int value) override;
    float GetRecoveryRate() const override;  // bleeding leaves a quarter
    float HpPercent() const { return _hpPercent.Get(); }

    SyncValue<HealthShare> _hpPercent{this, SeenBy::AllSoon};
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
