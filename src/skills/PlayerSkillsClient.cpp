#include "engine/net/NetworkClient.h"
#include "entities/Summon.h"
#include "fight/Reach.h"
#include "growth/PlayerClassData.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "player/PlayerGathering.h"
#include "skills/PlayerSkills.h"
#include "skills/ScriptableSkill.h"
#include "view/GameMessageUIController.h"
#include "view/Options.h"

// The skill bar on the owner's client. The server checks everything again but sends no reasons, so this file tells the
// player why a skill cannot be cast.

static void Refuse(const std::string& why) { GameMessageUIController::ShowRedMessage(why, 1.2f); }

static std::string Obstacle(const Player& player, const ScriptableSkill& skill, int level) {
    if (!skill.IsWeaponTypeRequiredMatch(player))
        return fmt::format("{} requires a {}", skill.Name, skill.WeaponTypeReqToString());
    if (skill.RequiresShield && !player.Equipment().Offhand().IsShield())
        return fmt::format("{} requires a shield", skill.Name);
    return player.CurrentMana() < skill.GetManaCostNow(player, level) ? "Not enough mana" : "";
}

// Tells why a skill of this range finds nobody to strike.
static void RefuseAim(Player& player, float range) {
    const GameEntity* target = player.Target();
    if (!target || target->IsDead() || WhyOutOfReach(player, *target, range).empty())
        return Refuse(RefuseEmptyReach(player, range));
    const std::string why = RefuseReach(player, *target, range);
    if (!why.empty() && why != WhyAttackWaits(player)) Refuse(why);  // an attack that waits says it at the target
}

void PlayerSkills::ClientUseSkill(uint8_t slot) {
    if (!ClientOnly("ClientUseSkill") || _player->IsDead()) return;
    const EquipedGameSkill* equiped = _equipedSkills.Find(slot);
    const GameSkill* learned = equiped ? Learned(equiped->skillType) : nullptr;
    const ScriptableSkill* skill = learned ? ScriptableSkill::Find(learned->skillType) : nullptr;
    if (_skills.empty())
        return GameMessageUIController::ShowMessage(
            "From level 2 on, Corvin teaches skills for 150 coins, on the square in Loren");
    if (!skill) return Refuse("This button has no skill yet: choose one under Skills in the menu");
    if (!CanUseSkills()) return Refuse(WhyHelpless(*_player));
    if (!equiped->CanUse()) return Refuse(fmt::format("{} is not ready yet", skill->Name));
    if (const std::string why = Obstacle(*_player, *skill, learned->level); !why.empty()) return Refuse(why);
    if (skill->SkillType == SkillType::Invisibility) _player->ClientRemoveSelectedTarget();
    if (skill->DoesDamage()) _player->Get<PlayerGathering>()->ClientStop();
    if (skill->SkillType == SkillType::SummonSpider && RangerSummon())
        GameMessageUIController::ShowMessage("Your companion goes home. Use the skill again to call it", 3);
    if (!skill->NeedsTarget(*_player)) return CmdUseSkill(slot);

    const auto fits = [&](GameEntity* target) {
        return target && skill->CanUseSkill(*_player, target, learned->level);
    };
    GameEntity* target = _player->Target();
    if (skill->Target != SkillTarget::Enemy) {
        // Whom one strikes gets no help, even if he has reached a safe zone by now.
        if (!fits(target) || _player->IsAttackingTarget()) target = ClientFindFriend(*skill, learned->level);
        return CmdUseSkillOnTarget(slot, target->ObjectId());
    }
    const float range = skill->GetRange(*_player);
    if (!_player->IsTargetInRange(target, range) || !_player->CanAttackEntity(target))
        _player->ClientSetTarget(_player->ClientFindTarget(range));
    target = _player->Target();
    if (!fits(target)) return RefuseAim(*_player, range);
    CmdUseSkillOnTarget(slot, target->ObjectId());
    _player->SetAttackTarget();
}

// Health in points. Of other players the client knows only the fraction, so their maximum is estimated from class and
// level.
static double HealthOf(const Player& caster, const GameEntity& each) {
    const auto* player = dynamic_cast<const Player*>(&each);
    const int full = !player             ? GetRangerSummonStats(caster).MaxHp
                     : player == &caster ? player->MaxHp()
                                         : PlayerClassData(*player).MaxBaseHp();
    return static_cast<double>(each.HpPercent()) * full;
}

// For healing skills: who has lost most health. For buffs: who does not have the buff, or loses it first. If nobody
// needs the skill, the caster.
GameEntity* PlayerSkills::ClientFindFriend(const ScriptableSkill& skill, int level) const {
    const bool heals = skill.Target == SkillTarget::Wounded,
               byPoints = Options::HealingTarget.Get() == HealingTargetPriority::Flat;
    std::vector<GameEntity*> friends;
    for (Player* each : _player->Companions(_player->Position(), skill.GetRange(*_player)))
        if (each != _player) friends.push_back(each);
    friends.push_back(_player);
    if (Summon* summon = RangerSummon()) friends.push_back(summon);
    std::erase_if(friends, [&](GameEntity* each) {
        return !skill.CanUseSkill(*_player, each, level) || (heals && each->HpPercent() >= 1);
    });
    const auto need = [&](const GameEntity* each) -> double {  // the friend with the lowest value is chosen
        if (heals) return byPoints ? HealthOf(*_player, *each) : each->HpPercent();
        const GameBuff* buff = each->GetBuffs()->TryGetValue(*skill.BuffType);
        return buff ? buff->buffTimeEnd.seconds : 0;
    };
    return friends.empty() ? _player : *std::ranges::min_element(friends, {}, need);
}

void PlayerSkills::ClientCast(SkillType skill) {
    _clientSkill = skill;
    _clientCast = GetWorld().Now();
}
SkillType PlayerSkills::ClientSkill(double seconds) const {
    return GetWorld().Now() - _clientCast < seconds ? _clientSkill : SkillType::None;
}

void PlayerSkills::TargetRpcSetSummon(ToOwner, int objectId) {
    const NetworkObject* found = NetworkClient::Of(GetWorld()).Find(objectId);
    _rangerSummon = found ? found->Get<Summon>() : nullptr;
}
void PlayerSkills::TargetRpcDespawnSummon(ToOwner) { _rangerSummon = nullptr; }
