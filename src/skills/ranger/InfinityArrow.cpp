/*
 * Puts a buff on the ranger for a minute and plays its effect.
 */
#include "skills/Cast.h"

static void Enchant(const Cast& cast) {
    cast.caster.OrcPlayAnimationOnTarget(GameAnimationEffectType::InfinityArrow, cast.caster.ObjectId());
    // The buff carries 0 as its value, so what it does is not decided here. The 60 seconds are
    // repeated by hand in the tooltip, and both must change together.
    cast.caster.ServerAddBuff(BuffType::InfinityArrow, 0, 60);
}

const ScriptableSkill Skills::InfinityArrow{
    .SkillType = SkillType::InfinityArrow,
    .ClassType = ClassType::Ranger,
    .Name = "Infinity Arrow",
    .Description = "Upgrade the arrow/bolt so that it is no longer consumed from quiver",
    .MinLevelRequired = 80,
    .BaseManaCost = 50,
    .MaxManaCost = 50,
    .Cooldown = 6,
    .RequiredWeaponTypes = Bows,
    .BuffType = BuffType::InfinityArrow,
    .Apply = Enchant,
    .TellOnce =
        "Bonus attack damage per 7 intelligence points\nConsume 3 mana per attack\nConsume 1 mana per quiver tier\n"
        "Consume 1 mana per quiver rarity\n60 Seconds Duration",
};
