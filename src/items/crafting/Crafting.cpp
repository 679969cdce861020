/*
 * Makes refined materials, cooked fish, equipment, class sigils, jewels and wings, and shows the
 * outcome on the owner's client. The order of steps matters: everything that can refuse the work,
 * room included, is checked before the materials go, because nothing here gives them back. After
 * that come the roll, where there is one, the item and the experience. RecipeOf and SigilRecipe
 * list the materials for one piece, and an empty list means that the item cannot be made.
 */
#include "items/crafting/Crafting.h"
#include "foundation/Rounding.h"
#include "items/PlayerStorage.h"
#include "items/Room.h"
#include "items/crafting/Materials.h"
#include "items/drops/DropStatistics.h"
#include "model/ShownName.h"
#include "player/Player.h"
#include "view/AudioController.h"
#include "view/ChatUIController.h"
#include "view/GameMessageUIController.h"
#include "view/WorkOutcome.h"

// Crafting. The character must stand near a craftsman of the profession. The materials are taken before the chance is
// rolled, so a failure costs them too.

using enum ProfessionType;

namespace {
constexpr int JewelShards = JewelItem::ShardsRequiredToCraft;
// Only the equipment made in ServerRpcCrafting is counted with these.
constexpr DropStatistics::FiveKinds Crafted{&DbGameStatisticData::CraftEqMagic, &DbGameStatisticData::CraftEqRare,
    &DbGameStatisticData::CraftEqUnique, &DbGameStatisticData::CraftEqEpic, &DbGameStatisticData::CraftEqAncient};

// The hash comes from the client, so it can name no item or one of another kind. Both give null,
// and the callers stop there.
template <class T> const T* Known(int hash) {
    const ScriptableItem* found = ScriptableItem::Find(hash);
    return found ? found->As<T>() : nullptr;
}

bool IsSkilled(const Player& player, ProfessionType craft, int level) {
    // A profession without a level counts as level 0.
    return player.ProfessionLevel(craft).value_or(0) >= level;
}
// The experience for a failure.
int64_t Lesson(int64_t experience) { return RoundFloorToLong(static_cast<float>(experience) * 0.25f); }

// Ask this before the materials are taken.
bool HasRoomFor(Player& player, const ScriptableItem& made, int amount = 1) {
    // Asks for the full amount, as if each try succeeded, since the number of successes is not yet
    // known.
    return ServerHasRoomFor(player, GameItem::CreateNew(made), amount);
}

struct Tries {
    int successes = 0, fails = 0;
};
Tries Try(int amount, float chance) {
    Tries tries;
    // Each piece is rolled on its own, so ten pieces at a chance of 0.5 can give any number from 0
    // to 10. The choice yields the counter itself, not a copy, so the increment reaches the
    // struct.
    for (int i = 0; i < amount; ++i) ++(Random::Happens(chance) ? tries.successes : tries.fails);
    return tries;
}
// Gives the character the finished items and the experience for all tries.
int64_t Finish(Player& player, const ScriptableItem& made, const Tries& tries, ProfessionType craft, int64_t each) {
    if (tries.successes > 0) player.ServerAddItemToInventory(GameItem::CreateNew(made), tries.successes);
    // The quarter is taken from the sum of all failures, so rounding happens once and not per
    // piece. With 10 for each piece, 3 successes and 4 failures give 30 + 10 = 40.
    const int64_t experience = each * tries.successes + Lesson(each * tries.fails);
    player.ServerAddProfessionExperience(craft, experience);
    return experience;
}
}

// Only the first matching kind supplies the list. The amounts are for one piece, and the number of
// pieces is passed separately when the materials are taken. Callers must refuse an empty list, or
// the item would cost nothing.
std::vector<RequiredMaterialModel> RecipeOf(const ScriptableItem& item) {
    std::vector<RequiredMaterialModel> needs;
    if (const auto* fish = item.As<CookedFishItem>()) {
        if (fish->RequiredRawFish()) needs.push_back({fish->RequiredRawFish()->Hash(), 1});
    } else if (const auto* material = item.As<MaterialItem>()) {
        for (const auto& [raw, amount] : material->RawMaterialRequirement()) needs.push_back({raw->Hash(), amount});
    } else if (const auto* made = item.As<CraftableItem>()) {
        for (const auto& [each, amount] : made->RequiredIngredients()) needs.push_back({each->Hash(), amount});
    }
    return needs;
}

std::vector<RequiredMaterialModel> SigilRecipe(const ClassSigilItem& sigil, int levelRange) {
    // The caller must have checked that levelRange is a valid index and that the sigil has a
    // material, as ServerRpcCraftingSigil does.
    const auto& row = ClassSigilItem::SigilRequirementModels()[static_cast<std::size_t>(levelRange)];
    for (const ScriptableItem* each : ScriptableItem::All())
        if (const auto* leather = each->As<MaterialItem>();
            leather && leather->RequiredProfessionType() == Leatherworking &&
            leather->ItemTierType() == row.requiredLeatherTier) {
            // The first leather of the required tier is used, one piece of it besides the shards.
            // If there is no such leather, the empty list below makes the caller refuse.
            return {{sigil.MaterialItem()->Hash(), row.requiredShards}, {leather->Hash(), 1}};
        }
    return {};
}

void Player::CmdRefining(FromOwner, int materialHash, int amount) {
    const auto* made = Known<MaterialItem>(materialHash);
    // The upper limit also bounds the number of rolls that one call can cause.
    if (!made || amount < 1 || amount > MostCraftedAtOnce) return;
    const ::ProfessionType craft = made->RequiredProfessionType();
    const auto needs = RecipeOf(*made);
    if (needs.empty() || !MayUse(craft) || !IsSkilled(*this, craft, made->RequiredProfessionLevel()) ||
        !HasRoomFor(*this, *made, amount)) {
        return;
    }
    if (!ServerRemoveRequiredItemsFromInventoryAndStorage(*this, needs, amount)) return;
    // The level is read before the experience is added, so all pieces of one call have the same
    // chance, even if the profession then rises.
    const Tries tries = Try(amount, made->GetRefiningChance(*ProfessionLevel(craft)));
    const int64_t experience = Finish(*this, *made, tries, craft, made->Experience());
    TargetRpcRefiningResult(craft, tries.successes, tries.fails, experience);
}

void Player::ServerRpcCooking(FromOwner, int materialHash, int amount) {
    const auto* made = Known<CookedFishItem>(materialHash);
    // A fish without a raw fish has an empty recipe, and its experience is read from the raw fish
    // further down. So it has to be refused here.
    if (!made || amount < 1 || amount > MostCraftedAtOnce || !made->RequiredRawFish()) return;
    if (!MayUse(Cooking) || !IsSkilled(*this, Cooking, made->CookingProfessionLevelRequired()) ||
        !HasRoomFor(*this, *made, amount)) {
        return;
    }
    if (!ServerRemoveRequiredItemsFromInventoryAndStorage(*this, RecipeOf(*made), amount)) return;
    const Tries tries = Try(amount, made->GetCookingChance(*ProfessionLevel(Cooking)));
    const int64_t experience = Finish(*this, *made, tries, Cooking, made->RequiredRawFish()->Experience());
    TargetRpcCookingResult(tries.successes, tries.fails, experience);
}

// Makes equipment, except class sigils: those have ServerRpcCraftingSigil.
void Player::ServerRpcCrafting(FromOwner, int hash) {
    const auto* made = Known<EquipmentItem>(hash);
    if (!made || made->Is<ClassSigilItem>()) return;
    const ::ProfessionType craft = made->RequiredProfessionType();
    const auto needs = RecipeOf(*made);
    if (needs.empty() || !MayUse(craft) || !IsSkilled(*this, craft, made->RequiredProfessionLevel()) ||
        !HasRoomFor(*this, *made)) {
        return;
    }
    if (!ServerRemoveRequiredItemsFromInventoryAndStorage(*this, needs)) return;
    // Read once, before the experience is added: the chance and the quality of the item rest on
    // the same level.
    const int level = *ProfessionLevel(craft);
    const bool worked = Random::Happens(made->GetCraftingChance(level));
    const int64_t experience = worked ? made->Experience() : Lesson(made->Experience());
    // A failure reports the plain name, since no item is created then. A success replaces it with
    // the full name of the finished item.
    std::string name = made->Name();
    if (worked) {
        const GameItem item = made->CreateGameItem(*this, level);
        DropStatistics::Count(Crafted, item.rarity);
        ServerAddItemToInventory(item, 1);
        name = item.FullName();
    }
    ServerAddProfessionExperience(craft, experience);
    TargetRpcCraftingResult(craft, worked, name, experience);
}

void Player::ServerRpcCraftingSigil(FromOwner, int itemHash, int levelRange) {
    const auto ranges = ClassSigilItem::SigilRequirementModels();
    const auto* made = Known<ClassSigilItem>(itemHash);
    // The range must be checked before it is used as an index, both here and in SigilRecipe.
    if (!made || !made->MaterialItem() || levelRange < 0 || levelRange >= static_cast<int>(ranges.size()) ||
        !MayUse(Arcana)) {
        return;
    }
    const SigilRequirementModel& row = ranges[static_cast<std::size_t>(levelRange)];
    const auto needs = SigilRecipe(*made, levelRange);
    if (needs.empty() || !IsSkilled(*this, Arcana, row.requiredArcanaLevel) || !HasRoomFor(*this, *made)) return;
    // No chance is rolled for sigils: once the materials are taken, the work succeeds. If they
    // cannot be taken, the player gets a message instead of silence.
    if (!ServerRemoveRequiredItemsFromInventoryAndStorage(*this, needs)) return TargetRpcUnknownCraftingResult(Arcana);
    const GameItem item = made->CreateRandomSigilitem(row.minLevel, row.maxLevel);
    // The first range gives 25, the third gives 75.
    const int experience = 25 * (levelRange + 1);
    ServerAddItemToInventory(item, 1);
    ServerAddProfessionExperience(Arcana, experience);
    TargetRpcCraftingResult(Arcana, true, item.FullName(), experience);
}

// Every craftsman who works on equipment makes jewels. The experience is a share of what the character's current
// jewelery level takes, and larger for rarer jewels.
void Player::ServerRpcCraftingJewel(FromOwner, int itemHash) {
    const auto* made = Known<JewelItem>(itemHash);
    const ShardMaterialItem* shard = made ? made->ShardMaterial() : nullptr;
    if (!shard || !MayWorkOnEquipment() || !HasRoomFor(*this, *made)) return;
    const GameItem carried = GetInventoryItemByRarity(shard->Hash(), shard->RarityType()),
                   stored = Storage().GetStorageItemByRarity(shard->Hash(), shard->RarityType());
    // Carried shards are used first and the storage supplies the rest. If a jewel took 10 shards
    // and 7 were carried, 3 would come from the storage.
    const int fromInventory = std::min(carried.amountOrDurability, JewelShards), rest = JewelShards - fromInventory;
    // Checked before either side is touched, so that too few stored shards do not cost the player
    // the carried ones.
    if (stored.amountOrDurability < rest) return;
    if (fromInventory > 0) ServerTryRemoveInventoryItem(carried.id, fromInventory);
    if (rest > 0) Storage().ServerRemoveItem(stored.id, rest);
    const GameItem item = GameItem::CreateNew(*made);
    ServerAddItemToInventory(item, 1);
    constexpr float Shares[] = {0, 0.05f, 0.1f, 0.25f, 0.5f, 0};
    const GameProfession jewelery = *_professions.Find(Jewelery);
    // The larger of two shares counts. The one from the level starts at 1 and falls by 0.015 a
    // level: level 21 gives 0.7, which is above all entries of the table, so rarity makes no
    // difference there. At level 51 it is 0.25, and a jewel with the entry 0.5 gets that instead.
    // From level 68 on it is negative, and the table alone decides.
    const float share = std::max(
        Shares[static_cast<std::size_t>(item.rarity)], 1 + static_cast<float>(jewelery.level - 1) / -100 * 1.5f);
    ServerAddProfessionExperience(
        Jewelery, RoundFloorToLong(share * static_cast<float>(jewelery.ActualRequiredExperience())));
}

void ServerCraftWings(Player& player) {
    const auto wings = ScriptableItem::Wings();
    // The feather is taken by the last condition, so it is spent only if coins and room have
    // already been found sufficient. The room is asked with the first wings, because the draw
    // comes after payment.
    if (wings.empty() || player.Coins() < WingsPrice || !HasRoomFor(player, *wings.front()) ||
        !player.TryRemoveInventoryItem(ScriptableItem::Feather().Hash(), 1)) {
        return;
    }
    player.ServerRemoveCoins(WingsPrice);
    const ScriptableItem& drawn = **Random::Element(wings);
    player._inventory.Add(GameItem::CreateNew(drawn, 0, drawn.MaxDurability(), CraftableItem::RollQuality(1)));
}

// ---- The results, on the owner's client

namespace {
// A failure differs in the red message and in what WorkOutcome is told. The chat gets the text and
// the experience in both cases.
void Tell(bool worked, const std::string& message, ProfessionType profession, int64_t experience) {
    if (worked) GameMessageUIController::ShowMessage(message);
    else GameMessageUIController::ShowRedMessage(message);
    ChatUIController::AddSystemMessage(message);
    ChatUIController::AddSystemMessage(fmt::format("[{}] {} xp", ShownName(profession), experience));
    WorkOutcome::Tell(worked);
}
}

void Player::TargetRpcRefiningResult(
    ToOwner, ::ProfessionType profession, int successes, int fails, int64_t experience) {
    AudioController::PlaySound("refining");
    // One success is enough for the whole batch to be shown as worked, and the text gives the
    // number of failures.
    Tell(successes > 0, fmt::format("You successfully crafted {} items ({} failed).", successes, fails), profession,
        experience);
}
void Player::TargetRpcCookingResult(ToOwner, int successes, int fails, int64_t experience) {
    AudioController::PlaySound("cooking");
    Tell(successes > 0, fmt::format("You successfully cooked {} fish! ({} failed).", successes, fails), Cooking,
        experience);
}
void Player::TargetRpcCraftingResult(
    ToOwner, ::ProfessionType profession, bool result, const std::string& itemName, int64_t experience) {
    AudioController::PlaySound(result ? "crafted" : "crafting-fails");
    Tell(result, (result ? "You successfully crafted " : "You failed to craft ") + itemName + ".", profession,
        experience);
}
void Player::TargetRpcUnknownCraftingResult(ToOwner, ::ProfessionType profession) {
    GameMessageUIController::ShowMessage(fmt::format("UNKNOWN ERROR #1 {}", ShownName(profession)));
}
