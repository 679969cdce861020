/*
 * Tries the skills of the classes in a played world: by a tap on the button in a fight, by putting
 * them on the bar from the menu, and as sheets of pictures for somebody to look at. Fighter sets
 * up monsters and skills straight on the server, and the client learns of them from there. ByClass
 * runs its tests once for each of four classes. Ready is awaited before the first tap or picture,
 * so that there is a stage with somebody on it.
 */
#include "skills/Skills.h"
#include "client/PlayedWorld.h"
#include "client/screens/character/MenuSkillsUIController.h"
#include "client/screens/hud/ForegroundUIButtonsController.h"
#include "engine/net/NetworkTime.h"
#include "entities/Monster.h"
#include "support/Armed.h"
#include <QPainter>

namespace {

constexpr Vector2 Meadow{60, 130};

std::vector<const ScriptableSkill*> SkillsOf(ClassType type) {
    std::vector<const ScriptableSkill*> own;
    std::ranges::copy_if(
        ScriptableSkill::All(), std::back_inserter(own), [=](const auto* each) { return each->ClassType == type; });
    // Stable, so skills of the same level keep the order of All(). The first blow and the rows of
    // a sheet thus stay the same from run to run.
    std::ranges::stable_sort(own, {}, &ScriptableSkill::MinLevelRequired);
    return own;
}

struct Fighter : PlayedWorld {
    explicit Fighter(ClassType type) : PlayedWorld(Meadow, type, 80) {}
    // The place is counted from the meadow where the character stands. The 100'000 is a life long
    // enough for a whole series of skills.
    Monster& Make(Vector2 place) {
        const World::Use use(world);
        Object& made = Templates::Create(world, "Monster/SulkingMushroom", Meadow + place);
        Monster& monster = *made.Get<Monster>();
        monster.ServerSetup(Meadow + place, {1, 100'000, 0, 0, 0, 0, 0, 1}, false);
        server.Spawn(made);
        return monster;
    }
    void Learn(const ScriptableSkill& skill, uint8_t slot) {
        const World::Use use(world);
        Arm(*character, skill, slot);
        character->GetHealth()->ServerReset();
    }
    bool Ready() {
        return player.Until([&] { return window.item.Ready() && window.item.Stage().InView() > 0; });
    }
};
struct ByClass : Fighter, testing::WithParamInterface<ClassType> {
    ByClass() : Fighter(GetParam()) {}
};
// The name of the class becomes the end of the test's name, so a single class can be run by it.
INSTANTIATE_TEST_SUITE_P(, ByClass,
    testing::Values(ClassType::Knight, ClassType::Ranger, ClassType::Wizard, ClassType::Paladin),
    [](const auto& each) { return std::string(NameOf(each.param)); });

// The skill with which a class begins a fight.
const ScriptableSkill* FirstBlow(ClassType type) {
    // SkillsOf is sorted by level, so the first with damage is the earliest that can hurt.
    // FightsByTaps takes the result without asking, hence each class it runs for needs such a
    // skill.
    for (const ScriptableSkill* skill : SkillsOf(type))
        if (skill->BaseDamage > 0) return skill;
    return nullptr;
}

}  // namespace

TEST_P(ByClass, FightsByTaps) {
    const ScriptableSkill& skill = *FirstBlow(GetParam());
    Monster& monster = Make({1.2f, 0});
    Learn(skill, 0);
    ASSERT_TRUE(Ready());
    // The button must be able to strike and the client must know the monster, otherwise the tap
    // would come to nothing.
    ASSERT_TRUE(player.Until([&] {
        return player.Item("skill 0") && player.Item("skill 0")->property("able").toBool() &&
               client.Copy<Monster>(monster);
    }));
    player.Tap("skill 0");
    // The effect is looked for before anything else because it passes, while the lost life stays
    // to be read afterwards.
    ASSERT_TRUE(player.Until([&] { return !client.world.Of<WorldView>().effects.empty(); }));
    player.Picture(QString("fight-%1").arg(QString::fromUtf8(NameOf(GetParam()).data()).toLower()), 8);
    EXPECT_TRUE(player.Until([&] { return monster.Hp() < monster.MaxHp(); })) << skill.Name;
    EXPECT_TRUE(player.Until([&] { return player.Item("skill 0")->property("wait").toDouble() > 0; }));
}

struct OnTheSkillBar : Fighter {
    OnTheSkillBar() : Fighter(ClassType::Knight) {
        Learn(Skills::Rush, 1);
        Learn(Skills::Slash, 0);
        const World::Use use(world);
        // Slash had to be given a slot to be learned. Emptying it leaves the skill known but on no
        // place, with Rush alone on slot 1.
        character->Get<PlayerSkills>()->_equipedSkills.Set(0, {});
    }
};

TEST_F(OnTheSkillBar, ASkillIsPutOnItsPlaceAndMoved) {
    const auto on = [&](uint8_t slot) {
        // A slot without an entry counts as None, just like one that holds an empty entry.
        const EquipedGameSkill* there = character->Get<PlayerSkills>()->_equipedSkills.Find(slot);
        return there ? there->skillType : SkillType::None;
    };
    ASSERT_TRUE(Ready());
    player.Tap("menu");
    player.Tap("Skills");
    player.Tap("Slash");
    ASSERT_TRUE(player.Until([&] { return window.screens.Get<MenuSkillsUIController>().Info()->name == "Slash"; }));
    player.Picture("skillbar");
    player.Tap("place 2");
    EXPECT_TRUE(player.Until([&] { return on(2) == SkillType::Slash; }));
    // Place 1 still holds Rush. Slash has to take it over and to leave place 2, so that no skill
    // is on the bar twice.
    player.Tap("place 1");
    EXPECT_TRUE(player.Until([&] { return on(1) == SkillType::Slash && on(2) == SkillType::None; }))
        << "it pushes the other off";
}

// For whoever looks: four moments of each skill of a class, with the names switched off. PICTURES says where.
TEST_P(ByClass, ShowsAllItsSkills) {
    const QString folder = qEnvironmentVariable("PICTURES");
    // Without a folder there is nothing to draw for, and the test ends at once as passed.
    if (folder.isEmpty()) return;
    window.resize(1000, 450);  // quick enough to catch each moment
    Make({1.3f, 0});
    Make({1.9f, 0.8f});
    Make({1.8f, -0.9f});
    ASSERT_TRUE(Ready());
    // The size of one picture in pixels, and how many stand in a row. A sheet is 4 * 290 = 1160
    // wide and has a row for each skill.
    constexpr int Wide = 290, High = 210, Moments = 4;
    const auto skills = SkillsOf(GetParam());
    QImage sheet(Moments * Wide, High * static_cast<int>(skills.size()), QImage::Format_RGB32);
    QPainter painter(&sheet);
    painter.setFont(QFont("Fira Sans", 15));
    painter.setPen(Qt::white);
    // Holds for the whole test. Learn and the end of the loop enter the server's world in a
    // smaller scope, which ends before the client is needed again.
    const World::Use use(client.world);
    auto& view = client.world.Of<WorldView>();
    view.names = false;
    for (int row = 0; const ScriptableSkill* skill : skills) {
        Learn(*skill, 0);
        Frames(20);
        // What is left of the skill before must not count as an effect of this one.
        view.effects.clear();
        client.Copy<Player>(*character)->Get<PlayerSkills>()->ClientUseSkill(0);
        std::vector<QImage> seen;
        for (int frame = 0; frame < 50; ++frame) {
            view.texts.clear();
            const bool shows = !view.effects.empty();
            int woken = 0;
            // The first look answers no and the second yes, so the client goes on between the two
            // and the next picture shows a later moment.
            player.Until([&] { return ++woken > 1; });
            const QImage all = window.grabWindow();
            // The height of the picture spans 12 units of the world. With 450 pixels a unit is
            // 37.5, and the part cut out is 6.4 * 37.5 = 240 wide and about 174 high, the shape of
            // a picture on the sheet.
            const double unit = all.height() / 12.0;
            // The corner is 2.8 units to the left of the character and 3 above. Of the 6.4 units
            // more lie to the right, where the monsters are.
            const QPointF corner = window.item.PixelsOf(view.own->place + Vector2{-2.8f, 3});
            if (shows)
                seen.push_back(all.copy(QRectF(corner.x(), corner.y(), 6.4 * unit, 6.4 * unit * High / Wide).toRect()));
        }
        EXPECT_FALSE(seen.empty()) << skill->Name;
        // Takes four moments spread over the effect, leaving out its last part: of 40 pictures
        // seen, those at 40 * 1 / 10 = 4, then 12, 20 and 28. The index stays below the size even
        // if only one was seen.
        for (std::size_t moment = 0; !seen.empty() && moment < Moments; ++moment)
            painter.drawImage(QRect(static_cast<int>(moment) * Wide, row * High, Wide, High),
                seen[seen.size() * (2 * moment + 1) / (2 * Moments + 2)]);
        painter.drawText(
            8, row * High + 22, QString::fromUtf8(skill->Name.data(), static_cast<qsizetype>(skill->Name.size())));
        ++row;
        // Time for the skill to run out before the next. What it summoned would stay beyond that,
        // so it is removed on the server.
        Frames(100);
        const World::Use there(world);
        character->Get<PlayerSkills>()->ServerDespawnSummon();
    }
    // The painter lets go of the sheet before it is written.
    painter.end();
    sheet.save(
        folder + QString("/skills-%1.jpg").arg(QString::fromUtf8(NameOf(GetParam()).data()).toLower()), nullptr, 80);
}
