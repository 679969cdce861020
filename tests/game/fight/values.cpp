/*
 * Checks how a character's fighting values come about, from class tables and spent points to
 * perks, held items, wings and buffs, and how murder points and preservation are used up. Tests
 * spawn a player, read a value, change one thing and compare with a sum worked out by hand. A
 * single sigil slot carries the perk under test, so putting on the next sigil or emptying the slot
 * takes the former perk away.
 */
#include "fight/CombatModule.h"
#include "foundation/StableHash.h"
#include "growth/PlayerAttributeSystem.h"
#include "growth/PlayerClassData.h"
#include "items/GameItemFactory.h"
#include "model/TestItems.h"
#include "support/Characters.h"
#include <gmock/gmock.h>

using namespace testing;
using P = PerkType;

// What a character's fighting values are made of: class, attributes, level, worn things and buffs.
namespace {
struct Values : Test, CharacterWorld {
    Values() : use(world) {}
    // A class sigil's perks count as they were rolled, those of jewellery by its level.
    static void Wear(Player& player, P perk, uint8_t value) {
        // Defined once and shared by the tests. The same number serves as the item's level and as
        // its roll, so the perk gets the intended value whichever of the two it goes by.
        static const auto& sigil =
            Define<ClassSigilItem>([](auto& it) { it._equipmentType = EquipmentType::ClassSigil; });
        player.Equipment().ServerEquip(
            EquipmentSlotType::ClassSigil, Make(sigil, {.level = value, .perks = {perk}, .values = {value}}));
    }
    // Of the game's content: everybody's copy asks the catalogue what it looks like.
    static GameItem New(const char* weapon) {
        return GameItemFactory::CreateStartingWeapon(
            ScriptableItem::GetItem<EquipmentItem>(GetScriptedStableHashCode(weapon)));
    }
    World::Use use;
};
}

TEST_F(Values, PerksForEachLevelCountAtOnce) {
    Player& hero = Spawn("Hero", {}, nullptr, ClassType::Knight, 39);
    // A roll of 20 gives 20 points for 20 levels, so going from 39 to 40 adds one. The sigil is
    // not put on again: the level alone must renew the value.
    Wear(hero, P::PhysicArmorPerLevel, 20);
    const int before = hero.GetBaseDefense();
    hero.ServerLevelUp();
    EXPECT_EQ(hero.GetBaseDefense(), before + 1);
}

TEST_F(Values, FollowFromTheClass) {
    struct Row {
        ClassType type;
        int level;
        std::vector<int> attributes, pools, rates, speedAndArmour, power;
    };
    // The two Knights show the growth. From level 1 to 400 are 399 steps: 42 + 5 x 399 = 2037 and
    // 93 + 3 x 399 = 1290. Health has no such limit: 110 + 2 x 449 = 1008. Attributes, armour and
    // power do not depend on the level.
    const Row rows[]{
        {ClassType::Knight, 1, {28, 20, 25, 10}, {110, 20}, {42, 93, 6}, {1, 6, 3}, {4, 7, 101}},
        {ClassType::Ranger, 1, {22, 25, 20, 15}, {80, 30}, {48, 18, 6}, {0, 2, 3}, {3, 5, 100}},
        {ClassType::Wizard, 1, {18, 18, 15, 30}, {60, 60}, {36, 75, 6}, {1, 4, 2}, {3, 7, 100}},
        {ClassType::Paladin, 1, {20, 20, 23, 20}, {97, 41}, {40, 93, 6}, {2, 6, 2}, {4, 7, 102}},
        // Rates stop rising at 400.
        {ClassType::Knight, 450, {28, 20, 25, 10}, {1008, 245}, {2037, 1290, 6}, {1, 6, 3}, {4, 7, 101}},
    };
    for (const Row& row : rows) {
        SCOPED_TRACE(fmt::format("{} of level {}", NameOf(row.type), row.level));
        const Player& hero = Spawn("Hero", {}, nullptr, row.type, row.level);
        const PlayerClassData& of = hero.ClassData();
        // The extra brackets keep the macro from taking the commas in the braces for its own.
        EXPECT_EQ((std::vector{hero.Strength(), hero.Agility(), hero.Vitality(), hero.Intelligence()}), row.attributes);
        EXPECT_EQ((std::vector{of.MaxBaseHp(), of.MaxBaseMana()}), row.pools);
        EXPECT_EQ((std::vector{of.AttackRate(), of.PvpAttackRate(), of.DefenseRate()}), row.rates);
        EXPECT_EQ((std::vector{of.AttackSpeed(), of.Defense(), of.MagicDefense()}), row.speedAndArmour);
        EXPECT_EQ(
            (std::vector{of.GetAttackPower({}, true), of.GetAttackPower({}, false), hero.GetSkillPower()}), row.power);
    }
    Player& knight = Spawn("Knight", {}, nullptr, ClassType::Knight, 10);
    EXPECT_EQ(knight.ClassData().Defense(21, 10), 6) << "too little vitality lowers it";
    knight._stats.Set(StatType::Agility, 20);
    EXPECT_EQ(knight.Agility(), 40);
    // What is added is twice the first argument: 5 gives 10 and 20 gives 40.
    EXPECT_EQ(knight.ClassData().GetAgility(5, false), 20 + 10) << "the same part of fewer points";
    EXPECT_EQ(knight.ClassData().GetAgility(20, false), 20 + 40);
}

TEST_F(Values, GrowByWhatIsWorn) {
    Player& knight = Spawn("Knight", {});
    struct Row {
        P perk;
        uint8_t roll;
        float (*value)(const Player&);
        float without, expected;
    };
    // Some rolls do not count one to one. 33 gives a resistance of 50 and 66 gives 75, not 100.
    // Half more than 7 is 10.5 and counts as 10. At level 1, 30 points for 20 levels are 1.5 and
    // count as 1.
    const Row rows[]{
        {P::CriticalChance, 100, [](const Player& p) { return p.CriticalDamageRate(); }, 0.1f, 0.2f},
        {P::AncientCriticalChance, 100, [](const Player& p) { return p.CriticalDamageRate(); }, 0.1f, 0.8f},
        {P::IgniteResitance, 33, [](const Player& p) { return p.IgniteResistance(); }, 0, 50},
        {P::StunResistance, 66, [](const Player& p) { return p.StunResistance(); }, 0, 75},
        {P::DefenseRate, 50, [](const Player& p) { return float(p.GetDefenseRate()); }, 7, 10},
        {P::HpPercent, 10, [](const Player& p) { return float(p.MaxHp()); }, 110, 121},
        {P::HpFlat, 10, [](const Player& p) { return float(p.MaxHp()); }, 110, 120},
        {P::Strength, 12, [](const Player& p) { return float(p.Strength()); }, 28, 40},
        {P::SigilStrengthBonus, 12, [](const Player& p) { return float(p.Strength()); }, 28, 40},
        {P::PhysicalDefense, 9, [](const Player& p) { return float(p.GetDefense()); }, 6, 15},
        {P::PhysicArmorPerLevel, 30, [](const Player& p) { return float(p.GetDefense()); }, 6, 7},  // 30 for 20 levels
        {P::ExcellentDamageChance, 20, [](const Player& p) { return p.ExcellentDamageChance(); }, 0, 0.2f},
        {P::AttackSpeed, 20, [](const Player& p) { return p.AttackSpeed(); }, 1, 21},
    };
    for (const Row& row : rows) {
        // Without emptying the slot, the perk of the row before would still count in the value
        // that is expected without one.
        knight.Equipment().ServerEquip(EquipmentSlotType::ClassSigil, GameItem::Empty());
        EXPECT_FLOAT_EQ(row.value(knight), row.without) << NameOf(row.perk);
        Wear(knight, row.perk, row.roll);
        EXPECT_FLOAT_EQ(row.value(knight), row.expected) << NameOf(row.perk);
    }
}

// Enchanting costs up to a million coins and an Epic item.
TEST_F(Values, GrowByWhatAnAncientThingGotByEnchanting) {
    Player& knight = Spawn("Knight", {});
    GameItem sword = New("1.ShortSword");
    sword.rarity = RarityType::Ancient;
    sword.perks = {P::Warrior, P::Strength};
    // The values belong to the perks in the same order. Warrior adds its 7 to strength, whereas of
    // the 100 for Strength only 30 count.
    sword.perksValues = {7, 100};
    knight.Equipment().ServerEquip(EquipmentSlotType::Weapon, sword);
    EXPECT_EQ(knight.Strength(), 28 + 7 + 30) << "by its set, and by the other perk";
}

TEST_F(Values, FollowTheHands) {
    using enum EquipmentSlotType;
    Player& knight = Spawn("Knight", {}, nullptr, ClassType::Knight, 300);
    PlayerEquipment& worn = knight.Equipment();
    // Kept as the measure for the later steps: the shield leaves it alone, the bow lowers it and
    // wings raise it again.
    const float walking = knight.GetMovementSpeed();
    worn.ServerEquip(Weapon, New("1.SmallAxe"));
    const float free = knight.AttackSpeed();
    EXPECT_GT(free, 1);
    worn.ServerEquip(Offhand, Make(Define<ShieldItem>([](auto& it) {
        it._equipmentType = EquipmentType::Offhand;
        it._blockChance = it._maxBlockChance = 0.9f;
    })));
    EXPECT_FLOAT_EQ(knight.AttackSpeed(), free / 2) << "an axe is slow beside a shield";
    // The shield offers 0.9, but no more than 0.75 is granted.
    EXPECT_FLOAT_EQ(knight.BlockChance(), 0.75f);
    EXPECT_FLOAT_EQ(knight.BonusThreat(), 0.5f);
    EXPECT_FLOAT_EQ(knight.GetMovementSpeed(), walking);

    // "Health regen. bonus +15%" of a key is fifteen parts of a hundred, not of ten thousand.
    worn.ServerEquip(Offhand, New("5.PyramidKey"));
    // Recovery is a hundredth of the full health times 1 + bonus. The bonus must be above 0.01: 15
    // parts of a hundred are 0.15, while parts of ten thousand would be 0.0015.
    const float bonus = worn.Offhand().HealthRecoveryModifier();
    EXPECT_THAT(knight.Get<PlayerHealth>()->RecoveryRate() / (0.01f * static_cast<float>(knight.MaxHp())),
        testing::FloatEq(1 + bonus));
    EXPECT_GT(bonus, 0.01f);
    // The hand must be empty again, since the cost of 3 is the one without arrows. Those below
    // bring it to 12.
    worn.ServerEquip(Offhand, GameItem::Empty());

    EXPECT_EQ(knight.InfinityArrowManaCost(), 3);
    worn.ServerEquip(Weapon, New("1.ShortBow"));
    worn.ServerEquip(Offhand, Make(Define<AmmunitionItem>([](auto& it) {
        it._equipmentType = EquipmentType::Ammunition;
        it._itemTierType = TierType::V;
    }),
                                  {.rarity = RarityType::Epic}));
    EXPECT_EQ(knight.InfinityArrowManaCost(), 3 + 5 + 4);
    EXPECT_FLOAT_EQ(knight.BlockChance(), 0);
    EXPECT_FLOAT_EQ(knight.GetMovementSpeed(), walking - 0.4125f);

    const Vector2 aim = knight.TargetPoint();
    worn.ServerEquip(Wings, Make(Define<WingItem>([](auto& it) { it._equipmentType = EquipmentType::Wings; })));
    EXPECT_FLOAT_EQ(knight.GetMovementSpeed(), walking - 0.4125f + 0.33f);
    EXPECT_EQ(knight.TargetPoint(), aim + Vector2(0, 0.25f)) << "it hovers";
    worn.ServerEquip(Wings, GameItem::Empty());
    EXPECT_EQ(knight.TargetPoint(), aim);
}

TEST_F(Values, FallWithTheBuffThatRaisedThem) {
    Player& knight = Spawn("Knight", {});
    knight.ServerAddBuff(BuffType::RiseMorale, 50, 5);
    // Filled after the buff, up to the raised limit: 110 + 50 parts of a hundred = 165. When the 5
    // seconds are over, health above the old limit is cut off.
    knight.GetHealth()->ServerReset();
    EXPECT_EQ(knight.Hp(), 165);
    Frames(int(7 / TickLength));
    EXPECT_EQ(knight.Hp(), 110);
}

TEST_F(Values, AMurdererAtonesInTheTown) {
    Player& murderer = Spawn("Murderer", {});
    murderer._pvpStatus = PvpStatus::Pk;
    murderer.IncreaseMurderPoints();     // 5000
    // Half of 101, rounded down, is 50, so 4950 points are left. In the safe zone one goes with
    // each update, which is why 4949 are not enough and one more is.
    murderer.ServerPostKillEntity(101);  // half of its level
    const auto wait = [&](int seconds) {
        while (seconds--) murderer.UpdateServerShort();
        return murderer.IsPk();
    };
    EXPECT_TRUE(wait(6000)) << "outside time does not help";
    murderer.ServerEnterSafeZone();
    EXPECT_TRUE(wait(4949));
    EXPECT_FALSE(wait(1));
    // He is back among those who agreed to fight, not among the peaceful.
    EXPECT_TRUE(murderer.IsPvpStatusOn());
}

TEST_F(Values, OfPreservationSpareHealth) {
    Player &weak = Spawn("Weak", {5, 5}, nullptr, ClassType::Knight, 200),
           &victim = Spawn("Victim", {6, 5}, nullptr, ClassType::Knight, 200);
    // Repeats until a blow reaches the health and returns what preservation and health lost by it.
    // Both are filled before each try, so the numbers come from one blow.
    const auto blow = [&] {
        auto& preservation = *victim.Get<PlayerPreservation>();
        do {
            victim.GetHealth()->ServerReset();
            preservation.ServerReset();
            CombatModule::NormalAttack(weak, victim, DamageType::Physical);
            Frames(1);
        } while (victim.Hp() == victim.MaxHp());
        return std::pair(preservation.Max() - preservation.Current(), victim.MaxHp() - victim.Hp());
    };
    // Nine tenths of the 20 go to preservation and one tenth to health.
    EXPECT_EQ(blow(), std::pair(18, 2)) << "of 20, the least at this level";
    Wear(weak, P::IgnoreSd, 50);
    // The attacker's perk halves the part of preservation, 18 to 9. The rest is dropped and not
    // moved to health, which still loses 2.
    EXPECT_EQ(blow(), std::pair(9, 2));
}
