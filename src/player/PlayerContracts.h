#pragma once
#include "engine/objects/Component.h"
#include "foundation/Tiers.h"
#include "player/PlayerFeature.h"

class Player;

// The tasks that a character takes from the contract manager: six are offered, three can run at once, and each costs a
// point that comes with time. Their owner sees them in the values of Player.
class PlayerContracts : public Component, public PlayerFeature {
public:
    void Awake() override;
    void ServerLoad(const DbCharacter& row, const DbAccount&) override;
    void ServerSave(CharacterSave& save) const override;
    void ServerKilled(const Monster& monster) override;
    void ServerCheckContractPoints();
    void ServerRefreshContracts(TierType tier);       // at most once an hour, unless a contract was taken meanwhile
    static bool IsOffered(TierType tier, int level);  // each tier has a lowest level

private:
    void AddPoints(int64_t hours);
    Player* _player = nullptr;
    int64_t _timeForPointsCheck = 0, _pointsOfflineTimeReserve = 0;  // in ticks
};
