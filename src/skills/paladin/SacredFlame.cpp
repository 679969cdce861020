/*
 * Sends out flames that share one hit counter per cast. Light builds a single burn callback and
 * then takes one of two paths by weapon: a circling flame for a mace, or three piercing lines for
 * a staff. Both paths only report contacts, and burn decides whether a contact still does damage.
 */
#include "player/PlayerEquipment.h"
#include "skills/Cast.h"

// With a staff three flames fly towards the target, with a mace two circle around the paladin. The flames can hit a
// creature 2 or 4 times, and each hit does that fraction of the damage.
static void Light(const Cast& cast) {
    constexpr float Size = 0.6f;
    Player& paladin = cast.caster;
    const bool staff = paladin.Equipment().Weapon().IsStaff();
    // The bonus is in percent: 20 becomes 0.2.
    const float luck = cast.Bonus(MasterySkillType::SacredFlameMastery) / 100;
    // The map sits behind a shared pointer so that copies of this callback count together.
    // Otherwise each flame could spend the full number of hits on the same creature.
    const auto burn = [cast, luck, most = staff ? 2 : 4, taken = std::make_shared<std::map<int, int>>()](
                          GameEntity& met) {
        // A new creature starts at 0. With a staff, contacts 0 and 1 do 1/2 each, or 0.75 when
        // luck strikes, and later ones do nothing. With a mace four contacts do 1/4 or 0.375.
        if ((*taken)[met.ObjectId()]++ < most)
            cast.Strike(met, (Random::Value() < luck ? 1.5f : 1) / static_cast<float>(most), luck);
    };
    if (!staff) {
        paladin.ObserverRpcRunSprinningSacredFlame(cast.Range());
        return cast.Circle(cast.Range(), burn, Size);
    }
    paladin.ObserverRpcPlaySkillSound(SkillType::SacredFlame);
    // The first flame flies straight at the aim, the others to either side of it.
    for (const float aside : {0.0f, 13.0f, -11.0f}) {
        cast.Pierce(paladin.Position(), cast.Reach(aside), burn, Size, 8);
        paladin.ObserverRpcSacredFlameAnimation(cast.Drawn(cast.Reach(aside)));
    }
}

const ScriptableSkill Skills::SacredFlame{
    .SkillType = SkillType::SacredFlame,
    .ClassType = ClassType::Paladin,
    .Name = "Sacred Flame",
    .Description = "Hit targets with holy flame with a chance to ignite them",
    .MinLevelRequired = 18,
    .MaxLevel = 20,
    .BaseManaCost = 10,
    .MaxManaCost = 37,
    .Cooldown = 3,
    .Target = SkillTarget::Enemy,
    .AimsWithStaffAlone = true,
    .RequiredWeaponTypes = HolyWeapons,
    .DamageType = DamageType::Holy,
    .BaseDamage = 14,
    .MaxBaseDamage = 80,
    .Strength = 35,
    .Intelligence = 70,
    .Strengthener = MasterySkillType::SacredFlameStrengthener,
    .BaseIgniteChance = 0.05f,
    .MoreIgniteChance = 0.15f,
    .Apply = Light,
};
