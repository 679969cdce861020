#include "crowd/Outfit.h"
#include "foundation/GameConstants.h"
#include "growth/BaseMasterySkill.h"
#include "model/GameItem.h"
#include "model/PerksProvider.h"
#include "model/items/ArmorItem.h"
#include "model/items/OffhandItem.h"
#include "model/items/OtherEquipment.h"
#include "model/items/UsableItem.h"
#include "model/items/WeaponItem.h"
#include "skills/ScriptableSkill.h"

namespace {
struct Custom {                   // of a class
    std::array<float, 4> points;  // strength, agility, vitality, intelligence: which part goes into each
    WeaponType weapon;
    ArmorType armour;
    // On the bar, first what does most in the time and for the mana that it takes.
    std::vector<SkillType> skills;
    std::vector<MasterySkillType> masteries;  // bought in this order
};
using enum SkillType;
using Mastery = MasterySkillType;  // some are called as the skills are
// In the order of ClassType.
const Custom Customs[]{
    {{0.42f, 0.18f, 0.30f, 0.10f}, WeaponType::Spear, ArmorType::Heavy,
        {FireBlow, Slash, MightySlash, SpinningSlash, CuttingSlash},
        {Mastery::SlashStrengthener, Mastery::SlashMastery, Mastery::IncreaseAttackRate, Mastery::SpearStrengthener,
            Mastery::IncreaseMaximumLife, Mastery::SpearMastery, Mastery::ManaReduction, Mastery::WeaponMastery,
            Mastery::MightySlashStrengthener, Mastery::CuttingSlashStrengthener}},
    {{0.10f, 0.56f, 0.26f, 0.08f}, WeaponType::Bow, ArmorType::Leather,
        {IceArrow, Multishot, TripleShot, Starfall, FocusShot, SummonSpider},
        {Mastery::TripleShotStregthener, Mastery::TripleShotMastery, Mastery::IncreaseAttackRate,
            Mastery::BowStrengthener, Mastery::IncreaseMaximumLife, Mastery::MultiShotStrengthener,
            Mastery::ManaReduction, Mastery::WeaponMastery, Mastery::FocusShotStrengthener,
            Mastery::StarfallStrengthener}},
    {{0, 0.20f, 0.30f, 0.50f}, WeaponType::Staff, ArmorType::Cloth,
        {Inferno, LightningBolt, FireTornado, IceShard, Fireball},
        {Mastery::FireballStrengthener, Mastery::FireballMastery, Mastery::IncreaseAttackRate,
            Mastery::OneHandedStaffStrengthener, Mastery::IncreaseMaximumLife, Mastery::FireTornadoStrengthener,
            Mastery::FireTornadoMastery, Mastery::MagicMastery, Mastery::ManaReduction, Mastery::InfernoStrengthener}},
    {{0.38f, 0.17f, 0.22f, 0.23f}, WeaponType::Mace, ArmorType::Heavy, {HolyBurst, SacredFlame, Zeal, Smite, ShockWave},
        {Mastery::SmiteStrengthener, Mastery::SmiteMastery, Mastery::IncreaseAttackRate, Mastery::MaceStrengthener,
            Mastery::IncreaseMaximumLife, Mastery::ZealStrengthener, Mastery::ZealMastery, Mastery::WeaponMastery,
            Mastery::ManaReduction, Mastery::SacredFlameStrengthener}},
};
constexpr int Starts[]{1, 24, 57, 112, 176, 216, 234, 256, 288, 338, 401};  // levels at which the next gear is complete
constexpr float Upgrades[][2]{
    {0, 1}, {0.5f, 2}, {1.5f, 4}, {2.5f, 5}, {4, 6}, {6, 6.5f}, {6.5f, 7.5f}, {7.5f, 9}, {9, 10.5f}, {10.5f, 12.5f}};

struct Gear {  // how good everything is that somebody of this level wears
    int belt;  // its tier; above 5 the relics
    uint8_t plus;
    RarityType rarity;
    QualityType quality;
    uint8_t score;
};
Gear GearAt(int level) {
    std::size_t belt = 0;
    while (level >= Starts[belt + 1]) ++belt;
    const float age = static_cast<float>(level - Starts[belt]) / static_cast<float>(Starts[belt + 1] - Starts[belt]);
    const auto [first, last] = Upgrades[belt];
    const auto passed = [level](std::initializer_list<int> marks) {
        return std::ranges::count_if(marks, [level](int mark) { return level >= mark; });
    };
    return {static_cast<int>(belt) + 1, static_cast<uint8_t>(std::lround(first + (last - first) * age)),
        static_cast<RarityType>(passed({15, 35, 160, 300})), static_cast<QualityType>(passed({170, 300})),
        static_cast<uint8_t>(15 + 60 * std::min(1.0f, 2 * age))};
}

GameItem Made(const EquipmentItem& definition, const Gear& gear) {
    const std::vector<uint8_t> scores(static_cast<std::size_t>(definition.GameScoresCount()), gear.score);
    const auto [perks, rolls] = PerksProvider::RollPerks(definition, gear.rarity);
    return GameItem::CreateNew(definition, gear.plus, 0, gear.quality, gear.rarity, perks, rolls, scores);
}
}

std::array<std::pair<StatType, float>, 4> PointShares(ClassType type) {
    const auto& [strength, agility, vitality, intelligence] = Customs[static_cast<std::size_t>(type)].points;
    return {{
        {StatType::Strength, strength},
        {StatType::Agility, agility},
        {StatType::Vitality, vitality},
        {StatType::Intelligence, intelligence},
    }};
}

void Outfit(DbCharacter& row) {
    const Custom& custom = Customs[static_cast<std::size_t>(row.ClassType)];
    const Gear gear = GearAt(row.Level);
    const TierType tier = static_cast<TierType>(std::min(5, gear.belt));

    std::vector<DbCharacterPoints> points;
    for (const auto& [stat, share] : PointShares(row.ClassType))
        points.push_back({stat, static_cast<int32_t>(5 * static_cast<float>(row.Level - 1) * share)});
    row.AddedPointsData = Json::Write(points);

    // Each level of a sigil gives a point to some attribute. People put on what they are strong enough for.
    std::vector<DbCharacterItem> worn;
    int fromSigil = 0;
    const auto wears = [&](const GameItem& item) {
        const auto enough = [&](std::size_t stat, int needed) { return needed <= points[stat].points + fromSigil; };
        return enough(0, item.StrenghtRequirement()) && enough(1, item.AgilityRequirement()) &&
               enough(3, item.IntelligenceRequirement());
    };
    // The first weapon of the tier, the orb for a free hand, and the best armour that monsters have dropped so far.
    std::map<EquipmentType, GameItem> suit;
    const WeaponItem* weapon = nullptr;
    const EquipmentItem* offhand = nullptr;
    for (const ScriptableItem* each : ScriptableItem::All())
        if (const auto* sigil = each->As<ClassSigilItem>();
            sigil && sigil->ClassType() == row.ClassType && row.Level > 12) {
            const int level = std::min(250, row.Level * 4 / 5);
            worn.push_back(
                DbCharacterItem::CreateNew(sigil->CreateRandomSigilitem(level, level), EquipmentSlotType::ClassSigil));
            fromSigil = level / 5;
        }
    for (const ScriptableItem* each : ScriptableItem::All()) {
        const auto* armour = each->As<ArmorItem>();
        if (const auto* held = each->As<WeaponItem>();
            held && !weapon && held->WeaponType() == custom.weapon && held->GetTierType() == tier) {
            weapon = held;
        }
        const bool free = custom.weapon == WeaponType::Bow
                              ? each->Is<AmmunitionItem>()
                              : custom.weapon != WeaponType::Spear && row.Level > 9 && each->Is<OrbItem>();
        if (free && !offhand && each->GetTierType() == tier) offhand = each->As<EquipmentItem>();
        if (!armour || armour->ArmorType() != custom.armour || armour->MinDropLootLevel() > 20 * gear.belt - 20)
            continue;
        const GameItem piece = Made(*armour, gear);
        GameItem& best = suit[armour->EquipmentType()];
        if (wears(piece) && (best.IsEmpty() || piece.Defense() > best.Defense())) best = piece;
    }
    worn.push_back(DbCharacterItem::CreateNew(Made(*weapon, gear), EquipmentSlotType::Weapon));
    if (offhand)
        worn.push_back(DbCharacterItem::CreateNew(
            offhand->Is<OrbItem>() ? Made(*offhand, gear) : GameItem::CreateNew(*offhand), EquipmentSlotType::Offhand));
    for (const auto& [type, piece] : suit)
        if (!piece.IsEmpty()) worn.push_back(DbCharacterItem::CreateNew(piece, piece.GetEquipmentSlot()));
    for (const auto& [slot, type] : {std::pair{EquipmentSlotType::Necklacke, EquipmentType::Necklacke},
             {EquipmentSlotType::LeftRing, EquipmentType::Ring}, {EquipmentSlotType::RightRing, EquipmentType::Ring}}) {
        if (row.Level < 20 * Number(tier) + 10) continue;  // found later than the clothes
        const auto jewel = std::ranges::find_if(ScriptableItem::All(), [&](const ScriptableItem* each) {
            return each->Is<JeweleryItem>() && each->As<JeweleryItem>()->EquipmentType() == type &&
                   each->GetTierType() == tier;
        });
        if (jewel != ScriptableItem::All().end())
            worn.push_back(
                DbCharacterItem::CreateNew(Made(*(*jewel)->As<EquipmentItem>(), {.rarity = gear.rarity}), slot));
    }
    // The wings crafter waits behind the bosses of tier IV, which is for people up to level 240.
    if (row.Level > 240)
        worn.push_back(DbCharacterItem::CreateNew(
            GameItem::CreateNew(*ScriptableItem::Wings().front()), EquipmentSlotType::Wings));
    row.EquipmentData = Json::Write(worn);

    std::vector<DbCharacterSkill> skills;
    for (const SkillType type : custom.skills) {
        const ScriptableSkill& skill = *ScriptableSkill::Find(type);
        if (skill.MinLevelRequired > row.Level || skills.size() == GameConstants::NumberOfActiveSkills) continue;
        const int rank = std::min(skill.MaxLevel, 1 + (row.Level - skill.MinLevelRequired) / 6);
        skills.push_back(
            {.Type = type, .Level = static_cast<uint16_t>(rank), .EquipedSlot = static_cast<uint8_t>(skills.size())});
    }
    row.SkillsData = row.EquipedSkillsData = Json::Write(skills);

    std::vector<DbCharacterMasterySkills> trees;
    int left = 2 * (row.Level - 1) / 3;  // the others go into what does not fight
    for (const MasterySkillType type : custom.masteries)
        for (const auto& tree : MasterySkillTreeData::GetMasterySkillTypeMap(row.ClassType))
            if (std::ranges::count(tree.masteries, type) && left > 0) {
                trees.push_back({tree.type, {{type, static_cast<uint8_t>(std::min(20, left))}}});
                left -= 20;
            }
    row.MasterySkillsData = Json::Write(trees);

    std::vector<DbCharacterItem> bag;
    const auto pack = [&](const ScriptableItem* item, int amount) {
        if (item) bag.push_back(DbCharacterItem::CreateNew(GameItem::CreateNew(*item, 0, amount)));
    };
    for (const PotionType type : {PotionType::Health, PotionType::Mana})
        pack(ScriptableItem::GetPotion(tier, type), 50);
    const auto fish = std::ranges::find_if(ScriptableItem::All(),
        [&](const ScriptableItem* each) { return each->Is<CookedFishItem>() && each->GetTierType() == tier; });
    if (fish != ScriptableItem::All().end()) pack(*fish, 50);
    for (int quiver = 0; offhand && offhand->Is<AmmunitionItem>() && quiver < 8; ++quiver) pack(offhand, 0);
    row.InventoryData = Json::Write(bag);
    row.Hp = row.Mana = 1'000'000;  // as much as it can have
}
