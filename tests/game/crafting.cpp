/*
 * Plays gathering, refining, cooking and crafting in a small world of a server and its clients.
 * Calls mostly go out from a client's copy of the player or object, and the outcome is mostly read
 * from the server's player. A test may first add to the fixture's map; Open then hands the world a
 * copy, so later changes to map have no effect, and Craftsman lets the player in afterwards.
 * Between a call and its check the world needs some frames, which Ask runs itself.
 */
#include "items/crafting/Crafting.h"
#include "entities/Monster.h"
#include "foundation/StableHash.h"
#include "items/PlayerStorage.h"
#include "items/crafting/WingsCrafterNpc.h"
#include "player/PlayerGathering.h"
#include "support/Characters.h"
#include "support/DrawnCells.h"
#include "view/GameMessageUIController.h"
#include "world/gathering/ResourceSpotMapManager.h"
#include "world/maps/Maps.h"
#include "world/spawning/MonsterSpawnPointsManager.h"
#include <gmock/gmock.h>

using namespace testing;
using enum ProfessionType;

namespace {
constexpr int Billion = 1'000'000'000;
int Hash(std::string_view asset) { return GetScriptedStableHashCode(asset); }

// A crafting quarter: somebody of each profession stands at (50, 5).
struct Workshop : Test {
    static void SetUpTestSuite() { ScriptableItem::InitCache(); }
    Workshop() {
        map.map = MapType::Loren;
        map.blocked = std::make_shared<BlockedCells>(0, 0, 100, 100);
        for (const ProfessionType craft :
            {Weaponsmithing, Armoring, Engineering, Arcana, Jewelery, Cooking, Smelting, Carpentry, Leatherworking}) {
            NeutralNpcPlacement& person = map.characters.emplace_back();
            person.centre = {50, 5};
            person.professionType = craft;
        }
    }
    void Open() {
        world.world.Of<Maps>().Open(world.world, std::make_shared<std::vector<MapContent>>(std::vector{map}));
    }
    std::pair<Player&, SmallWorld::Client&> Craftsman(Vector2 place = {50, 5}, int level = 1) {
        auto [player, client] = world.Enter("Ann", place);
        std::vector<GameProfession> known;
        // Experience has to fit the level: for level 5 it is what ExperienceToLevel(4) gives.
        for (const ProfessionType craft : AllOf<ProfessionType>())
            known.push_back({craft, level, GameProfession{craft}.ExperienceToLevel(level - 1)});
        player.ServerLoadProfessions(known);
        world.Frames(2);
        return {player, client};
    }
    // Calls as a client sends them.
    void Ask(SmallWorld::Client& client, const Player& player, const std::function<void(Player&)>& ask) {
        {
            // The client's world is the current one just for the call. The block ends before the
            // frames run, since those move the server and not this client alone.
            const World::Use there(client.world);
            ask(*client.Copy<Player>(player));
        }
        world.Frames(3);
    }
    void Give(Player& to, std::string_view asset, int amount) {
        ASSERT_TRUE(
            to.ServerAddItemToInventory(GameItem::CreateNew(ScriptableItem::GetItem(Hash(asset)), 0, amount), amount));
    }
    bool Within(float seconds, const std::function<bool()>& condition) {
        // The condition is asked before each frame and once more at the end, so one with side
        // effects acts on every tick. Seconds are game time.
        for (; seconds > 0 && !condition(); seconds -= TickLength) world.Frames(1);
        return condition();
    }
    std::vector<ResourceSpot*> Spots(ProfessionType profession) {
        std::vector<ResourceSpot*> found;
        // Looks at what the server has spawned now; the pointers are not to be kept over frames in
        // which a spot may go.
        for (const auto& [id, object] : world.server.Spawned())
            if (auto* spot = object->Get<ResourceSpot>(); spot && spot->ProfessionType() == profession)
                found.push_back(spot);
        return found;
    }
    ResourceSpot& Spot(std::string_view kind, Vector2 place) {
        return ResourceSpot::Spawn(world.world, *ResourceSpotKind::Find(kind), "Loren", place);
    }

    MapContent map;
    CharacterWorld world;
    World::Use use{world.world};
};
}

TEST_F(Workshop, FromOreInTheRockToASword) {
    Open();
    auto [ann, client] = Craftsman();
    for (const char* kind : {"OreI", "OreI", "HideI"}) Spot(kind, {51, 5});
    world.Frames(2);
    const auto work = [&](ProfessionType at) {
        world.Frames(3);
        Ask(client, ann, [=](Player& own) { own.Get<PlayerGathering>()->ClientGathering(at); });
    };
    // One call must carry on to the end of the first spot; the second spot takes a call of its
    // own.
    work(Mining);
    ASSERT_TRUE(Within(200, [&] { return Spots(Mining).size() == 1; })) << "one takes it up, and it goes on by itself";
    work(Mining);
    ASSERT_TRUE(Within(200, [&] { return Spots(Mining).empty(); }));
    work(Skinning);
    ASSERT_TRUE(Within(200, [&] { return Spots(Skinning).empty(); }));
    // Ten pieces from each of two ore spots make 20.
    EXPECT_EQ(ann.CountInventoryItems(Hash("1.CopperOre")), 20);
    EXPECT_EQ(ann.CountInventoryItems(Hash("1.RabbitHide")), 4);
    EXPECT_GT(ann._professions.Find(Mining)->experience, 0);

    const auto refine = [&](const char* what) {
        // Goes on while the first ingredient is enough for another try; further ones are not
        // looked at, and fifty tries are the limit.
        for (int i = 0; i < 50 && RecipeOf(ScriptableItem::GetItem(Hash(what)))[0].amount <=
                                      ann.CountInventoryItems(RecipeOf(ScriptableItem::GetItem(Hash(what)))[0].hashId);
             ++i) {
            Ask(client, ann, [&](Player& own) { own.CmdRefining(Hash(what), 1); });
        }
    };
    // Refining may fail, so the seed fixes the luck. The 20 ores are ten tries at two ores each.
    Random::Seed(3);
    refine("1.CopperBar");
    refine("1.SoftLeather");
    EXPECT_GE(ann.CountInventoryItems(Hash("1.CopperBar")), 3) << "of ten tries";
    // Materials in the storage count, too.
    ann.Storage().ServerAddItem(GameItem::CreateNew(ScriptableItem::GetItem(Hash("1.SoftLeather"))), 9);
    // With the 9 leathers above, 27 bars make nine portions of 3 bars and 1 leather, as many as
    // the loop below has tries.
    ann.Storage().ServerAddItem(GameItem::CreateNew(ScriptableItem::GetItem(Hash("1.CopperBar"))), 27);
    const auto swords = [&] {
        return std::ranges::count(ann.InventoryItems(), Hash("1.ShortSword"), &GameItem::hashId);
    };
    for (int i = 0; i < 9 && !swords(); ++i)
        Ask(client, ann, [](Player& own) { own.ServerRpcCrafting(Hash("1.ShortSword")); });
    EXPECT_EQ(swords(), 1);
    EXPECT_THAT(client.world.Of<GameMessageUIController>().last.text, StartsWith("You successfully crafted "));
    EXPECT_GT(ann._professions.Find(Weaponsmithing)->experience, 0);
}

// Otherwise the hero would turn to the ore again and again during a fight, and say all night that it can take no more.
TEST_F(Workshop, GatheringEndsWithAStepABlowOrAFullInventory) {
    Open();
    auto [ann, client] = Craftsman();
    ResourceSpot& ore = Spot("OreI", {51, 5});
    Object& made = Templates::Create(world.world, "Monster/SulkingMushroom", ann.Position() + Vector2{0, 1});
    made.Get<Monster>()->ServerSetup(made.Position(), {1, 1'000'000, 0, 0, 0, 0, 0, 1}, false);
    world.server.Spawn(made);
    world.Frames(3);
    auto& walks = client.world.Of<WalkInput>();
    // Each stroke moves _nextGatherTime forward, so a later value within 15 seconds means that
    // gathering went on. A false answer costs the full 15 seconds.
    const auto goesOn = [&] {  // whether another stroke follows
        const double next = ann._nextGatherTime;
        return Within(15, [&] { return ann._nextGatherTime > next; });
    };
    const auto begin = [&] {
        // Lets the pause after the last stroke run out, so that it cannot be what holds up the new
        // start.
        Within(15, [&] { return ann._nextGatherTime < NetworkTime::Time(); });
        Ask(client, ann, [](Player& own) { own.Get<PlayerGathering>()->ClientGathering(Mining); });
        world.Frames(3);
    };
    begin();
    EXPECT_TRUE(goesOn());
    walks.right = true;
    world.Frames(2);
    walks.right = false;
    EXPECT_FALSE(goesOn()) << "after a step";
    begin();
    Ask(client, ann, [&](Player& own) { own.ClientAttack(made.Get<Monster>()->ObjectId()); });
    EXPECT_FALSE(goesOn()) << "after a blow";
    // A spot that was used up would end the gathering as well, and the check above would say
    // nothing about the blow.
    ASSERT_TRUE(ore.CanBeGathered());
    // The ore goes first, as a started stack of it could take more pieces even when no further
    // sword fits.
    ann.TryRemoveInventoryItem(Hash("1.CopperOre"), ann.CountInventoryItems(Hash("1.CopperOre")));
    while (ann.CanAddItemToInventory(GameItem::CreateNew(ScriptableItem::GetItem(Hash("1.ShortSword"))), 1))
        Give(ann, "1.ShortSword", 1);
    world.Frames(1);
    begin();
    EXPECT_FALSE(goesOn()) << "with a full inventory";
}

TEST_F(Workshop, SpotsComeBackElsewhereAndAnimalsLeaveHides) {
    MonsterGroupPlacement& meadow = map.monsters.emplace_back();
    meadow.monsterPrefabs = {"AngryPuddle"};
    // No puddles come from this group, so hares() may simply count every Monster.
    meadow.numberMonsters = 0;
    meadow.grounds.push_back({"", {70, 70}, {8, 8}});
    GatheringPlacement& area = map.gathering.emplace_back();
    area.mapTier = TierType::I;
    area.animalsPrefab = "MeadowHare";
    area.mapOreResources = {"OreI"};
    area.mapLogResources = {"TreeI"};
    area.mapFishResources = {"FishI"};
    // Ore and wood share these five places. Three spots of either are wanted, so one of the six
    // finds no place and waits; likewise one of the three fish spots.
    area.oreLogsPossibleSpawns = {{10, 10}, {14, 10}, {18, 10}, {22, 10}, {26, 10}};
    area.fishPossibleSpawns = {{30, 30}, {31, 30}};
    Open();
    PopulateMaps(world.world);
    const auto count = [&] {
        return std::vector{Spots(Mining).size(), Spots(Woodcutting).size(), Spots(Fishing).size()};
    };
    ASSERT_TRUE(Within(35, [&] { return Spots(Mining).size() + Spots(Woodcutting).size() == 5; }))
        << "five places for six";
    EXPECT_EQ(Spots(Fishing).size(), 2u) << "two places for three";
    std::vector<Vector2> places;
    for (const ProfessionType trade : {Mining, Woodcutting})
        for (const ResourceSpot* each : Spots(trade)) places.push_back(each->Position());
    EXPECT_THAT(places, UnorderedElementsAreArray(area.oreLogsPossibleSpawns));
    const auto before = count();
    // Spots returns its own list, so gathering may remove objects from Spawned() during the loop.
    for (ResourceSpot* each : Spots(Mining)) each->ServerGather();
    world.Frames(int(55 / TickLength));
    EXPECT_LE(Spots(Mining).size(), 1u) << "at most the one that waited for a place";
    // Together with the 55 seconds before, this bounds the return of the gathered spots: not in
    // the first 55 seconds, but after 125 at the latest.
    EXPECT_TRUE(Within(70, [&] { return Spots(Mining).size() + Spots(Woodcutting).size() == 5; }));
    EXPECT_NE(
        world.world.Of<ResourceSpotMapManager::Instances>()[TierType::I]->GetRandomSpawnOreLogsSpawnPoint(), Vector2{});

    const auto hares = [&] {
        std::vector<Monster*> found;
        for (const auto& [id, object] : world.server.Spawned())
            if (auto* monster = object->Get<Monster>()) found.push_back(monster);
        return found;
    };
    ASSERT_EQ(hares().size(), 3u);
    const Vector2 place = hares()[0]->Position();
    hares()[0]->ServerDoDamage(nullptr, FloatingValueType::Normal, Billion);
    world.Frames(1);
    ASSERT_EQ(Spots(Skinning).size(), 1u);
    EXPECT_EQ(Spots(Skinning)[0]->Position(), place);
    EXPECT_EQ(hares().size(), 2u);
    EXPECT_TRUE(Within(121, [&] { return hares().size() == 3; }));
}

TEST_F(Workshop, NobodyGathersWithoutRangeLevelToolOrRest) {
    Open();
    auto [ann, client] = Craftsman({20, 20});
    auto [bob, other] = world.Enter("Bob", {20, 21});
    // Seen from Ann, near is 1 unit away, far 5 units, and hard 2 units but of the second tier, so
    // distance and level are tested apart.
    ResourceSpot &near = Spot("OreI", {21, 20}), &far = Spot("OreI", {25, 20}), &hard = Spot("OreII", {20, 22});
    world.Frames(2);
    // Sends CmdGather directly, past whatever ClientGather checks, and lets the caller name any
    // character.
    const auto gather = [&](SmallWorld::Client& by, ResourceSpot& spot, const Player& as) {
        {
            const World::Use there(by.world);
            by.Copy<ResourceSpot>(spot)->CmdGather(as.ObjectId());
        }
        world.Frames(2);
    };
    const auto why = [&](ResourceSpot& spot) {
        Ask(client, ann, [&](Player& own) { client.Copy<ResourceSpot>(spot)->ClientGather(own); });
        return client.world.Of<GameMessageUIController>().last.text;
    };
    gather(client, far, ann);
    gather(client, hard, ann);
    gather(other, near, ann);
    EXPECT_EQ(ann._nextGatherTime, 0) << "nothing was tried";
    EXPECT_EQ(why(far), "You are too far away from the resource spot.");
    EXPECT_EQ(why(hard), "Required 20 Mining profession level.");
    // Ten calls two frames apart take one second at 20 ticks a second. That is less than one try,
    // so at most one of the spot's ten pieces can be gone.
    for (int i = 0; i < 10; ++i) gather(client, near, ann);
    EXPECT_GE(near.Hp(), 9) << "once in four seconds with a rusty pick";
    EXPECT_LE(ann.InventoryItems().size(), 1u);
    gather(client, near, bob);
    EXPECT_EQ(bob._nextGatherTime, 0) << "another's character";
}

// What tools/balance/economy.py calculates with: seconds of a try, divided by the tool's speed and the chance.
TEST_F(Workshop, APieceTakesAsLongAsTheEconomySays) {
    Open();
    auto [ann, client] = Craftsman({20, 20}, 5);
    Random::Seed(5);
    const auto& tool = ScriptableItem::GetItem<ToolItem>(Hash("1.IronPick"));
    // Hides the fixture's function Spots within this test.
    constexpr int Spots = 15;
    const double began = NetworkTime::Time();
    for (int i = 0; i < Spots; ++i) {
        ann.Equipment().ServerEquip(EquipmentSlotType::PickAxe, GameItem::CreateNew(tool));  // none lasts for all spots
        const ::Ref<ResourceSpot> spot(&Spot("OreI", {21, 20}));
        // The comma makes the lambda send CmdGather at each tick and still answer false, until the
        // reference is null because the spot is used up. The server itself must hold back the
        // calls that come too early.
        ASSERT_TRUE(Within(300, [&] { return !spot || (spot->CmdGather({&world.Last()}, ann.ObjectId()), false); }));
        ann.ServerLoadProfessions({{Mining, 5}});  // it has learned
    }
    const float chance = ScriptableItem::GetItem<RawMaterialItem>(Hash("1.CopperOre")).GatheringChance(5);
    const float one = ResourceSpotKind::Find("OreI")->_gatheringTimeInSeconds;
    // Seconds for one piece. With made-up numbers: a try of 4 seconds, a tool of speed 2 and a
    // chance of 0.5 give 4 / 2 / 0.5 = 4 seconds, and the tolerance is 0.2 * 4 = 0.8. Fifteen
    // spots give 150 pieces, over which luck evens out.
    EXPECT_NEAR(static_cast<float>(NetworkTime::Time() - began) / (10 * Spots),
        one / GameItem::CreateNew(tool).GatheringSpeed() / chance, 0.2f * one);
    EXPECT_EQ(ann.CountInventoryItems(Hash("1.CopperOre")), 10 * Spots);
    EXPECT_LT(ann.Equipment().Slot(EquipmentSlotType::PickAxe).amountOrDurability, tool.MaxDurability()) << "it wears";
}

TEST_F(Workshop, ForgedCallsTakeNothing) {
    Open();
    auto [ann, client] = Craftsman();
    for (const char* each :
        {"1.CopperOre", "1.CopperBar", "1.OakPlank", "1.SoftLeather", "5.SunsteelBar", "1.Perch", "SkyAmber"}) {
        Give(ann, each, 50);
    }
    // One short of the ten that a jewel takes, so even the call that rightly names MagicJewel must
    // leave them alone.
    Give(ann, "MagicShard", 9);
    Give(ann, "SigilShard", 9);
    ann.ServerAddCoins(2'000'000);
    const auto before = ann.InventoryItems();
    const auto all = [](Player& own) {
        // An amount of 25 is accepted further down; 26 is the next number, and the others are
        // zero, negative or far too large.
        for (const int amount : {0, -1, 26, Billion, INT32_MIN}) {
            own.CmdRefining(Hash("1.CopperBar"), amount);
            own.ServerRpcCooking(Hash("1.GrilledPerch"), amount);
        }
        for (const char* wrong : {"MothWings", "KnightSigil", "MagicJewel", "Feather", "1.CopperOre", "0.RustyPick",
                 "Coins", "5.Noon", "nobody"}) {
            own.ServerRpcCrafting(Hash(wrong));
            own.CmdRefining(Hash(wrong), 1);
            own.ServerRpcCooking(Hash(wrong), 1);
            own.ServerRpcCraftingJewel(Hash(wrong));
            for (const int range : {-1, 0, 4, 5, Billion}) own.ServerRpcCraftingSigil(Hash(wrong), range);
        }
    };
    Ask(client, ann, all);
    EXPECT_EQ(ann.InventoryItems(), before);
    // Each try takes two ores whether it succeeds or not, so 25 tries use up all 50.
    Ask(client, ann, [](Player& own) { own.CmdRefining(Hash("1.CopperBar"), 25); });
    EXPECT_EQ(ann.CountInventoryItems(Hash("1.CopperOre")), 0) << "what is honest works";
    ann.ServerInnerWarp({80, 80});
    world.Frames(2);
    const auto far = ann.InventoryItems();
    Ask(client, ann, [](Player& own) {
        own.ServerRpcCrafting(Hash("1.ShortSword"));
        own.ServerRpcCooking(Hash("1.GrilledPerch"), 1);
    });
    EXPECT_EQ(ann.InventoryItems(), far) << "nobody of the craft is near";
}

TEST_F(Workshop, ChancesComeOut) {
    Open();
    auto [ann, client] = Craftsman();
    constexpr int Tries = 20'000, Level = 21, Swords = 900;  // an inventory takes a thousand entries
    Give(ann, "2.PineLog", 2 * Tries);                       // what she makes of tier I always works by now
    Give(ann, "2.IceTrout", Tries);
    Give(ann, "2.SilverBar", 3 * Swords);
    Give(ann, "2.FurLeather", Swords);
    Random::Seed(11);
    // Calls made on the server's player with this owner need no frames in between, which keeps
    // tens of thousands of tries quick.
    const FromOwner owner{&world.Last()};
    // It would learn from each.
    const auto skilled = [&] {
        ann.ServerLoadProfessions({{Carpentry, Level}, {Cooking, Level}, {Weaponsmithing, Level}});
    };
    // 20000 / 25 = 800 rounds of 25 tries each. The level is set back before each call, so what is
    // learned in one does not raise the chance in the next.
    for (int i = 0; i < Tries / 25; ++i) {
        skilled();
        ann.CmdRefining(owner, Hash("2.PinePlank"), 25);
        skilled();
        ann.ServerRpcCooking(owner, Hash("2.SmokedTrout"), 25);
    }
    for (int i = 0; i < Swords; ++i) {
        skilled();
        ann.ServerRpcCrafting(owner, Hash("2.SleighSabre"));
    }
    const auto about = [](int tries, float chance) {
        // Allows four standard deviations. For 20000 tries at a chance of 0.5 the mean is 10000
        // and the deviation sqrt(5000), about 70.7, so the count may be off by about 283. The
        // added 0.5 leaves room for float rounding when the chance is 1 and the deviation 0.
        const float mean = static_cast<float>(tries) * chance;
        return FloatNear(mean, 4 * std::sqrt(mean * (1 - chance)) + 0.5f);
    };
    const auto count = [&](const char* what) { return static_cast<float>(ann.CountInventoryItems(Hash(what))); };
    EXPECT_THAT(count("2.PinePlank"),
        about(Tries, ScriptableItem::GetItem<MaterialItem>(Hash("2.PinePlank")).GetRefiningChance(Level)));
    EXPECT_THAT(count("2.SmokedTrout"),
        about(Tries, ScriptableItem::GetItem<CookedFishItem>(Hash("2.SmokedTrout")).GetCookingChance(Level)));
    const auto sabres = std::ranges::count(ann.InventoryItems(), Hash("2.SleighSabre"), &GameItem::hashId);
    EXPECT_THAT(static_cast<float>(sabres),
        about(Swords, ScriptableItem::GetItem<EquipmentItem>(Hash("2.SleighSabre")).GetCraftingChance(Level)));
    // A failed try costs its materials, too, so nothing may be left over.
    for (const char* each : {"2.PineLog", "2.IceTrout", "2.SilverBar", "2.FurLeather"})
        EXPECT_EQ(count(each), 0) << each;
}

TEST_F(Workshop, ShardsBecomeJewelsAndSigilsAFeatherWings) {
    Open();
    auto [ann, client] = Craftsman({50, 5}, 30);
    Give(ann, "MagicShard", 7);
    Give(ann, "SigilShard", 40);
    Give(ann, "2.FurLeather", 1);
    Give(ann, "Feather", 2);
    const auto jewels = [&] {
        return ann.CountInventoryItemsByRarity(Hash("MagicJewel"), RarityType::Magic) +
               ann.CountInventoryItemsByRarity(Hash("MagicJewel"), RarityType::Normal);
    };
    const auto craftJewel = [](Player& own) { own.ServerRpcCraftingJewel(Hash("MagicJewel")); };
    const auto shard = GameItem::CreateNew(ScriptableItem::GetItem(Hash("MagicShard")));
    // 7 in the inventory and 2 in the storage are 9, one short of the ten a jewel takes. Three
    // more make 12: the inventory's 7 are used up and 3 come from the storage, which leaves the 2
    // checked below.
    ann.Storage().ServerAddItem(shard, 2);
    Ask(client, ann, craftJewel);
    EXPECT_EQ(jewels(), 0);
    ann.Storage().ServerAddItem(shard, 3);
    Ask(client, ann, craftJewel);
    EXPECT_EQ(jewels(), 1);
    EXPECT_EQ(ann.Storage().CountStorageItems(shard.hashId), 2);
    EXPECT_EQ(ann.CountInventoryItems(shard.hashId), 0);

    Ask(client, ann, [](Player& own) { own.ServerRpcCraftingSigil(Hash("RangerSigil"), 1); });
    const GameItem sigil = ann.GetInventoryItem(Hash("RangerSigil"));
    EXPECT_THAT(sigil.level, AllOf(Ge(31), Le(60)));
    // Thirty of the 40 shards go into one sigil of this range.
    EXPECT_EQ(ann.CountInventoryItems(Hash("SigilShard")), 10);

    WingsCrafterNpc& crafter = WingsCrafterNpc::Spawn(world.world, "Loren", {50, 7});
    world.Frames(2);
    const auto craft = [&](Player& own) { client.Copy<WingsCrafterNpc>(crafter)->CmdCraftWings(own.ObjectId()); };
    // One coin below the price, so the feathers must stay. The next coin makes it exact, and the
    // third call finds an empty purse and must not make a second pair.
    ann.ServerAddCoins(WingsPrice - 1);
    Ask(client, ann, craft);
    EXPECT_EQ(ann.CountInventoryItems(Hash("Feather")), 2);
    ann.ServerAddCoins(1);
    Ask(client, ann, craft);
    Ask(client, ann, craft);
    EXPECT_EQ(std::ranges::count_if(ann.InventoryItems(), &GameItem::IsWings), 1);
    EXPECT_EQ(ann.Coins(), 0);
}
