#pragma once
#include "engine/objects/Component.h"
#include "model/CharacterTypes.h"
#include <map>

class Player;
class ResourceSpot;

// Gathers ore, wood, fish and hides for the player, on the player's own client. Once begun, it goes on until nothing is
// left, the inventory is full, or the player walks or attacks.
class PlayerGathering : public Component {
public:
    void Awake() override;
    void Update(float) override;
    void ClientGathering(ProfessionType professionType);  // at the nearest spot of that profession
    void ClientGathering(ResourceSpot& spot);
    void ClientStop();
    void ClientGot(int item);                                   // by its hash; what came is told once, at the end
    std::vector<ResourceSpot*> ClientSpots(float range) const;  // the nearest first

private:
    Player* _player = nullptr;
    Ref<ResourceSpot> _resourceSpot;
    std::map<int, int> _got;  // amounts by the items' hashes, since it began
    // In network time: until then it does not ask again, and does not swing the tool again.
    double _clientLastGather = 0, _nextSwing = 0;
};
