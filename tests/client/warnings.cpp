/*
 * Has a monster cast each distinct attack at a Knight and takes pictures of the warning and the
 * blow, one monster at a time, cleared away before the next.
 */
#include "client/PlayedWorld.h"
#include "entities/Monster.h"
#include "entities/MonsterKinds.h"

struct Warned : PlayedWorld {
    Warned() : PlayedWorld({60, 130}, ClassType::Knight, 200) {}
};

// One attack of each kind, as it looks in the middle of its cast and after it.
TEST_F(Warned, EachKindOfAttackIsShown) {
    std::set<const void*> kinds;
    for (const MonsterKind& kind : MonsterKinds::All())
        for (std::size_t i = 0; i < kind._behaviours.size(); ++i) {
            const MonsterBehaviour& attack = *kind._behaviours[i];
            // Attacks are told apart by their use alone: when two monsters share one, only the
            // first is shown.
            if (!kinds.insert(reinterpret_cast<const void*>(attack.use)).second) continue;
            Monster* boss = nullptr;
            {
                const World::Use use(world);
                Object& made = Templates::Create(world, "Monster/" + kind.asset);
                boss = made.Get<Monster>();
                boss->ServerSetup(character->Position() + Vector2{4.5f, -0.5f}, {5, 1000, 0, 0, 1, 0, 0, 1}, false);
                server.Spawn(made);
                // Undoes the harm of earlier blows, so the character lives through all the
                // attacks.
                character->GetHealth()->ServerReset();
            }
            // The cast must not begin before the client has the monster and draws it, or the
            // picture would miss the warning.
            ASSERT_TRUE(player.Until([&] {
                return client.Copy<Monster>(*boss) && window.item.Ready() && window.item.Stage().InView() > 1;
            })) << attack.asset;
            {
                const World::Use use(world);
                boss->ServerCast(static_cast<uint8_t>(i));
            }
            const auto name = [&](const char* when) {
                return QString("warning-%1-%2").arg(QString::fromStdString(attack.asset).toLower(), when);
            };
            player.Picture(name("cast"), 8);
            // Waits longer for slower attacks: a castingTime of 1.5 gives 30.
            player.Picture(name("blow"), static_cast<int>(attack.castingTime * 20));
            const World::Use use(world);
            boss->Owner().Destroy();
            Frames(200);
            // Marks left by this attack would show up in the next one's pictures.
            client.world.Of<WorldView>().markers.clear();
        }
    EXPECT_EQ(kinds.size(), 8u);
}
