#include "foundation/Rounding.h"
#include "player/PlayerEquipment.h"
#include "skills/Cast.h"
#include "social/party/PlayerParty.h"

// How much defence the skill gives, in percent of the shield's defence rate.
static int Guards(int level) { return RoundFloorToInt(25 + 25.0f / 20 * static_cast<float>(level)); }

// The mastery gives a chance that fire spreads from the target to creatures beside it.
static void Spread(const Cast& cast, GameEntity& from) {
    if (!cast.Rolls(MasterySkillType::HolyShieldMastery)) return;
    for (GameEntity* each : cast.Around(from.Position(), 1.25f, Cast::Everybody, &from)) {
        cast.caster.OrcPlayAnimation(GameAnimationEffectType::HolyShieldFlame, each->Position());
        const auto hit = cast.Strike(*each, 0.5f);
        if (hit.IsHitted && Random::Value() < 0.2f)
            each->ServerAddDamageDot(&cast.caster, DebuffType::Ignite, hit.Damage, 0);
    }
}

// With a mace: a blow with the shield, which also raises the paladin's defence for 3 seconds. Each creature that is hit
// beside the target gives a chance to stun the target.
static void Bash(const Cast& cast) {
    Player& paladin = cast.caster;
    GameEntity& target = *cast.target;
    paladin.OrcRunAnimationWithRotationAngle(GameAnimationEffectType::HolyShield, target.ObjectId());
    const auto beside = cast.Ahead(1.5f, 120, 10, &target);
    if (cast.Strike(target, 0.75f).IsHitted)
        paladin.ServerAddBuff(
            BuffType::HolyShield, Guards(cast.level) * paladin.Equipment().Offhand().DefenseRate() / 100, 3);
    for (GameEntity* each : beside)
        if (cast.Strike(*each, 0.75f).IsHitted && Random::Value() < 0.25f)
            target.ServerAddDebuff(DebuffType::Dazzle, 0, 1.5f);
    Spread(cast, target);
}

// With a staff: throws the shield, and heals the party when it hits.
static void Throw(const Cast& cast) {
    cast.Shoot(
        GameAnimationProjectileType::HolyShield,
        [cast](GameEntity& met) {
            const Player& paladin = cast.caster;
            if (cast.Strike(met).IsHitted) {
                const int heals = RoundFloorToInt(
                    static_cast<float>(paladin.Intelligence()) / 10 +
                    static_cast<float>(paladin.Equipment().Offhand().DefenseRate()) * 0.5f);
                const auto party = cast.caster.Companions(paladin.Position(), 4);
                for (Player* each : party) {
                    each->ServerHealWithDelay(heals, 0.35f);
                    each->OrcPlayFollowAnimation(GameAnimationEffectType::Heal, each->ObjectId());
                }
                if (PlayerParty::Of(paladin).InParty() && Random::Value() < 0.25f)
                    met.ServerAddDebuff(DebuffType::Dazzle, 0, 1.5f);
            }
            Spread(cast, met);
        },
        1);
}

const ScriptableSkill Skills::HolyShield{
    .SkillType = SkillType::HolyShield,
    .ClassType = ClassType::Paladin,
    .Name = "Holy Shield",
    .Description =
        "Use your shield to shatter your enemies with a chance to stun them. \n\r<b><color=orange>Requires a "
        "Shield.</b></color>",
    .MinLevelRequired = 34,
    .MaxLevel = 20,
    .BaseManaCost = 30,
    .MaxManaCost = 60,
    .Cooldown = 5,
    .Target = SkillTarget::Enemy,
    .Range = GameConstants::NormalWeaponRange,
    .StaffRange = 7,
    .RequiredWeaponTypes = HolyWeapons,
    .RequiresShield = true,
    .DamageType = DamageType::Holy,
    .BaseDamage = 28,
    .MaxBaseDamage = 100,
    .Strength = 45,
    .Intelligence = 85,
    .Strengthener = MasterySkillType::HolyShieldStrengthener,
    .Apply = [](const Cast& cast) { cast.caster.Equipment().Weapon().IsStaff() ? Throw(cast) : Bash(cast); },
    .Tell =
        [](const Player&, int level) {
            return ScriptableSkill::Lines{fmt::format(
                "<u>Mace</u>: Increase Defense by {}% of your shield defense rate for 3 seconds", Guards(level))};
        },
    .TellOnce =
        "<u>Staff</u>: Heal over time yourself and nearby allies by 50% of your shield defense rate and 10% of "
        "Intelligence",
};
