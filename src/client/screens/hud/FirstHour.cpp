/*
 * Works out from the player's state what a newcomer could do next, as a short text and often a
 * place for the golden arrow. The finders share one signature, and an empty text means that there
 * is nothing to say now. Step::All puts them in order with their pauses and weights.
 * FirstSteps::Advise walks through that list, and FollowUp calls the same finder again later to
 * see whether its reason still holds, so a finder must not change anything. HasSkill, Lesson and
 * Goods divide the early steps: most of the later ones wait until a skill is known.
 */
#include "client/screens/hud/FirstHour.h"

#include "client/screens/Screens.h"
#include "client/screens/hud/Hunt.h"
#include "client/screens/hud/SmallMap.h"
#include "client/screens/items/UsableItemsUIManager.h"
#include "entities/MonsterKinds.h"
#include "growth/PlayerMasterySkill.h"
#include "items/BetterGear.h"
#include "items/crafting/Crafting.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "player/PlayerGathering.h"
#include "skills/PlayerSkills.h"
#include "skills/ScriptableSkill.h"
#include "view/GamePlayerPrefs.h"
#include "view/WorldView.h"
#include "world/gathering/ResourceSpot.h"
#include "world/maps/NeutralNpc.h"

namespace {

constexpr int WorthAWalk = 40;  // coins: finds worth less are not worth a word
constexpr float Near = 10;      // units: all that is so near is on the screen
constexpr float AFewSteps = 25;

// Of the class's skills that are accepted, the one that is taught first.
template <class Accepts> const ScriptableSkill* Earliest(const Player& player, Accepts accepts) {
    const ScriptableSkill* first = nullptr;
    for (const ScriptableSkill* each : ScriptableSkill::All())
        if (each->ClassType == player.ClassTypeValue() && accepts(*each) &&
            (!first || each->GetLevelRequirement(1) < first->GetLevelRequirement(1))) {
            // Only a strictly lower level replaces the choice, so of two skills taught at the same
            // level the one listed first stays.
            first = each;
        }
    return first;
}

const ScriptableSkill* FirstSkill(const Player& player) {
    return Earliest(player, [](const ScriptableSkill&) { return true; });
}

// Any learnt skill counts, not just the one that FirstSkill names.
bool HasSkill(const Player& player) { return !player.Get<PlayerSkills>()->_skills.empty(); }

// The first skill, while it can be learnt and has not been.
const ScriptableSkill* Lesson(const Player& player) {
    // Null has three causes: the class has no skill, the player has learnt one, or his level is
    // too low. Learn, SellForSkill and KeepFinds all fall silent then.
    const ScriptableSkill* first = FirstSkill(player);
    return first && !HasSkill(player) && player.CurrentLevel() >= first->GetLevelRequirement(1) ? first : nullptr;
}

// What the smiths pay for all that the player carries and would not rather wear.
int64_t Goods(const Player& player) {
    // Adds up everything sellable, then takes off what BetterGear would have him wear. With finds
    // of 10, 20 and 30 coins, of which the last is better gear, the sum is 60 - 30 = 30.
    int64_t sum = 0;
    for (const GameItem& item : player.InventoryItems())
        if (item.IsSellable()) sum += item.SellPrice();
    for (const GameItem* item : BetterGear(player))
        if (item->IsSellable()) sum -= item->SellPrice();
    return sum;
}

// The deed is put straight after the name, so it has to bring its own space or comma. If nobody in
// town offers the service the advice is empty, which callers can pass on as having nothing to say.
Advice GoTo(std::string_view service, const std::string& words, std::string_view deed = "") {
    const NeutralNpcPlacement* person = NeutralNpc::InLoren(service);
    if (!person) return {};
    const std::string name(NeutralNpc::FirstName(person->name));
    return {.text = fmt::format("{}. Follow the golden arrow to {}{}", words, name, deed),
        .place = person->centre,
        .name = name};
}

// The nearest of those who buy, repair and upgrade.
std::string_view NearestSmith(const Player& player) {
    // A smith who is not there counts as infinitely far and cannot win against one who is. If none
    // is there the first name stays, and GoTo then gives empty advice.
    std::string_view nearest = "Weaponsmithing";
    const auto far = [&](std::string_view craft) {
        const NeutralNpcPlacement* smith = NeutralNpc::InLoren(craft);
        return smith ? Distance(smith->centre, player.Position()) : INFINITY;
    };
    for (const std::string_view craft : {"Armoring", "Engineering"})
        if (far(craft) < far(nearest)) nearest = craft;
    return nearest;
}

// ---- What there is to say, and its reason

Advice Learn(const Player& player, const Screens&) {
    const ScriptableSkill* skill = Lesson(player);
    // Learn, SellForSkill and KeepFinds share out the same lesson by money, so at most one of them
    // speaks. If the skill costs 200 coins, Learn needs all 200 in the purse.
    if (!skill || player.Coins() < skill->GetLearnOrUpgradeCost(1)) return {};
    return GoTo("ClassTrainerNpc", fmt::format("You can pay for your first skill, {}", skill->Name));
}

Advice LearnMore(const Player& player, const Screens&) {
    if (!HasSkill(player)) return {};
    // Earliest picks by level requirement, not by price, among the skills that are still to be
    // learnt and can be had now.
    const ScriptableSkill* skill = Earliest(player, [&](const ScriptableSkill& each) {
        // A beginner's healing gives less than a fish.
        return each.Target != SkillTarget::Wounded && !player.Get<PlayerSkills>()->Learned(each.SkillType) &&
               each.CanUpgrade(player, 1);
    });
    if (!skill) return {};
    return GoTo("ClassTrainerNpc", fmt::format("You can pay for a new skill, {}", skill->Name));
}

Advice SellForSkill(const Player& player, const Screens&) {
    const ScriptableSkill* skill = Lesson(player);
    // With 150 coins and a price of 200 he lacks 50, and finds worth 60 are enough to send him to
    // sell. Without a lesson the lack is 0, which ends it below.
    const int64_t lacks = skill ? skill->GetLearnOrUpgradeCost(1) - player.Coins() : 0;
    if (lacks <= 0 || Goods(player) < lacks) return {};
    return GoTo(
        "Weaponsmithing", fmt::format("Your finds pay for your first skill, {}", skill->Name), " and sell them");
}

Advice KeepFinds(const Player& player, const Screens&) {
    const ScriptableSkill* skill = Lesson(player);
    const int64_t goods = Goods(player), has = player.Coins() + goods;
    // With the same 150 coins, finds worth 45 make 195: too little for the skill, yet above
    // WorthAWalk, so he is told to keep collecting.
    if (!skill || goods < WorthAWalk || has >= skill->GetLearnOrUpgradeCost(1)) return {};
    return {
        fmt::format("Keep what you find: the smiths buy it. Your first skill costs {} coins; coins and finds make "
                    "{} so far",
            skill->GetLearnOrUpgradeCost(1), has)};
}

Advice UseSkill(const Player& player, const Screens& all) {
    if (!HasSkill(player)) return {};
    const std::string_view name = FirstSkill(player)->Name;
    return {all.IsMobile() ? fmt::format("In a fight, tap {} beside the sword", name)
                           : fmt::format("In a fight, press {} for {}",
                                 GamePlayerPrefs::Shortcuts::KeyOf(ShortcutActionType::UseSkill1), name)};
}

Advice HandInContract(const Player& player, const Screens&) {
    if (std::ranges::none_of(player._contracts, &GameContract::IsCompleted)) return {};
    return GoTo("ContractManagerNpc", "You have fulfilled a contract", " for your reward");
}

Advice TakeContract(const Player& player, const Screens&) {
    // A single running contract is enough for silence, even if points for more are left.
    if (!HasSkill(player) || player._availableContractPoints < 1 || !player._contracts.empty()) return {};
    return GoTo("ContractManagerNpc", "Contracts pay for monsters that you hunt anyway");
}

Advice SpendStats(const Player& player, const Screens&) {
    const int points = player._statsPoints;
    if (points < 1) return {};
    return {fmt::format("You have {} stat points to spend: open the menu (the gear), then Stats", points)};
}

Advice SpendTalents(const Player& player, const Screens&) {
    if (player.MasterySkills()._points < 1) return {};
    return {"A talent point waits: open the menu (the gear), then Talents"};
}

Advice Eat(const Player& player, const Screens& all) {
    const Rows& places = all.Get<UsableItemsUIManager>().buttons;
    for (int i = 0; i < places.rowCount(); ++i)
        if (places.At(i).enabled) return {};
    // The same limits and the same key as in ExplainFlasks, so change them together.
    const bool needs = player.HpPercent() < 0.7f || 2 * player.CurrentMana() < player.MaxMana();
    if (!needs || player.GetAllUsableItems().empty()) return {};
    return {all.IsMobile() ? "Food brings back health and mana: tap a flask beside the sword and choose some"
                           : "Food brings back health and mana: click a flask beside your skills and choose some"};
}

// Whoever has food in a quick place may not know what else lies in his bag.
Advice TellOfPotion(const Player& player, const Screens& all, bool heals) {
    // The first match in the list is named. Every potion type other than Health counts as the
    // second kind, so a new type would be announced by Drink.
    for (const GameItem& item : player.GetAllUsableItems()) {
        const PotionItem* potion = item.As<PotionItem>();
        if (!potion || (potion->Type() == PotionType::Health) != heals ||
            all.Get<UsableItemsUIManager>().Holds(item.hashId))
            continue;
        return {fmt::format("You carry a {}: {} an empty flask beside {} and choose it", item.Data()->Name(),
            all.IsMobile() ? "tap" : "click", all.IsMobile() ? "the sword" : "your skills")};
    }
    return {};
}
Advice Heal(const Player& player, const Screens& all) { return TellOfPotion(player, all, true); }
Advice Drink(const Player& player, const Screens& all) { return TellOfPotion(player, all, false); }

// Whoever has forgotten them hears of them once more in need.
Advice Rescue(const Player& player, const Screens& all) {
    // Has a key of its own in the story, so it can repeat what Heal has already said under another
    // one.
    return player.HpPercent() < 0.5f && !player.InSafeSonze() ? Heal(player, all) : Advice{};
}

Advice Dress(const Player& player, const Screens&) {
    const auto better = BetterGear(player);
    if (better.empty()) return {};
    return {fmt::format(
        "You can wear what you find: open the inventory, choose {}, then Equip", better.front()->FullName())};
}

Advice FillQuiver(const Player& player, const Screens&) {
    const GameItem& quiver = player.Equipment().Offhand();
    // Speaks once a quarter or more has been used up; an offhand that holds no ammunition is
    // passed over.
    if (!quiver.IsAmmunition() || quiver.DurabilityPercent() > 0.75f) return {};
    return {fmt::format(
        "Whenever you are in town, the smiths fill up your {} for a few coins: choose Repair", quiver.Data()->Name())};
}

Advice ExplainShield(const Player& player, const Screens&) {
    if (!HasSkill(player)) return {};
    return {"The golden bar with the shield guards you from other players: they have to break it first"};
}

Advice Unload(const Player& player, const Screens&) {
    // The value works as a factor: 1 or more means that there is no burden to speak of, anything
    // lower brings the advice.
    if (player.Overweight() >= 1) return {};
    return GoTo(NearestSmith(player), "What you carry is heavy and slows you down", ", who buys what you find");
}

Advice Gather(const Player& player, const Screens& all) {
    const auto spots = player.Get<PlayerGathering>()->ClientSpots(Near);
    // Experience above 0 in any one gathering profession shows that the player has done it before;
    // having the profession alone does not.
    const bool knows = std::ranges::any_of(GameProfession::GatheringSkills, [&](ProfessionType each) {
        const GameProfession* known = player._professions.Find(each);
        return known && known->experience > 0;
    });
    // The check for empty spots also protects the call of front() below.
    if (!HasSkill(player) || knows || spots.empty()) return {};
    return {all.IsMobile()
                ? "Fish, ore, hides and trees with an axe are for you: go there and tap the sign above the sword"
                : fmt::format("Fish, ore, hides and trees with an axe are for you: go there and press {}",
                      GamePlayerPrefs::Shortcuts::KeyOf(ShortcutActionType::Interaction)),
        spots.front()->Position(), GameConstants::InteractionRange};
}

// Looks at the weapon and the coins but not at the materials. Upgrade goes on to demand those,
// while PraiseUpgrade lists them for a player who may lack them.
bool CanPayUpgrade(const Player& player) {
    const GameItem& weapon = player.Equipment().Weapon();
    return HasSkill(player) && weapon.CanLevelBeUpgraded(player) && player.Coins() >= weapon.UpgradeLevelPrice();
}

// Until the next lesson some levels later, a better weapon is what coins are for.
Advice Upgrade(const Player& player, const Screens&) {
    const GameItem& weapon = player.Equipment().Weapon();
    // Materials are compared by hashId, and amountOrDurability is read as the amount needed. One
    // that falls short is enough for silence.
    if (!CanPayUpgrade(player) ||
        !std::ranges::all_of(weapon.GetRequiredItemsForUpgradeLevel(),
            [&](const GameItem& need) { return player.CountInventoryItems(need.hashId) >= need.amountOrDurability; })) {
        return {};
    }
    return GoTo(NearestSmith(player),
        fmt::format("You carry all that makes your {} hit much harder", weapon.FullName()), " and choose Upgrade");
}

// Who has never heard of upgrades carries bars and wood past the smiths.
Advice PraiseUpgrade(const Player& player, const Screens&) {
    const GameItem& weapon = player.Equipment().Weapon();
    // Only for a weapon that has never been upgraded; after the first level the player knows where
    // to go.
    if (weapon.level > 0 || !CanPayUpgrade(player)) return {};
    std::string needs;
    for (const GameItem& need : weapon.GetRequiredItemsForUpgradeLevel())
        needs += fmt::format("{}{} x{}", needs.empty() ? "" : ", ", need.Data()->Name(), need.amountOrDurability);
    return {fmt::format(
        "The smiths can make your {} hit much harder, under Upgrade. It takes {}", weapon.FullName(), needs)};
}

// What somebody in town can make of the player's materials, at best something to wear.
Advice Craft(const Player& player, const Screens&) {
    // Three ranks are kept apart during the search: armour that adds the most defence, other gear
    // that beats what is worn, and things that are not gear.
    Advice best, wear, armour;
    int most = 0;  // defence that a piece of armour adds
    // Nobody likes to be called back from the hunt.
    if (!HasSkill(player) || !player.InSafeSonze()) return best;
    // The weapon's first upgrade is worth more than anything made of the same materials.
    const GameItem& weapon = player.Equipment().Weapon();
    // Only a weapon still at level 0 has its materials set aside; later upgrades compete freely
    // with crafting.
    const bool upgrades = weapon.level == 0 && weapon.CanLevelBeUpgraded(player);
    const auto kept = upgrades ? weapon.GetRequiredItemsForUpgradeLevel() : std::vector<GameItem>();
    // Counts what is left after the weapon's share. With 10 bars of which the upgrade takes 4, a
    // recipe for 7 fails because only 6 are free.
    const auto has = [&](const RequiredMaterialModel& need) {
        int amount = player.CountInventoryItems(need.hashId);
        for (const GameItem& each : kept)
            if (each.hashId == need.hashId) amount -= each.amountOrDurability;
        return amount >= need.amount;
    };
    for (const ScriptableItem* item : ScriptableItem::All()) {
        const auto* made = item->As<CraftableItem>();
        // Whatever is not a CraftableItem is treated as Cooking, which decides both the level
        // needed and the person to visit.
        const ProfessionType craft = made ? made->RequiredProfessionType() : ProfessionType::Cooking;
        // A profession the player does not have yet counts as level 1, so beginners' recipes are
        // still offered.
        if (item->RequiredProfessionLevel() > player.ProfessionLevel(craft).value_or(1)) continue;
        // No recipe means that the item cannot be made; without this check all_of would accept the
        // empty list.
        const auto needs = RecipeOf(*item);
        if (needs.empty() || !std::ranges::all_of(needs, has)) continue;
        if (!item->Is<EquipmentItem>()) {
            const Advice advice = GoTo(NameOf(craft), fmt::format("What you gathered can become {}", item->Name()));
            // Nobody should walk across the town for one fish.
            if (advice.place && Distance(*advice.place, player.Position()) < AFewSteps) best = advice;
            continue;
        }
        // A fresh copy is needed because the comparisons below work on a GameItem, not on its
        // kind.
        const GameItem thing = GameItem::CreateNew(*item);
        const bool dresses = thing.IsArmorItem() && SuitsClass(player, thing);  // worth more than a collar or a key
        // Leaves out armour for other classes, gear no better than what is worn, and things
        // already in the bag, which would otherwise be suggested again after they were made.
        if ((thing.IsArmorItem() && !dresses) || !BeatsWorn(player, thing) || player.CountInventoryItems(thing.hashId))
            continue;
        const Advice advice =
            GoTo(NameOf(craft), fmt::format("You carry all it takes for {}, better than what you wear", item->Name()));
        // The first fitting piece stays here and armour enters too, so this is the answer if no
        // armour adds defence.
        if (wear.text.empty()) wear = advice;
        // The gain counts, not the total: 12 defence in place of 9 adds 3 and loses to 5 in an
        // empty slot.
        const int more = thing.Defense() - player.Equipment().Slot(thing.GetEquipmentSlot()).Defense();
        if (!dresses || more <= most) continue;
        most = more;
        armour = advice;
    }
    return !armour.text.empty() ? armour : !wear.text.empty() ? wear : best;
}

// Whether his contracts want the monsters there. Points come from everywhere.
bool IsWanted(const Player& player, const Hunt& hunt) {
    // One level of the hunt's range is enough: for monsters of level 4 to 6, a contract that
    // counts only level 5 makes the ground wanted.
    return std::ranges::any_of(player._contracts, [&](const GameContract& each) {
        bool counts = false;
        for (int level = hunt.from; level <= hunt.to; ++level) counts |= each.ProgressFor(level) > 0;
        return counts && !each.IsCompleted() && each.questType != ContractQuestType::Points;
    });
}

// Treats the ground as a circle around its centre with half the longer side: 30 by 50 units give
// 25.
float Radius(const Placement& ground) { return std::max(ground.size.x, ground.size.y) / 2; }

// Chooses a hunt, keeps to the one the arrow already leads to, and says nothing if the player is
// at a suitable ground. Otherwise it names the hunt's nearest ground.
Advice HuntOn(const Player& player, const Screens& all) {
    const int level = player.CurrentLevel();
    const std::vector<Hunt> hunts = Hunt::AllOf(*player.GetWorld().Of<WorldView>().map);
    // Who has a skill is a match for monsters that are a little stronger and worth more.
    const int strongest = HasSkill(player) ? level + 1 : level;
    // Pairs compare their first part first: a higher top level wins at any distance, and among
    // equals the smaller distance wins because it is negated.
    const auto worth = [&](const Hunt& each) { return std::pair(each.to, -each.Far(player.Position())); };
    const Hunt* best = nullptr;
    for (const Hunt& each : hunts)
        if (each.place && each.to <= strongest && (!best || worth(each) > worth(*best))) best = &each;
    // Who has grown stronger on the way still goes where the arrow leads.
    const auto& map = all.Get<SmallMap>();
    // The aim is recognised by the name that this function gave its advice, so the name below must
    // remain that of the hunt's place.
    const auto led = std::ranges::find_if(
        hunts, [&](const Hunt& each) { return map.sought && each.place && each.place->name == map.LastAim().name; });
    const bool isOnTheWay = led != hunts.end();
    // Overrides the choice by level, so the text and the arrow do not jump to another hunt
    // halfway.
    if (isOnTheWay) best = &*led;
    if (!best) return {};
    // Who is there need not be sent there, nor who hunts well where he is. But on the way one passes other grounds.
    const auto isIn = [&](const Placement& ground) {
        // For the ground of 30 by 50 units he counts as present within 35 units of the centre, but
        // within 25 while the arrow leads him, so that it does not go out too early.
        const float far = Radius(ground) + (isOnTheWay ? 0 : Near);
        return SquareDistance(ground.centre, player.Position()) < far * far;
    };
    // Monsters up to level 5 are soft: with a skill one gets on much faster among those above one's own level.
    const int fair = HasSkill(player) && level < 5 ? level + 1 : level;
    const auto suits = [&](const Hunt& each) {
        // A contract makes weaker monsters worth staying for: at level 8 a ground that reaches
        // level 6 will do.
        const int weakest = IsWanted(player, each) ? level - 2 : fair;
        // While the arrow leads him this is false for every hunt, so only the one he is sent to
        // can end the advice.
        const bool isGood = !isOnTheWay && each.from < TooStrongLevel(level) && each.to >= weakest;
        return (&each == best || isGood) && std::ranges::any_of(each.grounds, isIn);
    };
    // Empty advice also tells FollowUp that the reason is gone, and it then takes back the hint
    // and the arrow.
    if (std::ranges::any_of(hunts, suits)) return {};
    // A hunt can have several grounds, and the arrow goes to the one closest to the player now.
    // The minimum requires that there is at least one.
    const Placement& ground = std::ranges::min(
        best->grounds, {}, [&](const Placement& each) { return SquareDistance(each.centre, player.Position()); });
    return {level == 1 ? fmt::format("Follow the golden arrow to {}: its monsters are easy prey", best->place->name)
                       : fmt::format("Monsters of level {} suit you now: follow the golden arrow to {}",
                             best->Levels().toStdString(), best->place->name),
        ground.centre, Radius(ground), best->place->name};
}

}  // namespace

std::span<const Step> Step::All() {
    // The order decides who speaks, since Advise stops at the first step it can tell. The number
    // is the silence in seconds that a step waits for; a player idle in town waits one second at
    // most, so there the order matters even more. FirstSteps keeps pointers to these entries as
    // keys and as its aim, so they must stay at fixed addresses, as a static array does.
    static constexpr Step Story[] = {
        {"KnowsFood", Eat},
        {"KnowsRescue", Rescue},
        {"KnowsCordials", Heal, 20},
        {"KnowsPotions", Drink, 45},
        {"KnowsTrainer", Learn, 0, Step::Skill},
        {"KnowsSale", SellForSkill, 0, Step::Skill},
        {"KnowsSkill", UseSkill},
        {"KnowsReward", HandInContract, 30, Step::Contract},
        {"KnowsLessons", LearnMore, 15, Step::Contract},
        {"KnowsContracts", TakeContract, 0, Step::Contract},
        {"KnowsPoints", SpendStats, 15},
        {"KnowsSmith", KeepFinds, 20},
        {"KnowsWeight", Unload, 60},
        {"KnowsUpgrades", Upgrade, 60},
        {"KnowsCrafts", Craft, LongAgo},
        {"KnowsHunt", HuntOn, LongAgo},  // in town all that leads somewhere comes before the rest
        {"KnowsForge", PraiseUpgrade, 60},
        {"KnowsClothes", Dress, 30},
        {"KnowsQuiver", FillQuiver, 45},
        {"KnowsTalents", SpendTalents, 120},
        {"KnowsShield", ExplainShield, 240},
        {"KnowsGathering", Gather, 120},
    };
    return Story;
}

std::string WayToFirstSkill(const Player& player) {
    // Uses FirstSkill instead of Lesson, so the text is also there for players below the level
    // needed and for those who have learnt it.
    const ScriptableSkill* skill = FirstSkill(player);
    const NeutralNpcPlacement *smith = NeutralNpc::InLoren("Weaponsmithing"),
                              *trainer = NeutralNpc::InLoren("ClassTrainerNpc");
    // The sentence needs the skill and both people; if one is missing the caller gets an empty
    // text.
    if (!skill || !smith || !trainer) return "";
    return fmt::format(
        "From level {} on, {}, teaches you {} for {} coins. {}, buys what you find. Coins and finds make {} so far",
        skill->GetLevelRequirement(1), NeutralNpc::Whereabouts(*trainer), skill->Name, skill->GetLearnOrUpgradeCost(1),
        NeutralNpc::Whereabouts(*smith), player.Coins() + Goods(player));
}
