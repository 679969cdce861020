/*
 * Rolls perks many thousands of times from seeded random sources and compares how often each came
 * and how high its values went with the expected tables, then checks the ancient sets against
 * lists written out by hand. Pieces are built by Piece, handed to PerksProvider or
 * AncientSetProvider, and the answers are counted by Shares. The providers take no random source
 * as an argument, so a test that rolls first puts a Random::Use in scope. The set tests walk the
 * catalogue from AncientSets and ask BaseAncientSet what a number of worn pieces gives.
 */
#include "engine/base/Random.h"
#include "model/AncientSetCatalogue.h"
#include "model/AncientSets.h"
#include "model/PerksProvider.h"
#include "model/TestItems.h"
#include <gmock/gmock.h>

using namespace testing;
using P = PerkType;

namespace {
constexpr int Draws = 20000;

// The requires checks let one template serve kinds with and without an armor or weapon type. For a
// kind that has no such field the argument is dropped without a word, so a ring may leave both
// out.
template <class Kind>
const Kind& Piece(TierType tier, EquipmentType type, ArmorType armor = {}, WeaponType weapon = {}) {
    return Define<Kind>([&](auto& it) {
        it._itemTierType = tier;
        it._equipmentType = type;
        if constexpr (requires { it._armorType; }) it._armorType = armor;
        if constexpr (requires { it._weaponType; }) {
            it._weaponType = weapon;
            // Kept in step with the weapon type, because the set rules tell staffs from other
            // weapons.
            it._isStaff = weapon == WeaponType::Staff;
        }
    });
}

// How often each perk came, in shares of all draws.
std::map<PerkType, double> Shares(auto draw) {
    std::map<PerkType, double> shares;
    // A perk's entry starts at 0 when it is first drawn, so a perk that never came has no entry at
    // all. That is why size() counts the different perks seen and at() throws for a missing one.
    for (int i = 0; i < Draws; ++i) shares[draw()] += 1.0 / Draws;
    return shares;
}
}

TEST(Perks, NewItemsGetOneForEachRarityFromTheirTables) {
    // A fixed seed makes the draws the same in each run, so a share near its limit cannot fail now
    // and then.
    Random source(1);
    const Random::Use use(source);
    const auto& sword = Piece<WeaponItem>(TierType::III, EquipmentType::Weapon);
    const auto normal = PerksProvider::WeaponPerks(), legendary = PerksProvider::WeaponLegendaryPerks();
    int highest = 0, highestLegendary = 0;
    for (int i = 0; i < Draws; ++i) {
        const auto [perks, rolls] = PerksProvider::RollPerks(sword, RarityType::Epic);
        ASSERT_EQ(perks.size(), 4);
        // The set drops duplicates, so four members mean that no perk came twice on one item.
        EXPECT_EQ(std::set<PerkType>(perks.begin(), perks.end()).size(), 4);
        // An epic weapon has its two ordinary perks first and its two legendary ones after them.
        // The values lie in the same order, which the maxima below rely on.
        EXPECT_THAT(normal, IsSupersetOf({perks[0], perks[1]}));
        EXPECT_THAT(legendary, IsSupersetOf({perks[2], perks[3]}));
        EXPECT_GE(*std::ranges::min_element(rolls), 1);
        // Keeping the largest value of all draws pins the upper limit from both sides: a single
        // roll above 50 fails the check after the loop, and so does a limit that is never reached.
        highest = std::max<int>(highest, std::max(rolls[0], rolls[1]));
        highestLegendary = std::max<int>(highestLegendary, std::max(rolls[2], rolls[3]));
    }
    EXPECT_EQ(highest, 50);  // as far as the tier reaches
    EXPECT_EQ(highestLegendary, 60);

    const auto shares = Shares([&] { return PerksProvider::RollPerks(sword, RarityType::Magic).perks[0]; });
    // Each perk of the table has to turn up at least once, and the loop below then asks for an
    // even spread over twelve of them.
    EXPECT_EQ(shares.size(), normal.size());
    for (const auto& [perk, share] : shares) EXPECT_NEAR(share, 1.0 / 12, 0.01) << TextOf(perk);
}

TEST(Perks, JeweleryHasOneMoreAndOtherKindsNone) {
    Random source(2);
    const Random::Use use(source);
    const auto& necklace = Piece<NecklaceItem>(TierType::I, EquipmentType::Necklacke);
    const auto first = Shares([&] { return PerksProvider::RollPerks(necklace, RarityType::Normal).perks[0]; });
    EXPECT_EQ(first.size(), 15);
    for (const auto& [perk, share] : first) EXPECT_NEAR(share, 1.0 / 15, 0.01) << TextOf(perk);
    const auto second = Shares([&] {
        const auto [perks, rolls] = PerksProvider::RollPerks(necklace, RarityType::Magic);
        // The perk that only jewelery has comes first and carries the value 0. The ordinary perk
        // follows at index 1 with a value from 1 to 16.
        EXPECT_TRUE(rolls[0] == 0 && rolls[1] >= 1 && rolls[1] <= 16);
        return perks[1];
    });
    // A magic necklace draws evenly from nine perks and any other from twelve. With half of the
    // draws going each way, MagicDamage comes in 0.5 / 9, about 5.6%, and MinDamage in 0.5 / 12,
    // about 4.2%.
    EXPECT_NEAR(second.at(P::MagicDamage), 0.5 / 9, 0.01);  // half of all necklaces are magic
    EXPECT_NEAR(second.at(P::MinDamage), 0.5 / 12, 0.01);

    EXPECT_EQ(PerksProvider::RollPerks(Piece<ToolItem>(TierType::Rookie, EquipmentType::PickAxe), RarityType::Rare)
                  .perksValues[1],
        1);
    EXPECT_TRUE(
        PerksProvider::RollPerks(Piece<WingItem>(TierType::I, EquipmentType::Wings), RarityType::Epic).perks.empty());
}

TEST(Perks, RollAgainWithinAndBeyondTheTier) {
    Random source(3);
    const Random::Use use(source);
    // Rerolls the same item over and over and returns the highest value seen. The share of values
    // over 19 is added to what the caller passes in, so that variable has to start at 0.
    const auto highest = [](TierType tier, double& above) {
        GameItem item = Make(
            Piece<ArmorItem>(tier, EquipmentType::Armor, ArmorType::Cloth), {.perks = {P::Strength}, .values = {1}});
        int most = 0;
        for (int i = 0; i < Draws; ++i) {
            item.RerollPerkValue(P::Strength);
            most = std::max<int>(most, item.perksValues[0]);
            above += (item.perksValues[0] > 19) / static_cast<double>(Draws);
        }
        return most;
    };
    double first = 0, last = 0, rookie = 0;
    EXPECT_EQ(highest(TierType::I, first), 100);
    // Half of the rerolls stay at 19 or less. The other half spread evenly over 1 to 100, where
    // the 81 values from 20 to 100 count, which makes 0.5 * 0.81 = 0.405.
    EXPECT_NEAR(first, 0.5 * 0.81, 0.01);
    EXPECT_EQ(highest(TierType::IX, last), 179);
    EXPECT_EQ(highest(TierType::Rookie, rookie), 100);
}

TEST(Perks, ReadAsPlayersKnowThem) {
    EXPECT_EQ(PerksProvider::GetDisplayName(P::Strength, 12), "Strength +12");
    // The color goes around the number alone, and the fraction is kept.
    EXPECT_EQ(PerksProvider::GetDisplayName(P::HpPerKill, 1.5f, "red"),
        "Restore <color=red>1.5</color>% of HP per monster killed");
    EXPECT_EQ(PerksProvider::GetDisplayName(P::BonusPerk, 7), "BONUS PERK");
    // A perk that stands for a set has no line of its own on an item, so the text is empty, while
    // the dropdown still needs a name for it.
    EXPECT_EQ(PerksProvider::GetDisplayName(P::Warrior, 7), "");
    EXPECT_EQ(PerksProvider::GetDropdownDisplayName(P::IgniteResitance), "Ignite resistance");
    EXPECT_EQ(PerksProvider::GetDropdownDisplayName(P::Warrior), "Warrior");
}

// The same lists, written down from the other side: which sets a piece can belong to.
TEST(AncientSets, FitTheirPieces) {
    using enum EquipmentType;
    // Joins the names in catalogue order with a space after each one, so the expected texts end in
    // a space and a reordered catalogue fails as well.
    const auto fit = [](EquipmentType type) {
        std::string names;
        for (const AncientSet& set : AncientSets())
            if (set.Piece(type)) names += TextOf(set.perk) + ' ';
        return names;
    };
    EXPECT_EQ(AncientSets().size(), 24);
    EXPECT_EQ(fit(Helmet),
        "Anubis Apollo Barnake Enis Hera Sylion Anonymous Berserker Cloud Eplete Mist "
        "Warrior Ceto Drake Gaia Karis Odin ");
    EXPECT_EQ(fit(Armor),
        "Anubis Apollo Enis Evis Hera Minet Sylion Berserker Eplete Garuda Hyperion Warrior Argo Drake Gaia Odin ");
    EXPECT_EQ(fit(Gloves), "Anubis Apollo Hera Sylion Berserker Garuda Mist Warrior Argo Ceto Fase Gaia Odin ");
    EXPECT_EQ(fit(Boots),
        "Barnake Enis Evis Hera Minet Sylion Anonymous Berserker Garuda Hyperion Warrior "
        "Ceto Drake Elvian Fase Karis Odin ");
    EXPECT_EQ(fit(Pants),
        "Apollo Barnake Enis Evis Hera Minet Anonymous Berserker Cloud Eplete Garuda Hyperion Mist Warrior Argo Ceto "
        "Drake Elvian Fase Gaia Karis Odin ");
    EXPECT_EQ(fit(Necklacke), "Apollo Evis Eplete Garuda ");

    using enum TierType;
    // Tier and armor type narrow the choice: seventeen sets have a helmet, but only two of them
    // take a cloth one of tier I.
    EXPECT_THAT(AncientSetProvider::GetPerks(Piece<ArmorItem>(I, Helmet, ArmorType::Cloth)),
        ElementsAre(P::Apollo, P::Barnake));
    EXPECT_THAT(AncientSetProvider::GetPerks(Piece<RingItem>(I, Ring)), ElementsAre(P::Apollo, P::Warrior));
    EXPECT_THAT(AncientSetProvider::GetPerks(Piece<RingItem>(IV, Ring)), ElementsAre(P::Anubis));
    EXPECT_THAT(AncientSetProvider::GetPerks(Piece<ShieldItem>(III, Offhand, ArmorType::Shield)),
        ElementsAre(P::Hera, P::Eplete));
    EXPECT_THAT(
        AncientSetProvider::GetPerks(Piece<WeaponItem>(I, Weapon, {}, WeaponType::Staff)), ElementsAre(P::Apollo));
    EXPECT_THAT(AncientSetProvider::GetPerks(Piece<WeaponItem>(I, Weapon, {}, WeaponType::Axe)), IsEmpty());
    EXPECT_THAT(AncientSetProvider::GetPerks(Piece<RingItem>(V, Ring)), IsEmpty());

    Random source(4);
    const Random::Use use(source);
    // GetPerks finds no set for the book, yet TryGetPerk still picks one, the same two that a
    // shield of this tier can have, each half of the time. If it came back empty, value() would
    // throw and end the test.
    const auto& book = Piece<MagicBookItem>(III, Offhand);  // made or rolled, but never dropped
    EXPECT_THAT(AncientSetProvider::GetPerks(book), IsEmpty());
    const auto shares = Shares([&] { return AncientSetProvider::TryGetPerk(book).value(); });
    EXPECT_NEAR(shares.at(P::Hera), 0.5, 0.02);
    EXPECT_NEAR(shares.at(P::Eplete), 0.5, 0.02);
}

TEST(AncientSets, GiveMoreWithEveryPiece) {
    // One set can raise the same perk at several piece counts, so the amounts are added up by
    // perk. Berserker's MaxDamage comes to 60 with four pieces and to 100 with five.
    const auto sum = [](PerkType set, int pieces) {
        std::map<PerkType, int> sums;
        for (const AncientBonus& bonus : BaseAncientSet::GetActivePerks(set, pieces)) sums[bonus.perk] += bonus.amount;
        return sums;
    };
    for (const AncientSet& set : AncientSets()) {
        EXPECT_THAT(sum(set.perk, 1), IsEmpty());
        EXPECT_FALSE(sum(set.perk, 2).empty());
        // The bonuses of a set have to be listed by rising piece count.
        EXPECT_TRUE(std::ranges::is_sorted(set.bonuses, {}, &AncientBonus::from)) << set.title;
    }
    // The map is ordered by the number of the perk, so the pairs stand in the order of PerkType
    // and not in that of the set's bonuses.
    EXPECT_THAT(sum(P::Apollo, 8),
        ElementsAre(Pair(P::Intelligence, 40), Pair(P::HpFlat, 5), Pair(P::ManaFlat, 30), Pair(P::SkillDamage, 10),
            Pair(P::AttackSpeed, 10), Pair(P::DoubleDamageChance, 10), Pair(P::MagicDamagePercent, 5),
            Pair(P::AncientCriticalChance, 10)));
    EXPECT_THAT(sum(P::Berserker, 4), ElementsAre(Pair(P::MaxDamage, 60)));
    EXPECT_EQ(sum(P::Berserker, 5).at(P::MaxDamage), 100);
    EXPECT_EQ(sum(P::Warrior, 7).at(P::Strength), 35);
    EXPECT_EQ(BaseAncientSet::GetBonus(P::Warrior, EquipmentType::Weapon), 6);

    const GameItem necklace =
        Make(Piece<NecklaceItem>(TierType::II, EquipmentType::Necklacke), {.perks = {P::Evis}, .values = {7}});
    EXPECT_EQ(BaseAncientSet::GetUIPerkInfo(P::Evis, necklace), "Increase agility +7");
    EXPECT_EQ(BaseAncientSet::GetStatBonus(P::Evis, necklace), std::pair(P::Vitality, 7));
    // Both bonuses of this set are reached with two pieces and shown in green. With one piece the
    // same line is still there, but grey.
    EXPECT_EQ(BaseAncientSet::GetUIDescription(P::Elvian, 2),
        "\n<color=#d0b119>Elvian's Wind Set\n\n<color=#00FF00>Increase Agility +30\n<color=#00FF00>Ignore enemy "
        "defense +5%\n\n");
    EXPECT_THAT(BaseAncientSet::GetUIDescription(P::Elvian, 1), HasSubstr("<color=#808080>Increase Agility +30\n"));
}
