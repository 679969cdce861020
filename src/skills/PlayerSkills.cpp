/*
 * Runs a character's skills on the server: casting from the bar, learning and changing levels for
 * coins, the summoned creature, and loading and saving. The owner's commands are checked again
 * here, and one that fails a check simply returns. _skills holds the learned levels and
 * _equipedSkills the bar. ServerLoad gives every slot an entry, if only an empty one, and like
 * CmdAssignSkill it puts only learned skills there; casting relies on both.
 */
#include "skills/PlayerSkills.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/NetworkTime.h"
#include "entities/Summon.h"
#include "foundation/Rounding.h"
#include "persistence/repositories/Characters.h"
#include "skills/Cast.h"

void PlayerSkills::Awake() { _player = Get<Player>(); }

bool PlayerSkills::CanUseSkills() const {
    return !_player->IsStunned() && _player->State() != GameConstants::EntityStates::Player::Teleporting;
}

// ---- Casting.

void PlayerSkills::CmdUseSkill(FromOwner, uint8_t slot) { Use(slot, nullptr); }
void PlayerSkills::CmdUseSkillOnTarget(FromOwner, uint8_t slot, int target) {
    const NetworkObject* found = NetworkServer::Of(GetWorld()).Find(target);
    if (auto* entity = found ? found->Get<GameEntity>() : nullptr) Use(slot, entity);
}

// All checks come before the first change, so a refused cast costs neither mana nor cooldown.
void PlayerSkills::Use(uint8_t slot, GameEntity* target) {
    const EquipedGameSkill* equiped = _equipedSkills.Find(slot);
    if (!CanUseSkills() || !equiped || !equiped->CanUse()) return;
    const ScriptableSkill* skill = ScriptableSkill::Find(equiped->skillType);
    const int level = skill ? Learned(skill->SkillType)->level : 0;
    if (!skill || !skill->CanUseSkill(*_player, target, level)) return;
    _player->ServerStopDisconnect();
    SetCooldownToAllEquipedSkills(slot, skill->GetCooldown(*_player));
    _player->ServerSetCastingTime(GameConstants::CastingDebuffLenght);
    // Paid before Apply, because the price of SummonSpider depends on whether a summon exists, and
    // a cast can change that.
    _player->Get<PlayerMana>()->Subtract(skill->GetManaCostNow(*_player, level));
    if (!skill->NeedsTarget(*_player)) target = nullptr;  // CanUseSkill did not check it
    if (target) _player->ServerSetLookDirection(target);
    // Must be sent first: clients take the pictures that follow as those of this skill.
    _player->ObserverRpcPlaySkillSound(skill->SkillType);
    skill->Apply({*_player, *skill, level, target});
    // Only attacks rouse the summon, and only at a target: a skill that needs none has target null
    // by now.
    if (skill->Target == SkillTarget::Enemy) {
        _player->ServerSpendOnAttack();
        if (target) ServerStrikes(*target);
    }
    // Invisibility itself is left out, or a buff given by its own cast would go at once.
    if (skill->SkillType != SkillType::Invisibility) _player->GetBuffs()->ServerRemoveBuff(BuffType::Invisibility);
}

// After each cast the other skills and the weapon get a short cooldown too. It never shortens a cooldown that ends
// later.
void PlayerSkills::SetCooldownToAllEquipedSkills(uint8_t index, float seconds) {
    _player->SetAttackCooldownTime(1);
    const double now = NetworkTime::Time();
    for (uint8_t slot = 0; slot < GameConstants::NumberOfActiveSkills; ++slot) {
        EquipedGameSkill skill = *_equipedSkills.Find(slot);
        // With an attack cooldown of 1.5 seconds the other slots get 0.9. A slot with 5 seconds
        // left keeps them, while one with 0.5 left is raised to 0.9, and its length is set to
        // match.
        const double rest = slot == index ? seconds : _player->CalculateAttackCooldown() * 0.6f;
        if (skill.cooldownEnd < now + rest) {
            skill.cooldownLenght = rest;
            skill.cooldownEnd = now + rest;
        }
        _equipedSkills.Set(slot, skill);
    }
}

void PlayerSkills::ServerRecover(SkillType type, double share) {
    const double now = NetworkTime::Time();
    // Runs over a copy, because Set changes the dictionary. Length and rest shrink alike, so their
    // proportion stays: 4 of 10 seconds left become 2 of 5 with a share of 0.5. A cooldown that
    // has ended stays in the past.
    for (auto [slot, skill] : std::vector(_equipedSkills.All()))
        if (skill.skillType == type) {
            skill.cooldownLenght *= share;
            skill.cooldownEnd = now + (skill.cooldownEnd - now) * share;
            _equipedSkills.Set(slot, skill);
        }
}

// ---- Learning, and the skill bar.

void PlayerSkills::SetLevel(SkillType type, int level) {
    // Stored first, so that the summon can already find the new level when it updates its stats.
    // Loading, learning, upgrading and downgrading all pass through here.
    _skills.Set(type, {static_cast<uint16_t>(level), type});
    if (Summon* summon = RangerSummon(); summon && type == SkillType::SummonSpider) summon->UpdateStats();
}

void PlayerSkills::CmdLearnSkill(FromOwner, SkillType skillType) {
    const ScriptableSkill* skill = ScriptableSkill::Find(skillType);
    if (!skill || Learned(skillType) || skill->ClassType != _player->ClassTypeValue() ||
        !skill->CanUpgrade(*_player, 1)) {
        return;
    }
    SetLevel(skillType, 1);
    _player->ServerRemoveCoins(skill->GetLearnOrUpgradeCost(1));
}

void PlayerSkills::CmdUpgradeSkill(FromOwner, SkillType skillType) {
    const GameSkill* learned = Learned(skillType);
    const int level = learned ? learned->level + 1 : 0;
    // Find is not null for a learned skill, since CmdLearnSkill and ServerLoad let only skills
    // that it knows into _skills. CanUpgrade refuses levels above MaxLevel.
    if (!learned || !ScriptableSkill::Find(skillType)->CanUpgrade(*_player, level)) return;
    SetLevel(skillType, level);
    _player->ServerRemoveCoins(ScriptableSkill::Find(skillType)->GetLearnOrUpgradeCost(level));
}

// The player gets three quarters of the price back.
void PlayerSkills::CmdDowngradeSkill(FromOwner, SkillType skillType) {
    const GameSkill* learned = Learned(skillType);
    // Level 1 cannot be given back, so a learned skill is never forgotten.
    if (!learned || learned->level < 2) return;
    // Copied, because SetLevel overwrites the entry that learned points to. The refund is for the
    // level given up: if level 2 cost 588 coins, 441 come back.
    const int level = learned->level;
    SetLevel(skillType, level - 1);
    _player->ServerAddCoins(
        RoundFloorToInt(static_cast<float>(ScriptableSkill::Find(skillType)->GetLearnOrUpgradeCost(level)) * 0.75f));
}

// The effect of a skill, such as its buff, ends when the skill leaves the bar, but not when it only moves to another
// place.
void PlayerSkills::CmdAssignSkill(FromOwner, SkillType skillType, uint8_t slot) {
    if (!Learned(skillType) || !_equipedSkills.Contains(slot)) return;
    const auto touched = [&](const auto& each) { return each.first == slot || each.second.skillType == skillType; };
    // The chosen slot and the one that the skill comes from are both reset below, which forgets
    // their cooldowns. Neither may be cooling down, or moving a skill would make it ready at once.
    if (std::ranges::any_of(_equipedSkills, [&](const auto& each) { return touched(each) && !each.second.CanUse(); }))
        return;
    // Read before the slots are cleared. With one skill in slot 0 and another in slot 1, moving
    // the first to slot 1 leaves slot 0 empty and ends only the effect of the second.
    const SkillType before = _equipedSkills.Find(slot)->skillType;
    for (const auto& [other, skill] : std::vector(_equipedSkills.All()))
        if (touched(std::pair(other, skill))) _equipedSkills.Set(other, {});
    _equipedSkills.Set(slot, {skillType});
    if (before != skillType) ServerEndEffect(before);
}

void PlayerSkills::ServerEndEffect(SkillType type) {
    const ScriptableSkill* skill = ScriptableSkill::Find(type);
    if (!skill) return;
    if (skill->BuffType) _player->GetBuffs()->ServerRemoveBuff(*skill->BuffType);
    if (type == SkillType::SummonSpider) ServerDespawnSummon();
}

// ---- The summoned creature.

Summon* PlayerSkills::RangerSummon() const { return static_cast<Summon*>(_rangerSummon.Get()); }

void PlayerSkills::ServerSetSummon(Summon& summon) {
    _rangerSummon = &summon;
    TargetRpcSetSummon(summon.ObjectId());
}

void PlayerSkills::ServerDespawnSummon() {
    if (!_rangerSummon) return;
    // The reference is needed for both calls, so it is cleared only afterwards.
    NetworkServer::Of(GetWorld()).Despawn(_rangerSummon->Owner());
    _rangerSummon->Owner().Destroy();
    _rangerSummon = nullptr;
    TargetRpcDespawnSummon();
}

void PlayerSkills::ServerWarped(Vector2 place) {
    if (_rangerSummon) _rangerSummon->Owner().SetPosition(place);
}

void PlayerSkills::ServerStrikes(GameEntity& target) {
    if (Summon* summon = RangerSummon()) summon->ServerTryAttackTarget(&target);
}

// ---- Loading and saving. The database stores the remaining seconds of a cooldown, not its end.

void PlayerSkills::ServerLoad(const DbCharacter& row, const DbAccount&) {
    // A level above the skill's present maximum is lowered to it.
    for (const DbCharacterSkill& each : row.Skills())
        if (const ScriptableSkill* skill = ScriptableSkill::Find(each.Type))
            SetLevel(each.Type, std::min<int>(each.Level, skill->MaxLevel));
        else _unknownSkills.push_back(each);
    // The bar comes after the learned skills, because Learned decides what may stay on it. A slot
    // whose skill is unknown, of another class or not learned becomes empty.
    const auto stored = row.EquipedSkills();
    for (uint8_t slot = 0; slot < GameConstants::NumberOfActiveSkills; ++slot) {
        const auto found = std::ranges::find(stored, slot, &DbCharacterSkill::EquipedSlot);
        const ScriptableSkill* skill = found == stored.end() ? nullptr : ScriptableSkill::Find(found->Type);
        if (!skill || skill->ClassType != row.ClassType || !Learned(found->Type)) _equipedSkills.Set(slot, {});
        else
            _equipedSkills.Set(slot,
                {found->Type, found->CooldownLenght.value_or(0),
                    found->CooldownEnd.value_or(0) > 0 ? NetworkTime::Time() + *found->CooldownEnd : 0});
    }
}

// Cooldowns that have ended are saved as 0, which ServerLoad keeps as 0. With 12 seconds left, 12
// is saved, and loading adds it to the time then.
void PlayerSkills::ServerSave(CharacterSave& save) const {
    std::vector<DbCharacterSkill> learned = _unknownSkills, equiped;
    for (const auto& [type, skill] : _skills) learned.push_back({type, skill.level, {}, {}, {}});
    for (const auto& [slot, skill] : _equipedSkills)
        equiped.push_back({
            .Type = skill.skillType,
            .EquipedSlot = slot,
            .CooldownEnd = std::max(skill.cooldownEnd - NetworkTime::Time(), 0.0),
            .CooldownLenght = skill.cooldownLenght,
        });
    save.Row.SkillsData = Json::Write(learned);
    save.Row.EquipedSkillsData = Json::Write(equiped);
}
