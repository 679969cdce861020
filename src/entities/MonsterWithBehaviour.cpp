#include "entities/MonsterWithBehaviour.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/NetworkTime.h"
#include "engine/net/Templates.h"
#include "engine/space/Space.h"
#include "entities/MonsterKinds.h"
#include "view/Figure.h"

// Else whoever kills a boss again and again without its helpers would have hundreds of them around it.
static Routine LeaveWhenForgotten(Monster& helper) {
    constexpr float Pause = 5, Patience = 10 * 60;  // seconds
    for (float alone = 0; alone < Patience;) {
        co_await Seconds{Pause};
        // One that nobody sees keeps the target that it had.
        alone = helper.Target() && helper.IsWorthUpdate ? 0 : alone + Pause;
    }
    helper.Owner().Destroy();
}

void MonsterWithBehaviour::ServerOnDamage(GameEntity* attacker, FloatingValueType type, int damage) {
    Monster::ServerOnDamage(attacker, type, damage);
    // One blow starts at most one stage, however much health it took.
    if (_stage < 4 && !IsDead() && HpPercent() <= 0.8f - 0.2f * static_cast<float>(_stage)) UpdateStage();
}

void MonsterWithBehaviour::UpdateStage() {
    ++_stage;
    _attackSpeed *= 0.9f;
    const int level = Kind()._minionStats ? Kind()._minionStats : CurrentLevel();
    const auto* stats = MonsterKinds::FindStats(fmt::format("ScriptableMonsters/Normal/{}", level));
    const std::string minion = "Monster/" + Kind()._minionPrefab;
    if (!stats || !Templates::Exists(minion)) return;
    constexpr Vector2 Around[] = {{1, 1}, {1, -1}, {-1, 1}, {-1, -1}, {0, 1}, {0, -1}, {1, 0}, {-1, 0}};
    for (std::size_t i = 0; i < static_cast<std::size_t>(Kind()._minionsCount); ++i) {
        Object& made = Templates::Create(GetWorld(), minion);
        made.scene = Owner().scene;
        auto& monster = *made.Get<Monster>();
        const Vector2 beside = Position() + (i < std::size(Around) ? Around[i] : Vector2{});
        // Neither behind a wall nor on the edge of one.
        const bool isFree = IsLineClear(beside) && !GetWorld().Of<Space>().Blocked(beside);
        monster.ServerSetup(isFree ? beside : Position(), stats->Model(), true);
        NetworkServer::Of(GetWorld()).Spawn(made);
        monster.ServerSetTarget(Target());
        monster.StartRoutine(LeaveWhenForgotten(monster));
    }
}

void MonsterWithBehaviour::UpdateClient(float seconds) {
    Monster::UpdateClient(seconds);
    Being& being = _figure->Look();
    const MonsterBehaviour* behaviour = BehaviourInUse();
    const auto left = static_cast<float>(castingEnd - NetworkTime::Time());
    being.casting = behaviour && left > 0 ? behaviour->behaviourMame : "";
    being.castLeft = behaviour && behaviour->castingTime > 0 ? left / behaviour->castingTime : 0;
}
