#pragma once
#include "engine/base/Random.h"
#include "engine/net/Synced.h"
#include "foundation/Tiers.h"
#include "model/GameItem.h"

class Figure;
class Monster;
class Player;

// A kind of gathering spot. content/monsters.json lists them, together with the animals that leave hides.
struct ResourceSpotKind {
    std::string asset;  // "OreI"; the picture has the same name
    ProfessionType _requiredProfession{};
    int32_t _requiredProfessionLevel = 1;
    float _gatheringTimeInSeconds = 4;  // between two strokes, with a tool of speed 1
    int32_t _maxHp = 10;                // how many things it holds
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

// Ore, a tree, a shoal of fish or a hide. Players beside it with the right tool take from it until it is empty.
class ResourceSpot : public NetworkBehaviour {
public:
    void CmdGather(FromAnyone caller, int objectId);  // objectId: the caller's own character
    CALLS(ResourceSpot, NetworkBehaviour, CmdGather)

    explicit ResourceSpot(const ResourceSpotKind& kind) : _kind(kind) {}
    static ResourceSpot& Spawn(World& world, const ResourceSpotKind& kind, const std::string& scene, Vector2 place);
    // What a monster leaves where it died; null: nothing. A hide is gone after a while.
    static ResourceSpot* SpawnLeftBy(const Monster& dead);

    const ResourceSpotKind& Kind() const { return _kind; }
    ::ProfessionType ProfessionType() const { return _kind._requiredProfession; }
    int Hp() const { return _hp; }
    int MaxHp() const { return _kind._maxHp; }
    bool CanBeGathered() const { return _hp > 0; }

    // Used by server and client. False together with the reason None: the spot is empty, or the player must wait for
    // his next stroke.
    std::pair<bool, ResourceSpotGatherFail> CanGatherResourceSpot(const Player& player) const;
    bool ClientGather(Player& player);  // asks the server, or tells the player why not; false: stop trying
    void ClientShowStroke(const Player& player) const;
    void ServerRefill() { _hp = _kind._maxHp; }
    void ServerGather();  // empties it at once

    void Awake() override;
    void OnStartServer() override;
    void OnStartClient() override;
    void OnStopClient() override;
    void Hp_OnChange();

    Event<ResourceSpot*> DeplyedCallBack;  // it has been emptied
    SyncValue<int32_t, &ResourceSpot::Hp_OnChange> _hp{this};

private:
    // What one stroke yields (null: nothing), and the experience for it.
    std::pair<const RawMaterialItem*, int> TryGetRawMaterial(const Player& player) const;
    void ServerSetGatheringCooldown(Player& player) const;
    const ResourceSpotKind& _kind;
    Figure* _figure = nullptr;
};
