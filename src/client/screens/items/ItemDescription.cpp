/*
 * Turns an item into the texts of its card: names, marks, facts with comparisons, and paragraphs.
 * Describe() builds a Writing for one call, and its All() runs the sections in order, each
 * appending to the shared text. The sections depend on a few values fixed at construction: the
 * lowest and highest roll of the item, the player if there is one, and whether the item is being
 * crafted or compared with the worn one. A crafted item shows ranges, since its roll is not known
 * yet. UseOf() stands apart and searches the item definitions for what a raw material is good for.
 */
#include "client/screens/items/ItemDescription.h"

#include "foundation/CustomColor.h"
#include "foundation/GameUtils.h"
#include "foundation/Rounding.h"
#include "foundation/Texts.h"
#include "foundation/UtcTicks.h"
#include "growth/PlayerClassData.h"
#include "model/AncientSets.h"
#include "model/PerksProvider.h"
#include "model/ShownName.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "world/gathering/ResourceSpot.h"
#include "world/maps/NeutralNpc.h"
#include "world/maps/Placements.h"
#include <set>

namespace {

// The order of the tests matters, as the first match decides. A class sigil is kept out of the
// equipment line, so like things that can't be worn it shows its rarity alone, or nothing when
// that is Normal.
std::string GetRarityText(const GameItem& item) {
    const auto rarity = NameOf(item.rarity), type = ShownName(item.EquipmentType());
    if (item.IsWings()) return {};
    if (item.IsPet()) return std::string(type);
    if (item.IsWeaponItem())
        return fmt::format("{} {} {}", rarity, item.IsTwoHanded() ? "Two-Handed" : "One-Handed", type);
    if (item.IsArmorItem()) return fmt::format("{} {} {}", rarity, NameOf(item.ArmorItem()->ArmorType()), type);
    if (item.IsEquipmentItem() && !item.IsClassSigilItem()) return fmt::format("{} {}", rarity, type);
    return item.rarity == RarityType::Normal ? "" : std::string(rarity);
}

// One number for comparing damage ranges: 10-15 gives 12.5. The factor is a float, so the half is
// not lost.
float CalculateAverageDamage(const GameItem& item) {
    return static_cast<float>(item.MinimumDamage() + item.MaximumDamage()) * 0.5f;
}

// Adds the character's attack power to both ends of the weapon's damage, halves the sum and
// divides it by the result of CalculateAttackSpeed(). Damage 10-15 with attack powers 5 and 10
// gives 40 / 2 = 20, and a result of 0.8 makes that 25.
float CalculateDps(const Player& player, const GameItem& item) {
    const PlayerClassData& data = player.ClassData();
    const int sum = item.MinimumDamage() + data.GetAttackPower(item.WeaponType(), true) + item.MaximumDamage() +
                    data.GetAttackPower(item.WeaponType(), false);
    return static_cast<float>(sum) * 0.5f /
           GameUtils::CalculateAttackSpeed(static_cast<float>(data.AttackSpeed() + item.AttackSpeed()));
}

// Rounds down, so a chance of 0.256 shows as 25.
int BlockPercent(const GameItem& item) { return RoundFloorToInt(item.BlockChance() * 100); }

// From how many worn pieces on an Ancient set gives its bonuses.
std::string SetSteps(PerkType set) {
    // Bonuses that start at the same count are merged only when they are neighbours, so the list
    // has to come ordered by that count. Starts of 2, 2, 3 and 5 become "From 2, 3 and 5 pieces
    // on.", and a single 2 becomes "From 2 pieces on."
    std::vector<int> steps;
    for (const AncientBonus& bonus : BaseAncientSet::GetActivePerks(set, INT_MAX))
        if (steps.empty() || steps.back() != bonus.from) steps.push_back(bonus.from);
    if (steps.empty()) return {};
    const int last = steps.back();
    steps.pop_back();
    return fmt::format("From {}{}{} pieces on.", fmt::join(steps, ", "), steps.empty() ? "" : " and ", last);
}

// Sets all three scores alike on a copy. With 0 and 100 this gives the two ends between which the
// item's values are shown.
GameItem Rolled(const GameItem& item, uint8_t score) {
    GameItem copy = item;
    copy.gearScore = {score, score, score};
    return copy;
}

// Collects the texts in this order: first what helps to compare items, last the item's story.
class Writing {
public:
    // Inspect drops the player, so nothing is compared and no requirement counts as unmet. An item
    // opened as Equipment keeps the player but is not compared, since it is the worn one itself.
    // In the last initializer this->player is needed, because the plain name means the parameter,
    // which Inspect does not clear.
    Writing(const GameItem& described, const Player* player, ItemInformationType type)
        : item(described),
          lowest(Rolled(described, 0)),
          highest(Rolled(described, 100)),
          player(type == ItemInformationType::Inspect ? nullptr : player),
          type(type),
          crafting(type == ItemInformationType::Crafting),
          compares(this->player && !crafting && type != ItemInformationType::Equipment) {}

    // Moves the collected text out at the end, so it can be called once per Writing. The order of
    // the calls is the order in which facts and paragraphs appear, and it also decides which unmet
    // requirement becomes the hindrance.
    ItemDescription All() {
        text.name = item.FullName();
        text.kind = GetRarityText(item);
        Marks();
        if (item.IsWeaponItem()) Weapon();
        if (item.IsArmorItem()) Armor();
        if (item.IsOffhandItem()) Offhand();
        if (item.IsWings()) Wings();
        Wear();
        FreeHand();
        Requirements();
        Perks();
        if (item.IsJewelery()) Jewelery();
        if (item.IsTool()) Say(fmt::format("Gathering speed: {}%", Plain(Round(item.GatheringSpeed() * 100, 2))));
        if (item.IsAxe()) Say("Can be used with a shield, but you lose half your attack speed");
        if (item.IsArmorItem()) ArmorSet();
        if (const CookedFishItem* fish = item.CookedFishItem()) CookedFish(*fish);
        if (item.IsClassSigilItem()) Sigil();
        if (item.IsAmmunition()) {
            Say(fmt::format("Increases DMG +{}%\nIncreases ATK PWR +{}", Plain(item.AmmunitionDamagePercent()),
                item.AmmunitionInceaseAttackPower()));
            if (!crafting) Say("The smiths in town fill it up again: choose Repair.");
        }
        Gathered();
        MadeOf();
        WorkedBy();
        GoesInto();
        Say(item.Description());
        return std::move(text);
    }

private:
    // Blank paragraphs are dropped here, so the sections may pass on texts that turn out empty
    // without testing them. The view is copied into a string, so it may point to a temporary.
    void Say(std::string_view paragraph) {
        if (paragraph = Trimmed(paragraph); !paragraph.empty()) text.words.emplace_back(paragraph);
    }
    void Fact(std::string_view name, std::string value, std::string compare = {}, std::string range = {}) {
        text.facts.push_back({std::string(name), std::move(value), std::move(compare), std::move(range)});
    }
    void Requires(std::string_view name, std::string value, bool met) {
        // Only the first unmet requirement is kept as the hindrance. It has to be written before
        // the next line moves the value away.
        if (player && !met && text.hindrance.empty()) text.hindrance = fmt::format("{} {}", name, value);
        text.facts.push_back({std::string(name), std::move(value), {}, {}, player && !met});
    }

    // Whoever lacks them may still take the weapon, and should know it before.
    bool Lacks(AmmunitionType type) const {
        const auto is = [type](const GameItem& each) { return each.IsAmmunition() && each.AmmunitionType() == type; };
        // Ammunition counts as present in the offhand or anywhere in the inventory. Without a
        // player, or for a recipe, nothing is reported as lacking.
        return player && !crafting && !is(player->Equipment().Offhand()) &&
               std::ranges::none_of(player->InventoryItems(), is);
    }

    // The arrow and colour come from now and worn, while difference, if given, replaces only the
    // number shown. 12.5 against 10 gives a green ↑2.5 in brackets. Equal values give an empty
    // text.
    std::string Compare(float now, float worn, std::optional<float> difference = {}, std::string_view unit = "") const {
        if (!compares || now == worn) return {};
        return fmt::format("(<color={}>{}{}{}</color>)", now > worn ? "green" : "red", now > worn ? "↑" : "↓",
            Plain(difference.value_or(std::abs(now - worn))), unit);
    }
    // Adds a value of this item and the range in which it was rolled.
    template <class Value>
    void Stat(std::string_view name, Value value, const GameItem& worn, std::string_view unit = "") {
        // Calls the same getter on the item, the worn one and both extreme rolls, so the four
        // numbers stay comparable. With 26 defense, 22 worn and rolls from 20 to 30 it shows 26,
        // ↑4 and "Range: [20] to [30]". A recipe gets only "[20] - [30]".
        const auto of = [&](const GameItem& each) { return fmt::format("{}{}", (each.*value)(), unit); };
        if (crafting) return Fact(name, fmt::format("[{}] - [{}]", of(lowest), of(highest)));
        Fact(name, of(item),
            Compare(static_cast<float>((item.*value)()), static_cast<float>((worn.*value)()), {}, unit),
            fmt::format("Range: [{}] to [{}]", of(lowest), of(highest)));
    }

    void Marks() {
        if (item.quality != QualityType::Normal)
            text.marks.push_back(fmt::format(
                "<color=#{}>Quality: {}</color>", ToHexString(GetViewColor(item.quality)), NameOf(item.quality)));
        if (const auto tier = item.GetTierType()) text.marks.push_back(fmt::format("Tier {}", NameOf(*tier)));
        if (item.Data()) text.marks.push_back("Weight: " + Plain(item.Data()->Weight()));
    }

    void Weapon() {
        // When nothing is compared an empty item stands in, and Compare() then returns an empty
        // text whatever it holds.
        const GameItem worn = compares ? player->Equipment().Weapon() : GameItem();
        const auto damage = [](const GameItem& each) {
            return fmt::format("{}-{}", each.MinimumDamage(), each.MaximumDamage());
        };
        // Two damage ranges are compared by their averages: 10-20 against 12-16 is 15 against 14,
        // so it shows ↑1 although the lower end is worse.
        if (crafting) Fact("Damage", fmt::format("[{}] ~ [{}]", damage(lowest), damage(highest)));
        else
            Fact("Damage", damage(item), Compare(CalculateAverageDamage(item), CalculateAverageDamage(worn)),
                fmt::format("Range: [{}] to [{}]", damage(lowest), damage(highest)));
        Stat("Attack speed", &GameItem::AttackSpeed, worn);
        if (item.WizardryPower() >= 1 && crafting)
            Fact("Wizardry power", fmt::format("[{}%] ~ [{}%]", lowest.WizardryPower(), highest.WizardryPower()));
        else if (item.WizardryPower() >= 1) Stat("Wizardry power", &GameItem::WizardryPower, worn, "%");
        // Dps depends on the character's class data and attack power, so there is none without a
        // player.
        if (player && !crafting) Fact("Dps:", Plain(Round(CalculateDps(*player, item), 1)));
    }

    void Armor() {
        const GameItem worn = compares ? player->Equipment().Slot(item.GetEquipmentSlot()) : GameItem();
        Stat("Defense", &GameItem::Defense, worn);
        // A recipe shows magic defense only if both extreme rolls have some. Otherwise the worn
        // piece counts too, so that a loss is visible: 0 against a worn 8 shows 0 with a red ↓8.
        if (crafting ? lowest.MagicDefense() && highest.MagicDefense()
                     : item.MagicDefense() || (compares && worn.MagicDefense())) {
            Stat("Magic defense", &GameItem::MagicDefense, worn);
        }
        if (!item.IsShield()) return;
        Stat("Defense rate", &GameItem::DefenseRate, worn);
        // The arrow follows these whole percents, but the number beside it comes from the exact
        // chances. The added 0.001 makes up for float error: 0.35 less 0.25 can come out just
        // under 10 percent and would otherwise be floored to 9.
        const int low = BlockPercent(lowest), high = BlockPercent(highest), now = BlockPercent(item),
                  before = BlockPercent(worn);
        if (crafting) Fact("Block rate", fmt::format("[{}%] - [{}%]", low, high));
        else
            Fact("Block rate", fmt::format("{}%", now),
                Compare(static_cast<float>(now), static_cast<float>(before),
                    std::floor(std::abs(item.BlockChance() - worn.BlockChance()) * 100 + 0.001f)),
                fmt::format("Range: [{}%] to [{}%]", low, high));
        Fact("Threat", "150%");
    }

    void Offhand() {
        // The result of As() is dereferenced at once, so this needs the IsOffhandItem() test in
        // All(). The names and getters come from the item's definition, while the rolls are passed
        // in as arguments.
        const OffhandItem& offhand = *item.As<OffhandItem>();
        const auto both = [&](std::string_view name, auto value) {
            const auto of = [&](const GameItem& each) { return (offhand.*value)(each); };
            const std::string range = fmt::format("[{}] to [{}]", of(lowest), of(highest));
            crafting ? Fact(name, range) : Fact(name, of(item), {}, "Range: " + range);
        };
        both(offhand.DisplayFirstName(), &OffhandItem::GetDisplayFirstValue);
        both(offhand.DisplaySecondName(), &OffhandItem::GetDisplaySecondValue);
    }

    void Wings() {
        Fact("Defense", std::to_string(item.GetWingsDefense()));
        Fact("Damage", Plain(Round(item.GetWingdsIncreaseDamage() * 100, 2)) + '%');
        Fact("Absorb", fmt::format("{}%", item.GetAbsorbDamage()));
        // A quality whose number is 0 adds no paragraph. Number 3 gives +12 damage and +3%
        // recovery.
        if (const int quality = Number(item.quality))
            Say(fmt::format("Additional Attack/Magic damage +{}\nAutomatic HP recovery +{}%", quality * 4, quality));
    }

    // Equipping a shield takes off a two-handed weapon, and the other way round: warn of it.
    void FreeHand() {
        // Axes are exempt, since they can be used with a shield. The fact is marked as unmet to
        // stand out as a warning, but it does not go through Requires(), so it never becomes the
        // hindrance.
        const GameItem weapon =
            compares && (item.IsShield() || item.IsOffhandItem()) ? player->Equipment().Weapon() : GameItem();
        if (weapon.IsTwoHanded() && !weapon.IsAxe())
            text.facts.push_back({"Takes off", weapon.FullName(), {}, {}, true});
    }
    void Wear() {
        // A premium item shows its end date in place of its durability.
        if (item.IsPremiumItem()) Fact("Until", UtcTicks::LocalDate(item.premiumDuration));
        else if (item.MaxDurability() >= 1)
            Fact(item.IsAmmunition() ? "Amount" : "Durability",
                fmt::format("[{}/{}]", item.amountOrDurability, item.MaxDurability()));
        if (!item.CheckDurability()) text.facts.back().unmet = true;
    }

    void Requirements() {
        // The tests for a player here only guard the pointer: without one, Requires() ignores the
        // last argument and marks nothing as unmet.
        if (const int level = item.LevelRequired(); level >= 1)
            Requires("Required level", std::to_string(level), player && player->CurrentLevel() >= level);
        // A required profession level of 1 is not mentioned. A profession for which the player has
        // no level counts as 0 and so fails the requirement.
        if (const ToolItem* tool = item.ToolItem(); tool && player && tool->RequiredProfessionLevelToEquip() >= 2)
            Requires(fmt::format("Required {} level:", NameOf(tool->ProfessionType())),
                std::to_string(tool->RequiredProfessionLevelToEquip()),
                player->ProfessionLevel(tool->ProfessionType()).value_or(0) >= tool->RequiredProfessionLevelToEquip());
        if (const ClassSigilItem* sigil = item.ClassSigilItem())
            Requires("Required class:", std::string(NameOf(sigil->ClassType())),
                player && player->ClassTypeValue() == sigil->ClassType());
        // Added directly instead of through Requires(): missing ammunition is marked, but it must
        // not become the hindrance, as the weapon can be worn without it.
        if (const AmmunitionType shoots = item.RequiredAmunition(); shoots != AmmunitionType::None)
            text.facts.push_back(
                {"Shoots", shoots == AmmunitionType::Bolt ? "bolts" : "arrows", {}, {}, Lacks(shoots)});
        if (item.IsAmmunition())
            Requires("Needs", item.AmmunitionType() == AmmunitionType::Bolt ? "a crossbow" : "a bow",
                crafting || (player && player->GetWeaponRequiredAmmunition() == item.AmmunitionType()));
        // In places where maps can't be opened their card has no button, so the text says where they can.
        if (item.IsMapItem())
            Requires("Opens", "only outside safe zones", crafting || (player && item.CanBeUsed(*player)));
        if (item.IsLegendaryBoxItem())
            Requires("Opens", "only with PvP off", crafting || (player && item.CanBeUsed(*player)));
        const EquipmentItem* equipment = item.EquipmentItem();
        if (!equipment || type == ItemInformationType::Inspect) return;
        // A need of 0 is left out. A recipe shows the span up to the definition's maximum, such as
        // "[40 ~ 60]", and counts as met, because the finished item's need is not known yet.
        const auto stat = [&](std::string_view name, int needed, int most, int has) {
            if (needed > 0)
                Requires(name, crafting ? fmt::format("[{} ~ {}]", needed, most) : std::to_string(needed),
                    crafting || has >= needed);
        };
        stat("Required strength", item.StrenghtRequirement(), equipment->_maxStrenght, player ? player->Strength() : 0);
        stat("Required agility", item.AgilityRequirement(), equipment->_maxAgility, player ? player->Agility() : 0);
        stat("Required intelligence", item.IntelligenceRequirement(), equipment->_maxIntelligence,
            player ? player->Intelligence() : 0);
    }

    void ArmorSet() {
        const ArmorType armor = item.ArmorItem()->ArmorType();
        const std::string_view line =
            armor == ArmorType::Heavy     ? "Increase max HP +10% and Defense Rate +10% for full Heavy set"
            : armor == ArmorType::Leather ? "Add 10% Critical Chance and Attack Rate +10% for full Leather set"
            : armor == ArmorType::Cloth   ? "Normal/Magic DMG +10% and 10 Attack Speed for full Cloth set"
                                          : "";
        if (line.empty() || type == ItemInformationType::Inspect) return;
        // Wearing the full set of this kind ends the section with the line in normal colour. So if
        // IsSet() still holds further down, the full set worn is of another kind, and putting this
        // piece on would break it.
        if (player && player->Equipment().IsSet(armor)) return Say(line);
        Say(fmt::format("<color=grey>{}</color>", line));
        if (player && player->Equipment().IsSet()) Say("It would end what your full set gives");
        if (const int pieces = player && !crafting ? player->Equipment().SetPieces(armor) : 0)
            Say(fmt::format("You wear {} of the {} pieces", pieces, PlayerEquipment::WholeSet));
    }

    void CookedFish(const CookedFishItem& fish) {
        // Both values are amounts per step of 3 seconds, not totals. The mana is derived from the
        // health value and runs for the same time.
        const int value = fish.RecoveryValue(), seconds = fish.RecoveryTimeInSeconds();
        Say(fmt::format("Recover {} Hp every 3 seconds for {} seconds\nRecover {} Mana every 3 seconds for {} seconds",
            value, seconds, CookedFishItem::GetManaRecovery(value), seconds));
    }

    // "Woodcutting brings it."
    void Gathered() {
        // Matches by hash within each spot's results. If several kinds of spot give the item, only
        // the profession of the first one found is named.
        const auto gives = [&](const ResourceSpotKind& spot) {
            return std::ranges::find(spot._gatheringResult, item.hashId, &RawMaterialItem::Hash) !=
                   spot._gatheringResult.end();
        };
        const auto& spots = ResourceSpotKind::All();
        if (const auto spot = std::ranges::find_if(spots, gives); !crafting && spot != spots.end())
            Say(fmt::format("{} brings it.", NameOf(spot->_requiredProfession)));
    }

    // "Smelting makes it of 2 Copper Ore." A recipe's own window shows that in pictures.
    void MadeOf() {
        // Recipes are left out by making the pointer null, which also covers items that are not
        // materials.
        const auto* material = crafting ? nullptr : item.As<MaterialItem>();
        if (!material || material->RawMaterialRequirement().empty()) return;
        std::string all;
        for (const RawMaterialRequirement& each : material->RawMaterialRequirement())
            all += fmt::format("{}{} {}", all.empty() ? "" : ", ", each.amount, each.rawMaterialItem->Name());
        const ProfessionType craft = material->RequiredProfessionType();
        // There may be no master for the craft in Loren. The sentence then ends after the
        // ingredients.
        const NeutralNpcPlacement* master = NeutralNpc::InLoren(NameOf(craft));
        Say(fmt::format(
            "{} makes it of {}{}.", ShownName(craft), all, master ? ": " + NeutralNpc::Whereabouts(*master) : ""));
    }

    // "Weaponsmithing, Armoring and Engineering work with it."
    void WorkedBy() {
        if (crafting || !item.IsMaterial()) return;
        // A set, because many recipes of one craft can need the same material and the craft should
        // be named once. It also fixes the order of the names, by the value of ProfessionType.
        std::set<ProfessionType> crafts;
        for (const ScriptableItem* each : ScriptableItem::All())
            if (const auto* made = each->As<CraftableItem>();
                made && made->RequiredProfessionType() != ProfessionType::None)
                for (const RequiredIngredientModel& need : made->RequiredIngredients())
                    if (need.materialItem.Get() && need.materialItem->Hash() == item.hashId)
                        crafts.insert(made->RequiredProfessionType());
        std::vector<std::string_view> names;
        for (const ProfessionType each : crafts) names.push_back(ShownName(each));
        // The last name is joined apart from the others, and end() - 1 is valid only because the
        // list is not empty. One craft reads "works with it", and two or more read "work with it"
        // with "and" before the last.
        if (!names.empty())
            Say(fmt::format("{}{}{} work{} with it.", fmt::join(names.begin(), names.end() - 1, ", "),
                names.size() > 1 ? " and " : "", names.back(), names.size() > 1 ? "" : "s"));
    }

    // "Cooking makes Grilled Perch of it: Bertil, west of the square in Loren."
    void GoesInto() {
        const auto use = crafting ? std::nullopt : UseOf(item);
        // Nothing is said unless the craft has a master in Loren, because the sentence is meant to
        // send the player there.
        const NeutralNpcPlacement* master = use ? NeutralNpc::InLoren(NameOf(use->craft)) : nullptr;
        if (master)
            Say(fmt::format("{} makes {} of {}: {}.", ShownName(use->craft), use->made->Name(),
                use->amount > 1 ? fmt::format("{} of these", use->amount) : "it", NeutralNpc::Whereabouts(*master)));
    }

    void Sigil() {
        if (crafting) return Say("Creates a sigil with random Stats Factors and Stats Perks");
        using enum PerkType;
        const GameItem worn = compares ? player->Equipment().Slot(EquipmentSlotType::ClassSigil) : GameItem();
        for (const auto& [perk, name] : {std::pair{SigilStrengthBonus, "Strength"}, {SigilAgilityBonus, "Agility"},
                 {SigilVitalityBonus, "Vitality"}, {SigilIntelligenceBonus, "Intelligence"}}) {
            const int bonus = item.GetPerk(perk), before = worn.GetPerk(perk);
            const bool upgrade = type == ItemInformationType::Upgrade;
            // A bonus that only the worn sigil has is listed too, with an empty value and the loss
            // beside it: none against 4 shows a red ↓4. An upgrade lists all four, with a question
            // mark instead of a comparison, as the result is still open.
            if (bonus || before || upgrade)
                Fact(name, bonus ? fmt::format("+{}", bonus) : "",
                    upgrade ? "<color=green>++?</color>"
                            : Compare(static_cast<float>(bonus), static_cast<float>(before)));
        }
    }

    void Perks() {
        // For an Ancient item the first perk identifies the set, so the calls below use
        // perks.front(). The test for an empty list has to stay part of this condition.
        const bool ancient = item.rarity == RarityType::Ancient && !item.perks.empty();
        std::string lines = ancient ? BaseAncientSet::GetUIPerkInfo(item.perks.front(), item) + '\n' : "";
        // A perk and its value share an index in two lists. The shorter length is the limit, so a
        // perk without a value is skipped.
        for (std::size_t i = 0; i < std::min(item.perks.size(), item.perksValues.size()); ++i)
            if (PerksProvider::IsRarePerk(item.perks[i]))
                lines += PerksProvider::GetDisplayName(
                             item.perks[i], PerksProvider::GetRealValue(item, item.perks[i], item.perksValues[i])) +
                         '\n';
        if (type == ItemInformationType::UpgradeRarity && item.rarity != RarityType::Normal)
            lines += "<color=orange>+[Additional option]</color>";
        Say(lines);
        if (!ancient) return;
        const int worn = player ? player->Equipment().CountAncientSetPieces(item.perks.front()) : 0;
        Say(BaseAncientSet::GetUIDescription(item.perks.front(), worn));
        Say(SetSteps(item.perks.front()) + (player ? fmt::format(" You wear {}", worn) : ""));
    }

    void Jewelery() {
        if (crafting)
            return Say(fmt::format("Random Tier {} affix", NameOf(item.GetTierType().value_or(TierType::Rookie))));
        std::string lines;
        // The bonus line depends on the list of perks, not on the collected text: perks that are
        // not jewelery perks add nothing, yet they keep the sentence about having no bonus away.
        for (const PerkType perk : item.perks)
            if (PerksProvider::IsJeweleryPerk(perk))
                lines += PerksProvider::GetDisplayName(perk, PerksProvider::GetJeweleryPerkValue(item, perk)) + '\n';
        Say(item.perks.empty() ? "This one has no bonus: it is worth its coins. Those that players make have one."
                               : lines);
    }

    // Only item is a reference here; lowest and highest are objects of their own. The described
    // item therefore has to outlive the Writing, which holds in Describe().
    const GameItem &item, lowest, highest;
    const Player* const player;
    const ItemInformationType type;
    // Members are initialized in the order of declaration, so compares has to stay behind player
    // and crafting, from which it is computed.
    const bool crafting, compares;
    ItemDescription text;
};

}  // namespace

std::optional<RawUse> UseOf(const GameItem& raw) {
    std::optional<RawUse> best;
    // Only a smaller amount replaces the best one, so on a tie the first in the list stays: needs
    // of 3, 2 and 2 give the first that takes 2. Cooking counts as 1 piece.
    const auto consider = [&](const RawUse& use) {
        if (!best || use.amount < best->amount) best = use;
    };
    if (!raw.IsRawMaterial()) return best;
    for (const ScriptableItem* each : ScriptableItem::All()) {
        if (const auto* fish = each->As<CookedFishItem>();
            fish && fish->RequiredRawFish() && fish->RequiredRawFish()->Hash() == raw.hashId) {
            consider({each, ProfessionType::Cooking, 1});
        }
        if (const auto* made = each->As<MaterialItem>())
            for (const RawMaterialRequirement& need : made->RawMaterialRequirement())
                if (need.rawMaterialItem.Get() && need.rawMaterialItem.Get()->Hash() == raw.hashId)
                    consider({each, made->RequiredProfessionType(), need.amount});
    }
    // Empty if the item is no raw material or nothing is made of it. Otherwise made points to an
    // entry of the shared list and must not be deleted.
    return best;
}

std::string ColouredName(const GameItem& item) {
    return fmt::format("<color=#{}>{}</color>", ToHexString(GetRarityColor(item.rarity)), item.FullName());
}

ItemDescription Describe(const GameItem& item, const Player* player, ItemInformationType type) {
    return Writing(item, player, type).All();
}
