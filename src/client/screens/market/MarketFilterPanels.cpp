/*
 * Turns the choices in the filter fields into market requests. A choice is stored by field id,
 * then SearchAnew redraws the fields, returns to the first page, raises OnSearch and calls
 * ReloadItems, which builds the filter and sends it through PlayerMarket. Paging skips the redraw.
 * Option 0 means "Any" in every field, so ReloadItems either subtracts 1 or reads a table whose
 * first entry is None.
 */
#include "client/screens/market/MarketFilterPanels.h"

#include "client/controls/Words.h"
#include "model/PerksProvider.h"
#include "player/Player.h"
#include "social/market/MarketHelper.h"
#include "social/market/PlayerMarket.h"

using enum MarketCategory;

namespace {
// Indexed by the option of the Type field: 0 is None for "Any", 2 is Armor. The order decides both
// the names shown and the type requested.
constexpr std::array Armour{EquipmentType::None, EquipmentType::Helmet, EquipmentType::Armor, EquipmentType::Pants,
    EquipmentType::Boots, EquipmentType::Gloves};
// Must keep the order of the "Strongest in" choices in the sigil panel's Draw: option 1, Strength,
// reads SigilStrengthBonus.
constexpr std::array SigilPerks{PerkType::None, PerkType::SigilStrengthBonus, PerkType::SigilAgilityBonus,
    PerkType::SigilVitalityBonus, PerkType::SigilIntelligenceBonus};

template <class T> QStringList Names(const T& values) {
    QStringList names;
    for (const auto value : values) names.push_back(Text(NameOf(value)));
    return names;
}
// Drops the first value, whose place "Any" takes in Field. ReloadItems casts the option straight
// to a number, so the enum has to count up from 0 in this order.
template <class T> QStringList NamesAfterNone() { return Names(AllOf<T>()).mid(1); }
QStringList Names(const std::vector<PerkType>& perks) {
    QStringList names;
    for (const PerkType perk : perks) names.push_back(Text(PerksProvider::GetDropdownDisplayName(perk)));
    return names;
}

// Null while there is no own character; the request is then skipped.
PlayerMarket* Market() {
    Player* own = ClientLocalPlayer::Get();
    return own ? own->Get<PlayerMarket>() : nullptr;
}
}

void MarketFilterPanel::Choose(int id, int option) {
    // Stored before the redraw, because Field reads it back as the current option.
    _chosen[id] = option;
    SearchAnew();
}
void MarketFilterPanel::Footer_PreviousOnClick() {
    if (_page > 0) {
        --_page;
        emit changed();
        Search();
    }
}
void MarketFilterPanel::Footer_NextOnClick() {
    // No upper limit is checked here; next tells the view whether another page is likely.
    ++_page;
    emit changed();
    Search();
}
void MarketFilterPanel::ResultUpdated(int count) {
    // A full page is taken to mean that more follow. If the last page happens to be exactly full,
    // the next one comes back empty.
    next = count == GameConstants::MarketItemsPerPage;
    emit changed();
}

void MarketFilterPanel::Field(int id, const char* text, QStringList choices, const char* tones) {
    // Moves each given choice up by one: the first becomes option 1. A field not yet touched reads
    // 0, hence "Any".
    choices.prepend("Any");
    fields.push_back(
        QVariantMap{{"id", id}, {"text", text}, {"choices", choices}, {"current", Chosen(id)}, {"tones", tones}});
}

std::optional<uint8_t> MarketFilterPanel::Level(const QString& typed) {
    bool good = false;
    const int level = typed.toInt(&good);
    // Anything that is not a whole number from 0 to 255 sets no limit: "12" gives 12, while "300",
    // "-1" and an empty field give nothing.
    return good && level >= 0 && level <= UINT8_MAX ? std::optional(static_cast<uint8_t>(level)) : std::nullopt;
}

// ---- Equipment

void MarketEquipmentFilterPanel::Show(MarketCategory category) {
    _category = category;
    // Options and perks mean something else in another category, so they are dropped before
    // SearchAnew reads them.
    _chosen.clear();
    _perks.clear();
    _minLvlRange.clear();
    _maxLvlRange.clear();
    SearchAnew();
}

// At most two common and two legendary perks, because no item has more.
std::vector<PerkType> MarketEquipmentFilterPanel::PerksAfter(std::size_t count) const {
    using namespace PerksProvider;
    // Categories without a branch below, such as wings and pets, keep both lists empty and so get
    // no perk fields.
    std::vector<PerkType> common, legendary;
    if (_category == Tool) {
        common = ToolPerks();
    } else if (_category == Ring || _category == Shield || MarketHelper::IsArmor(_category)) {
        common = ArmorPerks();
        legendary = ArmorLegendaryPerks();
    } else if (_category == Necklace || MarketHelper::IsWeapon(_category)) {
        common = _category == Staff ? MagicNormalPerks() : WeaponPerks();
        legendary = WeaponLegendaryPerks();
    } else if (_category == Key || _category == Orb || _category == Collar || _category == MagicBook) {
        common = OffhandPerks();
        legendary = WeaponLegendaryPerks();
    }
    // count must not exceed the number of chosen perks, or first() would reach past the end.
    const auto chosen = std::span(_perks).first(count);
    const auto among = [&](const std::vector<PerkType>& all) {
        return std::ranges::count_if(chosen, [&](PerkType perk) { return std::ranges::count(all, perk) > 0; });
    };
    // Tools are exempt from the limit on common perks. Elsewhere, two chosen common perks leave
    // just the legendary ones on offer.
    const bool isTool = _category == Tool, enough = !isTool && among(common) > 1,
               enoughLegendary = among(legendary) > 1;
    std::vector<PerkType> left;
    if (!enough) left = common;
    if (!enoughLegendary) left.insert(left.end(), legendary.begin(), legendary.end());
    // A perk that is already chosen is not offered twice.
    std::erase_if(left, [&](PerkType perk) { return std::ranges::count(chosen, perk) > 0; });
    return left;
}

void MarketEquipmentFilterPanel::Draw() {
    const bool isJewelery = _category == Necklace || _category == Ring, isWings = _category == Wings,
               isPet = _category == Pets;
    title = Text(NameOf(_category));
    fields.clear();
    perks.clear();
    if (MarketHelper::IsArmor(_category)) Field(Type, "Type", Names(Armour).mid(1));
    if (isPet) Field(Type, "Type", NamesAfterNone<PetType>());
    if (_category == Ammunition) Field(Type, "Type", NamesAfterNone<AmmunitionType>());
    if (isJewelery) Field(Jewel, "Option", Names(PerksProvider::JeweleryPerks()));
    if (!isWings && !isPet) Field(Rarity, "Rarity", Names(AllOf<RarityType>()), "rarities");
    if (!isJewelery && !isPet) Field(Quality, "Quality", Names(AllOf<QualityType>()), "qualities");
    levels = !isJewelery && !isWings && !isPet && _category != Ammunition && _category != Tool;
    // One field for each chosen perk and an empty one for the next, up to four. Two chosen perks
    // give three fields, if any perk is left for the third.
    for (std::size_t i = 0; i <= _perks.size() && i < 4; ++i) {
        const std::vector<PerkType> left = PerksAfter(i);
        if (left.empty()) break;
        // The place in the list plus one, as "Any" is 0: the second perk left gives 2. The perk is
        // found because PerkTypeOnChanged picked it from the same list.
        const auto chosen = i < _perks.size() ? std::ranges::find(left, _perks[i]) - left.begin() + 1 : 0;
        perks.push_back(
            QVariantMap{{"choices", QStringList("Any") + Names(left)}, {"current", static_cast<int>(chosen)}});
    }
}

void MarketEquipmentFilterPanel::PerkTypeOnChanged(int place, int option) {
    // A place equal to the number of chosen perks is the empty last field, so it is allowed.
    if (place < 0 || place > static_cast<int>(_perks.size())) return;
    // Later fields were offered on the basis of this one, so they are dropped with it. With three
    // perks chosen, a change at place 1 keeps the first alone and then adds the new one.
    _perks.resize(static_cast<std::size_t>(place));
    // Has to be the list that Draw showed at this place, or the option would name another perk.
    // Option 0 adds nothing.
    const std::vector<PerkType> left = PerksAfter(_perks.size());
    if (option > 0 && option <= static_cast<int>(left.size()))
        _perks.push_back(left[static_cast<std::size_t>(option - 1)]);
    SearchAnew();
}

void MarketEquipmentFilterPanel::ReloadItems() {
    EquipmentMarketFilter filter;
    const int type = Chosen(Type), rarity = Chosen(Rarity), quality = Chosen(Quality), jewel = Chosen(Jewel);
    filter.page = _page;
    if (MarketHelper::IsArmor(_category))
        filter.typeItem = static_cast<uint8_t>(Armour[static_cast<std::size_t>(type)]);
    if (_category == Pets || _category == Ammunition) filter.typeItem = static_cast<uint8_t>(type);
    filter.minLevel = Level(_minLvlRange);
    filter.maxLevel = Level(_maxLvlRange);
    // Option 1 is the first value of the enum, number 0. For "Any" the filter's field is left as
    // it was.
    if (rarity > 0) filter.rarity = static_cast<RarityType>(rarity - 1);
    if (quality > 0) filter.quality = static_cast<QualityType>(quality - 1);
    std::vector<PerkType> wanted = _perks;
    // The jewellery option is sent as one more perk. It goes into the copy, so that _perks still
    // matches the perk fields.
    if (jewel > 0) wanted.insert(wanted.begin(), PerksProvider::JeweleryPerks()[static_cast<std::size_t>(jewel - 1)]);
    filter.perks = wanted;
    if (PlayerMarket* market = Market()) market->ClientLoadEquipment(_category, filter);
}

// ---- Sigils

void MarketSigilFilterPanel::Draw() {
    title = "Sigils";
    fields.clear();
    // The names must follow the order of ClassType, since ReloadItems turns option 2, Ranger, into
    // value 1.
    Field(Class, "Class", {"Knight", "Ranger", "Wizard", "Paladin"});
    Field(Order, "Strongest in", {"Strength", "Agility", "Vitality", "Intelligence"});
}

void MarketSigilFilterPanel::ReloadItems() {
    SigilMarketFilter filter;
    filter.page = _page;
    if (Chosen(Class) > 0) filter.classType = static_cast<ClassType>(Chosen(Class) - 1);
    // Needs no test for "Any": option 0 reads PerkType::None from the table.
    filter.orderBy = SigilPerks[static_cast<std::size_t>(Chosen(Order))];
    filter.minLevel = Level(_minLvlRange);
    filter.maxLevel = Level(_maxLvlRange);
    if (PlayerMarket* market = Market()) market->ClientLoadSigils(filter);
}
