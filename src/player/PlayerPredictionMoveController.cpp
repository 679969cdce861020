/*
 * Turns the wish to walk into steps. BuildMoveData reads the input, and Simulate makes one tick's
 * change of position from it and reports the direction to SetMoving. A rush goes before everything
 * else, and a taunt replaces the input. A cast slows the steps by a factor that SetCastingActive
 * switches on and CastFactor switches off once full speed is back.
 */
#include "player/PlayerPredictionMoveController.h"
#include "engine/net/NetworkTime.h"
#include "engine/space/Space.h"
#include "player/Player.h"
#include "view/GameMessageUIController.h"
#include "view/WalkInput.h"

void PlayerPredictionMoveController::Awake() { player = Get<Player>(); }

void PlayerPredictionMoveController::SetCastingActive() {
    // A cast that begins while the last one's slowdown still recovers has to slow the steps anew.
    _speedUp = false;
    _castingActive = true;
}

MoveData PlayerPredictionMoveController::BuildMoveData() {
    // Rush and taunt find their own direction in Simulate, so the input stays empty for them.
    if (!player->CanMove() || player->IsInRushState() || player->ContainsActiveDebuff(DebuffType::Taunt)) return {};
    const Vector2 wish = GetWorld().Of<WalkInput>().Direction();
    if (wish == Vector2{}) return {};
    if (player->Overweight() <= 0) {
        if (_toldOverload <= NetworkTime::Time())
            GameMessageUIController::ShowRedMessage("You are overloaded. You can't move!");
        _toldOverload = NetworkTime::Time() + 1;  // again with the next try, not with each tick of this one
        return {};
    }
    return {wish.x, wish.y};
}

void PlayerPredictionMoveController::Simulate(const MoveData& input, float seconds) {
    if (player->IsDead()) return;
    const Space& space = GetWorld().Of<Space>();
    if (const GameBuff* rush = player->TryGetActiveBuff(BuffType::Rush)) {
        if (player->RushTarget().SquareLength() < 1e-10f) return;
        // At 12 units a second, whatever slows or speeds it. Its owner's client begins later, and often from farther
        // away, and arrives in time all the same.
        const Vector2 way = player->RushTarget() - Position();
        const float ticks = std::ceil(rush->BuffTimeRemaining() / seconds);
        // With 10 units to go, 0.5 s left and ticks of 0.1 s, the usual speed makes 1.2, but 5
        // ticks need 2 each, so the step is 2. The outer min keeps the last step from passing the
        // target.
        const float step = std::min(std::max(12 * seconds, way.Length() / ticks), way.Length());
        Owner().SetPosition(space.Walk(Position(), way.Normalized() * step, Radius));
        return player->SetMoving(way.Normalized());
    }
    Vector2 direction = player->ContainsActiveDebuff(DebuffType::Taunt) ? TauntDirection() : input.Direction();
    // Longer input would walk faster than the movement speed; shorter input is kept and walks
    // slower.
    if (direction.SquareLength() > 1) direction = direction.Normalized();
    const float cast = _castingActive ? CastFactor() : 1;  // it goes on in those who stand
    if (direction == Vector2{}) return player->SetMoving(direction);
    Vector2 step = direction * (player->GetMovementSpeed() * seconds * cast);
    if (player->ContainsActiveBuff(BuffType::SpeedUp)) step = step * 1.5f;
    // The factors multiply: speed 4 over 0.1 s makes 0.4, SpeedUp raises that to 0.6, and a slow
    // of 20 leaves 0.48.
    if (const GameDebuff* slow = player->TryGetActiveDebuff(DebuffType::Slow))
        step = step * (1 - static_cast<float>(slow->value) / 100);
    step = step * player->Overweight();
    if (!(step == Vector2{})) Owner().SetPosition(space.Walk(Position(), step, Radius));
    player->SetMoving(direction);
}

bool PlayerPredictionMoveController::IsCarried() const { return player->IsInRushState(); }

Vector2 PlayerPredictionMoveController::TauntDirection() const {
    const GameEntity* taunter = player->Target();
    // An empty direction makes the character stand: there is nobody to follow, the line is
    // blocked, or the taunter is in reach already.
    if (!taunter || !player->IsLineClear(taunter->EntityPosition()) || player->IsTargetInTauntAttackRange(*taunter))
        return {};
    return (taunter->EntityPosition() - Position()).Normalized();
}

// The slowdown deepens over the last 0.85 s of a cast and then recovers in a line over as long.
float PlayerPredictionMoveController::CastFactor() {
    constexpr float Ramp = GameConstants::CastingDebuffLenght;
    const float depth = player->IsWingsActive() ? 0.75f : 0.5f;
    const double now = NetworkTime::Time();
    const GameDebuff* casting = player->TryGetActiveDebuff(DebuffType::Casting);
    if (casting && !_speedUp) {
        // With a Ramp of 0.85 and 0.45 s of the cast left, this is 0.4, and the factor without
        // wings is 1 - 0.5 * 0.4 = 0.8.
        const float slowed = Ramp - casting->BuffTimeRemaining();
        if (slowed <= 0) return 1;
        // Moved on with each slowed tick, so that when the cast runs out about a whole Ramp
        // remains and the recovery begins at the depth just reached.
        _castingSpeedUpEnds = now + Ramp;
        return 1 - depth * slowed;
    }
    _speedUp = true;
    const float factor = 1 - depth * static_cast<float>(_castingSpeedUpEnds - now);
    // Ends the recovery; Simulate does not ask for the factor again until the next
    // SetCastingActive.
    if (factor >= 1) _speedUp = _castingActive = false;
    return std::min(factor, 1.0f);
}
