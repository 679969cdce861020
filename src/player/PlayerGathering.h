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
    bool Strike(ResourceSpot& spot);  // false: nothing more can be had there
    Player* _player = nullptr;
    Ref<ResourceSpot> _resourceSpot;
    std::map<int, int> _got;  // amounts by the items' hashes, since it began
    // In network time. _before: when the character could strike, until the server's answer to the last stroke changes
    // that; _patience: how long to wait for it. _nextSwing: until then it does not swing the tool again.
    double _before = 0, _patience = 0, _nextSwing = 0;
};
