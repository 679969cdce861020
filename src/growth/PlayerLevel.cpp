#include "growth/PlayerAttributeSystem.h"
#include "growth/PlayerClassData.h"
#include "growth/PlayerExperience.h"
#include "growth/PlayerMasterySkill.h"
#include "growth/StatsPoints.h"
#include "player/Player.h"
#include "social/guild/PlayerGuild.h"

using namespace GameConstants;

// PlayerExperience::Add calls this once for each gained level. What a level brings happens here and in LevelOnChange.
void Player::ServerLevelUp() {
    if (!ServerOnly("ServerLevelUp")) return;
    _level->ServerSetLevel(CurrentLevel() + 1);  // calls LevelOnChange before it returns
    // A dead character can gain levels through its party. It must stay dead: with health it would stand up where it
    // died.
    if (IsDead()) return;
    _health->ServerReset();
    _mana->ServerReset();
    _pp->ServerReset();
}

// Also called at a rebirth, which sets the level back to 1, and at log-in, where `old` is 0 and nothing is gained.
void Player::LevelOnChange(int old, int, bool asServer) {
    if (_classData) _attributeSystem->UpdateStats();  // some perks count for each level
    if (!asServer || old == 0) return;
    OrcPlayerLevelUp();  // shown to all players near by
    _statsPoints = _statsPoints + ClassData().StatsPointsPerLevel();
    _masterySkills->ServerPlayerLevelUp();
    _guild->ServerShowLevelAndMap();
}

// _rebirths must grow before the level changes: characters with a rebirth get no mastery point for a change of level.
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
