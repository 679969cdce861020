#include "growth/PlayerClassData.h"
#include "growth/PlayerExperience.h"
#include "growth/PlayerMasterySkill.h"
#include "growth/StatsPoints.h"
#include "player/Player.h"
#include "social/guild/PlayerGuild.h"

using namespace GameConstants;

// All that a gained level brings, in the order in which it happens. PlayerExperience::Add asks for
// it, once for each level.
void Player::ServerLevelUp() {
    if (!ServerOnly("ServerLevelUp")) return;
    _level->ServerSetLevel(CurrentLevel() + 1);  // runs LevelOnChange before it returns
    // Its party still fights; stored with life, it would wake up where it lies.
    if (IsDead()) return;
    _health->ServerReset();
    _mana->ServerReset();
    _pp->ServerReset();
}

// Also at a rebirth, which sets the level to 1. The first level is set at log-in and brings nothing.
void Player::LevelOnChange(int old, int, bool asServer) {
    if (!asServer || old == 0) return;
    OrcPlayerLevelUp();  // those near by see it
    _statsPoints = _statsPoints + ClassData().StatsPointsPerLevel();
    _masterySkills->ServerPlayerLevelUp();
    _guild->ServerShowLevelAndMap();
}

// The rebirth counts before the level falls: whoever was reborn gets no mastery point for a change of level.
void Player::CmdRebirth(FromOwner) {
    ServerStopDisconnect();
    if (IsDead() || CurrentLevel() < PlayerMaxLevel || !ServerPay(RebirthCost)) return;
    _rebirths = _rebirths + 1;
    _level->ServerSetLevel(1);
    _experience->Set(0);
    StatsPoints::ServerReset(*this);
    _health->ServerReset();
    _mana->ServerReset();
    _pp->ServerReset();
    if (_map != ::MapType::Loren || _instanceDungeonId) ServerMapTransition(::MapType::None, ::MapType::Loren);
}
