/*
 * Runs the copies of the dark dimension from opening to removal. ServerOpenPortal makes an
 * entrance and a first copy. The copy's Awake starts SpawnMonsters, deaths of elites raise
 * _killCounter until SpawnBoss runs, and the boss's death places the portal to the next level, for
 * which NextLevel creates a deeper copy. The depths of one run share the entrance, which is
 * pointed at the newest copy. The controller's Update removes copies whose time is over and takes
 * back their numbers. CanCreate has to succeed before a run starts, since the spawning code uses
 * the level tables without a test.
 */
#include "world/instances/DarkDimensionInstance.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "engine/objects/Collider.h"
#include "entities/Monster.h"
#include "entities/MonsterKinds.h"
#include "foundation/GameUtils.h"
#include "foundation/Layers.h"
#include "items/crafting/WingsCrafterNpc.h"
#include "player/Player.h"
#include "social/chat/PlayerChat.h"
#include "world/instances/PlayerInstances.h"
#include "world/instances/Portals.h"
#include "world/maps/Maps.h"
#include <ranges>

namespace {
const std::string Scene{NameOf(MapType::DarkDimension)};

// `levelOfFirst` is a monster's level in the first tier; each further tier adds 20.
int LevelIn(TierType tier, int levelOfFirst) { return levelOfFirst + 20 * Number(tier) - 20; }
const DimensionMap::MonsterLevels* LevelsOf(int monstersLevel) {
    const auto levels = DimensionMap::Levels();
    return monstersLevel >= 1 && monstersLevel <= static_cast<int>(levels.size())
               ? &levels[static_cast<std::size_t>(monstersLevel) - 1]
               : nullptr;
}

// SpawnBoss adds this to the growth by depth: tier II at level 2 gives 0.08 + 1.05 = 1.13 as the
// second modifier.
float BossFactor(TierType tier) {
    switch (tier) {
    case TierType::I: return 0.1f;
    case TierType::II: return 0.08f;
    case TierType::III: return 0.7f;  // this tier's boss is meant to hit much harder
    case TierType::IV: return 0.06f;
    case TierType::V: return 0.05f;
    default: return 0.04f;
    }
}
}

// ---- One copy

void DarkDimensionInstance::Awake() {
    _timeSpawned = NetworkTime::Time();
    StartRoutine(SpawnMonsters());
}

Monster* DarkDimensionInstance::Boss() const { return _boss && !_boss->IsDead() ? _boss.Get() : nullptr; }

std::vector<Monster*> DarkDimensionInstance::Monsters() const {
    std::vector<Monster*> all;
    for (const Ref<Monster>& each : _spawnedMonsters)
        if (each && !each->IsDead()) all.push_back(each.Get());
    return all;
}

// The elites appear one after another, because many copies may open at the same time.
Routine DarkDimensionInstance::SpawnMonsters() {
    // The exit and the portals come before the first wait, so they don't depend on how long the
    // elites take to appear.
    Keep(DarkDimensionInstanceExit::Spawn(GetWorld(), Here(_layout.exit.centre)));
    for (const DarkDimensionPortalPlacement& each : _layout.portals)
        Keep(DarkDimensionInstancePortal::Spawn(
            GetWorld(), Here(each.centre), Here(each.portalWarpPosition), each.isExit));
    for (const Vector2 point : _layout.spawnPoints)
        for (int i = 0; i < 4; ++i) {
            SpawnEliteMonster(Here(point));
            co_await Seconds{0.125f};
        }
}

static Monster& MakeMonster(World& world, const std::string& kind) {
    Object& made = Templates::Create(world, "Monster/" + kind);
    made.scene = Scene;
    return *made.Get<Monster>();
}

void DarkDimensionInstance::SpawnEliteMonster(Vector2 around) {
    // Not null: CanCreate has accepted this range, and deeper levels keep the same tier and range.
    const DimensionMap::MonsterLevels& levels = *LevelsOf(_run.monstersLevel);
    // A copy, so the modifiers below don't change the shared stats of the controller.
    ScriptableMonsterStats stats = *DarkDimensionInstanceController::Instance()->GetMonsterStats(
        LevelIn(_run.tier, Random::Range(levels.lowest, levels.highest)));
    const auto deeper = static_cast<float>(_run.level - 1);
    // Level 1 gives the modifiers 6 and 1; level 3 gives 1.21 + 5 = 6.21 and 1.1025.
    stats.SetModifiers(std::pow(1.1f, deeper) + 5, std::pow(1.05f, deeper));
    Monster& monster = MakeMonster(GetWorld(), *Random::Element(_layout.eliteMonsters));
    monster.ServerSetupElite(GetWorld().Of<Space>().NearestFree(around + Random::InsideCircle() * 2.5f), stats,
        static_cast<float>(_run.level) / 100);
    monster.DeadCallbackAction.Listen(this, [this](GameEntity*) { Monster_DeadCallbackAction(); });
    NetworkServer::Of(GetWorld()).Spawn(monster.Owner());
    _spawnedMonsters.push_back(Keep(monster));
}

void DarkDimensionInstance::Monster_DeadCallbackAction() {
    // Later kills stop here, so the boss and the way to it are made once, at exactly the required
    // count.
    if (++_killCounter > RequiredKillsToOpenBossWarp) return;
    for (const Ref<Player>& each : _players)
        if (each) each->TargetRpcDarkDimensionKillCounter(_killCounter);
    if (_killCounter < RequiredKillsToOpenBossWarp) return;
    SpawnBoss();
    // This area also catches players who already stand there.
    _made.push_back(&GetWorld().Create("Way to the boss", [this](Object& made) {
        const Placement& warp = _layout.bossRoomWarp;
        made.SetPosition(Here(warp.centre));
        made.Add<Collider>(Region::Box({}, warp.size / 2), Layers::Area, true, Space::Mask(Layers::Player));
        made.Add<DarkDimensionBossRoomWarp>(Here(_layout.target));
    }));
}

void DarkDimensionInstance::SpawnBoss() {
    // The boss takes the top level of the range, one of the two for which CanCreate has checked
    // that stats exist.
    ScriptableMonsterStats stats = *DarkDimensionInstanceController::Instance()->GetMonsterStats(
        LevelIn(_run.tier, LevelsOf(_run.monstersLevel)->highest));
    const auto deeper = static_cast<float>(_run.level - 1);
    stats.SetModifiers(std::pow(1.1f, deeper) + 24, BossFactor(_run.tier) + std::pow(1.05f, deeper));
    Monster& boss = MakeMonster(GetWorld(), _layout.boss);
    boss.ServerSetupBoss(Here(_layout.bossSpawnPoint), stats, static_cast<float>(_run.level) / 100);
    boss.DeadCallbackAction.Listen(this, [this](GameEntity*) { Boss_DeadCallbackAction(); });
    NetworkServer::Of(GetWorld()).Spawn(boss.Owner());
    _boss = Keep(boss);
}

void DarkDimensionInstance::Boss_DeadCallbackAction() {
    Keep(DarkDimensionInstanceNextLevelPortal::Spawn(*this, Here(_layout.nextLevelPortalSpawnPoint)));
    // Also stored by itself, because IsAtExit has to accept this exit besides the fixed one of the
    // layout.
    _bossExit = Keep(DarkDimensionInstanceExit::Spawn(GetWorld(), Here(_layout.exitPortalSpawnPoint)));
    if (_run.tier >= TierType::IV)
        Keep(WingsCrafterNpc::Spawn(GetWorld(), Scene, Here(_layout.wingsCrafterSpawnPoint)));
}

// Players who come late follow the others to the level that these have reached.
DarkDimensionInstance* DarkDimensionInstance::NextLevel() {
    if (_nextInstance) return _nextInstance.Get();
    // The next level has already closed, so the others are deeper still.
    if (_tryClose) return _run.entrance ? _run.entrance->Instance() : nullptr;
    Run next = _run;
    ++next.level;
    _nextInstance = DarkDimensionInstanceController::Instance()->CreateInstance(next);
    // Without room nothing has changed yet, so a later call can try again.
    if (!_nextInstance) return nullptr;
    if (_run.entrance) _run.entrance->SetInstance(*_nextInstance);
    // Lets this copy close as soon as it is empty, and tells DespawnInstance to leave the entrance
    // standing, which now leads to the deeper copy.
    _tryClose = true;
    return _nextInstance.Get();
}

// Close sets _timeSpawned to -InstanceDuration. The sum is then 0, so the time counts as over at
// the next check.
bool DarkDimensionInstance::IsTimeEnds() const {
    return (_tryClose && IsEmpty()) || _timeSpawned + InstanceDuration <= NetworkTime::Time();
}

void DarkDimensionInstance::DespawnInstance() {
    // The list is emptied first. When these players then leave the area, OnTriggerExit finds
    // nobody to remove and doesn't call the base class, so the PvP zone is ended here directly.
    for (const Ref<Player>& each : std::exchange(_players, {}))
        if (each) {
            each->ServerSetPvpZone(false);
            each->Get<PlayerInstances>()->ServerExitInstance();
            each->Get<PlayerChat>()->TargetMsgRefusal("The time is up: the dimension has closed");
        }
    // A copy that has sent its players on doesn't own the entrance any more; the last one of the
    // run takes it down. The place is read before the portal is destroyed, because the callback
    // needs it.
    if (_run.entrance && !_tryClose) {
        const Vector2 place = _run.entrance->Position();
        _run.entrance->Owner().Destroy();
        if (_run.onDespawn) _run.onDespawn(place);
    }
    for (const Ref<Object>& each : _made)
        if (each) each->Destroy();
    // Also removes the boss's helpers and other monsters that were not created here.
    const Region area = Region::Box(Here(_layout.centre), _layout.size / 2);
    for (const Space::Hit& hit : GetWorld().Of<Space>().Overlap(area, Space::Mask(Layers::EnemyNpc)))
        static_cast<Collider*>(hit.owner)->Owner().Destroy();
    Owner().Destroy();
}

bool DarkDimensionInstance::IsAtExit(const Player& player) const {
    return GameUtils::IsInInteractionRange(player.Position(), Here(_layout.exit.centre)) ||
           (_bossExit && GameUtils::IsInInteractionRange(player, *_bossExit));
}

void DarkDimensionInstance::OnTriggerEnter(Collider& other) {
    auto* player = other.Get<Player>();
    if (!player) return;
    PvpArea::OnTriggerEnter(other);
    _players.push_back(player);
    player->TargetRpcDarkDimensionInfo(_timeSpawned, _killCounter, _run.level);
}

void DarkDimensionInstance::OnTriggerExit(Collider& other) {
    // The sweep also drops references to players who no longer exist. The base class is called
    // only if something was removed.
    if (std::erase_if(_players, [&](const Ref<Player>& each) { return !each || each.Get() == other.Get<Player>(); }))
        PvpArea::OnTriggerExit(other);
}

void DarkDimensionBossRoomWarp::OnTriggerEnter(Collider& other) {
    if (auto* player = other.Get<Player>(); player && !player->IsDead()) player->ServerInnerWarp(_target);
}

// ---- All of them

void DarkDimensionInstanceController::AwakeSingleton() {
    // emplace keeps the first stats found for a level; further ones of the same level are ignored.
    for (const auto* each : MonsterKinds::StatsIn("ScriptableMonsters/Normal"))
        _monsterStats.emplace(each->Level(), each);
    const MapContent* map = GetWorld().Of<Maps>().Find(MapType::DarkDimension);
    if (map && !map->dimensions.empty()) _layout = &map->dimensions.front();
    WantUpdates();
}

// If three copies fit, the numbers 1 to 3 are given out. Then _nextId is 4, and one copy must
// close before another can start.
bool DarkDimensionInstanceController::HasRoom() const {
    return _layout && (!_freeInstances.empty() || _nextId <= Maps::MostCopies(*_layout));
}

const ScriptableMonsterStats* DarkDimensionInstanceController::GetMonsterStats(int level) const {
    // For level 40 the order is 40, 39, 41: the exact level wins, then the lower neighbour.
    for (const int each : {level, level - 1, level + 1})
        if (const auto found = _monsterStats.find(each); found != _monsterStats.end()) return found->second;
    return nullptr;
}

bool DarkDimensionInstanceController::CanCreate(TierType tier, int monstersLevel) const {
    const auto* levels = LevelsOf(monstersLevel);
    return levels && HasRoom() && GameConstants::DimensionMapMaxLevel(tier) &&
           GetMonsterStats(LevelIn(tier, levels->lowest)) && GetMonsterStats(LevelIn(tier, levels->highest));
}

DarkDimensionInstance* DarkDimensionInstanceController::CreateInstance(DarkDimensionInstance::Run run) {
    if (!HasRoom()) return nullptr;
    int id = _nextId;
    if (_freeInstances.empty()) {
        ++_nextId;
    } else {
        // Here() multiplies the number by the layout's offset, so two running copies must not
        // share one. The number that has been free longest is used first.
        id = _freeInstances.front();
        _freeInstances.pop_front();
    }
    Object& made = GetWorld().Create(_layout->name, [&](Object& object) {
        object.scene = Scene;
        auto& instance = object.Add<DarkDimensionInstance>(id, *_layout, std::move(run));
        object.SetPosition(instance.Here(_layout->centre));
        object.Add<Collider>(Region::Box({}, _layout->size / 2), Layers::Area, true, Space::Mask(Layers::Player));
    });
    return _instances.emplace_back(made.Get<DarkDimensionInstance>()).Get();
}

bool DarkDimensionInstanceController::ServerOpenPortal(Vector2 place, TierType tier, int monstersLevel,
    DarkDimensionInstance::OnDespawn onDespawn, const std::string& opener) {
    if (!CanCreate(tier, monstersLevel)) return false;
    // The portal is made first because the run keeps a reference to it. CreateInstance can't
    // return null below, as CanCreate has just found room.
    DimentsionPortal& portal = DimentsionPortal::Make(GetWorld(), place);
    portal.SetInstance(
        *CreateInstance({tier, static_cast<uint8_t>(monstersLevel), 1, &portal, std::move(onDespawn), opener}));
    // Goes from newest to oldest and counts the new copy too: if this opener has twelve empty
    // ones, ten stay and the two oldest are closed. Close only changes the time; Update removes
    // them. Dimensions without an opener have no such limit.
    int empty = 0;
    for (const Ref<DarkDimensionInstance>& each : _instances | std::views::reverse)
        if (!opener.empty() && each->IsLeftEmptyBy(opener) && ++empty > 10) each->Close();
    NetworkServer::Of(GetWorld()).Spawn(portal.Owner());
    return true;
}

void DarkDimensionInstanceController::Update(float) {
    std::erase_if(_instances, [this](const Ref<DarkDimensionInstance>& each) {
        if (!each->IsTimeEnds()) return false;
        // The number is read while the copy still exists; DespawnInstance destroys it.
        _freeInstances.push_back(each->Id());
        each->DespawnInstance();
        return true;
    });
}
