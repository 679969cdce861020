#include "player/PlayerLoading.h"
#include "support/Characters.h"
#include "view/WorldView.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
class Characters : public Test, public CharacterWorld {};
}

TEST_F(Characters, SeeEachOtherComeWalkAndLeave) {
    auto [anna, annasClient] = Enter("Anna");
    auto [bert, bertsClient] = Enter("Bert", {3, 0});
    Player* bertSeen = annasClient.Copy<Player>(bert);
    ASSERT_TRUE(bertSeen);
    EXPECT_EQ(bertSeen->Nickname(), "Bert");
    EXPECT_EQ(bertSeen->Coins(), 0);

    bertsClient.world.Of<WalkInput>().right = true;
    Frames(20);
    EXPECT_EQ(bert.State(), "MOVING");
    EXPECT_EQ(bertSeen->State(), "MOVING");
    EXPECT_EQ(bertSeen->LookDirection(), DirectionType::Right);
    EXPECT_NEAR(bert.Position().x, 3 + bert.GetMovementSpeed(), 0.6f);      // a second
    bertsClient.world.Of<WalkInput>().right = false;
    Frames(20);
    EXPECT_EQ(bert.State(), "IDLE");
    EXPECT_EQ(bertSeen->Position(), PlaceOf(SpotOf(bert.Position())));
    EXPECT_EQ(bertsClient.Copy<Player>(bert)->Position(), bert.Position());

    bertsClient.Network().Stop();
    Frames(3);
    EXPECT_EQ(annasClient.world.Of<WorldView>().beings.size(), 1u);
}

// Who comes for the first time knows every profession a little; what it learns there is found again.
TEST_F(Characters, KeepTheirProfessions) {
    const auto load = [&](const DbCharacter& row) -> Player& {
        const World::Use use(world);
        Player& player = *Templates::Create(world, "Player").Get<Player>();
        player.ServerLoadData(row, {}, {});
        return player;
    };
    DbCharacter row;
    row.Name = "Anna", row.Level = 1, row.Hp = 50, row.Map = MapType::Loren;
    Player& first = load(row);
    EXPECT_EQ(first.ProfessionLevel(ProfessionType::Fishing), 1);
    first.ServerAddProfessionExperience(ProfessionType::Fishing, 2'000);
    const std::optional<int> learned = first.ProfessionLevel(ProfessionType::Fishing);
    EXPECT_GT(learned, 1);

    const DbCharacter stored = first.ServerPrepareCharacterToSave(false).Row;
    EXPECT_EQ(load(stored).ProfessionLevel(ProfessionType::Fishing), learned);
}
