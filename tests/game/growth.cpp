/*
 * Checks that points, masteries and rebirths add up and do what they promise. Growing::Enter makes
 * a character and remembers it with its client. Ask runs deeds on the client's copy, so that they
 * reach the server as calls, and ExpectHonest then compares spent and free points on the server
 * with what level and rebirths give. Other tests write masteries straight into the server's player
 * to compare values before and after, and the last one searches the source text for masteries that
 * no rule asks for.
 */
#include "foundation/StableHash.h"
#include "growth/CharacterSheet.h"
#include "growth/PlayerClassData.h"
#include "growth/PlayerExperience.h"
#include "growth/PlayerMasterySkill.h"
#include "growth/StatsPoints.h"
#include "items/GameItemFactory.h"
#include "support/Armed.h"
#include "world/maps/Maps.h"
#include <fstream>
#include <gmock/gmock.h>
#include <regex>

using namespace testing;
using enum MasterySkillType;

namespace {
struct Growing : Test, CharacterWorld {
    Growing() : use(world) { world.Of<Maps>().Open(world); }

    // The place is one unit from the first such person in the maps' content, near enough for a
    // reset. Without such a person it throws, since the tests of resets could prove nothing.
    static Vector2 Lethe() {  // who makes one forget
        for (const MapContent& map : *Maps::Content())
            for (const NeutralNpcPlacement& each : map.characters)
                if (each.npcType == NeutralNpcType::ResetManager) return each.centre + Vector2{0, -1};
        throw std::logic_error("nobody resets points");
    }
    Player& Enter(int level, Vector2 place = Lethe(), ClassType type = ClassType::Knight) {
        auto [player, client] = CharacterWorld::Enter("Maerwyn", place, type, level);
        // All points are free and no mastery is learned, so the sums of ExpectHonest hold from the
        // start.
        player._statsPoints = StatsPoints::All(player);
        player.MasterySkills().ServerLoad({}, {});
        hero = &player;
        screen = &client;
        Frames(2);
        return player;
    }
    // Runs the deeds with the client's world in use, then gives the server three frames. Several
    // calls in one ask are made before the answer to the first is back, as a hasty or forged
    // client would make them.
    void Ask(const std::function<void(Player&)>& ask) {
        {
            const World::Use there(screen->world);
            ask(*screen->Copy<Player>(*hero));
        }
        Frames(3);
    }
    static int Mastered(const Player& player) {
        int sum = 0;
        for (const auto& [type, points] : player.MasterySkills()._masterySkills) sum += points;
        return sum;
    }
    // What was spent and what is free is always what level and rebirths give.
    void ExpectHonest(const std::string& when) const {
        // Level 31 without a rebirth gives 5 * 30 = 150 points; level 61 with two rebirths gives
        // 400 + 300 = 700.
        EXPECT_EQ(
            StatsPoints::Given(*hero) + hero->_statsPoints, 200 * hero->Rebirths() + 5 * (hero->CurrentLevel() - 1))
            << when;
        // Without a rebirth there is one mastery point for each level after the first; after a
        // rebirth there are 399, whatever the level is.
        EXPECT_EQ(Mastered(*hero) + hero->MasterySkills()._points, hero->Rebirths() ? 399 : hero->CurrentLevel() - 1)
            << when;
        EXPECT_GE(hero->_statsPoints, 0) << when;
        EXPECT_GE(hero->MasterySkills()._points, 0) << when;
    }
    static GameItem Item(const char* asset) {
        return GameItemFactory::CreateStartingWeapon(
            ScriptableItem::GetItem<EquipmentItem>(GetScriptedStableHashCode(asset)));
    }

    World::Use use;
    Player* hero = nullptr;
    Client* screen = nullptr;
};
}

TEST_F(Growing, PointsAreSpentOnceAndComeBackForTheirPrice) {
    Player& knight = Enter(31);
    ExpectHonest("at first");
    // None of these may do anything: amounts that are not positive, types that are no stat, a
    // reset with nothing spent, a rebirth at level 31.
    Ask([](Player& own) {
        for (const int amount : {0, -5, INT32_MIN}) own.CmdAddStatsPoint(StatType::Vitality, amount);
        own.CmdAddStatsPoint(StatType::None, 5);
        own.CmdAddStatsPoint(static_cast<StatType>(77), 5);
        own.CmdResetStatsPoints();
        own.CmdRebirth();
    });
    EXPECT_EQ(knight._statsPoints, 150) << "forged calls change nothing";
    const int health = knight.MaxHp();
    Ask([](Player& own) {
        own.CmdAddStatsPoint(StatType::Vitality, 100);
        own.CmdAddStatsPoint(StatType::Strength, 100);
        own.CmdAddStatsPoint(StatType::Agility, 1);
    });
    // Of 150 points 100 went to vitality, so strength gets the 50 that are left and agility none.
    EXPECT_EQ(*knight._stats.Find(StatType::Strength), 50) << "no more than there are";
    EXPECT_EQ(knight.MaxHp(), health + 300);
    ExpectHonest("after spending");

    // Health is full at the raised maximum here, so the reset below has to bring it down together
    // with the maximum.
    knight.GetHealth()->ServerReset();
    const int price = 31 * 31 * 6;
    // The price is 31 * 31 * 6 = 5,766, and 5,765 coins are one too few. The 5,767 added later
    // make 11,532, twice the price, so a second reset that cost anything would show in what is
    // left.
    knight.ServerAddCoins(price - 1);
    Ask([](Player& own) { own.CmdResetStatsPoints(); });
    EXPECT_EQ(knight._statsPoints, 0) << "a coin is missing";
    knight.ServerAddCoins(price + 1);
    Ask([](Player& own) {
        own.CmdResetStatsPoints();
        own.CmdResetStatsPoints();
    });
    EXPECT_EQ(knight.Coins(), price) << "what has been given back costs nothing more";
    EXPECT_EQ(knight._statsPoints, 150);
    EXPECT_EQ(knight.Hp(), health);
    ExpectHonest("after the reset");

    knight.Owner().SetPosition(Lethe() + Vector2{40, 0});
    // Spending works at this distance too, which leaves 149; a reset would have brought back 150.
    Ask([](Player& own) {
        own.CmdAddStatsPoint(StatType::Vitality, 1);
        own.CmdResetStatsPoints();
    });
    EXPECT_EQ(knight._statsPoints, 149) << "nobody is there to reset them";
}

TEST_F(Growing, ARebirthTradesTheLastLevelForPointsThatStay) {
    Player& knight = Enter(399);
    knight.ServerAddCoins(25'000'000);
    Ask([](Player& own) { own.CmdRebirth(); });
    EXPECT_EQ(knight.Coins(), 25'000'000) << "too early";
    knight.ServerLevelUp();
    Ask([](Player& own) {
        own.CmdAddStatsPoint(StatType::Strength, 700);
        own.MasterySkills().CmdLevelUpSkill(PvpDefenceRateIncrease, MasteryType::Protection, 20);
    });
    ExpectHonest("at level 400");
    // She is put elsewhere first, or finding her in Loren afterwards would prove nothing.
    knight._map = MapType::Frigidia;
    // The first rebirth sets the level back to 1, so the second in the same ask is refused and the
    // 10,000,000 coins are paid once.
    Ask([](Player& own) {
        own.CmdRebirth();
        own.CmdRebirth();
    });
    EXPECT_EQ(knight.Coins(), 15'000'000);
    EXPECT_EQ(knight.Rebirths(), 1);
    EXPECT_EQ(knight.CurrentLevel(), 1);
    EXPECT_EQ(knight.Experience().Experience(), 0);
    EXPECT_EQ(knight._statsPoints, 200);
    EXPECT_EQ(knight.MapType(), MapType::Loren);
    EXPECT_EQ(knight.Hp(), knight.MaxHp());
    EXPECT_EQ(Mastered(knight), 20) << "masteries stay";
    ExpectHonest("after the rebirth");
    // New levels add five points each to the 200 of the rebirth, but no mastery points: those stay
    // at 399 in all.
    knight.Experience().Add(20'000, false);
    ExpectHonest("after the next levels");
}

// A crash leaves what was last stored; points are counted from that alone.
TEST_F(Growing, WhateverIsLoadedAddsUp) {
    Player& knight = Enter(61);
    DbCharacter row;
    row.Name = "Maerwyn";
    row.Level = 61;
    row.Rebirths = 2;
    // 90 + 10 = 100 are spent of the 700 that level 61 and two rebirths give, which leaves 600. Of
    // the masteries below, type 0 comes twice and counts once, with 12; type 68 is dropped from
    // both trees.
    row.AddedPointsData = std::string(R"([{"statType":1,"points":90},{"statType":3,"points":10}])");
    // Of another class, and twice the same.
    row.MasterySkillsData = std::string(
        R"([{"Type":0,"Data":[{"Type":0,"Points":10},{"Type":0,"Points":12},{"Type":68,"Points":20}]},{"Type":7,"Data":[{"Type":68,"Points":20}]}])");
    hero = &Load(row, nullptr);
    EXPECT_EQ(hero->_statsPoints, 600);
    EXPECT_EQ(Mastered(*hero), 12);
    ExpectHonest("after loading");
    // The save made from the loaded hero is loaded in turn, so that sums put right on loading must
    // also hold in what is stored.
    CharacterSave save = hero->ServerPrepareCharacterToSave(true);
    hero = &Load(save.Row, nullptr);
    EXPECT_EQ(hero->_statsPoints, 600);
    ExpectHonest("after a second time");
    (void)knight;
}

// Random deeds, in any order, of several windows at once.
TEST_F(Growing, NoOrderOfDeedsWinsPoints) {
    Player& knight = Enter(400);
    knight.ServerAddCoins(1'000'000'000);
    const auto& trees = MasterySkillTreeData::GetMasterySkillTypeMap(ClassType::Knight);
    // A fixed seed, so that a round that fails can be played again.
    Random::Seed(7);
    for (int round = 0; round < 60; ++round) {
        Ask([&](Player& own) {
            for (int deed = 0; deed < 12; ++deed) switch (Random::Range(0, 8)) {
                case 0: own.CmdResetStatsPoints(); break;
                case 1: own.CmdResetMasteries(); break;
                case 2: own.MasterySkills().CmdResetMasteries(); break;
                case 3: own.CmdRebirth(); break;
                case 4:
                    // Among these are types that are no stat, amounts below zero and amounts
                    // beyond what is free.
                    own.CmdAddStatsPoint(static_cast<StatType>(Random::Range(-1, 7)), Random::Range(-100, 900));
                    break;
                default: {
                    const auto& tree = *Random::Element(trees);
                    own.MasterySkills().CmdLevelUpSkill(
                        *Random::Element(tree.masteries), tree.type, static_cast<uint8_t>(Random::Range(0, 256)));
                }
                }
        });
        // A power of two from 32 upwards, so that levels come in very different numbers. The 1 is
        // 64 bits wide because the shift can go beyond 31.
        if (round % 4 == 0) knight.Experience().Add(int64_t{1} << Random::Range(5, 40), false);
        ExpectHonest(fmt::format("round {}", round));
        // Later rounds would start from a sum that is already wrong and only repeat the first
        // failure.
        if (HasFailure()) return;
    }
    // Without a rebirth on the way, the sums would have been tried in one of their two forms only.
    EXPECT_GT(knight.Rebirths(), 0);
}

// The ways in which masteries work: a share, a share up to a limit, a chance, points.
TEST_F(Growing, MasteriesChangeWhatTheySay) {
    struct Case {
        const char* what;
        MasterySkillType type;
        std::function<float(const Player&)> value;
        std::function<float(float)> becomes;
    };
    // share and more each return the function that turns the old value into the expected one:
    // share(30) makes 260 of 200, more(15) makes 215.
    const auto share = [](float percent) { return [=](float before) { return before * (1 + percent / 100); }; };
    const auto more = [](float by) { return [=](float before) { return before + by; }; };
    const auto F = [](auto value) { return static_cast<float>(value); };
    // Walking is read less 0.4125, so its 10 percent are taken of the speed above that.
    const Case cases[] = {
        {"life", IncreaseMaximumLife, [&](const Player& p) { return F(p.MaxHp()); }, share(30)},
        {"mana", IncreaseMaximumMana, [&](const Player& p) { return F(p.MaxMana()); }, share(30)},
        {"preservation", IncreasedMaximumPP, [&](const Player& p) { return F(p.MaxPP()); }, share(12)},
        {"strength", StrengthIncrease, [&](const Player& p) { return F(p.Strength()); }, share(10)},
        {"attack rate", IncreaseAttackRate, [&](const Player& p) { return F(p.GetBaseAttackRate()); }, share(15)},
        {"walking", IncreaseMovementSpeed, [&](const Player& p) { return p.GetMovementSpeed() - 0.4125f; }, share(10)},
        {"recovery", IncreaseAutomaticHpRecovery,
            [&](const Player& p) { return p.Get<PlayerHealth>()->RecoveryRate(); }, share(15.5f)},
        {"critical", IncreaseCriticalDamageRate, [&](const Player& p) { return p.CriticalDamageRate(); },
            more(0.0417f)},
        {"excellent", IncreaseExcellentDamageRate, [&](const Player& p) { return p.ExcellentDamageChance(); },
            more(0.0417f)},
        {"double", MasterySkillType::DoubleDamageChance, [&](const Player& p) { return p.DoubleDamageChance(); },
            more(0.0417f)},
        {"parry", WeaponBlock, [&](const Player& p) { return p.ParryChance(); }, more(0.0882f)},
        {"poison", PoisonResistanceIncrease, [&](const Player& p) { return p.PoisonResistance(); }, more(15)},
        {"weapon", WeaponMastery, [&](const Player& p) { return F(CombatModule::DamageRange(p).second); }, more(22)},
        {"sword", SwordMastery, [&](const Player& p) { return p.AttackSpeed(); }, more(10)},
        {"threat", MasterySkillType::BonusThreat, [&](const Player& p) { return p.BonusThreat(); }, more(1)},
    };
    Player& knight = Enter(100);
    knight.Equipment().ServerEquip(EquipmentSlotType::Weapon, Item("1.ShortSword"));
    for (const Case& each : cases) {
        const float before = each.value(knight);
        // Written directly, without the price and the rules of the tree, and cleared again below,
        // so that each case starts from the same values.
        knight.MasterySkills()._masterySkills.Set(each.type, 20);
        // Values over 20 may be off by about one, as many are whole numbers: 30 percent more than
        // 333 is 432.9, which may become 432. Smaller ones, such as chances, must fit to 0.001.
        EXPECT_NEAR(each.value(knight), each.becomes(before), std::max(0.001f, before > 20 ? 1.01f : 0)) << each.what;
        knight.MasterySkills()._masterySkills.Clear();
        EXPECT_FLOAT_EQ(each.value(knight), before) << each.what;
    }
    // The limit: 30 percent of much health are no more than 766.
    knight._stats.Set(StatType::Vitality, 5000);
    // 5,000 vitality at three health a point are 15,000, of which 30 percent would be 4,500. The
    // limit of 766 is reached at about 2,554 health already.
    const int much = knight.MaxHp();
    knight.MasterySkills()._masterySkills.Set(IncreaseMaximumLife, 20);
    EXPECT_EQ(knight.MaxHp(), much + 766);
}

TEST_F(Growing, DeathWearsRingsLessForWhoHasLearnedIt) {
    Player& knight = Enter(60);
    const auto wear = [&] {  // by four deaths
        // A new ring each time, so that both measurements start from the same durability.
        knight.Equipment().ServerEquip(EquipmentSlotType::LeftRing, Item("1.CurtainRing"));
        const int before = knight.Equipment().GetItem(EquipmentSlotType::LeftRing).amountOrDurability;
        for (int death = 0; death < 4; ++death) knight.Equipment().ServerOnDeath();
        return before - knight.Equipment().GetItem(EquipmentSlotType::LeftRing).amountOrDurability;
    };
    const int plain = wear();
    // plain / 4 is a whole division: below 4 it would be 0, and a ring that does not wear at all
    // would pass.
    ASSERT_GE(plain, 4);
    knight.MasterySkills()._masterySkills.Set(DurabilityReductionTwo, 20);
    EXPECT_EQ(wear(), plain / 4);
}

// Its owner reads the very numbers with which the server fights.
TEST_F(Growing, TheSheetOnTheScreenIsTheServers) {
    for (const ClassType type : {ClassType::Knight, ClassType::Ranger, ClassType::Wizard, ClassType::Paladin}) {
        // This hero hides the member of the same name, which Enter has set to the same player and
        // which Ask goes on using.
        Player& hero = Enter(120, Lethe(), type);
        hero.Equipment().ServerEquip(EquipmentSlotType::Weapon,
            Item(type == ClassType::Wizard   ? "1.WoodenStaff"
                 : type == ClassType::Ranger ? "1.ShortBow"
                                             : "1.Mace"));
        hero.Equipment().ServerEquip(EquipmentSlotType::LeftRing, Item("1.CurtainRing"));
        Ask([](Player& own) {
            own.CmdAddStatsPoint(StatType::Agility, 200);
            own.CmdAddStatsPoint(StatType::Vitality, 100);
        });
        for (const auto& tree : MasterySkillTreeData::GetMasterySkillTypeMap(type))
            for (const MasterySkillType each : tree.masteries) hero.MasterySkills()._masterySkills.Set(each, 20);
        hero.ServerAddBuff(BuffType::RiseMorale, 10, 60);
        Frames(5);
        // This name hides the fixture's server, which is therefore written this->server below. The
        // sheet is taken before the ask, while the server's world is in use.
        const auto server = CharacterSheet(hero);
        Ask([&](Player& own) {
            const auto shown = CharacterSheet(own);
            // Checked first, because the loop reads both sheets by the same index.
            ASSERT_EQ(shown.size(), server.size());
            for (std::size_t i = 0; i < shown.size(); ++i)
                EXPECT_EQ(shown[i].value, server[i].value) << NameOf(type) << ": " << shown[i].title;
        });
        this->server.Despawn(hero.Owner());
        hero.Owner().Destroy();
        Frames(2);
    }
}

// A mastery that nobody asks for would be bought for nothing.
TEST(Masteries, EachIsAskedForByARule) {
    std::string rules;
    for (const auto& file : std::filesystem::recursive_directory_iterator(SOURCE_DIR "/src")) {
        const std::string path = file.path().string();
        // Code for the client does not count as a rule, nor do the two files named after the
        // masteries themselves, which would name a mastery even if nothing used it.
        if (!file.is_regular_file() || path.find("/client/") != path.npos || path.ends_with("MasterySkills.cpp") ||
            path.ends_with("MasterySkillType.h")) {
            continue;
        }
        rules += std::string(std::istreambuf_iterator(std::ifstream(file.path()).rdbuf()), {});
    }
    for (const MasterySkillType type : AllOf<MasterySkillType>()) {
        // A type without a skill cannot be bought, so no rule has to ask for it.
        if (!BaseMasterySkill::TryGetSkill(type)) continue;
        // As an argument or with its enumeration: effects and values have some of these names too.
        const std::regex asked("(MasterySkillType::|[(,]\\s*)" + std::string(NameOf(type)) + "\\b");
        // Both "(StrengthIncrease" and "MasterySkillType::StrengthIncrease" are found, while the
        // word boundary at the end keeps a longer name with the same beginning from counting.
        EXPECT_TRUE(std::regex_search(rules, asked)) << NameOf(type);
    }
}
