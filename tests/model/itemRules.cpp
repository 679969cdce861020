/*
 * Pins the rules for items to exact figures: prices, perk values, stats, chances, wear, names,
 * summaries and salvage. The definitions at the top go through Define and are shared by the tests,
 * while Make turns a definition plus a Given record (level, quality, rarity, perks, scores) into
 * an item that a test may change on its own. One table covers the questions that a single call
 * answers; the later tests cover what needs a sequence, such as wearing down, repairing or
 * upgrading to a limit. The last two feed in records with impossible fields and walk through the
 * definitions that ScriptableItem::All returns.
 */
#include "engine/base/Random.h"
#include "model/AncientSets.h"
#include "model/ItemPriceProvider.h"
#include "model/PerksProvider.h"
#include "model/TestItems.h"
#include <gmock/gmock.h>

using namespace testing;
using enum RarityType;
using P = PerkType;
using Q = QualityType;

namespace {
// No tier, weapon type or damage is set, so the figures expected of this sword also rest on the
// defaults of WeaponItem. Changing such a default can move many rows of the table at once.
const auto& Sword = Define<WeaponItem>([](auto& it) {
    it._name = "Long Sword";
    it._equipmentType = EquipmentType::Weapon;
    it._minDropLootLevel = 20;
});
const auto& Staff = Define<WeaponItem>([](auto& it) {
    it._weaponType = WeaponType::Staff;
    it._isStaff = true;
    it._equipmentType = EquipmentType::Weapon;
});
// Each call makes a new definition and hands back a reference, so it relies on Define keeping the
// object alive after the call. The one defense figure fills both the physical and the magic field.
// The requirements are 10 and the legendary ones 18, so a row that expects 18 shows that the
// legendary field was read.
const ArmorItem& Armor(int dropLevel, int defense = 10, TierType tier = TierType::I) {
    return Define<ArmorItem>([&](auto& it) {
        it._armorType = ArmorType::Heavy;
        it._equipmentType = EquipmentType::Helmet;
        it._itemTierType = tier;
        it._minDropLootLevel = static_cast<int16_t>(dropLevel);
        it._defense = it._magicDefense = defense;
        it._strenght = it._agility = it._intelligence = 10;
        it._legendaryStrenght = it._legendaryAgility = it._legendaryIntelligence = 18;
    });
}
const auto& Helmet = Armor(0);
// No strength, agility or intelligence is set, which is why the row "asks for nothing" expects 0
// even at +9 and Epic.
const auto& Shield = Define<ShieldItem>([](auto& it) {
    it._armorType = ArmorType::Shield;
    it._equipmentType = EquipmentType::Offhand;
    it._defense = it._magicDefense = 10;
    it._blockChance = 0.1f;
    it._maxBlockChance = 0.15f;
    it._legendaryBlockChance = 0.2f;
    it._defenseRate = 20;
    it._legendaryDefenseRate = 10;
});
const RingItem& Ring(TierType tier) {
    return Define<RingItem>([&](auto& it) {
        it._name = "Ring";
        it._equipmentType = EquipmentType::Ring;
        it._itemTierType = tier;
    });
}
const auto& Wings = Define<WingItem>([](auto& it) {
    it._equipmentType = EquipmentType::Wings;
    it._minDropLootLevel = 100;
});
const auto& GateKey = Define<KeyItem>([](auto& it) {
    it._equipmentType = EquipmentType::Offhand;
    it._itemTierType = TierType::IX;
});
const auto& Sigil = Define<ClassSigilItem>([](auto& it) {
    it._name = "Knight Sigil";
    it._equipmentType = EquipmentType::ClassSigil;
});
const auto& Arrows = Define<AmmunitionItem>([](auto& it) {
    it._ammunitionType = AmmunitionType::Arrow;
    it._equipmentType = EquipmentType::Ammunition;
});
const auto& Tool = Define<ToolItem>([](auto& it) {
    it._equipmentType = EquipmentType::PickAxe;
    it._professionType = ProfessionType::Mining;
});
const auto& Pet = Define<PetItem>([](auto& it) { it._equipmentType = EquipmentType::Pet; });
// The tier goes into _tierType, not into the _itemTierType that armour and rings use. Stackable
// means that the item's amount counts pieces and not wear.
const PotionItem& Potion(TierType tier) {
    return Define<PotionItem>([&](auto& it) {
        it._tierType = tier;
        it._isStackable = true;
    });
}

// Lets one table hold int, int64_t, float and double results, as the constructor converts each
// without a cast in the row. The price is precision: a float has 24 significant bits, so above
// 16777216 neighbouring values lie 2 apart, and near 3e9 they lie 256 apart. EXPECT_FLOAT_EQ
// allows four such steps, so the row "dearest" is only checked to within about a thousand coins.
struct Figure {
    template <class Number> Figure(Number number) : value(static_cast<float>(number)) {}
    float value;
};
// Builds a fresh item for each price, so rows cannot influence one another. With ignoreQuality the
// quality factor drops out: the Good armour +10 costs 242910 with it and 151818 without, a ratio
// of 1.6.
int64_t Price(const ScriptableItem& definition, const Given& given = {}, bool ignoreQuality = false) {
    return ItemPriceProvider::Calculate(Make(definition, given), ignoreQuality);
}
// The same roll is worth different amounts on different kinds of item: CriticalDamage at 100 gives
// 30 on the staff and 20 on the sword. Strength gives 15 for a roll of 50, which is 0.3 a point,
// yet a roll of 1 gives 1 and not 0.3. The cast keeps only the low eight bits, so a roll must lie
// within 0 to 255.
float Perk(const ScriptableItem& definition, PerkType perk, int roll) {
    return PerksProvider::GetRealValue(Make(definition), perk, static_cast<uint8_t>(roll));
}
float Jewel(TierType tier, int level) {
    return PerksProvider::GetJeweleryPerkValue(Make(Ring(tier), {.level = level}), P::JeweleryAttackSpeed);
}
// Durability is overwritten after the item is made, so the missing points alone set the price.
// Half of them gone costs 28 and all of them 76, so the price is not simply proportional to the
// damage.
int64_t Repair(int durability) {  // of 30 points
    GameItem helmet = Make(Armor(0));
    helmet.amountOrDurability = durability;
    return helmet.RepairItemPrice();
}
}

// The numbers that players compare, worked out by hand.
TEST(ItemRules, GiveTheWorkedNumbers) {
    // Used by the row "asks for less": with this perk at a roll of 100, the helmet's agility
    // requirement of 10 comes down to 8.
    const Given reduced{.rarity = Magic, .perks = {P::ReduceRequirements}, .values = {100}};
    // Some rows can be checked against each other. The level bonus is 3 a level up to 9, so 24 at
    // 8 and 27 at 9; from 10 on, level n adds n - 6, so 27 + 4 = 31 at 10 and 27 + 31119 = 31146
    // at 255. The next level's price of a +4 sword is the price of a +5 one, 9267, and the sale of
    // 248 is a tenth of 2480. A chance label such as "+22" names the level tried, so that item is
    // still at 21.
    const struct {
        std::string_view what;
        Figure got, expected;
    } cases[]{
        {"one-handed", Price(Sword), 2480},
        {"one-handed +5", Price(Sword, {.level = 5}), 9267},
        {"armour +10, rare, good", Price(Armor(40), {.level = 10, .quality = Q::Good, .rarity = Rare}), 242910},
        {"the same but for its quality", Price(Armor(40), {.level = 10, .quality = Q::Good, .rarity = Rare}, true),
            151818},
        {"armour +16", Price(Armor(60), {.level = 16}), 20347974},
        {"wings", Price(Wings), 19400000},
        {"sigil", Price(Sigil, {.level = 10}), 240},
        {"dearest", Price(Wings, {.level = 90, .quality = Q::Masterpiece, .rarity = Ancient}), 3e9},
        {"potion V", Price(Potion(TierType::V)), 42000},
        {"potion IX", Price(Potion(TierType::IX)), 26250000},
        {"potion to V", ItemPriceProvider::GetPotionUpgradePrice(TierType::V), 34500},
        {"re-roll", ItemPriceProvider::CalculatePerkRollPrice(Make(Sword), Rare), 124},

        {"strength 50", Perk(Helmet, P::Strength, 50), 15},
        {"strength 1", Perk(Helmet, P::Strength, 1), 1},
        {"health percent", Perk(Helmet, P::HpPercent, 33), 1.99},
        {"half a hundredth", Perk(Helmet, P::PhysicArmorPerLevel, 50), 0.88},
        {"offhand", Perk(GateKey, P::Agility, 50), 15},
        {"legendary staff", Perk(Staff, P::AttackSpeed, 100), 10},
        {"staff", Perk(Staff, P::CriticalDamage, 100), 30},
        {"sword", Perk(Sword, P::CriticalDamage, 100), 20},
        {"not a tool's", Perk(Tool, P::Strength, 100), 0},
        {"ring II +10", Jewel(TierType::II, 10), 10.7},
        {"ring Rookie", Jewel(TierType::Rookie, 0), 3},

        {"level 8", Make(Sword, {.level = 8}).CalculateBonusPerLevel(), 24},
        {"level 9", Make(Sword, {.level = 9}).CalculateBonusPerLevel(), 27},
        {"level 10", Make(Sword, {.level = 10}).CalculateBonusPerLevel(), 31},
        {"level 255", Make(Sword, {.level = 255}).CalculateBonusPerLevel(), 31146},
        {"least damage", Make(Sword, {.scores = {50, 100, 0}}).MinimumDamage(), 10},
        {"most damage", Make(Sword, {.scores = {50, 100, 0}}).MaximumDamage(), 23},
        {"warrior's sword",
            Make(Sword, {.rarity = Ancient, .perks = {P::Warrior}, .values = {5}, .scores = {50, 100, 0}})
                .MinimumDamage(),
            46},
        {"epic helmet", Make(Helmet, {.rarity = Epic}).Defense(), 22},
        {"unique helmet, good", Make(Helmet, {.level = 1, .quality = Q::Good, .rarity = Unique}).MagicDefense(), 23},
        {"shield", Make(Shield, {.level = 9, .quality = Q::Good}).Defense(), 20},
        {"shield's rate", Make(Shield, {.level = 9, .quality = Q::Good, .rarity = Unique}).DefenseRate(), 56},
        {"ancient shield's rate", Make(Shield, {.rarity = Ancient}).DefenseRate(), 20},
        {"magic shield blocks", Make(Shield, {.rarity = Magic}).BlockChance(), 0.125},
        {"ancient strength", Make(Helmet, {.rarity = Ancient}).StrenghtRequirement(), 18},
        {"ancient agility", Make(Helmet, {.rarity = Ancient}).AgilityRequirement(), 20},
        {"asks for nothing", Make(Shield, {.level = 9, .rarity = Epic}).StrenghtRequirement(), 0},
        {"asks for less", Make(Helmet, reduced).AgilityRequirement(), 8},
        {"key IX +3, good", Make(GateKey, {.level = 3, .quality = Q::Good}).LevelRequired(), 17},
        {"potion IX", Make(Potion(TierType::IX)).LevelRequired(), 0},
        {"epic ring III +2", Make(Ring(TierType::III), {.level = 2, .rarity = Epic}).LevelRequired(), 63},

        {"+1", Make(Sword).UpgradeLevelChance(), 0.95},
        {"+22", Make(Sword, {.level = 21}).UpgradeLevelChance(), 0.05},
        {"ring +2", Make(Ring(TierType::I), {.level = 1}).UpgradeLevelChance(), 0.5},
        {"to Magic", Make(Sword).UpgradeRarityChance(), 0.8455},
        {"to Epic, high tier", Make(Armor(0, 10, TierType::IX), {.level = 9, .rarity = Unique}).UpgradeRarityChance(),
            0.2},
        {"equal sacrifice", Make(Sword).GetEnchantChance(Make(Sword)), 0.5},
        {"great sacrifice", Make(Sword).GetEnchantChance(Make(Wings)), 1},
        {"enchanting", GameItem::GetEnchantPrice(0.25f), 250000},
        {"next level's price", Make(Sword, {.level = 4}).UpgradeLevelPrice(), 9267},

        {"sale", Make(Sword).SellPrice(), 248},
        {"repair when whole", Repair(30), 0},
        {"repair", Repair(15), 28},
        {"repair when broken", Repair(0), 76},
        {"shards of a sigil", Make(Sigil, {.level = 250}).SalvageSigilShards(), 26},
    };
    // EXPECT goes on after a failure, so one run reports each row that is off, with its label.
    for (const auto& [what, got, expected] : cases) EXPECT_FLOAT_EQ(got.value, expected.value) << what;
}

TEST(ItemRules, BrokenItemsKeepAFifthOfTheirPower) {
    // Level 12 brings a bonus of 27 + 4 + 5 + 6 = 42, which leaves 19 of the 61 to the weapon and
    // its scores.
    GameItem sword = Make(Sword, {.level = 12, .scores = {100, 100, 100}});
    EXPECT_EQ(sword.MinimumDamage(), 61);
    EXPECT_EQ(sword.AttackSpeed(), 40);
    // Writing the field alone is enough to weaken the sword, so the penalty is worked out when a
    // stat is asked for and is not stored. 61 / 5 = 12.2 is cut to 12, and 40 / 5 = 8.
    sword.amountOrDurability = 0;
    EXPECT_EQ(sword.MinimumDamage(), 12);
    EXPECT_EQ(sword.AttackSpeed(), 8);
    sword.RepairItem();
    EXPECT_EQ(sword.MinimumDamage(), 61);
}

TEST(ItemRules, ItemsWearDownPointByPoint) {
    GameItem sword = Make(Sword, {.level = 11, .scores = {60, 0, 0}});  // 11 + 36 = 47 damage
    ASSERT_EQ(sword.MinimumDamage(), 47);
    const int whole = sword.amountOrDurability;
    // Takes the item by reference, so wear adds up from one call to the next and the order of the
    // expectations below matters. It returns the points that are left.
    const auto hits = [](GameItem& item, float value, int count) {
        while (count-- > 0) item.DurabilityDown(value);
        return item.amountOrDurability;
    };
    EXPECT_EQ(hits(sword, 70.5f, 282), whole);  // 2 for each hit: 564 is not yet above 564
    // This is hit 283: the sum reaches 566, passes 564 and costs the first point.
    EXPECT_EQ(hits(sword, 70.5f, 1), whole - 1);
    EXPECT_EQ(hits(sword, 70500, 1), whole - 2);  // one event, one point; the rest stays for the next
    // A hit of 0 adds nothing itself, so this point is paid from what the blow of 70500 left over.
    EXPECT_EQ(hits(sword, 0, 1), whole - 3);
    // Level and scores match the sword's. At the same 2 a hit, 390 hits come to 780, well past the
    // sword's 564, and must still cost nothing.
    GameItem pike = Make(Define<WeaponItem>([](auto& it) { it._range = 2; }), {.level = 11, .scores = {60, 0, 0}});
    EXPECT_EQ(hits(pike, 70.5f, 390), whole);  // whatever reaches farther than an arm lasts longer
    EXPECT_EQ(hits(pike, 70.5f, 1), whole - 1);

    GameItem helmet = Make(Helmet), tool = Make(Tool), ring = Make(Ring(TierType::I)),
             arrows = Make(Arrows, {.durability = 1}), pet = Make(Pet);
    EXPECT_EQ(hits(helmet, 100, 13), 30);
    EXPECT_EQ(hits(helmet, 100, 1), 29);
    // The fourteenth hit cost a point and left 1 over, so the excess is carried on and not
    // dropped.
    EXPECT_EQ(helmet.durabilityDown, 1);
    // 0.25 is exact as a float, so four hits add up to exactly 1 and rounding cannot blur the
    // result.
    EXPECT_EQ(hits(tool, 0.25f, 4), 179);
    EXPECT_EQ(hits(ring, 1e6f, 9), 20);
    EXPECT_EQ(hits(arrows, 1, 3), 0);  // never below nothing

    // Dying costs the helmet 3 points, a tenth of its 30, and takes it from 29 to 26. The pet
    // stays at 255.
    helmet.DurabilitDownOnDeath();
    pet.DurabilitDownOnDeath();
    EXPECT_EQ(helmet.amountOrDurability, 26);
    EXPECT_EQ(pet.amountOrDurability, 255);
    // Only 2 points are left for a loss of 3, so the result must stop at 0. The 1 carried over
    // from the hits is cleared too.
    helmet.amountOrDurability = 2;
    helmet.DurabilitDownOnDeath();
    EXPECT_EQ(helmet.amountOrDurability, 0);
    EXPECT_EQ(helmet.durabilityDown, 0);
}

TEST(ItemRules, CharactersWearWhatTheyAreFitFor) {
    TestUser knight;
    knight.level = 20;
    // The attributes cause this refusal, since raising them to exactly 10 turns the answer. A
    // requirement that is just met counts as met.
    EXPECT_FALSE(Make(Helmet).CanBeEquiped(knight));
    knight.strength = knight.agility = knight.intelligence = 10;
    EXPECT_TRUE(Make(Helmet).CanBeEquiped(knight));
    // The attributes that satisfied the helmet do not help here; the character also needs the
    // matching ammunition type.
    EXPECT_FALSE(Make(Arrows).CanBeEquiped(knight));
    knight.ammunition = AmmunitionType::Arrow;
    EXPECT_TRUE(Make(Arrows).CanBeEquiped(knight));
    EXPECT_FALSE(Make(Tool).CanBeEquiped(knight));  // never learned the profession
    knight.profession = 1;
    EXPECT_TRUE(Make(Tool).CanBeEquiped(knight));
    // The sigil's level may equal the character's 20 but not exceed it.
    EXPECT_TRUE(Make(Sigil, {.level = 20}).CanBeEquiped(knight));
    EXPECT_FALSE(Make(Sigil, {.level = 21}).CanBeEquiped(knight));
    // Only the class changes, so it alone explains why the level 20 sigil accepted above is now
    // refused.
    knight.kind = ClassType::Ranger;
    EXPECT_FALSE(Make(Sigil, {.level = 20}).CanBeEquiped(knight));

    // A refused use must leave the character untouched, so the counter stays at 0.
    EXPECT_FALSE(Make(Potion(TierType::III)).TryUse(knight));
    EXPECT_EQ(knight.uses, 0);
}

TEST(ItemRules, ItemsGrowUpToTheirLimits) {
    TestUser player;
    // Level 300 is above the sigils' own limit of 250, so the player's level does not get in the
    // way until it is lowered to 20 below.
    player.level = 300;
    const GameItem ring = Make(Ring(TierType::I), {.level = 1});
    EXPECT_TRUE(ring.CanLevelBeUpgraded(player) && ring.IsRarityUpgradable() && !ring.IsQualityUpgradable());
    // This ring stops at level 2, and an Ancient one takes no level even at the start.
    EXPECT_FALSE(Make(Ring(TierType::I), {.level = 2}).CanLevelBeUpgraded(player));
    EXPECT_FALSE(Make(Ring(TierType::I), {.rarity = Ancient}).CanLevelBeUpgraded(player));
    EXPECT_TRUE(Make(Wings).IsQualityUpgradable() && !Make(Wings).IsRarityUpgradable());
    EXPECT_FALSE(Make(Arrows).IsUpgradable(player) || Make(Pet).IsUpgradable(player));
    EXPECT_TRUE(Make(Sword, {.level = 15, .quality = Q::Masterpiece, .rarity = Ancient, .perks = {P::Warrior}})
                    .IsUpgradable(player));
    EXPECT_TRUE(Make(Sigil, {.level = 249}).CanLevelBeUpgraded(player));
    EXPECT_FALSE(Make(Sigil, {.level = 250}).CanLevelBeUpgraded(player));
    // Far below its own limit, a sigil still may not outgrow the player: 20 against 20 already
    // blocks the next level.
    player.level = 20;
    EXPECT_FALSE(Make(Sigil, {.level = 20}).CanLevelBeUpgraded(player));

    GameItem sword = Make(Sword);
    // Each step adds exactly one perk, and GetRollRarity ties that perk to the rarity it came
    // with, so the second perk answers with rarity 2. Four steps lead up to Epic. The fifth is
    // refused and must leave the four perks as they are.
    for (int perks = 1; perks <= 4; ++perks) {
        EXPECT_TRUE(sword.TryUpgradeRarity());
        EXPECT_EQ(sword.perks.size(), perks);
        EXPECT_EQ(sword.GetRollRarity(sword.perks[perks - 1]), static_cast<RarityType>(perks));
    }
    EXPECT_FALSE(sword.TryUpgradeRarity());
    EXPECT_EQ(sword.perks.size(), 4);
    // The rounds go past both ends of the scales: quality has to stay at Masterpiece, and level,
    // already 0, must not wrap below it.
    for (int i = 0; i < 9; ++i) {
        sword.UpgradeQuality();
        sword.DegradeLevel();
    }
    EXPECT_EQ(sword.quality, Q::Masterpiece);
    EXPECT_EQ(sword.level, 0);

    // How the points spread over the four perks is left open. Only the sum is fixed: 40 levels, 40
    // points.
    GameItem sigil = Make(Sigil);
    for (int i = 0; i < 40; ++i) sigil.UpgradeLevel();
    int points = 0;
    for (const uint8_t value : sigil.perksValues) points += value;
    EXPECT_EQ(points, 40);
    EXPECT_EQ(sigil.perks.size(), 4);
}

TEST(ItemRules, MaterialsGrowWithTheLevelAndComeBackInPart) {
    // The recipes below take the address of bar, so it has to outlive them.
    const auto& bar = Define<MaterialItem>([](auto& it) { it._isStackable = true; });
    // The same material is listed twice on purpose: the 2 shows how amounts grow, the 200 where
    // they are capped.
    const auto& axe = Define<WeaponItem>([&](auto& it) { it._requiredIngredients.assign({{&bar, 2}, {&bar, 200}}); });
    const auto amount = [&](int level) {
        return Make(axe, {.level = level}).GetRequiredItemsForUpgradeLevel().at(0).amountOrDurability;
    };
    EXPECT_THAT((std::vector{amount(0), amount(1), amount(2), amount(3), amount(4)}), ElementsAre(2, 3, 4, 5, 8));
    // The first amount goes from 2 to 3 at level 1. At that ratio 200 would become 300, which is
    // held at 255.
    EXPECT_EQ(Make(axe, {.level = 1}).GetRequiredItemsForUpgradeLevel().at(1).amountOrDurability, 255);

    // The 18 bars fit 4 + 6 + 8, which is 4 growing over levels 0 to 2 in the way that 2, 3, 4
    // does for the axe.
    const auto& dagger = Define<WeaponItem>([&](auto& it) { it._requiredIngredients.assign({{&bar, 4}}); });
    const auto& knife = Define<WeaponItem>([&](auto& it) { it._requiredIngredients.assign({{&bar, 1}}); });
    int least = 99, most = 0, single = 0;
    // Salvage is drawn at random, so it takes many rounds for both ends, 1 and 5, to turn up. The
    // knife is worth a single bar, and single counts the rounds in which it gives anything back.
    for (int i = 0; i < 4000; ++i) {
        const auto given = Make(dagger, {.level = 2}).GetMaterialsForSalvage();  // of 18
        ASSERT_EQ(given.size(), 1);
        EXPECT_EQ(given[0].first, bar.Hash());
        least = std::min(least, given[0].second);
        most = std::max(most, given[0].second);
        single += !Make(knife).GetMaterialsForSalvage().empty();
    }
    EXPECT_EQ(least, 1);
    EXPECT_EQ(most, 5);
    // A chance of 0.3 over 4000 rounds gives 1200. The standard deviation is about 29, so a margin
    // of 150 is some five deviations wide and chance alone will hardly fail it.
    EXPECT_NEAR(single, 1200, 150);
    EXPECT_TRUE(Make(bar).GetMaterialsForSalvage().empty());
    EXPECT_TRUE(Make(dagger).IsSalvageable() && Make(Arrows).IsSalvageable() && !Make(Pet).IsSalvageable() &&
                !Make(bar).IsSalvageable());
}

TEST(ItemRules, NamesTellLevelJewelRarityAndSet) {
    // Gives each perk a value of zero, which keeps the perk and value lists equally long.
    const auto ring = [](std::vector<PerkType> perks) {
        return Make(Ring(TierType::I),
            {.level = 1, .rarity = Magic, .perks = perks, .values = std::vector<uint8_t>(perks.size())})
            .FullName();
    };
    EXPECT_EQ(Make(Sword).FullName(), "Long Sword");
    EXPECT_EQ(Make(Sword, {.level = 3, .rarity = Rare}).FullName(), "Rare Long Sword +3");
    // An Ancient item carries the name of its set in place of its rarity, and a second perk turns
    // "Warrior" into "Warrior+".
    EXPECT_EQ(Make(Sword, {.level = 5, .rarity = Ancient, .perks = {P::Warrior}, .values = {5}}).FullName(),
        "Warrior Long Sword +5");
    EXPECT_EQ(Make(Sword, {.level = 5, .rarity = Ancient, .perks = {P::Warrior, P::Strength}}).FullName(),
        "Warrior+ Long Sword +5");
    EXPECT_EQ(ring({P::IgniteResitance}), "Magic Ruby Ring +1");
    // Strength names no jewel, so the resistance decides even though it comes second.
    EXPECT_EQ(ring({P::Strength, P::PoisonResistance}), "Magic Jade Ring +1");
    EXPECT_EQ(Make(Sigil, {.level = 12}).FullName(), "Knight Sigil level 12");
    EXPECT_EQ(Make(Define<CoinsItem>([](auto&) {}), {.durability = 250}).FullName(), "250 coins");
    const auto& jewel = Define<RarityJewelItem>([](auto& it) {
        // Only {0} is a slot to fill. The {x} and the unclosed {9 have to come out as written,
        // without an error or lost text.
        it._description = "Tier {0} {x} {9";
        it._itemTierType = TierType::II;
        it._rarityType = Rare;
    });
    // No name was set on this definition, so a default shows, and neither the level nor the rarity
    // is added to it.
    EXPECT_EQ(Make(jewel, {.level = 2}).FullName(), "Thing");
    EXPECT_EQ(Make(jewel).Description(), "Tier II {x} {9");
}

TEST(ItemRules, SummariesShowStatsWearAndColouredPerks) {
    // The rolls are shown as worked values: Strength 50 becomes +15, as in the table, and
    // HpPerKill 5 becomes 2.5%. The texts are compared character by character, so spaces and line
    // breaks are part of the rule.
    const GameItem sword =
        Make(Sword, {.rarity = Unique, .perks = {P::Strength, P::SkillDamage, P::HpPerKill}, .values = {50, 1, 5}});
    EXPECT_EQ(sword.GetUIItemInfo(true, true, false),
        "DMG: 16-20  Attack Speed: 25 Durability: [20/20]\n"
        "<color=#4E7BF0>Strength +15</color> <color=#FFD048>Skill attack increase +1</color> \n"
        "<color=#A43CEA>Restore 2.5% of HP per monster killed</color>");
    EXPECT_EQ(Make(Shield).GetUIItemInfo(true, true, true), "Def: 10 Magic Def: 10 Block Rate: 10%");
    // A roll of 0 still shows as +1.
    EXPECT_EQ(Make(Ring(TierType::I), {.perks = {P::StunResistance}, .values = {0}}).GetUIItemInfo(false, true, true),
        "<color=green>Stun resistance +1</color>");
    // Agility is given first but Strength is printed first, so the order is the summary's own and
    // not the item's.
    EXPECT_EQ(Make(Sigil, {.level = 3, .perks = {P::SigilAgilityBonus, P::SigilStrengthBonus}, .values = {1, 2}})
                  .GetUIItemInfo(true, false, false),
        "Strength +2 Agility +1");
    EXPECT_EQ(Make(Helmet, {.rarity = Ancient, .perks = {P::Warrior, P::Strength}, .values = {7, 50}})
                  .GetUIItemInfo(false, true, true),
        "Def: 26 Magic Def: 26 \n<color=#1EFF00>Increase vitality +7</color>");
}

// What a database or a peer may hand over: the item stays as it is, and every question has an answer.
TEST(ItemRules, TakeAnyRecordAsItComes) {
    GameItem gone =
        Make(Sword, {.level = 3, .rarity = Rare, .perks = {P::Strength}, .values = {50}, .scores = {1, 2, 3}});
    // Replacing the hash after Make leaves an item with ordinary fields and no definition behind
    // it.
    gone.hashId = 12345;
    // Each field is out of range in its own way, and there are four perks but only one value, so
    // code that walks both lists must not trust the perk count.
    GameItem wild = Make(Sword,
        {
            .level = 255,
            .quality = static_cast<Q>(200),
            .rarity = static_cast<RarityType>(INT32_MAX),
            .perks = {static_cast<P>(-7), static_cast<P>(5000), P::Odin, P::Strength},
            .values = {255},
        });
    // Ancient, but without the perk that would name its set.
    GameItem bare = Make(Helmet, {.rarity = Ancient});
    GameItem odd =
        Make(Ring(static_cast<TierType>(99)), {.rarity = static_cast<RarityType>(-5), .perks = {P::Warrior}});
    TestUser player;
    // std::ref is needed because a plain list would hold copies, and the calls after the loop
    // would then not see the same items.
    for (GameItem& item : {std::ref(gone), std::ref(wild), std::ref(bare), std::ref(odd)}) {
        // The results below are dropped on purpose. What counts is that each call returns and that
        // the item still equals this copy.
        const GameItem before = item;
        item.UpgradeLevelPrice();
        item.RepairItemPrice();
        item.SellPrice();
        item.MinimumDamage();
        item.Defense();
        item.WizardryPower();
        item.LevelRequired();
        item.StrenghtRequirement();
        item.UpgradeRarityChance();
        item.GetEnchantChance(gone);
        item.CanBeEquiped(player);
        item.IsUpgradable(player);
        item.GetUIItemInfo(true, true, false);
        item.GetRarityPerksIndexes();
        item.GetPossibleSlavageMaterials();
        EXPECT_EQ(item, before);
        EXPECT_FALSE(item.TryUse(player));
    }
    // Joined into one string, so a single stray character from any of the three fails the line.
    EXPECT_EQ(gone.FullName() + gone.Description() + gone.GetUIItemInfo(true, true, false), "");
    // The impossible rarity adds no word, while the level is shown as it is.
    EXPECT_EQ(wild.FullName(), "Long Sword +255");
    // These calls may change an item, so they come after the comparisons; without a definition
    // they still have to return quietly.
    gone.DurabilityDown(5);
    gone.DurabilitDownOnDeath();
    EXPECT_EQ(gone.TryUpgradeRarity(), false);
    EXPECT_TRUE(gone.GetMaterialsForSalvage().empty());
}

// Each item of the game goes through a whole life: rolled, read, upgraded to the end, worn out,
// repaired, sold and salvaged.
TEST(ItemRules, HoldForAllContent) {
    Random source(1);
    // Named so that it lives until the end of the test; an unnamed temporary would be gone after
    // this statement.
    const Random::Use use(source);
    TestUser master;
    // Set high so that the character does not hold up the upgrades: 400 is well above the sigil
    // limit of 250.
    master.level = 400;
    master.strength = master.agility = master.intelligence = 5000;
    master.profession = 100;
    for (const ScriptableItem* definition : ScriptableItem::All()) {
        // Adds the asset name to failures inside the loop, which would otherwise not tell which
        // definition broke.
        SCOPED_TRACE(definition->AssetName());
        GameItem item = Make(*definition).SetupEquipmentItem(1, 1, true);
        EXPECT_FALSE(item.FullName().empty());
        EXPECT_EQ(item.Description().find('{'), std::string::npos);
        // Taken before the upgrades, as the floor that the fully upgraded item's price may not
        // fall below.
        const int64_t price = ItemPriceProvider::Calculate(item, false);
        while (item.CanLevelBeUpgraded(master)) {
            for (const GameItem& material : item.GetRequiredItemsForUpgradeLevel())
                EXPECT_GT(material.amountOrDurability, 0);
            item.UpgradeLevel();
        }
        while (item.IsQualityUpgradable()) item.UpgradeQuality();
        while (item.IsRarityUpgradable()) {
            EXPECT_EQ(item.GetRequiredItemsForUpgradeRarity().size(), 1);
            // This has to be ASSERT: if the upgrade kept failing while IsRarityUpgradable stayed
            // true, EXPECT would let the loop run forever.
            ASSERT_TRUE(item.TryUpgradeRarity());
        }
        EXPECT_GE(ItemPriceProvider::Calculate(item, false), price);
        if (!item.IsEquipmentItem()) continue;
        item.GetUIItemInfo(true, true, false);
        // Read while the item is undamaged; the checks on the broken and the repaired item compare
        // with these two.
        const int32_t damage = item.MinimumDamage(), defense = item.Defense();
        EXPECT_EQ(damage > 0, item.IsWeaponItem());
        EXPECT_EQ(defense > 0, item.IsArmorItem());
        // At about a tenth of the durability for each death, as with the helmet above, twenty are
        // more than enough to wear an item out.
        for (int i = 0; i < 20; ++i) item.DurabilitDownOnDeath();
        if (item.MaxDurability() > 0 && !item.IsPet()) {
            EXPECT_LT(item.DurabilityPercent(), 0.1f);
            // A fifth of the power remains, and the extra 1 leaves room for rounding.
            EXPECT_LE(item.MinimumDamage(), damage / 5 + 1);
            EXPECT_EQ(item.RepairItemPrice() > 0, item.CanBeRepair());
            item.RepairItem();
        }
        // Outside the block on purpose: an item that was never worn must show the same damage as
        // one that was repaired.
        EXPECT_EQ(item.MinimumDamage(), damage);
        EXPECT_GE(item.SellPrice(), 1);
        if (item.IsSalvageable()) item.GetMaterialsForSalvage();
    }
}
