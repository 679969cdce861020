#include "engine/net/NetworkClient.h"
#include "entities/Summon.h"
#include "player/Player.h"
#include "skills/PlayerSkills.h"
#include "skills/ScriptableSkill.h"

// The owner's hand on the skill bar. The server checks everything again.

void PlayerSkills::ClientUseSkill(uint8_t slot) {
    if (!ClientOnly("ClientUseSkill") || !CanUseSkills()) return;
    const EquipedGameSkill* equiped = _equipedSkills.Find(slot);
    const GameSkill* learned = equiped && equiped->CanUse() ? Learned(equiped->skillType) : nullptr;
    const ScriptableSkill* skill = learned ? ScriptableSkill::Find(learned->skillType) : nullptr;
    if (!skill || !skill->ClientCanUseSkill(*_player, learned->level)) return;
    if (skill->SkillType == SkillType::Invisibility) _player->ClientRemoveSelectedTarget();
    if (skill->Target == SkillTarget::Nobody) return CmdUseSkill(slot);

    const auto fits = [&](GameEntity* target) { return target && skill->CanUseSkill(*_player, target, learned->level); };
    GameEntity* target = _player->Target();
    if (!fits(target)) target = skill->Target == SkillTarget::Enemy ? _player->ClientFindTarget(skill->GetRange(*_player)) : ClientFindFriend(*skill, learned->level);
    if (!fits(target)) return;
    CmdUseSkillOnTarget(slot, target->ObjectId());
    if (skill->Target != SkillTarget::Enemy) return;
    if (target != _player->Target()) _player->ClientSetTarget(target);
    _player->SetAttackTarget();
}

// Who is hurt most, or who lacks the buff or will lose it first; with nobody in need it is the caster.
GameEntity* PlayerSkills::ClientFindFriend(const ScriptableSkill& skill, int level) const {
    std::vector<GameEntity*> friends{_player};
    for (Player* each : _player->Companions(_player->Position(), skill.GetRange(*_player)))
        if (each != _player) friends.push_back(each);
    if (Summon* summon = RangerSummon()) friends.push_back(summon);
    const auto need = [&](const GameEntity* each) -> double {           // the lowest comes first
        if (skill.Target == SkillTarget::Wounded) return each->HpPercent();
        const GameBuff* buff = each->GetBuffs()->TryGetValue(*skill.BuffType);
        return buff ? buff->buffTimeEnd : 0;
    };
    std::erase_if(friends, [&](GameEntity* each) { return !skill.CanUseSkill(*_player, each, level); });
    return friends.empty() ? nullptr : *std::ranges::min_element(friends, {}, need);
}

void PlayerSkills::TargetRpcSetSummon(ToOwner, int objectId) {
    const NetworkObject* found = NetworkClient::Of(GetWorld()).Find(objectId);
    _rangerSummon = found ? found->Get<Summon>() : nullptr;
}
void PlayerSkills::TargetRpcDespawnSummon(ToOwner) { _rangerSummon = nullptr; }
