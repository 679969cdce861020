/*
 * Checks single definitions, items made from the game's own assets, and the rules for contracts,
 * professions and parties against worked figures. New finds a definition by the hash of its asset
 * name and creates an item from it, so those tests depend on the content being present, while
 * Weapon and the locally built armour, key, orb and ring need none. The tests on random rolls seed
 * the generator first and then judge frequencies or properties that must hold for each draw.
 */
#include "engine/base/Random.h"
#include "foundation/StableHash.h"
#include "model/GameContract.h"
#include "model/GameItem.h"
#include "model/GameParty.h"
#include "model/GameProfession.h"
#include "model/StoredItem.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
using Scores = std::vector<uint8_t>;

// The rarity defaults to the enum's zero value, but the definition can have its own say:
// "RareJewel" comes out Rare without being asked to.
GameItem New(std::string_view asset, RarityType rarity = {}) {
    return GameItem::CreateNew(ScriptableItem::GetItem(GetScriptedStableHashCode(asset)), 0, 0, {}, rarity);
}
// Returned by value and never registered. _isStaff is derived from the type here so that the two
// cannot disagree.
WeaponItem Weapon(WeaponType type, TierType tier) {
    WeaponItem weapon;
    weapon._weaponType = type;
    weapon._itemTierType = tier;
    weapon._isStaff = type == WeaponType::Staff;
    return weapon;
}
}

TEST(Definitions, GiveTheirWorkedNumbers) {
    const WeaponItem sword = Weapon(WeaponType::Sword, TierType::I), bow = Weapon(WeaponType::Bow, TierType::III);
    EXPECT_EQ(sword.GetMinDamage(Scores{50, 100, 0}), 10);
    EXPECT_EQ(sword.GetMaxDamage(Scores{50, 100, 0}), 23);
    EXPECT_EQ(sword.GetAttackSpeed(Scores{50, 100, 0}), 25);
    EXPECT_EQ(Weapon(WeaponType::Axe, TierType::II).GetMinDamage({}), 26);
    EXPECT_EQ(bow.GetMinDamage({}), 41);
    // A missing score is not the same as a score of 0: the bow gives 41 without scores and 43 with
    // a single zero.
    EXPECT_EQ(bow.GetMinDamage(Scores{0}), 43);
    EXPECT_EQ(Weapon(WeaponType::Staff, TierType::II).GetWizardryPower(Scores{100}), 23);

    ArmorItem helmet;
    helmet._itemTierType = TierType::IV;
    helmet._equipmentType = EquipmentType::Helmet;
    helmet._armorType = ArmorType::Leather;
    helmet._defense = 10;
    helmet._maxDefense = 20;
    helmet._magicDefense = 1;
    EXPECT_EQ(helmet.LegendaryBonusDefense(), 25);
    // The second score drives magical defense. 50 lands halfway between _defense and _maxDefense,
    // 10 + 5 = 15, and without a second score the next line gets the lower end, 10.
    EXPECT_EQ(helmet.GetMagicalDefense(Scores{0, 50}), 15);
    EXPECT_EQ(helmet.GetMagicalDefense(Scores{50}), 10);

    GameItem held;
    // held is reused and changed on the way down, so the key has to be checked before the scores
    // are replaced for the orb.
    held.gearScore = {50, 0};
    KeyItem key;
    EXPECT_FLOAT_EQ(key.CalculateFirstModifier(held), 0.065f);
    EXPECT_EQ(key.GetDisplayFirstValue(held), "6.5%");
    // Percentages are cut to two decimals here and to one for the key above, so trailing digits
    // appear only where needed.
    EXPECT_EQ(CollarItem().GetDisplayFirstValue(GameItem()), "1.88%");
    OrbItem orb;
    orb._itemTierType = TierType::II;
    held.gearScore = {100};
    held.level = 2;
    held.quality = QualityType::Good;
    EXPECT_FLOAT_EQ(orb.CalculateFirstModifier(held), 13.5f + 2 + 1.2f);
    RingItem ring;
    ring._itemTierType = TierType::III;
    // The same 63 is expected of the finished item, an Epic ring III +2, in the rules table of the
    // other test file.
    EXPECT_EQ(ring.GetRequiredLevel(RarityType::Epic, 2), 63);
}

TEST(Items, ArePickedUpInTheirWornPlaceAndMarketCategory) {
    // Shield, arrows and collar share the offhand slot but differ in category, so the market
    // cannot be sorted by slot alone.
    const std::tuple<const char*, EquipmentSlotType, MarketCategory> cases[]{
        {"1.ShortSword", EquipmentSlotType::Weapon, MarketCategory::Sword},
        {"1.BarrelLid", EquipmentSlotType::Offhand, MarketCategory::Shield},
        {"1.WoodenArrows", EquipmentSlotType::Offhand, MarketCategory::Ammunition},
        {"1.CurtainRing", EquipmentSlotType::LeftRing, MarketCategory::Ring},
        {"1.HoundCollar", EquipmentSlotType::Offhand, MarketCategory::Collar},
        {"KnightSigil", EquipmentSlotType::ClassSigil, MarketCategory::Sigil},
        {"0.CrookedRod", EquipmentSlotType::FishRod, MarketCategory::Tool},
        {"MothWings", EquipmentSlotType::Wings, MarketCategory::Wings},
    };
    for (const auto& [asset, slot, category] : cases) {
        EXPECT_EQ(New(asset).GetEquipmentSlot(), slot) << asset;
        EXPECT_EQ(New(asset).GetMarketCategory(), category) << asset;
    }
    EXPECT_EQ(New("Feather").GetMarketCategory(), MarketCategory::Material);
    EXPECT_EQ(GameItem().GetMarketCategory(), MarketCategory::Misc);
    // Coins are never worn, and asking for their slot throws instead of naming a wrong one.
    EXPECT_ANY_THROW(New("Coins").GetEquipmentSlot());
}

TEST(Items, StartWithTheirAmountDurabilityAndColour) {
    // One field serves two purposes: for ore it is the number of pieces, for the sword the points
    // of durability.
    EXPECT_EQ(New("1.CopperOre").amountOrDurability, 1);
    EXPECT_EQ(New("1.ShortSword").amountOrDurability, 20);
    EXPECT_EQ(New("KnightSigil").amountOrDurability, 0);
    EXPECT_EQ(New("RareJewel").rarity, RarityType::Rare);
    EXPECT_EQ(New("QualityJewel").rarity, RarityType::Epic);
    EXPECT_EQ(New("Feather").rarity, RarityType::Rare);
    EXPECT_EQ(New("EpicShard").rarity, RarityType::Epic);
    GameItem arrows = New("1.WoodenArrows");
    EXPECT_TRUE(arrows.IsTradable());
    // One missing arrow is enough to bar the trade.
    --arrows.amountOrDurability;
    EXPECT_FALSE(arrows.IsTradable());

    const GameItem sword = New("1.ShortSword");
    GameItem copy = sword.GetNewCopy();
    EXPECT_NE(copy.id, sword.id);
    // The ids differ by design, so they are made equal first; the comparison then speaks for the
    // other fields.
    copy.id = sword.id;
    EXPECT_EQ(copy, sword);
}

// A definition that was removed must not take its items along, nor the character who carries them.
TEST(Items, OutliveTheirDefinition) {
    GameItem lost = New("1.ShortSword");
    // The item has already been created with a valid definition, so anything it keeps from that
    // must give way to the new hash.
    lost.hashId = 12345;
    lost.rarity = static_cast<RarityType>(77);
    lost.perks.Reset();
    const GameItem before = lost;
    EXPECT_TRUE(
        !lost.Data() && !lost.IsWeaponItem() && !lost.IsTradable() && lost.Name().empty() && lost.MaxDurability() == 0);
    EXPECT_EQ(lost.GetMarketCategory(), MarketCategory::Misc);
    EXPECT_EQ(lost.SetupEquipmentItem(1, 1, true), before);
    lost.hashId = New("1.Mace").hashId;  // the kept definition follows the hash
    EXPECT_TRUE(lost.IsMace());
}

TEST(Items, ComeBackFromStorageAsTheyWere) {
    // The pairs in Perks are split into two parallel lists, perks and perksValues, in the same
    // order. An empty GearScore, and a Perks field that is reset, both come back as None.
    ICharacterItem row{
        .ItemId = "x",
        .ItemHash = 7,
        .ItemLevel = 3,
        .Name = "never read",
        .Durability = 9,
        .DurabilityDown = 0.5f,
        .PremiumDuration = 5,
        .Quality = QualityType::Good,
        .Rarity = RarityType::Magic,
        .EquipementSlot = {},
        .Perks = {{{PerkType::Agility, 40}, {PerkType::HpFlat, 1}}},
        .GearScore = {},
    };
    const GameItem item = GameItem::CreateNew(row);
    EXPECT_THAT(item.perks, ElementsAre(PerkType::Agility, PerkType::HpFlat));
    EXPECT_THAT(item.perksValues, ElementsAre(40, 1));
    EXPECT_TRUE(
        item.gearScore.IsNone() && item.durabilityDown == 0.5f && item.level == 3 && item.amountOrDurability == 9);
    row.Perks.reset();
    EXPECT_TRUE(GameItem::CreateNew(row).perks.IsNone());
}

TEST(NewEquipment, FollowsItsChances) {
    // A fixed seed makes the counts repeat from run to run.
    Random::Seed(1);
    std::map<RarityType, int> rarities;
    std::map<QualityType, int> qualities;
    constexpr int Draws = 100'000;
    for (int i = 0; i < Draws; ++i) {
        ++rarities[CraftableItem::RollRarity(1e9f)];
        ++qualities[CraftableItem::RollQuality(1e9f)];
    }
    // With luck this high each rarity is tried from the top with a chance of 0.25, and the next
    // gets what is left: 0.25, then 0.75 * 0.25 = 0.1875, then 0.75 * 0.75 * 0.25 = 0.140625, and
    // so on. Over 100,000 draws the standard deviation stays below 0.0015, so the margin of 0.01
    // is wide.
    const std::pair<RarityType, double> rare[]{
        {RarityType::Ancient, .25},
        {RarityType::Epic, .1875},
        {RarityType::Unique, .140625},
        {RarityType::Rare, .10546875},
        {RarityType::Magic, .0791015625},
    };
    for (const auto& [rarity, chance] : rare)
        EXPECT_NEAR(rarities[rarity] / double{Draws}, chance, 0.01) << TextOf(rarity);
    EXPECT_NEAR(qualities[QualityType::Masterpiece] / double{Draws}, 0.5, 0.01);
    // 0.0625 is 0.5 to the fourth power, as if each quality from Masterpiece down took half of
    // what the ones above it left.
    EXPECT_NEAR(qualities[QualityType::Good] / double{Draws}, 0.0625, 0.01);
}

TEST(NewEquipment, HasPerksOfItsRarityAndScoresOfItsKind) {
    Random::Seed(2);
    const GameItem sword = New("1.ShortSword"), ring = New("1.CurtainRing"), wings = New("MothWings"),
                   ore = New("1.CopperOre");
    bool ancient = false;
    for (int i = 0; i < 2000; ++i) {
        // The last argument permits Ancient, so only odd rounds may yield one. An Ancient item has
        // a single perk with a value from 5 to 10; otherwise the number of perks equals the number
        // of the rarity.
        const GameItem rolled = sword.SetupEquipmentItem(1e9f, 1e9f, i % 2);
        const bool set = rolled.rarity == RarityType::Ancient;
        ancient |= set;
        EXPECT_EQ(rolled.perks.size(), set ? 1 : static_cast<std::size_t>(Number(rolled.rarity)));
        EXPECT_EQ(rolled.perksValues.size(), rolled.perks.size());
        EXPECT_EQ(rolled.gearScore.size(), 3);
        EXPECT_TRUE(!set || (i % 2 && rolled.perksValues[0] >= 5 && rolled.perksValues[0] <= 10));
        EXPECT_EQ(ring.SetupEquipmentItem(0, 0, false).perks.size(), 1);
        EXPECT_EQ(wings.SetupEquipmentItem(1e9f, 0, true), wings);
        EXPECT_EQ(ore.SetupEquipmentItem(1e9f, 1e9f, true), ore);
    }
    // Without an Ancient item among the draws, the checks on sets above would pass without testing
    // anything.
    EXPECT_TRUE(ancient);
}

TEST(Sigils, GainOnePointALevel) {
    const GameItem sigil = ScriptableItem::ClassSigils().front()->CreateRandomSigilitem(5, 5);
    EXPECT_EQ(sigil.level, 5);
    // The int 0 as start value makes the sum an int, so adding bytes cannot overflow one.
    EXPECT_EQ(std::accumulate(sigil.perksValues.begin(), sigil.perksValues.end(), 0), 5);
}

TEST(Contracts, PayTheirWorkedSums) {
    const std::pair<int, int64_t> experience[]{{1, 10}, {10, 145}, {30, 687}, {64, 2373}, {65, 2457}, {100, 6333}};
    for (const auto& [level, xp] : experience) EXPECT_EQ(GameContract::GetBaseXP(level), xp) << level;
    const auto contract = [](ContractQuestType type, TierType tier, int count, int level) {
        return GameContract{ContractRewardType::Coins, type, tier, false, 0, count, level}.GetXpReward();
    };
    // 95 points pay 370, while 29 pay nothing at all, so small counts are not simply paid in
    // proportion.
    EXPECT_EQ(contract(ContractQuestType::Points, TierType::II, 95, 0), 370);
    EXPECT_EQ(contract(ContractQuestType::Points, TierType::II, 29, 0), 0);
    EXPECT_EQ(contract(ContractQuestType::LevelKill, TierType::I, 10, 50), 4373);
    EXPECT_EQ(contract(ContractQuestType::LevelRangeKill, TierType::I, 10, 50), 3714);
    // The extra parentheses are needed because the macro would take the commas inside the braces
    // as separators between its arguments.
    EXPECT_EQ(
        (GameContract{ContractRewardType::Coins, {}, {}, false, 0, 1, 1}.GenerateReward(1000).amountOrDurability), 150);
    // Repeated because a reward may be drawn at random, and no draw of any type may come out
    // empty.
    for (const auto type : AllOf<ContractRewardType>())
        for (int i = 0; i < 20; ++i)
            EXPECT_FALSE((GameContract{type, {}, TierType::V, false, 0, 1, 1}.GenerateReward(10).IsEmpty()));
}

TEST(Professions, AskATenthMoreEachLevel) {
    // Making asks half of what gathering does, rounded down. At about a tenth more each level, the
    // 12,526,947 of level 100 would pass 1.8e19 at level 394, and even half of that exceeds
    // INT64_MAX, about 9.2e18, so both have to stop there instead of overflowing.
    const std::tuple<int, int64_t, int64_t> cases[]{
        {1, 90, 45},
        {2, 190, 95},
        {10, 1448, 724},
        {100, 12'526'947, 6'263'473},
        {394, INT64_MAX, INT64_MAX},
    };
    for (const auto& [level, gathering, making] : cases) {
        EXPECT_EQ((GameProfession{ProfessionType::Mining, 1, 0}.ExperienceToLevel(level)), gathering) << level;
        EXPECT_EQ((GameProfession{ProfessionType::Arcana, 1, 0}.ExperienceToLevel(level)), making) << level;
    }
    // 45 of the 45 points needed is a full level, so Percent runs up to 1 and not to 100.
    EXPECT_EQ((GameProfession{ProfessionType::Arcana, 1, 45}.Percent()), 1);
    EXPECT_EQ(GetRequiredEquipmentSlot(ProfessionType::Skinning), EquipmentSlotType::SkinningKnife);
    EXPECT_EQ(GetRequiredEquipmentSlot(ProfessionType::Cooking), std::nullopt);
}

TEST(Parties, ShareByTheirSizeAndClasses) {
    GameParty party = GameParty::Create({"Ann", 1, ClassType::Knight, {}}, {"Bob", 2, ClassType::Wizard, {}});
    // Ids come from one running count, so the next party created has the next number.
    EXPECT_EQ(GameParty::Create({}, {}).partyId, party.partyId + 1);
    EXPECT_TRUE(party.Contains("Ann") && party.Contains(2) && !party.Contains("ann") && !party.IsFull());
    // The added members are blank; the leader has to remain the first one.
    party.members.resize(GameParty::Capacity);
    EXPECT_TRUE(party.IsFull() && party.Leader().nickname == "Ann");
    // Compared exactly, so the sum must give the very float that 2.1f names.
    EXPECT_EQ(GameParty::GetPartyBonus(5, true), 2.1f);
    EXPECT_EQ(GameParty::GetPartyBonus(0, true), 2.4f);
}
