#include "client/screens/hud/FirstSteps.h"

#include "client/screens/Screens.h"
#include "client/screens/hud/Hunt.h"
#include "client/screens/hud/SmallMap.h"
#include "client/screens/items/ItemDescription.h"
#include "client/screens/items/UsableItemsUIManager.h"
#include "growth/PlayerMasterySkill.h"
#include "items/BetterGear.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "player/PlayerGathering.h"
#include "skills/PlayerSkills.h"
#include "skills/ScriptableSkill.h"
#include "view/GamePlayerPrefs.h"
#include "view/Hints.h"
#include "view/WorldView.h"
#include "world/gathering/ResourceSpot.h"
#include "world/maps/NeutralNpc.h"

namespace {

constexpr int WorthAWalk = 40;  // coins: finds worth less are not worth a word
constexpr float Sight = 16;     // units: from there on monsters are seen, and the arrow has done its work

const ScriptableSkill* FirstSkill(const Player& player) {
    const ScriptableSkill* first = nullptr;
    for (const ScriptableSkill* each : ScriptableSkill::All())
        if (each->ClassType == player.ClassTypeValue() &&
            (!first || each->GetLevelRequirement(1) < first->GetLevelRequirement(1))) {
            first = each;
        }
    return first;
}

// What the smiths pay for all that the player carries and would not rather wear.
int64_t Goods(const Player& player) {
    int64_t sum = 0;
    for (const GameItem& item : player.InventoryItems())
        if (item.IsSellable()) sum += item.SellPrice();
    for (const GameItem* item : BetterGear(player))
        if (item->IsSellable()) sum -= item->SellPrice();
    return sum;
}

}  // namespace

std::string FirstSteps::WayToFirstSkill(const Player& player) {
    const ScriptableSkill* skill = FirstSkill(player);
    const NeutralNpcPlacement *smith = NeutralNpc::InLoren("Weaponsmithing"),
                              *trainer = NeutralNpc::InLoren("ClassTrainerNpc");
    if (!skill || !smith || !trainer) return "";
    return fmt::format(
        "From level {} on, {}, teaches you {} for {} coins. {}, buys what you find. Coins and finds make {} so far",
        skill->GetLevelRequirement(1), NeutralNpc::Whereabouts(*trainer), skill->Name, skill->GetLearnOrUpgradeCost(1),
        NeutralNpc::Whereabouts(*smith), player.Coins() + Goods(player));
}

void FirstSteps::Advise(const Player& player) {
    if (const int points = player._statsPoints; points > 0)
        Tell("KnowsPoints", fmt::format("You have {} points to spend: open the menu (the gear), then Stats", points));
    else Outdate({"KnowsPoints"});
    TellAboutThings(player);
    if (!SendToTown(player)) TellAboutHunts(player);
    TellAboutCrafts(player);
}

void FirstSteps::Tell(const std::string& key, const std::string& text, std::optional<Vector2> place, float near) {
    auto& map = _all.Get<SmallMap>();
    if (place && map.sought && map.isChosen) return;  // later: the arrow leads where the player wants to go
    const bool isNew = HintOnce(key, text);
    // The words are known from the last time, but the way may still be ahead.
    if ((_told.try_emplace(key, text, place).second || isNew) && place) map.LeadTo(*place, near);
}

void FirstSteps::Outdate(std::initializer_list<const char*> keys) {
    for (const char* key : keys) {
        const auto told = _told.find(key);
        if (told == _told.end() || told->second.text.empty()) continue;
        const Advice old =
            std::exchange(told->second, {});  // the key stays, so that the arrow does not lead there again
        _all.GetWorld().Of<Hints>().OnOutdated(old.text);
        if (auto& sought = _all.Get<SmallMap>().sought; old.place && sought == old.place) sought.reset();
    }
}

void FirstSteps::Tell(const std::string& key, const std::string& text, const NeutralNpcPlacement& person) {
    Tell(key, text, person.centre, SmallMap::Near);
}

// Where to fight: with each of the first levels, later with every second, when another meadow is worth the walk.
void FirstSteps::TellAboutHunts(const Player& player) {
    const auto& map = _all.GetWorld().Of<WorldView>().map;
    const int level = player.CurrentLevel();
    const std::string key = fmt::format("KnowsHunt{}", level < 5 ? level : level / 2 + 3);
    if (!map || IsHinted(key) || (level == 1 && !player.InSafeSonze())) return;
    const std::vector<Hunt> hunts = Hunt::AllOf(*map);
    // Who has a skill is a match for stronger ones, which are worth far more.
    const int boldness = player.Get<PlayerSkills>()->_skills.empty() ? level : level + 1;
    const Hunt* best = nullptr;
    for (const Hunt& each : hunts)
        if (each.place && each.from <= boldness &&
            (!best || std::tuple(each.from, -each.to, -each.Far(player.Position())) >
                          std::tuple(best->from, -best->to, -best->Far(player.Position())))) {
            best = &each;
        }
    if (!best) return;
    if (best->Far(player.Position()) < Sight) return Know(key);  // who is there need not be sent there
    const Placement& ground = std::ranges::min(
        best->grounds, {}, [&](const Placement& each) { return SquareDistance(each.centre, player.Position()); });
    Tell(key,
        level == 1 ? fmt::format("Follow the golden arrow to {}: its monsters are easy prey", best->place->name)
                   : fmt::format("The golden arrow leads to monsters of level {}: {}", best->Levels().toStdString(),
                         best->place->name),
        ground.centre, Sight);
}

// The first skill, which is paid from finds, and the first contract. True: there is something to do in town.
bool FirstSteps::SendToTown(const Player& player) {
    const ScriptableSkill* skill = FirstSkill(player);
    const NeutralNpcPlacement *smith = NeutralNpc::InLoren("Weaponsmithing"),
                              *trainer = NeutralNpc::InLoren("ClassTrainerNpc"),
                              *keeper = NeutralNpc::InLoren("ContractManagerNpc");
    if (!skill || !smith || !trainer || !keeper) return false;
    if (!player.Get<PlayerSkills>()->_skills.empty()) {
        Outdate({"KnowsSmith", "KnowsSale", "KnowsTrainer"});
        Tell("KnowsSkill",
            _all.IsMobile() ? fmt::format("In a fight, tap {} beside the sword", skill->Name)
                            : fmt::format("In a fight, press {} for {}",
                                  GamePlayerPrefs::Shortcuts::KeyOf(ShortcutActionType::UseSkill1), skill->Name));
        const bool isFree = player._availableContractPoints > 0 && player._contracts.empty();
        if (isFree)
            Tell("KnowsContracts",
                fmt::format("Contracts pay for monsters that you hunt anyway. Follow the golden arrow to {}",
                    NeutralNpc::FirstName(keeper->name)),
                *keeper);
        else Outdate({"KnowsContracts"});
        if (player.MasterySkills()._points > 0)
            Tell("KnowsTalents", "A talent point waits: open the menu (the gear), then Talents");
        else Outdate({"KnowsTalents"});
        if (!isFree && player.Coins() >= WorthAWalk) TellAboutUpgrades(player);
        return isFree;
    }
    const int64_t goods = Goods(player), price = skill->GetLearnOrUpgradeCost(1);
    if (player.CurrentLevel() < skill->GetLevelRequirement(1) || player.Coins() + goods < price) {
        if (goods >= WorthAWalk)
            Tell("KnowsSmith", fmt::format("Keep what you find: the smiths buy it. Your first skill costs {} coins; "
                                           "coins and finds make {} so far",
                                   price, player.Coins() + goods));
        return false;
    }
    if (player.Coins() < price)
        Tell("KnowsSale",
            fmt::format("Sell what you found: it pays for your first skill, {}. Follow the golden arrow to {}",
                skill->Name, NeutralNpc::FirstName(smith->name)),
            *smith);
    else {
        Outdate({"KnowsSmith", "KnowsSale"});
        Tell("KnowsTrainer",
            fmt::format("You can pay for your first skill, {}. Follow the golden arrow to {}", skill->Name,
                NeutralNpc::FirstName(trainer->name)),
            *trainer);
    }
    return true;
}

// The next lesson is some levels away: until then a better weapon is what coins are good for.
void FirstSteps::TellAboutUpgrades(const Player& player) {
    const GameItem& weapon = player.Equipment().Weapon();
    const NeutralNpcPlacement* smith =
        weapon.IsCraftableItem() ? NeutralNpc::InLoren(NameOf(weapon.CraftableItem()->RequiredProfessionType()))
                                 : nullptr;
    if (!smith || player.CurrentLevel() < 3) return;
    std::string needs;
    for (const GameItem& each : weapon.GetRequiredItemsForUpgradeLevel())
        needs += fmt::format("{}{} {}", needs.empty() ? "" : " and ", each.amountOrDurability, each.Name());
    Tell("KnowsUpgrades",
        fmt::format("{} makes your {} hit harder. It takes {}: people in town make them of what you gather",
            NeutralNpc::FirstName(smith->name), weapon.Name(), needs));
}

void FirstSteps::TellAboutThings(const Player& player) {
    if (const auto better = BetterGear(player); !better.empty())
        Tell("KnowsClothes",
            fmt::format("You can wear what you find: open the bag, choose {}, then Equip", better.front()->FullName()));
    if (const NeutralNpcPlacement* smith = NeutralNpc::InLoren("Weaponsmithing"); smith && player.Overweight() < 1)
        Tell("KnowsWeight",
            fmt::format("Your bag is heavy and slows you down. Follow the golden arrow to {}, who buys what you find",
                NeutralNpc::FirstName(smith->name)),
            *smith);
    const Rows& places = _all.Get<UsableItemsUIManager>().buttons;
    bool isEmpty = true;
    for (int i = 0; i < places.rowCount(); ++i) isEmpty &= !places.At(i).enabled;
    const bool needs = player.HpPercent() < 0.7f || 2 * player.CurrentMana() < player.MaxMana();
    if (isEmpty && needs && !player.GetAllUsableItems().empty())
        Tell("KnowsFood",
            _all.IsMobile() ? "Food brings back health and mana: tap a flask beside the sword and choose some"
                            : "Food brings back health and mana: click a flask beside your skills and choose some");
}

void FirstSteps::TellAboutCrafts(const Player& player) {
    if (const auto spots = player.Get<PlayerGathering>()->ClientSpots(GameConstants::InteractionRange);
        !spots.empty() && player.CurrentLevel() > 1) {
        Tell("KnowsGathering",
            _all.IsMobile() ? "Fish, ore, hides and trees with an axe are for you: tap the sign above the sword"
                            : fmt::format("Fish, ore, hides and trees with an axe are for you: click them, or press {}",
                                  GamePlayerPrefs::Shortcuts::KeyOf(ShortcutActionType::Interaction)));
    }
    // Not before the first skill: nobody should walk to town for one fish.
    if (IsHinted("KnowsCrafts") || player.Get<PlayerSkills>()->_skills.empty()) return;
    for (const GameItem& item : player.InventoryItems()) {
        const auto use = UseOf(item);
        if (!use || player.CountInventoryItems(item.hashId) < use->amount) continue;
        if (const NeutralNpcPlacement* person = NeutralNpc::InLoren(NameOf(use->craft)))
            return Tell("KnowsCrafts",
                fmt::format("{} makes something of your {}. Follow the golden arrow",
                    NeutralNpc::FirstName(person->name), item.FullName()),
                *person);
    }
}
