/*
 * Plays the first fights of new characters on a server world with joined clients and holds loot,
 * levels, fight length, wounds and shared experience to set bounds. Most tests begin a hero, let a
 * monster appear beside it and step the world with Frames until the monster is gone or a step
 * limit runs out. Ask sends attacks through the client's own copy, while positions and health are
 * set straight on the server's objects. Frames run between a request and the look at its result,
 * so copies and bags have time to arrive.
 */
#include "entities/Monster.h"
#include "entities/MonsterKinds.h"
#include "growth/PlayerExperience.h"
#include "items/drops/Loot.h"
#include "lobby/StartingCharacter.h"
#include "support/Characters.h"
#include "view/WorldView.h"
#include <gmock/gmock.h>

using namespace testing;

// A piece of the road from the first weapon on. bench/run evening walks all of it, in the window.
namespace {
struct Evening : Test, CharacterWorld {
    // As the lobby makes it, with its client.
    std::pair<Player&, Client&> Begin(const std::string& name, ClassType type, Vector2 place, int level = 1) {
        Client& client = Join();
        DbCharacter row = StartingCharacter({.name = name, .classType = type, .skin = {}}, 1);
        row.X = place.x;
        row.Y = place.y;
        row.Level = level;
        Player& player = Load(row, &Last());
        // Ask dereferences the client's copy of the hero, so that copy has to be there before
        // Begin returns.
        Frames(3);
        return {player, client};
    }
    Monster& Mushroom(Vector2 place, int level = 1) { return Appears("SulkingMushroom", place, level); }
    Monster& Appears(std::string_view kind, Vector2 place, int level) {
        Object& made = Templates::Create(world, fmt::format("Monster/{}", kind), place);
        // The level picks the stats entry: level 3 reads ScriptableMonsters/Normal/3, which must
        // exist. Setup comes before Spawn, so the monster enters the world with its stats.
        made.Get<Monster>()->ServerSetup(
            place, MonsterKinds::FindStats(fmt::format("ScriptableMonsters/Normal/{}", level))->Model(), false);
        server.Spawn(made);
        return *made.Get<Monster>();
    }
    // What the client's own character asks for, in its world.
    template <class Act> void Ask(Client& client, const Player& who, Act&& act) {
        const World::Use own(client.world);
        act(*client.Copy<Player>(who));
    }
    std::vector<Loot*> Bags() {
        std::vector<Loot*> all;
        for (const auto& [id, object] : server.Spawned())
            if (auto* bag = object->Get<Loot>()) all.push_back(bag);
        return all;
    }
    World::Use use{world};
};
}

TEST_F(Evening, FightsBringLootClothesAndALevel) {
    auto [hero, client] = Begin("Maerwyn", ClassType::Paladin, {5, 5});
    EXPECT_EQ(hero._availableContractPoints, 2) << "or nobody takes a contract on the first evening";
    int kills = 0, found = 0;
    const double start = NetworkTime::Time();
    for (; kills < 60 && (hero.CurrentLevel() < 2 || hero.GetDefense() < 12); ++kills) {
        const ::Ref<Monster> prey = &Mushroom({6, 5});
        // prey turns false when the monster is gone. The counter stops a fight that doesn't come
        // to an end: from 2000 it allows 1999 passes.
        for (int most = 2000; prey && --most; Frames(1)) {
            ASSERT_FALSE(hero.IsDead()) << "after " << kills;
            // It strolls about.
            if (!hero.IsTargetInAttackRange(prey.Get())) hero.Owner().SetPosition(prey->Position());
            Ask(client, hero, [&](Player& own) { own.CmdAttackTarget(prey->ObjectId()); });
        }
        Frames(5);
        for (const Loot* bag : Bags()) {
            const World::Use own(client.world);
            // The hero is moved on the server, but the command goes out from the client's copy of
            // the bag. found counts bags, not the items in them.
            hero.Owner().SetPosition(bag->Position());
            client.Copy<Loot>(*bag)->CmdPickUpAll(hero.ObjectId());
            ++found;
        }
        Frames(5);
        // At most one request a round: the first armor that fits an empty slot or else, below half
        // health, the first usable consumable. A worn piece stays on even when a better one is
        // found.
        Ask(client, hero, [&](Player& own) {
            for (const GameItem& item : own.InventoryItems())
                if (item.IsArmorItem() && item.CanBeEquiped(own) &&
                    own.Equipment().GetItem(item.GetEquipmentSlot()).IsEmpty()) {
                    return own.ClientEquip(item);
                }
            for (const GameItem& item : own.InventoryItems())
                if (own.HpPercent() < 0.5f && item.IsConsumableItem() && item.CanBeUsed(own))
                    return own.ClientUse(item.id);
        });
        Frames(60);  // to the next one
    }
    // Fewer than 60 kills means the loop ended because both level 2 and 12 defense were reached,
    // and at least 12 that this wasn't too easy.
    EXPECT_THAT(kills, AllOf(Ge(12), Lt(60)));
    EXPECT_GT(found, 3);
    EXPECT_TRUE(Bags().empty());
    EXPECT_GT(hero.Coins(), 0);
    EXPECT_LT(NetworkTime::Time() - start, kills * 15) << "seconds";
    EXPECT_GE(hero.CurrentLevel(), 2);
    const CharacterSave save = hero.ServerPrepareCharacterToSave(true);
    EXPECT_TRUE(save.Row.Level == hero.CurrentLevel() && save.Row.Experience == hero.Experience().Experience() &&
                save.Row.Coins == hero.Coins());
    EXPECT_EQ(save.Inventory.size(), hero.InventoryItems().size());
}

// Against the table of tools/balance/simulate.py for who has neither skills nor a better weapon than the first.
TEST_F(Evening, AFirstFightIsAsShortAndCheapAsInTheSimulation) {
    struct Case {  // seconds a fight at these levels; the simulated knight holds a spear
        ClassType type;
        double first, third;
    };
    Random::Seed(1);
    for (const auto& [type, first, third] : {Case{ClassType::Knight, 2.5, 6.4}, {ClassType::Ranger, 2.2, 6.4},
             {ClassType::Wizard, 2.1, 4.9}, {ClassType::Paladin, 2.8, 6.9}}) {
        for (const int level : {1, 3}) {
            auto [hero, client] = Begin(fmt::format("{} {}", NameOf(type), level), type, {5, 5}, level);
            constexpr int Fights = 200;
            double spent = 0, hurt = 0;
            for (int fight = 0; fight < Fights; ++fight) {
                hero.Owner().SetPosition({5, 5});
                hero.GetHealth()->ServerReset();
                // The hero stands at x 5, so the prey of ranger and wizard starts 4 away and that
                // of the others 1.
                const ::Ref<Monster> prey =
                    &Mushroom({type == ClassType::Ranger || type == ClassType::Wizard ? 9.0f : 6.0f, 5}, level);
                Frames(60);  // the last blow is over
                const double start = NetworkTime::Time();
                for (int most = 2000; prey && --most;) {
                    if (!hero.IsTargetInAttackRange(prey.Get())) hero.Owner().SetPosition(prey->Position());
                    Ask(client, hero, [&](Player& own) { own.CmdAttackTarget(prey->ObjectId()); });
                    // Read before the frame, so that each frame's loss is added alone and healing
                    // takes nothing off. From 0.80 to 0.75 adds 0.05, and back up to 0.78 adds 0.
                    const float before = hero.HpPercent();
                    Frames(1);
                    hurt += std::max(0.0f, before - hero.HpPercent());
                }
                spent += NetworkTime::Time() - start;
            }
            // A knight's average must lie between 1.5 and 3.5 seconds at level 1, and between 3.4
            // and 9.4 at level 3. Damage is a share of full health, so 0.01 to 0.09 a fight.
            EXPECT_NEAR(spent / Fights, level == 1 ? first : third, level == 1 ? 1.0 : 3)
                << NameOf(type) << " at level " << level;
            // A simulated one wears a first piece or two.
            if (level == 1) EXPECT_NEAR(hurt / Fights, 0.05, 0.04) << NameOf(type);
            // The hero stays in the world, so it is sent far from the spot where the next one
            // fights.
            hero.Owner().SetPosition({500, 500});
        }
    }
}

// Who fights with a mace alone would else keep that of the first day for most of the evening.
TEST_F(Evening, ThievesHaveABetterMace) {
    auto [hero, client] = Begin("Osric", ClassType::Paladin, {5, 5}, 6);
    const auto damage = [&](const GameItem& mace) { return mace.IsMace() ? mace.GetWeaponDamage(true) : 0; };
    const int own = damage(hero.Equipment().Weapon());
    int found = 0;
    Random::Seed(1);
    for (int kills = 0; kills < 100; ++kills) {
        Appears("EggThief", {6, 5}, 6).ServerDoDamage(&hero, FloatingValueType::Normal, 1000);
        Frames(2);
    }
    // Each fitting item adds 1. If the first mace does 10, a level 4 mace with 16 counts and one
    // with 15 doesn't; anything but a mace has 0.
    for (const Loot* bag : Bags())
        for (const auto& [slot, item] : bag->Drop()) found += item.level == 4 && damage(item) >= own + 6;
    EXPECT_THAT(found, AllOf(Ge(2), Le(14)));
}

TEST_F(Evening, TwoWhoHuntOneMonsterSeeOneFightAndShareIt) {
    auto [ann, hers] = Begin("Ann", ClassType::Knight, {5, 5});
    auto [bob, his] = Begin("Bob", ClassType::Ranger, {7, 6});
    Monster& monster = Mushroom({6, 5}, 8);  // worth enough for two
    const ::Ref<Monster> prey = &monster;
    const int id = monster.ObjectId();
    ann.GetHealth()->SetCurrent(ann.MaxHp());
    bob.GetHealth()->SetCurrent(bob.MaxHp());
    std::set<float> seen;
    for (int most = 6000; prey && --most; Frames(1)) {
        for (Player* each : {&ann, &bob}) {
            // Healed on every pass, so that both last until the monster falls.
            each->GetHealth()->ServerReset();
            if (!each->IsTargetInAttackRange(prey.Get())) each->Owner().SetPosition(prey->Position());
        }
        Ask(hers, ann, [&](Player& own) { own.CmdAttackTarget(id); });
        Ask(his, bob, [&](Player& own) { own.CmdAttackTarget(id); });
        const auto *one = hers.Copy<Monster>(monster), *other = his.Copy<Monster>(monster);
        if (!one || !other) continue;
        ASSERT_EQ(one->HpPercent(), other->HpPercent());
        EXPECT_EQ(one->State(), other->State());
        seen.insert(one->HpPercent());
    }
    ASSERT_FALSE(prey);
    EXPECT_GT(seen.size(), 3) << "both saw it fall step by step";
    // whole is 8 * 33 / 3 = 88, so the two together must have 86 to 88: the reward is split, not
    // given twice, and at most 2 points may get lost.
    const int64_t whole = 8 * 33 / 3, all = ann.Experience().Experience() + bob.Experience().Experience();
    EXPECT_GT(ann.Experience().Experience(), 0);
    EXPECT_GT(bob.Experience().Experience(), 0);
    EXPECT_THAT(all, AllOf(Ge(whole - 2), Le(whole)));
}
