#include "entities/Monster.h"
#include "entities/Summon.h"
#include "foundation/StableHash.h"
#include "items/GameItemFactory.h"
#include "skills/PlayerExperience.h"
#include "skills/PlayerMasterySkill.h"
#include "skills/PlayerSkills.h"
#include "skills/Skills.h"
#include "support/Characters.h"
#include "view/Figure.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
struct SkillsInPlay : Test, CharacterWorld {
    SkillsInPlay() : use(world) {}

    // Comes into the world with a weapon, learns one skill and has it on the first button.
    Player& Enter(SkillType type, const char* weapon, int level = 60) {
        const ScriptableSkill& skill = *ScriptableSkill::Find(type);
        auto [player, client] = CharacterWorld::Enter("Maerwyn", {5, 5}, skill.ClassType, level);
        player.Equipment().ServerEquip(EquipmentSlotType::Weapon, GameItemFactory::CreateStartingWeapon(ScriptableItem::GetItem<EquipmentItem>(GetScriptedStableHashCode(weapon))));
        player.Get<PlayerSkills>()->ServerLoad({}, {});
        player.ServerAddCoins(1'000'000);
        player._stats.Set(StatType::Intelligence, 500);
        player.Get<PlayerMana>()->ServerReset();
        hero = &player, screen = &client;
        Frames(2);
        Ask([&](PlayerSkills& own) { own.CmdLearnSkill(type); });
        Ask([&](PlayerSkills& own) { own.CmdAssignSkill(type, 0); });
        return player;
    }
    void Ask(const std::function<void(PlayerSkills&)>& ask) {
        {
            const World::Use there(screen->world);
            ask(*screen->Copy<Player>(*hero)->Get<PlayerSkills>());
        }
        Frames(3);
    }
    void Press() { Ask([](PlayerSkills& own) { own.ClientUseSkill(0); }); }
    void Master(MasterySkillType type, uint8_t points = 20) { hero->MasterySkills()._masterySkills.Set(type, points); }
    Monster& Make(Vector2 place, int health = 100'000) {
        Object& made = Templates::Create(world, "Monster/SulkingMushroom", place);
        Monster& monster = *made.Get<Monster>();
        monster.ServerSetup(place, {1, health, 0, 0, 0, 0, 0, 1}, false);
        server.Spawn(made);
        Frames(2);
        return monster;
    }
    void Pass(float seconds) { Frames(static_cast<int>(seconds / TickLength)); }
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
    Ask([](PlayerSkills& own) { own.CmdLearnSkill(SkillType::Fireball), own.CmdLearnSkill(SkillType::Slash), own.CmdUpgradeSkill(SkillType::Slash), own.CmdAssignSkill(SkillType::Fireball, 1); });
    EXPECT_EQ(skills._skills.size(), 1u) << "the fireball is a wizard's";
    EXPECT_EQ(skills.Learned(SkillType::Slash)->level, 2);
    EXPECT_EQ(knight.Coins(), 1'000'000 - 150 - 768);

    Press();
    EXPECT_EQ(knight.CurrentMana(), knight.MaxMana()) << "there is nobody to strike";
    Monster &near = Make({6, 5}), &far = Make({10, 5});
    Press();
    EXPECT_TRUE(Hurt(near) && !Hurt(far));
    EXPECT_EQ(knight.CurrentMana(), knight.MaxMana() - 6);
    const int left = near.Hp();
    Press();
    EXPECT_EQ(knight.CurrentMana(), knight.MaxMana() - 6) << "it rests";
    EXPECT_FALSE(skills._equipedSkills.Find(4)->CanUse()) << "and so do the others, for a moment";
    Pass(5);
    Press();
    EXPECT_LT(near.Hp(), left);

    DbCharacter row;
    CharacterSave save;
    knight.Get<PlayerSkills>()->ServerSave(save);
    row.ClassType = ClassType::Knight, row.SkillsData = save.Row.SkillsData, row.EquipedSkillsData = save.Row.EquipedSkillsData;
    Player& later = Spawn("Later", {});
    later.Get<PlayerSkills>()->ServerLoad(row, {});
    EXPECT_EQ(later.Get<PlayerSkills>()->Learned(SkillType::Slash)->level, 2);
    EXPECT_FALSE(later.Get<PlayerSkills>()->_equipedSkills.Find(0)->CanUse());
}

TEST_F(SkillsInPlay, AMightySlashHitsAllInFrontAndWithTheMasteryAllAround) {
    Enter(SkillType::MightySlash, "1.ShortSword");
    Monster &front = Make({6, 5}), &beside = Make({6, 6}), &behind = Make({3.5f, 5});
    Press();
    EXPECT_TRUE(Hurt(front) && Hurt(beside) && !Hurt(behind));
    Master(MasterySkillType::MightySlashMastery);       // three times in four
    for (int i = 0; i < 20 && !Hurt(behind); ++i) Pass(6), Press();
    EXPECT_TRUE(behind.ContainsActiveDebuff(DebuffType::Slow));
}

TEST_F(SkillsInPlay, AnArrowPiercesAllInItsWay) {
    Enter(SkillType::Penetration, "1.ShortBow");
    Monster &first = Make({7, 5}), &second = Make({9, 5}), &aside = Make({9, 7}), &beyond = Make({12, 5});
    Press();
    EXPECT_TRUE(std::ranges::any_of(screen->world.Of<WorldView>().effects, [](const Effect& each) { return each.look == "projectiles:IceArrow"; }));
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
    Monster& chased = Make(target.Position() + Vector2{0, 0.6f});        // the target has come
    Press();
    Pass(1);
    EXPECT_TRUE(Hurt(chased) && !Hurt(beside));
}

TEST_F(SkillsInPlay, ConsecratedGroundBurnsWhoStandsOnItForAWhile) {
    Player& paladin = Enter(SkillType::Consecration, "1.Mace");
    Monster &inside = Make({7, 5}), &outside = Make({11, 5});
    Press();
    Pass(0.5f);
    const int once = inside.Hp();
    EXPECT_TRUE(Hurt(inside) && !Hurt(outside) && inside.ContainsActiveDebuff(DebuffType::Slow));
    Pass(2);
    EXPECT_LT(inside.Hp(), once);
    EXPECT_FALSE(paladin.ContainsActiveDebuff(DebuffType::Slow));
    Pass(2);
    const int last = inside.Hp();
    Pass(4);
    EXPECT_EQ(inside.Hp(), last);
}

TEST_F(SkillsInPlay, FriendsAreHealedAndEncouraged) {
    Player& paladin = Enter(SkillType::HealBanner, "1.Mace");
    Press();
    paladin.GetHealth()->SetCurrent(10);
    Pass(3);
    EXPECT_GT(paladin.Hp(), 10);

    Player& ranger = Enter(SkillType::Healing, "1.ShortBow");
    Make({6, 5});
    screen->Copy<Player>(ranger)->ClientSetTarget(screen->Copy<Player>(ranger)->ClientFindTarget(5));
    ranger.GetHealth()->SetCurrent(10);
    Press();
    EXPECT_EQ(ranger.Hp(), 10);
    Pass(0.5f);
    EXPECT_GT(ranger.Hp(), 50) << "not the monster that is selected";

    Player& knight = Enter(SkillType::RiseMorale, "1.ShortSword");
    const int health = knight.MaxHp(), mana = knight.MaxMana();
    Master(MasterySkillType::RiseMoraleProficiency);
    Press();
    EXPECT_GT(knight.MaxHp(), health * 1.3f);
    EXPECT_GT(knight.MaxMana(), mana);
}

TEST_F(SkillsInPlay, ASpiderFightsBesideTheRangerUntilItIsSentAway) {
    Player& ranger = Enter(SkillType::SummonSpider, "1.ShortBow");
    Press();
    Summon* spider = ranger.Get<PlayerSkills>()->RangerSummon();
    ASSERT_TRUE(spider);
    ASSERT_TRUE(screen->Copy<Player>(ranger)->Get<PlayerSkills>()->RangerSummon());
    EXPECT_EQ(screen->Copy<Summon>(*spider)->Get<Figure>()->Look().name, "Maerwyn's summon");
    Monster& prey = Make({9, 5}, 100);
    const int id = prey.ObjectId();
    Pass(2);
    ranger.ServerAttackTarget(&prey);                   // once
    for (int i = 0; i < 60 && server.Find(id); ++i) Pass(1);
    EXPECT_FALSE(server.Find(id));
    EXPECT_GT(ranger.Experience().Experience(), 0);
    ranger.ServerInnerWarp({40, 5});
    EXPECT_LT(Distance(spider->Position(), {40, 5}), 1);
    const int mana = ranger.CurrentMana();
    Press();
    EXPECT_FALSE(ranger.Get<PlayerSkills>()->RangerSummon());
    EXPECT_GE(ranger.CurrentMana(), mana) << "to send it away costs nothing";
}

TEST_F(SkillsInPlay, AWizardVanishesAndAKnightIsThereAtOnce) {
    Player& wizard = Enter(SkillType::Teleport, "1.WoodenStaff");
    Press();
    EXPECT_EQ(screen->Copy<Player>(wizard)->Get<Figure>()->Look().visible, 0);
    wizard.ServerAddDebuff(DebuffType::Dazzle, 0, 1);   // whatever happens, it comes back
    Pass(3);
    EXPECT_EQ(wizard.State(), "IDLE");

    Player& knight = Enter(SkillType::Rush, "1.ShortSword");
    Monster &target = Make({11, 5}), &beside = Make({11, 6});
    Press();
    Pass(1);
    EXPECT_NEAR(knight.Position().x, 10, 0.7f);
    EXPECT_TRUE(Hurt(target) && beside.ContainsActiveDebuff(DebuffType::Dazzle));
}

TEST_F(SkillsInPlay, MasteriesAreBoughtFromTheFirstRankOn) {
    Player& knight = Enter(SkillType::Slash, "1.ShortSword", 31);
    PlayerMasterySkill& mastery = knight.MasterySkills();
    mastery.ServerLoad({}, {});
    const auto buy = [&](MasterySkillType type, uint8_t points) {
        const World::Use there(screen->world);
        screen->Copy<Player>(knight)->MasterySkills().CmdLevelUpSkill(type, MasteryType::Bravery, points);
    };
    buy(MasterySkillType::SlashMastery, 1), buy(MasterySkillType::FireballMastery, 1), buy(MasterySkillType::SlashStrengthener, 21);
    Frames(3);
    EXPECT_TRUE(mastery._masterySkills.empty()) << "too early, another class's, more than there is of it";
    buy(MasterySkillType::SlashStrengthener, 10), buy(MasterySkillType::SlashMastery, 1);
    Frames(3);
    EXPECT_EQ(mastery._points, 19);
    EXPECT_EQ(mastery.Bonus(MasterySkillType::SlashStrengthener), 11);
    EXPECT_EQ(mastery.Bonus(MasterySkillType::SlashMastery), 15);
    CharacterSave save;
    mastery.ServerSave(save);
    Player& later = Spawn("Later", {}, nullptr, ClassType::Knight, 31);
    later.MasterySkills().ServerLoad(save.Row, {});
    EXPECT_EQ(later.MasterySkills()._points, 19);
    EXPECT_EQ(later.MasterySkills().Bonus(MasterySkillType::SlashMastery), 15);
}
