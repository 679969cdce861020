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
