/*
 * Checks what happens to items on their way between inventory, equipment, storage, bags on the
 * ground and craftsmen, above all that none is lost or doubled and that refused calls change
 * nothing. The tests hand out items on the server with Give or by writing the fields directly,
 * then send commands from a client's copy through Ask or Reach and look at the server's state. Ask
 * runs the world for three frames afterwards; after Reach the test has to do that itself, so
 * several requests can fall into one tick.
 */
#include "items/PlayerStorage.h"
#include "items/drops/GameLootManager.h"
#include "model/ItemPriceProvider.h"
#include "support/Characters.h"
#include "support/DrawnCells.h"
#include "view/GameMessageUIController.h"
#include "view/WorldView.h"
#include "world/maps/Maps.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
// Looks the definition up by its asset name and throws if there is none, so a misspelt name ends
// the test instead of yielding an empty item.
GameItem Make(std::string_view asset, int amount = 0) {
    for (const ScriptableItem* item : ScriptableItem::All())
        if (item->AssetName() == asset) return GameItem::CreateNew(*item, 0, amount);
    throw std::invalid_argument(std::string(asset));
}

std::vector<std::string> Names(const std::vector<GameItem>& items) {
    std::vector<std::string> names;
    for (const GameItem& item : items) names.push_back(item.Data()->AssetName());
    return names;
}

struct Items : Test {
    static void SetUpTestSuite() { ScriptableItem::InitCache(); }

    // Returns the id of an item found by its hash, not of the one just made. For a stack that is
    // the id of the stack it joined; for a second item that does not stack it may be that of an
    // earlier one.
    std::string Give(Player& to, std::string_view asset, int amount = 0) {
        const GameItem item = Make(asset, amount);
        EXPECT_TRUE(to.ServerAddItemToInventory(item, item.IsStackable() ? item.amountOrDurability : 1));
        return std::string(to.GetInventoryItem(item.hashId).id);
    }
    // Calls as a client sends them.
    void Ask(SmallWorld::Client& client, const Player& player, const std::function<void(Player&)>& ask) {
        {
            // The inner block ends the use of the client's world before the frames run, so that
            // they do not run with it as the current one.
            const World::Use there(client.world);
            ask(*client.Copy<Player>(player));
        }
        world.Frames(3);
    }
    // Runs no frames, so two clients can reach for a bag in the same tick. The client's copy is
    // dereferenced, so a new bag needs a few frames to arrive before this is called.
    void Reach(SmallWorld::Client& client, const Loot& bag, const std::function<void(Loot&)>& reach) {
        const World::Use there(client.world);
        reach(*client.Copy<Loot>(bag));
    }
    // Searched anew each time, because a pointer kept from an earlier call dangles once its bag is
    // gone.
    std::vector<Loot*> Bags() {
        std::vector<Loot*> bags;
        for (const auto& [id, object] : world.server.Spawned())
            if (Loot* bag = object->Get<Loot>()) bags.push_back(bag);
        return bags;
    }
    // A smith, a potion seller and a storekeeper at (50, 5).
    void OpenServices() {
        // All three stand at (50, 5) on a map of one cell. Tests use (49, 5) as near enough to
        // them and (40, 5) or (44, 5) as too far.
        MapContent map;
        map.map = MapType::Loren;
        map.blocked = DrawnCells({"#"});
        for (const NeutralNpcType type : {NeutralNpcType::None, NeutralNpcType::PotionShop, NeutralNpcType::Storage}) {
            NeutralNpcPlacement& person = map.characters.emplace_back();
            person.centre = {50, 5};
            person.npcType = type;
            person.professionType = ProfessionType::Weaponsmithing;
        }
        world.world.Of<Maps>().Open(world.world, std::make_shared<std::vector<MapContent>>(std::vector{map}));
    }
    std::string Worn(const Player& player, EquipmentSlotType slot) {
        const GameItem& item = player.Equipment().Slot(slot);
        return item.IsEmpty() ? "" : item.Data()->AssetName();
    }
    CharacterWorld world;
    World::Use use{world.world};
};
using enum EquipmentSlotType;
}

TEST_F(Items, StackAndComeBackFromStorage) {
    auto [ann, client] = world.Enter("Ann");
    const std::string ore = Give(ann, "1.CopperOre", 5);
    EXPECT_EQ(Give(ann, "1.CopperOre", 7), ore);
    const GameItem stack = ann.GetInventoryItem(ore);
    EXPECT_EQ(stack.amountOrDurability, 12);
    // 12 plus INT32_MAX does not fit into 32 bits, so the amount has to be refused before it is
    // added. A negative one would take away instead.
    EXPECT_FALSE(ann.ServerAddItemToInventory(stack, INT32_MAX));
    EXPECT_FALSE(ann.ServerAddItemToInventory(stack, -1));
    EXPECT_FALSE(ann.TryRemoveInventoryItem(stack.hashId, 13));
    EXPECT_FALSE(ann.ServerTryRemoveInventoryItem("", 1));
    // Same hash but another rarity makes a second stack. The count then says 12, not 18, and once
    // the plain ones are gone it says 6 for the same hash.
    GameItem rare = stack;
    rare.rarity = RarityType::Rare;
    rare.id = "other";
    EXPECT_TRUE(ann.ServerAddItemToInventory(rare, 6));  // a stack of its own
    EXPECT_EQ(ann.CountInventoryItems(stack.hashId), 12);
    EXPECT_TRUE(ann.TryRemoveInventoryItem(stack.hashId, 12));
    EXPECT_EQ(ann.CountInventoryItems(stack.hashId), 6);

    Player& bob = world.Spawn("Bob", {});
    // Hash 99 has no definition. Such an item is kept out of the visible inventory but written
    // back on saving, behind the known one.
    GameItem lost, known;
    lost.id = "lost";
    lost.hashId = 99;
    lost.amountOrDurability = 3;
    known.id = "known";
    known.hashId = stack.hashId;
    bob.ServerLoadInventory({lost, known});
    EXPECT_THAT(Names(bob.InventoryItems()), ElementsAre("1.CopperOre"));
    const auto saved = bob.ServerPrepareInventoryForSave();  // nobody loses what a later version may bring back
    ASSERT_EQ(saved.size(), 2);
    EXPECT_TRUE(saved[1].id == "lost" && saved[1].hashId == 99 && saved[1].amountOrDurability == 3);
}

// What is new finds no room in a full inventory; what is the character's already does.
TEST_F(Items, FillAnInventory) {
    // The ore takes one place and 999 maces the others, which makes the limit of 1000. The sword
    // from her hand becomes entry 1001. The list of maces is made before it comes off, so the sale
    // leaves the sword.
    OpenServices();
    auto [ann, client] = world.Enter("Ann", {49, 5}, ClassType::Knight, 400);
    ann.Equipment().ServerEquip(Weapon, Make("1.ShortSword"));
    Give(ann, "1.CopperOre", 5);
    while (ann.InventoryItems().size() < 1000) Give(ann, "1.Mace");
    std::vector<std::string> maces;
    for (const GameItem& item : ann.InventoryItems())
        if (!item.IsStackable()) maces.emplace_back(item.id);
    EXPECT_FALSE(ann.CanAddItemToInventory(Make("1.Mace"), 1));
    EXPECT_FALSE(ann.ServerAddItemToInventory(Make("1.Mace"), 1));
    EXPECT_TRUE(ann.ServerAddItemToInventory(Make("1.CopperOre"), 5));
    Ask(client, ann, [](Player& own) { own.Equipment().CmdTakeOff(Weapon); });
    EXPECT_EQ(ann.InventoryItems().size(), 1001);
    Ask(client, ann, [&](Player& own) { own.CmdSellITems(maces); });
    EXPECT_THAT(Names(ann.InventoryItems()), ElementsAre("1.CopperOre", "1.ShortSword"));
    EXPECT_GT(ann.Coins(), 0);
}

// It would take what lies there already and nothing else: whoever is refused the rest for nothing
// could draw until it comes.
TEST_F(Items, AreNotDrawnForAFullInventory) {
    auto [ann, client] = world.Enter("Ann");
    const GameItem jewel = GameItem::CreateNew(ScriptableItem::GetJewel(RarityType::Epic));
    // With this stack in place a drawn jewel of the same kind would fit even into the full
    // inventory, which is the case that must not be let through.
    ann.ServerAddItemToInventory(jewel, 1);
    while (ann.InventoryItems().size() < 1000) Give(ann, "1.Mace");
    ann.ServerAddTrials(1'000'000);
    ann._contracts.Add(
        {.contractRewardType = ContractRewardType::Jewel, .tier = TierType::I, .progress = 5, .count = 5});
    const auto draw = [&] {
        Ask(client, ann, [](Player& own) {
            for (int i = 0; i < 40; ++i) {
                own.CmdCompleteContract(0);
                own.CmdPurchaseMysteryBox(TierType::I);
            }
        });
    };
    draw();
    EXPECT_TRUE(ann.CountInventoryItems(jewel.hashId) == 1 && ann.Trials() == 1'000'000 && ann.Coins() == 0 &&
                ann._contracts.size() == 1);
    EXPECT_EQ(client.world.Of<GameMessageUIController>().last.text, GameConstants::Messages::NoInventorySpace)
        << "else the button seems dead";
    // Each removal moves the next entry to 900, so this clears entries 900 to 999 and leaves the
    // jewel at the front.
    for (int i = 0; i < 100; ++i) ann._inventory.RemoveAt(900);
    draw();
    EXPECT_TRUE(ann._contracts.empty() && ann.Trials() < 1'000'000);
}

TEST_F(Items, TooManySlowTheirBearer) {
    auto [ann, client] = world.Enter("Ann");
    // Of 0.02 each.
    const std::pair<int, float> loads[]{{4000, 1}, {4001, .75f}, {4500, .75f}, {4501, .5f}, {5001, .25f}, {5501, 0}};
    // 4000 ores weigh 80 and do not slow her yet; each step starts just above its limit of 80, 90,
    // 100 or 110. So 4500, which is 90, still has .75 and 4501 has .5.
    for (const auto& [ores, factor] : loads) {
        ann._inventory.Clear();
        Give(ann, "1.CopperOre", ores);
        EXPECT_EQ(ann.Overweight(), factor) << ores;
    }
    world.Frames(2);
    // The last load leaves the factor at 0, and the client must see that too. A safe zone lifts
    // the burden although the ores are still there.
    EXPECT_EQ(client.Copy<Player>(ann)->Overweight(), 0);
    ann.ServerEnterSafeZone();
    EXPECT_EQ(ann.Overweight(), 1);
}

TEST_F(Items, AnEmptyQuiverTakesNoArrowsThatOneMayNotUseYet) {
    Player& ann = world.Spawn("Ann", {}, nullptr, ClassType::Ranger);
    const auto arrows = [&](uint8_t level, int amount) {
        GameItem made = Make("1.WoodenArrows");
        made.level = level;
        made.amountOrDurability = amount;
        return made;
    };
    ann.Equipment().ServerEquip(Weapon, Make("1.ShortBow"));
    ann.Equipment().ServerEquip(Offhand, arrows(0, 1));
    // The stack of level 5 goes in first, so a search that took the first arrows it met would
    // fail. Using up the last worn arrow refills the slot with the 100 of level 0.
    for (const uint8_t level : {5, 0}) EXPECT_TRUE(ann.ServerAddItemToInventory(arrows(level, 100), 100));
    ann.Equipment().ServerDecreaseAmmunitionDurability();
    EXPECT_EQ(ann.Equipment().Offhand().level, 0);
    EXPECT_EQ(ann.Equipment().Offhand().amountOrDurability, 100);
}

TEST_F(Items, AreWornWithWhatSuitsThem) {
    auto [ann, client] = world.Enter("Ann", {}, ClassType::Ranger, 400);
    ann._stats.Set(StatType::Strength, 2000);
    ann._stats.Set(StatType::Agility, 2000);
    ann._stats.Set(StatType::Intelligence, 2000);
    const auto wear = [&](std::string_view asset) {
        const GameItem item = ann.GetInventoryItem(Give(ann, asset));
        Ask(client, ann, [&](Player& own) { own.ClientEquip(item); });
    };
    wear("1.ShortBow");
    wear("1.WoodenArrows");
    EXPECT_EQ(Worn(ann, Offhand), "1.WoodenArrows");
    wear("1.ShortSword");  // no arrows for a sword
    EXPECT_EQ(Worn(ann, Offhand), "");
    wear("1.WoodenArrows");
    EXPECT_EQ(Worn(ann, Offhand), "");
    EXPECT_THAT(Names(ann.InventoryItems()), UnorderedElementsAre("1.ShortBow", "1.WoodenArrows", "1.WoodenArrows"));
    EXPECT_EQ(Worn(*client.Copy<Player>(ann), Weapon), "1.ShortSword");

    const std::string ring = Give(ann, "1.CurtainRing");
    // The first three are refused: the ring fits neither slot, and the last id is unknown. The
    // fourth shows that the same ring can still be worn.
    Ask(client, ann, [&](Player& own) {
        own.CmdEquipPet(ring);
        own.CmdEquipWeapon(ring);
        own.CmdEquipWeapon("nothing");
        own.CmdEquipRightRing(ring);
    });
    EXPECT_EQ(Worn(ann, RightRing), "1.CurtainRing");
    EXPECT_EQ(Worn(ann, Weapon), "1.ShortSword");
    for (const StatType stat : {StatType::Strength, StatType::Agility}) ann._stats.Set(stat, 0);
    wear("2.SleighSabre");
    EXPECT_EQ(Worn(ann, Weapon), "1.ShortSword") << "too heavy for the weak";

    const auto recovers = [&] { return ann.Get<PlayerHealth>()->RecoveryRate(); };
    const float before = recovers();
    GameItem wings = Make("MothWings");
    wings.quality = QualityType::Masterpiece;
    // Written straight into the slots, past the checks of equipping, to look at the effect of the
    // item alone.
    ann.Equipment()._slots.Set(EquipmentSlotType::Wings, wings);
    EXPECT_NEAR(recovers(), before * 1.04f, 0.001f) << "as their card says";

    ann.Equipment()._slots.Set(EquipmentSlotType::Pet, Make("GuardianAngel"));
    ann.GetHealth()->ServerReset();
    // guarded includes the pet's health, filled up by ServerReset. When the pet goes, the maximum
    // falls and the current health has to fall with it.
    const int guarded = ann.Hp();
    ann.Equipment()._slots.Set(EquipmentSlotType::Pet, GameItem::Empty());
    EXPECT_TRUE(ann.Hp() < guarded && ann.Hp() == ann.MaxHp()) << "nobody has more health than fits into him";
}

// The strength for the new piece may come from the old one, which would go to the inventory.
TEST_F(Items, AreNotWornWithStrengthThatTheyReplace) {
    for (const char* asset : {"2.SleighSabre", "2.IceDisc"}) {
        auto [ann, client] = world.Enter("Ann", {}, ClassType::Ranger, 400);
        GameItem bow = Make("1.ShortBow");
        bow.rarity = RarityType::Epic;
        bow.perks = {PerkType::Strength};
        bow.perksValues = {100};
        const GameItem wanted = ann.GetInventoryItem(Give(ann, asset));
        ann._stats.Set(StatType::Agility, 2000);
        // Sets the stat so that without the bow she is one point short. With a requirement of 60
        // and a Strength of 10 so far the stat becomes 49, which makes 59. The bow's 100 then lets
        // CanBeEquiped say yes.
        ann._stats.Set(StatType::Strength, wanted.StrenghtRequirement() - 1 - ann.Strength());
        ann.Equipment().ServerEquip(Weapon, bow);
        ASSERT_TRUE(wanted.CanBeEquiped(ann));
        const int health = ann.Hp();
        // Both ways are tried: the weapon by a direct command, the other piece through the
        // client's own equip call. The refusal must leave worn item, inventory and health as they
        // were.
        Ask(client, ann, [&](Player& own) {
            wanted.IsWeaponItem() ? own.CmdEquipWeapon(std::string(wanted.id)) : own.ClientEquip(wanted);
        });
        EXPECT_EQ(Worn(ann, Weapon), "1.ShortBow") << asset;
        EXPECT_THAT(Names(ann.InventoryItems()), ElementsAre(asset));
        EXPECT_THAT(client.world.Of<GameMessageUIController>().last.text, HasSubstr("without what it replaces"));
        EXPECT_EQ(ann.Hp(), health);
    }
}

TEST_F(Items, AreUsedUp) {
    auto [ann, client] = world.Enter("Ann");
    const std::string potion = Give(ann, "1.HealthPotion", 2);
    const int hash = ann.GetInventoryItem(potion).hashId;
    Ask(client, ann, [&](Player& own) { own.ClientUse(potion); });
    EXPECT_EQ(ann.CountInventoryItems(hash), 2);  // nobody drinks in full health
    // At 1 health the potion has a use; the two frames let the client's copy learn of it before it
    // asks.
    ann.GetHealth()->SetCurrent(1);
    world.Frames(2);
    Ask(client, ann, [&](Player& own) { own.ClientUse(hash); });
    EXPECT_EQ(ann.GetInventoryItem(potion).amountOrDurability, 1);
    EXPECT_TRUE(ann.ContainsActiveBuff(BuffType::Potion));
    // Three more requests within the second since the last drink, one through the client's call
    // and two sent directly, leave the count at 1.
    Ask(client, ann, [&](Player& own) {
        own.ClientUse(potion);
        own.CmdUseItem(potion);
        own.CmdUseItem(potion);
    });
    EXPECT_EQ(ann.CountInventoryItems(hash), 1) << "one a second, whatever a client asks for";
    world.Frames(25);
    Ask(client, ann, [&](Player& own) { own.ClientUse(potion); });
    EXPECT_TRUE(ann.InventoryItems().empty());
    world.Frames(25);

    const std::string box = Give(ann, "2.LegendaryBox");
    world.Frames(2);
    Ask(client, ann, [&](Player& own) { own.ClientUse(box); });
    EXPECT_TRUE(ann.InventoryItems().empty());
    ASSERT_EQ(Bags().size(), 1);
    EXPECT_TRUE(Bags()[0]->CanPickup(ann.ObjectId()) && Bags()[0]->Drop().size() == 1);
}

TEST_F(Items, LieInABagUntilOneTakesThem) {
    auto [ann, annsClient] = world.Enter("Ann");
    auto [bob, bobsClient] = world.Enter("Bob", {1, 0});
    const std::string ore = Give(ann, "1.CopperOre", 10);
    Ask(annsClient, ann, [&](Player& own) {
        own.CmdPlayerDrop(ore, 0);
        own.CmdPlayerDrop(ore, -3);
        own.CmdPlayerDrop(ore, 11);
        own.CmdPlayerDrop("x", 1);
    });
    EXPECT_TRUE(Bags().empty());
    Ask(annsClient, ann, [&](Player& own) { own.CmdPlayerDrop(ore, 3); });
    EXPECT_EQ(ann.InventoryItems()[0].amountOrDurability, 7);
    ASSERT_EQ(Bags().size(), 1);
    Loot& bag = *Bags()[0];
    // The part that was split off gets an id of its own, so the two stacks are not taken for one
    // item.
    EXPECT_TRUE(bag.Drop()[0].second.amountOrDurability == 3 && bag.Drop()[0].second.id != ore);

    // It is hers: not for another, nor for one who says that he is her.
    const int annsId = ann.ObjectId(), bobsId = bob.ObjectId();
    // Bob sends Ann's id as well. The id in the call is just a claim, so the server has to hold it
    // against whose client sent it.
    Reach(bobsClient, bag, [&](Loot& seen) {
        seen.CmdPickUpAll(bobsId);
        seen.CmdPickUpAll(annsId);
        seen.CmdPickup(annsId, uint8_t{0});
    });
    world.Frames(3);
    EXPECT_TRUE(bob.InventoryItems().empty());

    // After a while it is for everybody. Both reach for it in one tick.
    world.Frames(30 * 20);
    Reach(annsClient, bag, [&](Loot& seen) {
        seen.CmdPickUpAll(annsId);
        seen.CmdPickup(annsId, uint8_t{0});
    });
    Reach(bobsClient, bag, [&](Loot& seen) {
        seen.CmdPickUpAll(bobsId);
        seen.CmdPickup(bobsId, uint8_t{0});
    });
    world.Frames(3);
    // Whoever got there first, 7 and 3 must still make 10. More would mean that the bag was
    // emptied twice.
    int all = 0;
    for (const Player* each : {&ann, &bob})
        for (const GameItem& item : each->InventoryItems()) all += item.amountOrDurability;
    EXPECT_EQ(all, 10);
    EXPECT_TRUE(Bags().empty());
}

TEST_F(Items, ThatFitIntoAFullInventoryComeAlone) {
    auto [ann, client] = world.Enter("Ann");
    Give(ann, "1.CopperOre", 10);
    while (ann.CanAddItemToInventory(Make("1.ShortSword"), 1)) Give(ann, "1.ShortSword");
    // Only the sword needs a free place. The 3 ores join the stack of 10 and the coins go to the
    // purse, which leaves one item in the bag.
    Loot& bag =
        GameLootManager::CreateLoot(&ann, {Make("1.ShortSword"), Make("1.CopperOre", 3), Make("Coins", 50)}, {1, 0});
    world.Frames(3);
    Reach(client, bag, [id = ann.ObjectId()](Loot& seen) { seen.CmdPickUpAll(id); });
    world.Frames(3);
    EXPECT_TRUE(ann.Coins() == 50 && ann.InventoryItems()[0].amountOrDurability == 13 && bag.Drop().size() == 1);
}

TEST_F(Items, OfGoldAreFetchedByASkeleton) {
    auto [ann, client] = world.Enter("Ann");
    // The bag lies 6 away, farther than the 4.5 that another test below finds out of reach, so she
    // cannot take it herself.
    Loot& bag = GameLootManager::CreateLoot(&ann, {Make("1.CopperOre", 3), Make("Coins", 50)}, {6, 0});
    GameItem bony = Make("Skeleton");
    bony.premiumDuration = INT64_MAX;
    world.Frames(30);
    ann.Equipment().ServerEquip(Pet, Make("Devil"));
    // With the Devil worn the call for coins alone brings nothing. After the Skeleton is put on no
    // call is needed: running the frames is enough, and the ore stays.
    Reach(client, bag, [id = ann.ObjectId()](Loot& seen) { seen.CmdPickupCoinsOnly(id); });
    world.Frames(30);
    EXPECT_EQ(ann.Coins(), 0);
    ann.Equipment().ServerEquip(Pet, bony);
    world.Frames(30);
    EXPECT_TRUE(ann.Coins() == 50 && bag.Drop().size() == 1 && ann.InventoryItems().empty());

    auto& seen = client.world.Of<WorldView>().beings;
    const auto pets = [&] {
        return std::ranges::count(seen, "pets/Skeleton", [](const auto& being) { return being->look; });
    };
    EXPECT_EQ(pets(), 1);
    ann.Equipment().ServerEquip(Pet, GameItem::Empty());
    world.Frames(3);
    // A use count of 1 means that the list itself is the sole holder left, so nothing else keeps
    // the being any more.
    std::erase_if(seen, [](const auto& being) { return being.use_count() == 1; });  // as the screen does
    EXPECT_EQ(pets(), 0);
}

TEST_F(Items, ThatWereLentGoWhenTheirTimeIsOver) {
    auto [ann, client] = world.Enter("Ann");
    GameItem over = Make("Skeleton"), lasting = Make("Skeleton");
    over.premiumDuration = 1;
    lasting.premiumDuration = INT64_MAX;
    // One whose time is over is carried and another is worn, and both must go. The other two stay:
    // one with the longest duration and one for which none is set here.
    for (const GameItem& each : {over, lasting, Make("Devil")}) ann.ServerAddItemToInventory(each, 1);
    ann.Equipment().ServerEquip(Pet, over);
    world.Frames(80);
    EXPECT_TRUE(ann.Equipment().GetItem(Pet).IsEmpty());
    EXPECT_THAT(Names(ann.InventoryItems()), ElementsAre("Skeleton", "Devil"));
}

TEST_F(Items, AreThrownAwayWithMeasure) {
    auto [ann, client] = world.Enter("Ann");
    const std::string ore = Give(ann, "1.CopperOre", 1000);
    const auto drop = [&](Player& own) {
        // Of 100 requests 20 pass at once. Some 40 frames later the next 100 bring 4 or 5 more, so
        // the allowance grows back by about one in ten frames rather than all together.
        for (int i = 0; i < 100; ++i) own.CmdPlayerDrop(ore, 1);
    };
    Ask(client, ann, drop);
    world.Frames(3);
    EXPECT_EQ(Bags().size(), 20);
    world.Frames(2 * 20 - 3);
    Ask(client, ann, drop);
    world.Frames(3);
    EXPECT_THAT(Bags().size(), AllOf(Ge(24), Le(25)));
    EXPECT_EQ(ann.InventoryItems()[0].amountOrDurability + static_cast<int>(Bags().size()), 1000);
}

TEST_F(Items, AreOutOfReachForTheFarAndTheDead) {
    auto [ann, client] = world.Enter("Ann");
    Loot& far = GameLootManager::CreateLoot(nullptr, {Make("1.CopperOre", 3)}, {4.5f, 0});
    Loot& near = GameLootManager::CreateLoot(nullptr, {Make("Coins", 50), Make("1.CopperOre", 3)}, {1, 0});
    world.Frames(3);
    const int id = ann.ObjectId();
    // The number of bags left tells whether she succeeded, since an emptied bag disappears: 2 is a
    // refusal, 1 a success.
    const auto reach = [&, &client = client](Loot& bag) {
        Reach(client, bag, [&](Loot& seen) { seen.CmdPickUpAll(id); });
        world.Frames(3);
        return Bags().size();
    };
    EXPECT_EQ(reach(far), 2);
    const std::string potion = Give(ann, "1.HealthPotion");
    ann.ServerDoDamage(nullptr, {}, 1'000'000);
    EXPECT_EQ(reach(near), 2);
    Ask(client, ann, [&](Player& own) {
        own.ClientUse(potion);
        own.CmdPlayerDrop(potion, 1);
    });
    EXPECT_EQ(ann.InventoryItems().size(), 1);
    ann.ServerRespawn();
    EXPECT_EQ(reach(near), 1);
    EXPECT_TRUE(ann.Coins() == 50 && ann.InventoryItems().size() == 2);
    world.Frames(61 * 20);
    EXPECT_TRUE(Bags().empty());
}

TEST_F(Items, OfAMurdererGoToWhoeverFellsIt) {
    auto [ann, annsClient] = world.Enter("Ann");
    auto [bob, bobsClient] = world.Enter("Bob", {1, 0});
    ann.ServerDropItemsOnDeath(nullptr);
    EXPECT_TRUE(Bags().empty());
    // 45 swords fill bags of at most 20: 20, 20 and 5. The Skeleton stays with her.
    for (int i = 0; i < 45; ++i) Give(ann, "1.ShortSword");
    Give(ann, "Skeleton");
    ann._pvpStatus = ::PvpStatus::Pk;
    ann.ServerAddTempTrials(600);
    ann.ServerDoDamage(&bob, {}, 1'000'000);
    EXPECT_THAT(Names(ann.InventoryItems()), ElementsAre("Skeleton"));
    world.Frames(3);
    EXPECT_TRUE(ann.TempTrials() == 0 && bob.TempTrials() == 600);
    std::vector<std::size_t> sizes;
    for (const Loot* bag : Bags()) {
        sizes.push_back(bag->Drop().size());
        EXPECT_TRUE(bag->CanPickup(bob.ObjectId()) && !bag->CanPickup(ann.ObjectId()));
    }
    EXPECT_THAT(sizes, UnorderedElementsAre(20, 20, 5));

    Give(bob, "1.ShortSword");
    bob._pvpStatus = ::PvpStatus::Pk;
    // Destroyed before the blow lands, so the death of a player who has left must make no fourth
    // bag.
    bob.Owner().Destroy();
    bob.ServerDoDamage(&ann, {}, 1'000'000);
    EXPECT_TRUE(bob.InventoryItems().size() == 1 && Bags().size() == 3) << "who has just left took it along";
}

// Each call fails for the dead, those to people who serve also from afar, and some always. Then the others succeed.
TEST_F(Items, AreNotMovedByForgedCalls) {
    enum Where { Anywhere, AtTheirPlace, Nowhere };
    using Ids = std::vector<std::string>;
    // An entry names one call, where it may succeed, and the call itself, with the fixed ids that
    // make() gives the items in the loop below. A new command that moves items needs a line here
    // to be covered.
    const struct {
        const char* what;
        Where where;
        std::function<void(Player&)> ask;
    } calls[]{
        {"put on", Anywhere, [](Player& own) { own.CmdEquipLeftRing("ring"); }},
        {"take off", Anywhere, [](Player& own) { own.Equipment().CmdTakeOff(Weapon); }},
        {"use", Anywhere, [](Player& own) { own.CmdUseItem("box"); }},
        {"throw away", Anywhere, [](Player& own) { own.CmdPlayerDrop("mace", 1); }},
        {"open a mystery box", Anywhere, [](Player& own) { own.CmdPurchaseMysteryBox(TierType::I); }},
        {"mend", AtTheirPlace, [](Player& own) { own.CmdRepairItem("mace"); }},
        {"mend what is worn", AtTheirPlace, [](Player& own) { own.Equipment().ServerRepairAllItems(); }},
        {"enchant", AtTheirPlace, [](Player& own) { own.CmdEnchantItem("sword", "epic", true); }},
        {"enchant what is worn", AtTheirPlace,
            [](Player& own) { own.Equipment().CmdEnchantItem(Weapon, "epic", true); }},
        {"sell", AtTheirPlace, [](Player& own) { own.CmdSellITems(Ids{"mace"}); }},
        {"salvage", AtTheirPlace, [](Player& own) { own.CmdSalvage("mace", 1); }},
        {"salvage several", AtTheirPlace, [](Player& own) { own.CmdSalvageItems(Ids{"mace"}); }},
        {"buy", AtTheirPlace, [](Player& own) { own.CmdBuyPotions(TierType::I, PotionType::Mana, 1); }},
        {"store", AtTheirPlace, [](Player& own) { own.CmdStorageItem("mace", 1); }},
        {"fetch", AtTheirPlace, [](Player& own) { own.Storage().CmdWithdrawItem("ore", 1); }},
        {"sell a stack", Nowhere, [](Player& own) { own.CmdSellITems(Ids{"box"}); }},
        {"sell behind more names than there are items", Nowhere,
            [](Player& own) {
                // A hundred empty names and then a real one: more than she has items, so the whole
                // sale is refused, mace included.
                Ids ids(100);
                ids.push_back("mace");
                own.CmdSellITems(ids);
            }},
        {"throw away what stays", Nowhere, [](Player& own) { own.CmdPlayerDrop("pet", 1); }},
        {"buy nothing", Nowhere, [](Player& own) { own.CmdBuyPotions(TierType::I, PotionType::Mana, 0); }},
        {"store nothing", Nowhere, [](Player& own) { own.CmdStorageItem("box", 0); }},
        {"fetch nothing", Nowhere, [](Player& own) { own.Storage().CmdWithdrawItem("ore", 0); }},
    };
    OpenServices();
    auto [ann, client] = world.Enter("Ann", {49, 5}, ClassType::Knight, 400);
    ann._stats.Set(StatType::Strength, 2000);
    ann._stats.Set(StatType::Agility, 2000);
    // std::tuple deduces values and not references here, so the result is a copy that later calls
    // cannot change.
    const auto has = [&ann = ann] {
        return std::tuple(
            ann.InventoryItems(), ann.Equipment().Slots(), ann.Storage().Slots(), ann.Coins(), ann.Trials());
    };
    for (const auto& [what, where, ask] : calls) {
        SCOPED_TRACE(what);
        // Everything a call may use up or move is put back before each round, so no call depends
        // on the one before it.
        ann._inventory.Clear();
        ann.Storage()._slots.Clear();
        const auto make = [](std::string_view asset, std::string_view id, RarityType rarity = {}, int amount = 1) {
            GameItem item = Make(asset, amount);
            item.id = id;
            item.rarity = rarity;
            // Keeps lent items from running out during the test, which would change the state
            // without a call.
            item.premiumDuration = INT64_MAX;
            if (rarity >= RarityType::Epic) {
                item.perks = {PerkType::Strength, PerkType::Vitality, PerkType::HpFlat};
                item.perksValues = {1, 2, 3};
            }
            return item;
        };
        const GameItem sword = make("1.ShortSword", "sword", RarityType::Ancient);
        for (const GameItem& item : {sword, make("2.SleighSabre", "epic", RarityType::Epic), make("1.Mace", "mace"),
                 make("1.CurtainRing", "ring"), make("2.LegendaryBox", "box"), make("Skeleton", "pet")}) {
            ann._inventory.Add(item);
        }
        ann.Equipment().ServerEquip(Weapon, make("1.ShortSword", "worn", RarityType::Ancient));
        ann.Storage()._slots.Add(make("1.CopperOre", "ore", {}, 5));
        ann._coins = 10'000'000;
        ann._trials = 10'000;
        ann.Owner().SetPosition({49, 5});

        ann.ServerDoDamage(nullptr, {}, 1'000'000);
        // Taken after the blow, because dying may itself change what she has.
        auto before = has();
        Ask(client, ann, ask);
        EXPECT_EQ(has(), before) << "a dead hand";
        ann.ServerRespawn();
        ann.Owner().SetPosition({40, 5});
        before = has();
        if (where == AtTheirPlace) Ask(client, ann, ask);
        EXPECT_EQ(has(), before) << "from afar";
        ann.Owner().SetPosition({49, 5});
        Ask(client, ann, ask);
        // A call that is allowed somewhere must change something now, which shows that the
        // refusals above were not due to a call that does nothing anyway.
        EXPECT_EQ(has() == before, where == Nowhere) << "alive and near";
    }
}

TEST_F(Items, AreMendedEnchantedAndBoughtByCraftsmen) {
    OpenServices();
    auto [ann, client] = world.Enter("Ann", {44, 5});

    GameItem sword = Make("1.ShortSword"), epic = Make("2.SleighSabre"), poor = Make("1.Mace");
    sword.rarity = RarityType::Ancient;
    sword.perks = {PerkType::Warrior};
    sword.perksValues = {7};
    sword.amountOrDurability = 1;
    epic.rarity = RarityType::Epic;
    epic.perks = {PerkType::Strength, PerkType::Vitality, PerkType::HpFlat};
    epic.perksValues = {1, 2, 3};
    for (const GameItem& item : {sword, epic, poor}) ann._inventory.Add(item);
    ann.Equipment().ServerEquip(Weapon, Make("1.ShortSword"));
    ann.ServerAddCoins(10'000'000);
    const std::string swordId(sword.id), epicId(epic.id), poorId(poor.id);
    // The order matters. The three enchantments that must fail come first, while the epic piece is
    // still there; the one that works uses it up. The mace is sold last, named twice but paid
    // once, and the unknown id is passed over.
    const auto visit = [&](Player& own) {
        own.CmdRepairItem(swordId);
        own.CmdRepairAllItems();
        own.Equipment().CmdEnchantItem(Weapon, epicId, true);  // what she wears is not Ancient
        own.CmdEnchantItem(swordId, poorId, true);
        own.CmdEnchantItem(poorId, epicId, true);
        own.CmdEnchantItem(swordId, epicId, true);
        own.CmdSellITems(std::vector{poorId, poorId, std::string("x")});
    };
    Ask(client, ann, visit);
    EXPECT_TRUE(ann.Coins() == 10'000'000 && ann.InventoryItems().size() == 3) << "from afar";

    ann.Owner().SetPosition({49, 5});
    // Reckoned before the visit, since afterwards nothing is worn down and the epic piece is gone.
    const int64_t costs = ann.GetRepairAllCosts(), enchanting = GameItem::GetEnchantPrice(sword.GetEnchantChance(epic));
    Ask(client, ann, visit);
    ASSERT_THAT(Names(ann.InventoryItems()), ElementsAre("1.ShortSword"));
    const GameItem& now = ann.InventoryItems()[0];
    EXPECT_EQ(now.amountOrDurability, now.MaxDurability());
    EXPECT_GT(costs, 0);
    EXPECT_EQ(ann.Coins(), 10'000'000 - costs - enchanting + poor.SellPrice());
    // Enchanting goes by chance, so either the one perk is left as it was or two have been added.
    // The first stays in its place either way.
    EXPECT_THAT(now.perks.size(), AnyOf(1, 3));
    EXPECT_EQ(now.perks[0], PerkType::Warrior);

    // A staff's magic is worth nothing on a sword, so it is never chosen.
    for (int tries = 0; tries < 30; ++tries) {
        // Thirty staffs, each with new coins to pay for it, so that chance can hardly hide a wrong
        // choice.
        GameItem staff = Make("1.WoodenStaff");
        staff.rarity = RarityType::Epic;
        staff.perks = {PerkType::MagicDamage, PerkType::Strength, PerkType::Vitality};
        staff.perksValues = {50, 50, 50};
        ann._inventory.Add(staff);
        ann.ServerAddCoins(1'000'000);
        Ask(client, ann, [&](Player& own) { own.CmdEnchantItem(swordId, std::string(staff.id), true); });
        EXPECT_THAT(ann.GetInventoryItem(swordId).perks, Not(Contains(PerkType::MagicDamage)));
    }
    EXPECT_THAT(ann.GetInventoryItem(swordId).perks, SizeIs(3));
}

TEST_F(Items, ArePaidWithCoinsOrTrials) {
    OpenServices();
    auto [ann, client] = world.Enter("Ann", {49, 5});
    const int64_t price = ItemPriceProvider::GetPotionPrice(TierType::I);
    ann.ServerAddCoins(3 * price);
    ann.ServerAddTrials(2 * 9600);
    Ask(client, ann, [](Player& own) {
        // The purse holds the price of three: 4 and INT32_MAX are too dear, 0 and -1 buy nothing,
        // and 3 empties it.
        for (const int amount : {0, -1, 4, INT32_MAX, 3}) own.CmdBuyPotions(TierType::I, PotionType::Health, amount);
        // Numbers outside the enums, which a client can still send, must be refused as well.
        for (const int tier : {10, 255}) {
            own.CmdBuyPotions(static_cast<TierType>(tier), PotionType::Health, 1);
            own.CmdPurchaseMysteryBox(static_cast<TierType>(tier));
        }
        own.CmdBuyPotions(TierType::I, static_cast<PotionType>(9), 1);
    });
    ASSERT_EQ(ann.InventoryItems().size(), 1);
    EXPECT_TRUE(ann.InventoryItems()[0].amountOrDurability == 3 && ann.Coins() == 0);
    Ask(client, ann, [](Player& own) {
        for (int i = 0; i < 3; ++i) own.CmdPurchaseMysteryBox(TierType::III);
    });
    EXPECT_EQ(ann.Trials(), 0);
    EXPECT_TRUE(ann.Coins() > 0 || ann.InventoryItems().size() > 1);
    EXPECT_THAT(client.world.Of<GameMessageUIController>().last.text, StartsWith("You received "));
}

TEST_F(Items, AWornOneOutlastsTheTimeWithoutItsDefinition) {
    const World::Use use(world.world);
    GameItem old = Make("1.ShortSword");
    // Hash 99 has no definition, so the sword is now an unknown item; the true hash is kept to
    // give it back later.
    const int hash = std::exchange(old.hashId, 99);
    Player& ann = world.Spawn("Ann", {});
    ann.Equipment().ServerLoad({{EquipmentSlotType::Weapon, old}});
    // The mace takes the slot that the sword was loaded for, and both are saved. On loading with
    // the definition back the mace keeps the slot and the sword goes to the inventory.
    ann.Equipment().ServerEquip(EquipmentSlotType::Weapon, Make("1.Mace"));
    auto stored = ann.Equipment().ServerPrepareEquipmentForSave();
    for (auto& [slot, item] : stored)
        if (item.id == old.id) item.hashId = hash;  // the definition is back

    Player& later = world.Spawn("Later", {});
    later.Equipment().ServerLoad(stored);
    EXPECT_THAT(Names({later.Equipment().Weapon()}), ElementsAre("1.Mace"));
    EXPECT_THAT(Names(later.InventoryItems()), ElementsAre("1.ShortSword"));
    EXPECT_THAT(later.Equipment().ServerPrepareEquipmentForSave(), SizeIs(1));
}

TEST_F(Items, AreKeptForAllCharactersOfAnAccount) {
    OpenServices();
    auto [ann, client] = world.Enter("Ann", {49, 5});
    const std::string ore = Give(ann, "1.CopperOre", 10), sword = Give(ann, "1.ShortSword");
    PlayerStorage& storage = ann.Storage();
    world.Frames(2);
    // Sends the calls and then checks what must hold after any of them: 10 ores in the two places
    // together, and the sword in exactly one of them.
    const auto ask = [&, &ann = ann, &client = client](const std::function<void(Player&)>& todo) {
        Ask(client, ann, todo);
        int ores = 0;
        for (const auto* items : {&ann.InventoryItems(), &storage.Slots()})
            for (const GameItem& item : *items) ores += item.IsStackable() ? item.amountOrDurability : 0;
        EXPECT_EQ(ores, 10);
        EXPECT_EQ(std::ranges::count(ann.InventoryItems(), sword, &GameItem::id) +
                      std::ranges::count(storage.Slots(), sword, &GameItem::id),
            1);
    };
    ask([&](Player& own) {
        own.ClientTryStorageItem(own.GetInventoryItem(ore), 4);
        own.ClientTryAllStorageItem(own.GetInventoryItem(sword));
    });
    EXPECT_TRUE(storage.Count() == 2 && ann.InventoryItems()[0].amountOrDurability == 6);
    // 4 ores lie in the storage, so 5 is the first amount too many.
    for (const int amount : {-1, 0, 5, INT32_MAX})
        ask([&](Player& own) { own.Storage().CmdWithdrawItem(ore, amount); });
    EXPECT_EQ(storage.Count(), 2);
    ask([&](Player& own) {
        own.CmdAllStorageItem(ore);
        own.Storage().CmdWithdrawItem(ore, 3);
        own.Storage().CmdAllWithdrawItem(sword);
    });
    EXPECT_TRUE(storage.Count() == 1 && ann.InventoryItems().size() == 2);

    while (storage.Count() < storage.MaxSlots()) storage.ServerAddItem(Make("1.Mace"), 1);
    world.Frames(2);
    ask([&](Player& own) {
        EXPECT_FALSE(own.ClientTryAllStorageItem(own.GetInventoryItem(sword)));
        own.CmdAllStorageItem(sword);
        own.CmdAllStorageItem(ore);
    });
    EXPECT_THAT(Names(ann.InventoryItems()), ElementsAre("1.ShortSword")) << "the ore came from there";
    ann.Owner().SetPosition({40, 5});
    ask([&](Player& own) {
        own.Storage().CmdAllWithdrawItem(ore);
        own.CmdAllStorageItem(sword);
    });
    EXPECT_THAT(Names(ann.InventoryItems()), ElementsAre("1.ShortSword"));
}

TEST_F(Items, AreTakenApartIntoWhatTheyAreMadeOf) {
    OpenServices();
    auto [ann, client] = world.Enter("Ann", {49, 5});
    ann.ServerLoadProfessions({{ProfessionType::Mining, 7, 100}});
    EXPECT_TRUE(ann.ProfessionLevel(ProfessionType::Mining) == 7 && ann.ProfessionLevel(ProfessionType::Cooking) == 1);
    const std::string sword = Give(ann, "1.ShortSword"), potion = Give(ann, "1.HealthPotion", 5);
    GameItem sigil = ScriptableItem::ClassSigils().front()->CreateRandomSigilitem(25, 25);
    ann._inventory.Add(sigil);
    Ask(client, ann, [&](Player& own) {
        // The sigil yields its 3 pieces once, not a million times, whatever amount the call names.
        // The sword is listed twice and must not cause trouble the second time, and the potions in
        // the same list stay whole.
        own.CmdSalvage(sword, -1);
        own.CmdSalvage(std::string(sigil.id), 1'000'000);
        own.CmdSalvageItems(std::vector{sword, sword, potion});
    });
    EXPECT_TRUE(ann.GetInventoryItem(sword).IsEmpty() && ann.GetInventoryItem(sigil.id).IsEmpty());
    EXPECT_EQ(ann.GetInventoryItem(potion).amountOrDurability, 5);
    EXPECT_EQ(ann.CountInventoryItems(sigil.ClassSigilItem()->MaterialItem()->Hash()), 3);
    EXPECT_EQ(ann._professions.Find(ProfessionType::Arcana)->experience, 15);
    // 15 are there already, so adding INT64_MAX does not fit into 64 bits; the level must end at
    // its top, 300, and not fall.
    ann.ServerAddProfessionExperience(ProfessionType::Arcana, INT64_MAX);
    EXPECT_EQ(ann.ProfessionLevel(ProfessionType::Arcana), 300);
}
