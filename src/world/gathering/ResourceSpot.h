#pragma once
#include "engine/base/Random.h"
#include "engine/net/Synced.h"
#include "foundation/Tiers.h"
#include "model/GameItem.h"

class Figure;
class Player;

// What can be gathered at a kind of spot, and how. content/monsters.json holds them beside the animals that leave some.
struct ResourceSpotKind {
    std::string asset;  // "OreI"; the picture has the same name
    ProfessionType _requiredProfession{};
    int32_t _requiredProfessionLevel = 1;
    float _gatheringTimeInSeconds = 4;  // between two tries, with a tool of speed 1
    int32_t _maxHp = 10;                // how much it yields
    float _minRespawnTimeInSeconds = 60, _maxRespawnTimeInSeconds = 120;
    bool _infinity = false;
    std::vector<const RawMaterialItem*> _gatheringResult;

    float GetRespawnTime() const { return Random::Range(_minRespawnTimeInSeconds, _maxRespawnTimeInSeconds); }
    static const std::vector<ResourceSpotKind>& All();
    static const ResourceSpotKind* Find(std::string_view asset);
};
BOOST_DESCRIBE_STRUCT(ResourceSpotKind, (),
    (asset, _requiredProfession, _requiredProfessionLevel, _gatheringTimeInSeconds, _maxHp, _minRespawnTimeInSeconds,
        _maxRespawnTimeInSeconds, _infinity))

DESCRIBED_ENUM(ResourceSpotGatherFail, int32_t, None, Tool, Level, Distance, Durability)

// Ore, a tree, a shoal or a hide. Whoever stands beside it with the right tool takes from it until nothing is left.
class ResourceSpot : public NetworkBehaviour {
public:
    void CmdGather(FromAnyone caller, int objectId);  // names the caller's own character
    CALLS(ResourceSpot, NetworkBehaviour, CmdGather)

    explicit ResourceSpot(const ResourceSpotKind& kind) : _kind(kind) {}
    static ResourceSpot& Spawn(World& world, const ResourceSpotKind& kind, const std::string& scene, Vector2 place);

    const ResourceSpotKind& Kind() const { return _kind; }
    ::ProfessionType ProfessionType() const { return _kind._requiredProfession; }
    int Hp() const { return _hp; }
    int MaxHp() const { return _kind._maxHp; }
    bool CanBeGathered() const { return _hp > 0; }

    // On both sides. False with the reason None: it is over, or the gatherer still rests.
    std::pair<bool, ResourceSpotGatherFail> CanGatherResourceSpot(const Player& player) const;
    bool ClientGather(Player& player);  // asks the server, or tells the player why not; false: trying again is in vain
    void ServerRefill() { _hp = _kind._maxHp; }
    void ServerGather();  // all that is left at once

    void Awake() override;
    void OnStartServer() override;
    void OnStartClient() override;
    void OnStopClient() override;
    void Hp_OnChange();

    Event<ResourceSpot*> DeplyedCallBack;  // nothing is left of it
    SyncValue<int32_t, &ResourceSpot::Hp_OnChange> _hp{this};

private:
    // None: a miss; and the experience.
    std::pair<const RawMaterialItem*, int> TryGetRawMaterial(const Player& player) const;
    void ServerSetGatheringCooldown(Player& player) const;
    const ResourceSpotKind& _kind;
    Figure* _figure = nullptr;
};
