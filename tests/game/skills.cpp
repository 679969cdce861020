/*
 * Casts skills in a running world and checks their damage, effects, mana, cooldowns and what
 * remains of them. Enter makes a character of the skill's class, arms it, lets it learn the skill
 * and puts that on the first button. It becomes hero and its client screen, which Ask, Press and
 * Master work on, so a second Enter in a test turns them to the newcomer. Tests cast with the
 * client's button or with a command that names a target, let time go by with Pass, and then look
 * at the server's creatures or the client's view.
 */
#include "skills/Skills.h"
#include "engine/space/Space.h"
#include "entities/Monster.h"
#include "entities/Summon.h"
#include "fight/Missile.h"
#include "foundation/StableHash.h"
#include "growth/PlayerExperience.h"
#include "growth/PlayerMasterySkill.h"
#include "items/GameItemFactory.h"
#include "skills/PlayerSkills.h"
#include "skills/ServerBanner.h"
#include "social/party/PartyService.h"
#include "support/Characters.h"
#include "support/DrawnCells.h"
#include "view/Figure.h"
#include "view/GameMessageUIController.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
struct SkillsInPlay : Test, CharacterWorld {
    SkillsInPlay() : use(world) {}

    // Finds the item by the hash of its name. Shields and a pet are made this way too, not just
    // weapons.
    static GameItem Item(const char* asset) {
        return GameItemFactory::CreateStartingWeapon(
            ScriptableItem::GetItem<EquipmentItem>(GetScriptedStableHashCode(asset)));
    }

    // Comes into the world with a weapon, learns one skill and has it on the first button.
    Player& Enter(SkillType type, const char* weapon, int level = 60, const char* shield = nullptr) {
        // The skill decides the class, so the caller only has to choose a weapon that suits it.
        const ScriptableSkill& skill = *ScriptableSkill::Find(type);
        auto [player, client] = CharacterWorld::Enter("Maerwyn", {5, 5}, skill.ClassType, level);
        player.Equipment().ServerEquip(EquipmentSlotType::Weapon, Item(weapon));
        if (shield) player.Equipment().ServerEquip(EquipmentSlotType::Offhand, Item(shield));
        player.Get<PlayerSkills>()->ServerLoad({}, {});
        player.ServerAddCoins(1'000'000);
        // Comes before the reset, which fills the mana up to the maximum that results from this.
        player._stats.Set(StatType::Intelligence, 500);
        player.Get<PlayerMana>()->ServerReset();
        // Ask uses both pointers, so they must be set before the skill is learned.
        hero = &player;
        screen = &client;
        Frames(2);
        Ask([&](PlayerSkills& own) { own.CmdLearnSkill(type); });
        // A separate Ask, so that the frames between have taught the skill before it goes on the
        // button.
        Ask([&](PlayerSkills& own) { own.CmdAssignSkill(type, 0); });
        return player;
    }
    void Ask(const std::function<void(PlayerSkills&)>& ask) {
        {
            // The client's world is in use just for the command; the frames after it run with the
            // server's world again.
            const World::Use there(screen->world);
            ask(*screen->Copy<Player>(*hero)->Get<PlayerSkills>());
        }
        Frames(3);
    }
    void Press() {
        Ask([](PlayerSkills& own) { own.ClientUseSkill(0); });
    }
    // Writes the points straight into the hero's masteries, so neither level, price nor earlier
    // masteries are asked for.
    void Master(MasterySkillType type, uint8_t points = 20) { hero->MasterySkills()._masterySkills.Set(type, points); }
    // The default health is high enough to survive a few blows, so that a test can still ask
    // whether the monster was hurt. Setting up comes before spawning, and two frames then bring
    // the finished monster to the clients.
    Monster& Make(Vector2 place, int health = 100'000) {
        Object& made = Templates::Create(world, "Monster/SulkingMushroom", place);
        Monster& monster = *made.Get<Monster>();
        monster.ServerSetup(place, {1, health, 0, 0, 0, 0, 0, 1}, false);
        server.Spawn(made);
        Frames(2);
        return monster;
    }
    // Fractions of a frame are cut off.
    void Pass(float seconds) { Frames(static_cast<int>(seconds / TickLength)); }
    // Compares with full health, so a monster that has healed completely no longer counts as hurt.
    static bool Hurt(const Monster& monster) { return monster.Hp() < monster.MaxHp(); }

    World::Use use;
    Player* hero = nullptr;
    Client* screen = nullptr;
};
}

TEST_F(SkillsInPlay, AreLearnedForCoinsAndCastByAButton) {
    Player& knight = Enter(SkillType::Slash, "1.ShortSword");
    const auto& skills = *knight.Get<PlayerSkills>();
    EXPECT_EQ(knight.Coins(), 1'000'000 - 150);
    // Only the upgrade may cost anything: the fireball belongs to another class, and the slash is
    // known already. 150 for learning and 768 for the second level leave 999082 coins.
    Ask([](PlayerSkills& own) {
        own.CmdLearnSkill(SkillType::Fireball);
        own.CmdLearnSkill(SkillType::Slash);
        own.CmdUpgradeSkill(SkillType::Slash);
        own.CmdAssignSkill(SkillType::Fireball, 1);
    });
    EXPECT_EQ(skills._skills.size(), 1u) << "the fireball is a wizard's";
    EXPECT_EQ(skills.Learned(SkillType::Slash)->level, 2);
    EXPECT_EQ(knight.Coins(), 1'000'000 - 150 - 768);

    Press();
    EXPECT_EQ(knight.CurrentMana(), knight.MaxMana()) << "there is nobody to strike";
    // Slash reaches 1.42, so the monster at a distance of 1 is struck and the one at 5 is not.
    Monster &near = Make({6, 5}), &far = Make({10, 5});
    Press();
    EXPECT_TRUE(Hurt(near) && !Hurt(far));
    EXPECT_EQ(knight.CurrentMana(), knight.MaxMana() - 6);
    const int left = near.Hp();
    Press();
    EXPECT_EQ(knight.CurrentMana(), knight.MaxMana() - 6) << "it rests";
    // Place 4 holds no skill, and still it cannot be used for a moment after a cast. Other tests
    // look at this place to see whether a cast has begun.
    EXPECT_FALSE(skills._equipedSkills.Find(4)->CanUse()) << "and so do the others, for a moment";
    EXPECT_TRUE(skills._equipedSkills.Find(4)->IsEmpty()) << "the next new skill goes there";
    Pass(5);
    Press();
    EXPECT_LT(near.Hp(), left);

    DbCharacter row;
    CharacterSave save;
    knight.Get<PlayerSkills>()->ServerSave(save);
    // Only the two skill columns are taken from the save, so the class has to be set by hand.
    row.ClassType = ClassType::Knight;
    row.SkillsData = save.Row.SkillsData;
    row.EquipedSkillsData = save.Row.EquipedSkillsData;
    Player& later = Spawn("Later", {});
    later.Get<PlayerSkills>()->ServerLoad(row, {});
    EXPECT_EQ(later.Get<PlayerSkills>()->Learned(SkillType::Slash)->level, 2);
    // The slash was cast just before saving, so its cooldown must have come along with the row.
    EXPECT_FALSE(later.Get<PlayerSkills>()->_equipedSkills.Find(0)->CanUse());
}

TEST_F(SkillsInPlay, AMightySlashHitsAllInFrontAndWithTheMasteryAllAround) {
    Enter(SkillType::MightySlash, "1.ShortSword");
    // From the knight at (5, 5), front is 1 away and beside about 1.41, while behind stands 1.5
    // away at his back.
    Monster &front = Make({6, 5}), &beside = Make({6, 6}), &behind = Make({3.5f, 5});
    Press();
    EXPECT_TRUE(Hurt(front) && Hurt(beside) && !Hurt(behind));
    Master(MasterySkillType::MightySlashMastery);  // three times in four
    // With a chance of three in four, twenty casts without the mastery are less likely than one in
    // 10^12. Each round first waits until the skill is ready again.
    for (int i = 0; i < 20 && !Hurt(behind); ++i) {
        Pass(6);
        Press();
    }
    EXPECT_TRUE(behind.ContainsActiveDebuff(DebuffType::Slow));
}

TEST_F(SkillsInPlay, AnArrowPiercesAllInItsWay) {
    Enter(SkillType::Penetration, "1.ShortBow");
    // The first two stand in the line of flight, 2 and 4 away. The third is 2 beside that line,
    // and the last is 7 away, where the arrow no longer gets.
    Monster &first = Make({7, 5}), &second = Make({9, 5}), &aside = Make({9, 7}), &beyond = Make({12, 5});
    Press();
    EXPECT_TRUE(std::ranges::any_of(
        screen->world.Of<WorldView>().effects, [](const Effect& each) { return each.look == "skills:Lance"; }));
    Pass(1);
    EXPECT_TRUE(Hurt(first) && Hurt(second) && !Hurt(aside) && !Hurt(beyond));
}

TEST_F(SkillsInPlay, AFireballBurstsAndASecondOneFollows) {
    Enter(SkillType::Fireball, "1.WoodenStaff");
    Monster &target = Make({9, 5}), &beside = Make({9, 5.6f});
    Press();
    Pass(1);
    EXPECT_TRUE(Hurt(target) && !Hurt(beside));
    Master(MasterySkillType::FireballMastery);
    Pass(5);
    // The first target has moved since it was hit, so the new monster is placed by where that one
    // is now. It stands 0.6 away from it, the distance at which beside was spared without the
    // mastery.
    Monster& chased = Make(target.Position() + Vector2{0, 0.6f});  // the target has come
    Press();
    Pass(1);
    EXPECT_TRUE(Hurt(chased) && !Hurt(beside));
}

// The wall's corner is at (7, 6). The line to one monster just clips it, that to the other just passes.
TEST_F(SkillsInPlay, ACornerIsCover) {
    world.Of<Space>().AddWalls(DrawnCells({"#"}, 6, 6));
    Player& wizard = Enter(SkillType::Fireball, "1.WoodenStaff");
    Master(MasterySkillType::FireballMastery);
    Monster &hidden = Make({9, 7}), &seen = Make({9, 7});
    // Stunned for a minute, so that they stay on the spots they are given below.
    for (Monster* each : {&hidden, &seen}) each->ServerAddDebuff(DebuffType::Dazzle, 0, 60);
    // Seen from (5, 5), the line to (9, 7.1) is at height 6.05 when it passes x = 7, just inside
    // the wall's cell. The line to (9, 6.9) is at 5.95 there, just below it.
    hidden.Owner().SetPosition({9, 7.1f});
    seen.Owner().SetPosition({9, 6.9f});
    Ask([&](PlayerSkills& own) { own.CmdUseSkillOnTarget(0, hidden.ObjectId()); });
    EXPECT_EQ(wizard.CurrentMana(), wizard.MaxMana());
    EXPECT_FALSE(hidden.CanAttackEntity(&wizard)) << "for both of them";
    Ask([&](PlayerSkills& own) { own.CmdUseSkillOnTarget(0, seen.ObjectId()); });
    Pass(1);
    EXPECT_TRUE(Hurt(seen) && !Hurt(hidden)) << "nor does the burst get there";
}

TEST_F(SkillsInPlay, TakeTheNearestInRangeOrLeaveTheSelection) {
    Enter(SkillType::Slash, "1.ShortSword");
    Player& own = *screen->Copy<Player>(*hero);
    // 3 away, and the next one 7. Both are beyond the reach of 1.42, so the button must neither
    // select one nor attack the one that is selected.
    Make({8, 5});
    Monster& far = Make({12, 5});
    Press();
    EXPECT_FALSE(own.Target());
    own.ClientSetTarget(screen->Copy<Monster>(far));
    Press();
    EXPECT_TRUE(own.Target() == screen->Copy<Monster>(far) && !own.IsAttackingTarget());
    Monster& near = Make({6, 5});
    Press();
    EXPECT_TRUE(own.Target() == screen->Copy<Monster>(near) && own.IsAttackingTarget() && Hurt(near));
}

TEST_F(SkillsInPlay, AMasteredStormIsCastAtWhoeverIsSeen) {
    world.Of<Space>().AddWalls(DrawnCells({"#"}, 15, 5));
    Player& wizard = Enter(SkillType::Storm, "1.WoodenStaff");
    wizard.Owner().SetPosition({5, 5.5f});
    Monster &hidden = Make({17, 5}), &beside = Make({17, 7}), &unseen = Make({5, 45});
    // Tells whether a cast took place by the mana it cost. The mana is filled up first, so that an
    // earlier cast neither counts here nor prevents this one.
    const auto casts = [&](const Monster& at) {
        wizard.Get<PlayerMana>()->ServerReset();
        Ask([&](PlayerSkills& own) { own.CmdUseSkillOnTarget(0, at.ObjectId()); });
        return wizard.CurrentMana() < wizard.MaxMana();
    };
    // Now the wall's cell, from (15, 5) to (16, 6), lies right between it and the wizard at (5,
    // 5.5).
    hidden.Owner().SetPosition({17, 5.5f});
    // It is about 12 away, and without the mastery a storm reaches 6.
    EXPECT_FALSE(casts(beside)) << "too far without the mastery";
    Master(MasterySkillType::StormMastery);
    EXPECT_FALSE(casts(unseen));
    EXPECT_TRUE(casts(hidden));
    EXPECT_TRUE(Hurt(beside) && !Hurt(hidden)) << "a wall still saves whom it hides";
}

// The damage of a stunned ranger's arrow is lost, but ice is ice.
TEST_F(SkillsInPlay, AnIceArrowSlowsAlsoWhenItsRangerIsStunnedMeanwhile) {
    Player& ranger = Enter(SkillType::IceArrow, "1.ShortBow");
    Monster& target = Make({9, 5});
    Press();
    ranger.ServerAddDebuff(DebuffType::Dazzle, 0, 1);
    // Shorter than the stun of one second, so the ranger is still stunned when the arrow lands.
    Pass(0.6f);
    EXPECT_TRUE(!Hurt(target) && target.ContainsActiveDebuff(DebuffType::Slow));
}

// A party that fights many monsters sees each number at once, and that of the last blow when its monster is gone.
TEST_F(SkillsInPlay, EachCreatureShowsItsOwnNumbers) {
    Player& knight = Enter(SkillType::Slash, "1.ShortSword");
    std::vector<Monster*> monsters;
    // 41 and 59 add up to the 100 health, so the second blow kills. As the numbers differ, each
    // blow can be counted by its text.
    for (int i = 0; i < 10; ++i) monsters.push_back(&Make({6, 5 + static_cast<float>(i)}, 100));
    auto& texts = screen->world.Of<WorldView>().texts;
    texts.clear();
    for (Monster* each : monsters) {
        each->ServerDoDamage(&knight, FloatingValueType::Normal, 41);
        each->ServerDoDamage(&knight, FloatingValueType::Normal, 59);  // it dies
    }
    const auto shown = [&](const char* number) { return std::ranges::count(texts, number, &FloatingText::text); };
    Frames(2);
    EXPECT_EQ(shown("41"), 10);
    Frames(3);
    EXPECT_EQ(shown("59"), 10);
}

TEST_F(SkillsInPlay, ConsecratedGroundBurnsWhoStandsOnItForAWhile) {
    Player& paladin = Enter(SkillType::Consecration, "1.Mace");
    Monster &inside = Make({7, 5}), &outside = Make({11, 5});
    Press();
    Pass(0.5f);
    // Kept to compare with later, as a further loss shows that the ground goes on burning after
    // the first hit.
    const int once = inside.Hp();
    EXPECT_TRUE(Hurt(inside) && !Hurt(outside) && inside.ContainsActiveDebuff(DebuffType::Slow));
    Pass(2);
    EXPECT_LT(inside.Hp(), once);
    EXPECT_FALSE(paladin.ContainsActiveDebuff(DebuffType::Slow));
    Pass(2);
    // By now the ground is about 4.5 seconds old and has burnt out, so four more seconds must not
    // change the health.
    const int last = inside.Hp();
    Pass(4);
    EXPECT_EQ(inside.Hp(), last);
}

TEST_F(SkillsInPlay, ConsecratedGroundSparesWhoReachesASafeZoneOnIt) {
    // Both have to be open to fights between players, or the ground would not touch the rival at
    // all.
    Enter(SkillType::Consecration, "1.Mace")._pvpStatus = PvpStatus::On;
    Player& rival = Spawn("Rival", {7, 5}, nullptr, ClassType::Knight, 200);
    rival._pvpStatus = PvpStatus::On;
    Press();
    Pass(0.5f);
    ASSERT_TRUE(rival.ContainsActiveDebuff(DebuffType::Slow));
    // He stays on the same spot, so only the zone can keep the ground from slowing him again.
    rival.ServerEnterSafeZone();
    Pass(3);
    EXPECT_FALSE(rival.ContainsActiveDebuff(DebuffType::Slow));
}

TEST_F(SkillsInPlay, WhoIsChosenRightAfterAKillIsHealed) {
    Enter(SkillType::Healing, "1.ShortBow");
    Player& own = *screen->Copy<Player>(*hero);
    Monster& prey = Make({6, 5});
    Player& other = Spawn("Other", {5, 6}, nullptr, ClassType::Knight, 60);
    other.GetHealth()->SetCurrent(10);
    Ask([&](PlayerSkills&) { own.ClientAttack(); });
    ASSERT_TRUE(own.IsAttackingTarget());
    // Kills the prey while the client is still attacking it. If the client went on counting
    // whoever it selects next as its opponent, the healing would go to the caster and not to the
    // other player.
    prey.ServerDoDamage(hero, FloatingValueType::Normal, prey.Hp());
    Frames(3);
    own.ClientSetTarget(screen->Copy<Player>(other));
    Press();
    Pass(0.5f);
    EXPECT_GT(other.Hp(), 50);
}

TEST_F(SkillsInPlay, FriendsAreHealedAndEncouraged) {
    Player& paladin = Enter(SkillType::HealBanner, "1.Mace");
    Press();
    paladin.GetHealth()->SetCurrent(10);
    Pass(3);
    EXPECT_GT(paladin.Hp(), 10);

    Player& ranger = Enter(SkillType::Healing, "1.ShortBow");
    Make({6, 5});
    // The monster is the nearest to be found, and it stays selected while the ranger heals.
    screen->Copy<Player>(ranger)->ClientSetTarget(screen->Copy<Player>(ranger)->ClientFindTarget(5));
    ranger.GetHealth()->SetCurrent(10);
    Press();
    // Healing takes a moment to arrive, so right after the cast the health is still the same.
    EXPECT_EQ(ranger.Hp(), 10);
    Pass(0.5f);
    EXPECT_GT(ranger.Hp(), 50) << "not the monster that is selected";
    Player& foe = Spawn("Foe", {5, 6});
    // Lets the skill cool down before it is cast a second time.
    Pass(5);
    screen->Copy<Player>(ranger)->ClientSetTarget(screen->Copy<Player>(foe));
    // Marks the selected player as an opponent; selecting alone would leave him one who may be
    // healed.
    screen->Copy<Player>(ranger)->SetAttackTarget();
    ranger.GetHealth()->SetCurrent(10);
    Press();
    Pass(0.5f);
    EXPECT_GT(ranger.Hp(), 50) << "nor the player whom it fights";

    Player& knight = Enter(SkillType::RiseMorale, "1.ShortSword");
    // Taken before the mastery and the cast, so both count in the comparison below.
    const int health = knight.MaxHp(), mana = knight.MaxMana();
    Master(MasterySkillType::RiseMoraleProficiency);
    Press();
    EXPECT_GT(knight.MaxHp(), health * 1.3f);
    EXPECT_GT(knight.MaxMana(), mana);
}

// Whether he is tapped, has taunted the caster or stands behind a tree.
TEST_F(SkillsInPlay, ThatHelpAreNotForOpponents) {
    world.Of<Space>().AddWalls(DrawnCells({"#"}, 7, 5));
    Player& rival = Spawn("Rival", {6, 5}, nullptr, ClassType::Knight, 60);
    // First in plain sight, then behind the wall: the line from (5, 5) to (9, 5.5) enters the
    // wall's cell at a height of 5.25.
    for (const Vector2 place : {Vector2{6, 5}, Vector2{9, 5.5f}}) {
        rival.Owner().SetPosition(place);
        Player& ranger = Enter(SkillType::Healing, "1.ShortBow");
        for (Player* each : {&ranger, &rival}) {
            each->_pvpStatus = PvpStatus::On;
            each->GetHealth()->SetCurrent(10);
        }
        // A taunt makes the ranger's own client select the rival, which the assertion below checks
        // before the healing is cast.
        ranger.ServerTaunt(&rival, 1);
        Frames(2);
        ASSERT_EQ(screen->Copy<Player>(ranger)->Target(), screen->Copy<Player>(rival));
        Press();
        Pass(0.5f);
        EXPECT_GT(ranger.Hp(), 50);
        // With 10 health left, he would be above 50 if the healing had gone to him.
        EXPECT_LT(rival.Hp(), 50);

        Player& other = Enter(SkillType::PowerUp, "1.ShortBow");
        other._pvpStatus = PvpStatus::On;
        Frames(2);
        screen->Copy<Player>(other)->ClientSetTarget(screen->Copy<Player>(rival));
        Press();
        EXPECT_TRUE(other.ContainsActiveBuff(BuffType::PowerUp) && !rival.ContainsActiveBuff(BuffType::PowerUp));
    }
}

// It costs whoever has it his mana, so nobody gets it from a stranger.
TEST_F(SkillsInPlay, AManaShieldIsForFriendsAndOtherBuffsForAll) {
    Player& stranger = Spawn("Stranger", {6, 5}, nullptr, ClassType::Knight, 60);
    // Each call brings in a new caster, who may first form a party with the stranger. The command
    // names the stranger directly, so the client's own choice of a target plays no part.
    const auto gets = [&](SkillType type, const char* weapon, BuffType buff, bool joins) {
        Player& caster = Enter(type, weapon);
        if (joins) PartyService::Instance().FormParty(caster, stranger);
        Frames(2);
        Ask([&](PlayerSkills& own) { own.CmdUseSkillOnTarget(0, stranger.ObjectId()); });
        return stranger.ContainsActiveBuff(buff);
    };
    EXPECT_TRUE(gets(SkillType::PowerUp, "1.ShortBow", BuffType::PowerUp, false));
    // Has to come before the shield that is granted, whose buff would otherwise still be on the
    // stranger.
    EXPECT_FALSE(gets(SkillType::ManaShield, "1.WoodenStaff", BuffType::ManaShield, false));
    EXPECT_TRUE(gets(SkillType::ManaShield, "1.WoodenStaff", BuffType::ManaShield, true));
}

TEST_F(SkillsInPlay, HitHardFromHidingOnlyIfTheyBeganThere) {
    Player& ranger = Enter(SkillType::FocusShot, "1.ShortBow");
    Monster& target = Make({8, 5}, 10'000'000);
    // The two runs of 20 shots at 15 seconds each take about 600 seconds, so the target stays
    // stunned throughout.
    target.ServerAddDebuff(DebuffType::Dazzle, 0, 1000);
    const auto damage = [&](bool hides) {
        const int before = target.Hp();
        for (int i = 0; i < 20; ++i) {
            ranger.Get<PlayerMana>()->ServerReset();
            Ask([&](PlayerSkills& own) { own.CmdUseSkillOnTarget(0, target.ObjectId()); });
            // He hides only after the shot has been ordered. The damage must then be the same as
            // without hiding, except for chance, which the sum of twenty shots evens out.
            if (hides) ranger.ServerAddBuff(BuffType::Invisibility, 0, 6);
            Pass(15);
        }
        return static_cast<float>(before - target.Hp());
    };
    const float seen = damage(false);
    EXPECT_NEAR(damage(true) / seen, 1, 0.3f) << "of " << seen;
}

TEST_F(SkillsInPlay, ZealPassesOverWhomItsFirstBlowKills) {
    Player& paladin = Enter(SkillType::Zeal, "1.Mace");  // at this level it strikes one more
    paladin._stats.Set(StatType::Agility, 1'000'000);
    Monster& beside = Make({6, 5.5f}, 1'000'000'000);
    for (int i = 0; i < 12; ++i) {
        // Only the id is kept, because the monster has one health and its object is gone after the
        // first blow. The further strikes of the same cast then have to land on the one beside it.
        const int target = Make({6, 5}, 1).ObjectId(), before = beside.Hp();
        Ask([&](PlayerSkills& own) { own.CmdUseSkillOnTarget(0, target); });
        Pass(0.3f);
        EXPECT_FALSE(server.Find(target));
        EXPECT_LT(beside.Hp(), before);
        Pass(6);
    }
}

TEST_F(SkillsInPlay, ASpiderFightsBesideTheRangerUntilItIsSentAway) {
    Player& ranger = Enter(SkillType::SummonSpider, "1.ShortBow");
    Press();
    // The pointer is null as long as no spider is there, which is also how the test sees that it
    // has been sent away.
    Summon* spider = ranger.Get<PlayerSkills>()->RangerSummon();
    ASSERT_TRUE(spider);
    ASSERT_TRUE(screen->Copy<Player>(ranger)->Get<PlayerSkills>()->RangerSummon());
    EXPECT_EQ(screen->Copy<Summon>(*spider)->Get<Figure>()->Look().name, "Maerwyn's summon");
    Monster& prey = Make({9, 5}, 100);
    const int id = prey.ObjectId();
    Pass(2);
    // The ranger is told to attack a single time; the fight then has to go on by itself until the
    // prey is dead.
    ranger.ServerAttackTarget(&prey);  // once
    for (int i = 0; i < 60 && server.Find(id); ++i) Pass(1);
    EXPECT_FALSE(server.Find(id));
    EXPECT_GT(ranger.Experience().Experience(), 0);
    // The spider has to come along at once, since the warp takes its ranger 35 away.
    ranger.ServerInnerWarp({40, 5});
    EXPECT_LT(Distance(spider->Position(), {40, 5}), 1);
    Player& rival = Spawn("Rival", {41, 5});
    ranger._pvpStatus = PvpStatus::On;
    rival._pvpStatus = PvpStatus::On;
    Monster& next = Make({40, 6});
    EXPECT_TRUE(spider->CanAttackEntity(&rival) && spider->CanAttackEntity(&next));
    // Protects the ranger for nine seconds. Meanwhile his spider may not attack players either,
    // while monsters remain fair game.
    ranger._protectiveBubbleTime = NetworkTime::Time() + 9;
    EXPECT_TRUE(!spider->CanAttackEntity(&rival) && spider->CanAttackEntity(&next)) << "he could not strike back";
    ranger.ServerOffProtectiveBubble();
    rival.ServerAddTempTrials(600);
    // The spider strikes the blow, but the rival's trials must go to its ranger.
    rival.ServerDoDamage(spider, FloatingValueType::Normal, 10'000'000);
    Pass(1);
    EXPECT_EQ(ranger.TempTrials(), 600) << "its prey is his";
    // Compared with "at least" below, as mana may grow back during the frames that the button
    // takes.
    const int mana = ranger.CurrentMana();
    Press();
    EXPECT_FALSE(ranger.Get<PlayerSkills>()->RangerSummon());
    EXPECT_GE(ranger.CurrentMana(), mana) << "to send it away costs nothing";
    Pass(3);
    Press();
    spider = ranger.Get<PlayerSkills>()->RangerSummon();
    ASSERT_TRUE(spider);
    // Kills the ranger, with the new spider still at hand.
    ranger.ServerDoDamage(&next, FloatingValueType::Normal, 10'000'000);
    EXPECT_FALSE(spider->CanAttackEntity(&next)) << "it does not hunt for the dead";
}

TEST_F(SkillsInPlay, ASpiderTurnsToWhomTheRangerFights) {
    Player& ranger = Enter(SkillType::SummonSpider, "1.ShortBow");
    Press();
    Summon& spider = *ranger.Get<PlayerSkills>()->RangerSummon();
    Monster &first = Make({8.5f, 5}), &next = Make({5, 8.5f});
    // Keeps the first monster where it is, so that only the test moves it out of reach.
    first.ServerAddDebuff(DebuffType::Dazzle, 0, 100);
    Pass(2);  // the call has tired him
    ranger.ServerAttackTarget(&first);
    Pass(2);
    EXPECT_EQ(spider.State(), GameConstants::EntityStates::Combat);
    ranger.ServerAttackTarget(&next);
    Pass(1);
    EXPECT_EQ(spider.Target(), &first) << "as long as it reaches it";
    // Only when its own target is too far away does the spider take over the one that the ranger
    // has chosen meanwhile.
    first.Owner().SetPosition({10, 5});
    Pass(0.2f);
    EXPECT_EQ(spider.Target(), &next);
}

TEST_F(SkillsInPlay, ASpiderChasesWhatItsRangerDoesNotSee) {
    Player& ranger = Enter(SkillType::SummonSpider, "1.ShortBow");
    Press();
    Summon& spider = *ranger.Get<PlayerSkills>()->RangerSummon();
    Monster& prey = Make({9, 6});
    // The only wall is the cell from (6, 5) to (7, 6).
    world.Of<Space>().AddWalls(DrawnCells({".........", "......#..", "........."}, 0, 4));
    for (GameEntity* each : {static_cast<GameEntity*>(&spider), static_cast<GameEntity*>(&ranger)})
        each->Owner().SetPosition({5, 6});
    spider.ServerTryAttackTarget(&prey);
    // From (5, 6) the line to the prey runs along the upper edge of the wall and is free. From (5,
    // 5.5) it passes x = 6 at a height of 5.63 and is blocked, so now only the spider sees the
    // prey.
    ranger.Owner().SetPosition({5, 5.5f});
    ASSERT_FALSE(ranger.CanAttackEntity(&prey));
    Pass(0.4f);
    EXPECT_EQ(spider.Target(), &prey);
}

TEST_F(SkillsInPlay, ASpiderStrollsNowAndThenAlsoBesideWalls) {
    Player& ranger = Enter(SkillType::SummonSpider, "1.ShortBow");
    Press();
    Summon& spider = *ranger.Get<PlayerSkills>()->RangerSummon();
    // Counts how often the spider changes from resting to strolling, looking at each single frame.
    // One stroll therefore counts once, however long it lasts.
    const auto strolls = [&](int seconds) {
        int times = 0;
        for (int i = 0; i < seconds * 20; ++i) {
            const bool rested = spider.State() == GameConstants::EntityStates::Idle;
            Frames(1);
            times += rested && spider.State() == GameConstants::EntityStates::Summon::RandomMoving;
        }
        return times;
    };
    EXPECT_EQ(strolls(7), 0) << "it has only just come";
    // A pocket with walls on three sides, so that most directions are closed to the spider inside
    // it.
    world.Of<Space>().AddWalls(DrawnCells({"....", ".###", ".#..", ".###"}, 3, 4));
    spider.Owner().SetPosition({5.5f, 5.5f});
    // With at most 13 seconds from one stroll to the next, 140 seconds have room for at least ten.
    EXPECT_GE(strolls(140), 10) << "every 8 to 13 seconds";
}

TEST_F(SkillsInPlay, ASpiderAndAPetAreSeenOnlyWithTheirRanger) {
    Player& ranger = Enter(SkillType::SummonSpider, "1.ShortBow");
    ranger.Equipment().ServerEquip(EquipmentSlotType::Pet, Item("Devil"));
    Press();
    const Summon& spider = *ranger.Get<PlayerSkills>()->RangerSummon();
    Client& his = CharacterWorld::Enter("Rival", {6, 5}).second;
    // The pet is found among the drawn beings of the client, the spider by its copy there. Besides
    // returning whether the spider is seen, each call checks that the pet is seen or hidden
    // together with it.
    const auto visible = [&](Client& on) {
        const auto& beings = on.world.Of<WorldView>().beings;
        const auto pet = std::ranges::find(beings, "pets/Devil", [](const auto& being) { return being->look; });
        const bool seen = on.Copy<Summon>(spider)->Get<Figure>()->Look().visible > 0;
        EXPECT_EQ(pet != beings.end() && (*pet)->visible > 0, seen);
        return seen;
    };
    EXPECT_TRUE(visible(his));
    ranger.ServerAddBuff(BuffType::Invisibility, 0, 6);
    Frames(3);
    EXPECT_FALSE(visible(his)) << "it would betray him";
    EXPECT_TRUE(visible(*screen)) << "he himself still sees it";
    // Unlike hiding, death takes both from the ranger's own sight as well, until he respawns.
    ranger.ServerDoDamage(nullptr, FloatingValueType::Normal, 10'000'000);
    Frames(3);
    EXPECT_FALSE(visible(his));
    EXPECT_FALSE(visible(*screen));
    ranger.ServerRespawn();
    Frames(3);
    EXPECT_TRUE(visible(his) && visible(*screen));
}

TEST_F(SkillsInPlay, ASpiderSparesWhoReachesTheTownInTime) {
    Player& ranger = Enter(SkillType::SummonSpider, "1.ShortBow");
    Press();
    Summon& spider = *ranger.Get<PlayerSkills>()->RangerSummon();
    Player& rival = Spawn("Rival", {6, 5}, nullptr, ClassType::Knight, 60);
    ranger._pvpStatus = PvpStatus::On;
    rival._pvpStatus = PvpStatus::On;
    // Plays until the spider is in its fighting state, when the blow has begun but not yet landed.
    // After 200 frames without that it gives up and returns false.
    const auto lunges = [&] {
        spider.ServerTryAttackTarget(&rival);
        for (int i = 0; i < 200 && spider.State() != GameConstants::EntityStates::Combat; ++i) Frames(1);
        return spider.State() == GameConstants::EntityStates::Combat;
    };
    for (int i = 0; i < 10; ++i) {
        ASSERT_TRUE(lunges());
        // Set between the beginning of the blow and its landing, so the zone has to be asked for
        // again when the blow would hit.
        rival._inSafeZone = true;
        Pass(3);
        rival._inSafeZone = false;
    }
    EXPECT_EQ(rival.Hp(), rival.MaxHp());
    // The counterpart: the same attack without the zone does hurt him, so the ten rounds did not
    // pass merely because the spider is harmless.
    ASSERT_TRUE(lunges());
    Pass(20);
    EXPECT_LT(rival.Hp(), rival.MaxHp());
}

TEST_F(SkillsInPlay, AWizardVanishesAndAKnightIsThereAtOnce) {
    Player& wizard = Enter(SkillType::Teleport, "1.WoodenStaff");
    Monster& hunter = Make({8, 5});
    // The blow gives the monster a target, so that there is something to lose when the wizard
    // vanishes.
    hunter.ServerDoDamage(&wizard, FloatingValueType::Normal, 10);
    EXPECT_EQ(hunter.Target(), &wizard);
    Press();
    EXPECT_EQ(screen->Copy<Player>(wizard)->Get<Figure>()->Look().visible, 0.25f) << "a shadow, for himself alone";
    EXPECT_FALSE(wizard.CanBeAttacked());
    Pass(0.5f);
    EXPECT_FALSE(hunter.Target()) << "it has lost him";
    // Out of the way, so that it does not find the wizard again when he reappears.
    hunter.Owner().SetPosition({50, 50});
    wizard.ServerAddDebuff(DebuffType::Dazzle, 0, 1);  // whatever happens, it comes back
    Pass(3);
    EXPECT_EQ(wizard.State(), "IDLE");

    Player& knight = Enter(SkillType::Rush, "1.ShortSword");
    Monster &target = Make({11, 5}), &beside = Make({11, 6});
    Press();
    Pass(1);
    // The rush of 6 towards x = 11 ends about one step in front of the target.
    EXPECT_NEAR(knight.Position().x, 10, 0.7f);
    EXPECT_TRUE(Hurt(target) && beside.ContainsActiveDebuff(DebuffType::Dazzle));
}

TEST_F(SkillsInPlay, MasteriesAreBoughtFromTheFirstRankOn) {
    Player& knight = Enter(SkillType::Slash, "1.ShortSword", 31);
    PlayerMasterySkill& mastery = knight.MasterySkills();
    // Loading from an empty row gives the points of level 31. There are 30 of them, since 10 + 1
    // spent below leave 19.
    mastery.ServerLoad({}, {});
    // Plays no frames, so several purchases arrive together and are handled in the order in which
    // they were made.
    const auto buy = [&](MasterySkillType type, uint8_t points) {
        const World::Use there(screen->world);
        screen->Copy<Player>(knight)->MasterySkills().CmdLevelUpSkill(type, MasteryType::Bravery, points);
    };
    buy(MasterySkillType::SlashMastery, 1);
    buy(MasterySkillType::FireballMastery, 1);
    buy(MasterySkillType::SlashStrengthener, 21);
    Frames(3);
    EXPECT_TRUE(mastery._masterySkills.empty()) << "too early, another class's, more than there is of it";
    // Must come before the next line: these ten points open the mastery that was refused above as
    // too early.
    buy(MasterySkillType::SlashStrengthener, 10);
    buy(MasterySkillType::SlashMastery, 1);
    Frames(3);
    EXPECT_EQ(mastery._points, 19);
    EXPECT_EQ(mastery.Bonus(MasterySkillType::SlashStrengthener), 11);
    EXPECT_EQ(mastery.Bonus(MasterySkillType::SlashMastery), 15);
    CharacterSave save;
    mastery.ServerSave(save);
    Player& later = Spawn("Later", {}, nullptr, ClassType::Knight, 31);
    // The points left and the masteries both have to survive being saved and loaded by another
    // player.
    later.MasterySkills().ServerLoad(save.Row, {});
    EXPECT_EQ(later.MasterySkills()._points, 19);
    EXPECT_EQ(later.MasterySkills().Bonus(MasterySkillType::SlashMastery), 15);
}

// From the first level to the last in a line; what costs more than a rounding is the same in all.
TEST_F(SkillsInPlay, GrowByTheirLevels) {
    const Player& hero = Enter(SkillType::Slash, "1.ShortSword");
    struct Case {
        // asks is the level that a character needs. In the cases above the first level the price
        // is 12 * asks * asks, so 8 gives 768 and 14 gives 2352.
        SkillType type;
        int level, damage, mana, asks, price;
        float power, range;
    };
    for (const Case& each :
        {Case{SkillType::Slash, 1, 8, 5, 2, 150, 0.2f, 1.42f}, {SkillType::Slash, 2, 10, 6, 8, 768, 0.242f, 1.42f},
            {SkillType::Slash, 20, 60, 15, 116, 161'472, 1, 1.42f}, {SkillType::Fireball, 3, 11, 6, 14, 2352, 0, 6},
            {SkillType::TripleShot, 20, 58, 25, 116, 161'472, 0.65f, 5},
            {SkillType::PoisonArrow, 10, 0, 31, 96, 110'592, 0.35f, 5},
            {SkillType::Inferno, 20, 125, 171, 156, 292'032, 0, 1.42f},
            {SkillType::ManaShield, 7, 0, 70, 56, 37'632, 0, 6}, {SkillType::Rush, 10, 0, 50, 74, 65'712, 1.16f, 7},
            {SkillType::Storm, 20, 150, 200, 164, 322'752, 0, 6}}) {
        const ScriptableSkill& skill = *ScriptableSkill::Find(each.type);
        EXPECT_EQ(std::tuple(skill.GetDamage(each.level), skill.GetManaCost(hero, each.level),
                      skill.GetLevelRequirement(each.level), skill.GetLearnOrUpgradeCost(each.level)),
            std::tuple(each.damage, each.mana, each.asks, each.price))
            << skill.Name << each.level;
        // Slash grows from 0.2 to 1 in 19 equal steps, so its second level has 0.2 + 0.8 / 19 =
        // 0.2421. The table rounds this to 0.242, hence the tolerance.
        EXPECT_NEAR(skill.GetSkillBonusPower(each.level), each.power, 0.001f) << skill.Name;
        EXPECT_FLOAT_EQ(skill.GetRange(hero), each.range) << skill.Name;
        EXPECT_FLOAT_EQ(skill.GetCooldown(hero), hero.CalculateAttackCooldown() * 0.85f * skill.Cooldown);
    }
    const auto says = [&](SkillType type, int level) { return ScriptableSkill::Find(type)->SkillInfo(hero, level); };
    EXPECT_THAT(says(SkillType::WarCry, 2),
        HasSubstr("+28% Defense for 4 Seconds\n9% Reduce target's Damage for 5 Seconds\n5.3 Range\nTaunt target"));
    EXPECT_THAT(says(SkillType::WarCry, 6), HasSubstr("+80% Defense for 5 Seconds"));
    EXPECT_THAT(says(SkillType::SummonSpider, 20),
        HasSubstr("175 Min damage\n180 Max damage\n3993 Attack rate\n4000 Max hp\n109 Defense\n249 Defense rate"));
    EXPECT_THAT(says(SkillType::Forcewave, 20), HasSubstr("30% Chance to Stun target for 3-3.5 Seconds"));
    // The amount and the cooldown depend on the hero, so only their place in the text is checked.
    EXPECT_THAT(
        says(SkillType::Healing, 1), MatchesRegex("[0-9]+ Healing\n20 Mana cost\n.* Seconds Cooldown\n8 Range"));
    // The text for the next level leaves out what stays the same.
    EXPECT_EQ(Skills::Inferno.NextLevelSkillInfo(hero, 3).find("Radius"), std::string::npos) << "it does not change";
    EXPECT_EQ(Skills::Rush.BonusLine(), "");
    EXPECT_EQ(Skills::Slash.BonusLine(), "<b><color=orange>Bonus: strength / 30</color></b>");
    EXPECT_EQ(Skills::ManaShield.GetStatModifier(), "[Skill level] + 19 + agility/25 + intelligence/100");
    EXPECT_EQ(Skills::SummonSpider.GetName(hero), "Spider");
}

namespace {
// Gives each class a weapon that its skills accept; paladins get theirs from the default.
const char* WeaponFor(const ScriptableSkill& skill) {
    switch (skill.ClassType) {
    case ClassType::Knight: return "1.ShortSword";
    case ClassType::Ranger: return "1.ShortBow";
    case ClassType::Wizard: return "1.WoodenStaff";
    default: return "1.Mace";
    }
}
}

// Every skill works, and whoever leaves, dies or is stunned in the middle of it leaves nothing behind.
TEST_F(SkillsInPlay, LeaveNothingBehindWhoeverGoes) {
    // Destroyed objects may still be in the list for a while, so they are left out of the count.
    const auto things = [&] {
        return std::ranges::count_if(world.Objects(), [](const auto& each) { return each && !each->IsDestroyed(); });
    };
    for (const ScriptableSkill* skill : ScriptableSkill::All())
        for (const bool staff : {false, true}) {
            // Paladins can cast with a mace or a staff and are tested with both, the other classes
            // once.
            if (staff && skill->ClassType != ClassType::Paladin) continue;
            SCOPED_TRACE(fmt::format("{} {}", NameOf(skill->SkillType), staff));
            // Counted before the monsters and the caster exist, so all of them have to be gone
            // again at the end of the round.
            const auto before = things();
            Monster &target = Make({6.2f, 5}), &beside = Make({6.2f, 5.8f});
            Player& caster = Enter(skill->SkillType, staff ? "1.WoodenStaff" : WeaponFor(*skill), 100,
                skill->RequiresShield ? "1.BarrelLid" : nullptr);
            // With all masteries of the class, the additional effects take part too and have to
            // end like the others.
            for (const auto& each : MasterySkillTreeData::GetMasterySkillTypeMap(skill->ClassType))
                for (const MasterySkillType type : each.masteries) Master(type);
            caster.Get<PlayerMana>()->ServerReset();
            const int mana = caster.CurrentMana();
            Press();
            EXPECT_LT(caster.CurrentMana(), mana);
            // The number of the skill decides what happens to its caster in the middle of the
            // cast: he dies with remainder 0, is stunned with 1, and otherwise just leaves.
            switch (static_cast<int>(skill->SkillType) % 3) {
            case 0: caster.ServerDoDamage(&target, FloatingValueType::Normal, 10'000'000); break;
            case 1: caster.ServerAddDebuff(DebuffType::Dazzle, 0, 1); break;
            default: break;
            }
            Pass(0.1f);
            caster.DropActions();  // as leaving does
            server.Despawn(caster.Owner());
            caster.Owner().Destroy();
            // The newcomer's link is the last one. It is cut first, and his client goes only after
            // the frames that deal with it.
            server.Disconnect(Last());
            Frames(2);
            clients.pop_back();
            // Time for buffs, burning ground and banners to run out by themselves; Devotion needs
            // longer than the rest.
            Pass(skill->SkillType == SkillType::Devotion ? 22 : 12);
            for (const Monster* each : {&target, &beside}) {
                EXPECT_TRUE(each->GetBuffs()->Current.empty() && each->GetBuffs()->Debuffs.empty() &&
                            each->GetBuffs()->DotTypes.empty());
                EXPECT_FALSE(each->ServerIsInOtherBanner(skill->SkillType, ""));
            }
            for (Monster* each : {&target, &beside}) {
                server.Despawn(each->Owner());
                each->Owner().Destroy();
            }
            Pass(0.2f);
            EXPECT_EQ(things(), before);
        }
}

TEST_F(SkillsInPlay, ForgedCastsChangeNothing) {
    Player& knight = Enter(SkillType::CuttingSlash, "1.ShortSword");
    PlayerSkills& skills = *knight.Get<PlayerSkills>();
    Monster &near = Make({6, 5}, 1'000'000), &far = Make({12, 5});
    Player& peaceful = Spawn("Peaceful", {5, 6});
    Frames(2);
    const auto nothing = [] {};
    // Runs before, which sets up the obstacle, then sends the skill with and without a target, and
    // at last after, which removes the obstacle again. Every trace of a cast is checked: mana,
    // damage to either monster and the short pause.
    const auto none = [&](int id, uint8_t slot, const std::function<void()>& before, const std::function<void()>& after,
                          const char* why) {
        before();
        // Read only now, because before may have changed the mana itself.
        const int mana = knight.CurrentMana(), health = near.Hp();
        Ask([&](PlayerSkills& own) {
            own.CmdUseSkillOnTarget(slot, id);
            own.CmdUseSkill(slot);
        });
        EXPECT_EQ(knight.CurrentMana(), mana) << why;
        EXPECT_GE(near.Hp(), health) << why;  // it may have given up, and be whole again
        EXPECT_FALSE(Hurt(far)) << why;
        // A cast would make even this empty place unusable for a moment.
        EXPECT_TRUE(skills._equipedSkills.Find(4)->CanUse()) << why;
        after();
    };
    none(near.ObjectId(), 1, nothing, nothing, "an empty place of the bar");
    none(near.ObjectId(), 200, nothing, nothing, "no place of the bar");
    none(far.ObjectId(), 0, nothing, nothing, "out of reach");
    none(peaceful.ObjectId(), 0, nothing, nothing, "friendly");
    none(knight.ObjectId(), 0, nothing, nothing, "itself");
    none(99999, 0, nothing, nothing, "nobody");
    none(
        near.ObjectId(), 0, [&] { knight.Get<PlayerMana>()->SetCurrent(1); },
        [&] { knight.Get<PlayerMana>()->ServerReset(); }, "no mana");
    none(
        near.ObjectId(), 0, [&] { knight.Equipment().ServerEquip(EquipmentSlotType::Weapon, Item("1.ShortBow")); },
        [&] { knight.Equipment().ServerEquip(EquipmentSlotType::Weapon, Item("1.ShortSword")); }, "the wrong weapon");
    none(
        near.ObjectId(), 0, [&] { knight.ServerEnterSafeZone(); }, [&] { knight.ServerExitSafeZone(); },
        "in a safe zone");
    // Waits out the stun, so that the next case does not fail for the same reason.
    none(
        near.ObjectId(), 0, [&] { knight.ServerAddDebuff(DebuffType::Dazzle, 0, 1); }, [&] { Pass(2.5f); }, "stunned");
    Ask([&](PlayerSkills& own) { own.CmdAssignSkill(SkillType::MightySlash, 1); });
    none(near.ObjectId(), 1, nothing, nothing, "not learned");
    Ask([&](PlayerSkills& own) { own.CmdUseSkillOnTarget(0, near.ObjectId()); });
    EXPECT_TRUE(Hurt(near)) << "an honest one works";
    // Long enough for the pause that all places share, but not for the skill's own cooldown, which
    // is the obstacle in the next case.
    Pass(2);
    none(
        near.ObjectId(), 0, nothing, [&] { Pass(10); }, "cooling down");
    // Has to be the last case, as the knight is not brought back to life.
    none(
        near.ObjectId(), 0, [&] { knight.ServerDoDamage(&near, FloatingValueType::Normal, 10'000'000); }, nothing,
        "dead");
}

TEST_F(SkillsInPlay, ThatSpreadFindMore) {
    const auto hurt = [&](std::initializer_list<const Monster*> all) {
        return std::ranges::count_if(all, [](const Monster* each) { return Hurt(*each); });
    };
    const auto master = [&](MasterySkillType type) {
        Master(type);
        hero->Get<PlayerMana>()->ServerReset();
    };
    Enter(SkillType::LightningBolt, "1.WoodenStaff");
    Monster &one = Make({9, 5}), &two = Make({11, 5}), &three = Make({13, 5});
    for (Monster* each : {&one, &two, &three}) each->ServerAddDebuff(DebuffType::Slow, 100, 60);
    Press();
    Pass(2);
    EXPECT_EQ(hurt({&one, &two, &three}), 1) << "a bolt strikes one";
    master(MasterySkillType::LightningBoltMastery);
    // The leap depends on chance, so it gets up to ten casts. Damage adds up over the rounds,
    // since hurt only asks who is below full health.
    for (int i = 0; i < 10 && hurt({&one, &two, &three}) < 3; ++i) {
        Pass(9);
        Press();
        Pass(2);
    }
    EXPECT_EQ(hurt({&one, &two, &three}), 3) << "and leaps on";

    // Heals the three and puts them close together: one at (9, 5), two at (10, 5) and three at (9,
    // 6), as each comparison adds 1 where it is true.
    const auto again = [&] {
        for (Monster* each : {&one, &two, &three}) {
            each->GetHealth()->ServerReset();
            each->Owner().SetPosition({9.0f + (each == &two), 5.0f + (each == &three)});
        }
    };
    Enter(SkillType::IceShard, "1.WoodenStaff");
    again();
    master(MasterySkillType::IceShardMastery);
    for (int i = 0; i < 10 && hurt({&one, &two, &three}) < 3; ++i) {
        Pass(6);
        Press();
        Pass(1);
    }
    EXPECT_EQ(hurt({&one, &two, &three}), 3) << "it splits";

    Player& ranger = Enter(SkillType::TripleShot, "1.ShortBow");
    // Everybody is whole again, so the three wounds below all come from this one cast, without any
    // mastery.
    again();
    Press();
    Pass(2);
    EXPECT_EQ(hurt({&one, &two, &three}), 3) << "an arrow for each";
    EXPECT_GT(ranger.CurrentMana(), 0);
}

TEST_F(SkillsInPlay, ThatTauntOrRush) {
    Player& knight = Enter(SkillType::WarCry, "1.ShortSword");
    Monster& monster = Make({8, 5});
    // Would protect the knight for 15 seconds, but his own cast has to end it at once.
    knight._protectiveBubbleTime = NetworkTime::Time() + 15;
    Press();
    EXPECT_TRUE(knight.CanBeAttacked()) << "who weakens others can be struck";
    EXPECT_TRUE(
        monster.ContainsActiveDebuff(DebuffType::Taunt) && monster.ContainsActiveDebuff(DebuffType::DamageReduction));
    EXPECT_EQ(monster.Target(), &knight);
    EXPECT_TRUE(knight.ContainsActiveBuff(BuffType::TauntDefense));

    // A wall from x = 22 to 23 and three cells high, with the paladin and his target on either
    // side at the height of its middle.
    world.Of<Space>().AddWalls(DrawnCells({".....", "..#..", "..#..", "..#..", "....."}, 20, 20));
    Player& paladin = Enter(SkillType::PaladinRush, "1.Mace");
    paladin.Owner().SetPosition({21, 22.5f});
    Monster& behind = Make({24, 22.5f});
    Ask([&](PlayerSkills& own) { own.CmdUseSkillOnTarget(0, behind.ObjectId()); });
    Pass(1);
    EXPECT_LT(paladin.Position().x, 22) << "not through the wall";
    EXPECT_FALSE(Hurt(behind));
}

TEST_F(SkillsInPlay, ABannerGivesWhileOneStandsByIt) {
    Enter(SkillType::Innovation, "1.Mace");
    Press();  // the banner of a stranger, on the same place, must not keep the paladin's own from working
    Pass(0.5f);
    Player& paladin = Enter(SkillType::Innovation, "1.Mace");
    // Measured with the stranger's banner already standing there, so the rise below comes from the
    // paladin's own.
    const float before = paladin.CriticalDamageRate();
    Press();
    Pass(0.5f);
    EXPECT_GT(paladin.CriticalDamageRate(), before);
    // 15 away from the banner. The buff lingers after that: it is still there after one second and
    // gone after four and a half.
    paladin.Owner().SetPosition({20, 5});
    Pass(1);
    EXPECT_TRUE(paladin.ContainsActiveBuff(BuffType::Innovation));
    Pass(3.5f);
    EXPECT_FALSE(paladin.ContainsActiveBuff(BuffType::Innovation));
}

TEST_F(SkillsInPlay, AFlameBurnsAsLongAsItIsDrawn) {
    Enter(SkillType::SacredFlame, "1.Mace");
    Press();
    int ticks = 0;
    // Press has already played three frames that are not counted here. Without a flame the count
    // stays 0 and the check below fails.
    for (; world.Find<CirclingMissile>(); ++ticks) Frames(1);
    EXPECT_NEAR(static_cast<float>(ticks) * TickLength, 4.9f, 0.15f);
}

TEST_F(SkillsInPlay, ANewBannerTakesOverFromTheLast) {
    Player& paladin = Enter(SkillType::Innovation, "1.Mace");
    Press();
    Pass(8);
    // Ends the cooldown, so that a second banner can be set up while the first still stands.
    paladin.Get<PlayerSkills>()->ServerRecover(SkillType::Innovation, 0);
    Frames(2);
    Press();
    Pass(8);
    // The casts are 8 seconds apart, so the first is 16 seconds old now and lasted about 10. When
    // it ended, it must not have taken the buff of the second with it.
    EXPECT_TRUE(paladin.ContainsActiveBuff(BuffType::Innovation)) << "the first one has ended 6 seconds ago";
}

TEST_F(SkillsInPlay, ABannerWaitsForItsPaladinAndEndsWithHim) {
    Player& paladin = Enter(SkillType::Devotion, "1.Mace");
    // Out of reach at first, so that the banner meets it only after the paladin has been stunned.
    Monster& monster = Make({20, 5});
    Press();
    paladin.ServerAddDebuff(DebuffType::Dazzle, 0, 1);
    monster.Owner().SetPosition({7, 5});
    Pass(0.5f);
    EXPECT_FALSE(monster.ContainsActiveDebuff(DebuffType::DefenseReduction)) << "he is stunned";
    // The stun of one second is over by now, and the same banner starts to work without a new
    // cast.
    Pass(3);
    EXPECT_TRUE(monster.ContainsActiveDebuff(DebuffType::DefenseReduction));
    ASSERT_TRUE(world.Find<ServerBanner>());
    // The banner must not outlast its paladin, although its own time is not up yet.
    server.Despawn(paladin.Owner());
    paladin.Owner().Destroy();
    Frames(2);
    EXPECT_FALSE(world.Find<ServerBanner>());
}

TEST_F(SkillsInPlay, SayWhatIsMissing) {
    Player& wizard = Enter(SkillType::IceNova, "1.ShortSword");
    const auto last = [&] { return screen->world.Of<GameMessageUIController>().last.text; };
    Press();
    EXPECT_EQ(last(), "Ice Nova requires a Staff");
    wizard.Equipment().ServerEquip(EquipmentSlotType::Weapon, Item("1.WoodenStaff"));
    wizard.Get<PlayerMana>()->SetCurrent(2);
    // Brings the change to the client before its button is pressed.
    Frames(2);
    Press();
    EXPECT_EQ(last(), "Not enough mana");
    wizard.Get<PlayerMana>()->ServerReset();
    Frames(2);
    // The first press casts, and the second meets the cooldown that it has started.
    Press();
    Press();
    EXPECT_EQ(last(), "Ice Nova is not ready yet");
}
