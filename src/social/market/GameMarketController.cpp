/*
 * Holds the market's offers in memory and answers searches on them. Change keeps the amounts, the
 * sorted shelves and the resource kinds in step: loading, listing, buying and deleting all alter
 * amounts through it, and the searches only read. An offer's entry is on its shelf while units are
 * left and its item has a definition. A purchase takes two steps, TryRemove before the database is
 * asked and Removed after its answer, and the offer stays in between even with nothing left.
 */
#include "social/market/GameMarketController.h"
#include "persistence/repositories/Market.h"
#include "social/market/MarketHelper.h"

using namespace GameConstants;

namespace {
// Cut to 32 bits to keep entries small. Two names can share a value, so a match must be confirmed
// with the name itself, as IsOwn does.
uint32_t HashOf(const std::string& name) { return static_cast<uint32_t>(std::hash<std::string>()(name)); }

// The bit of a perk in Entry::perks. Within a category no two perks have the same one.
std::size_t PlaceOf(PerkType perk) { return static_cast<std::size_t>(perk) % 128; }
// A perk that occurs twice sets the same bit again. An empty list gives no bits, which every entry
// satisfies in FilterEquipment.
std::bitset<128> Places(const auto& perks) {
    std::bitset<128> places;
    for (const PerkType perk : perks) places.set(PlaceOf(perk));
    return places;
}

// The value with which a filter's `typeItem` is compared.
uint8_t TypeOf(const GameItem& item, MarketCategory category) {
    if (MarketHelper::IsArmor(category)) return static_cast<uint8_t>(item.EquipmentType());
    if (category == MarketCategory::Pets) return static_cast<uint8_t>(item.PetType());
    return category == MarketCategory::Ammunition ? static_cast<uint8_t>(item.AmmunitionType()) : 0;
}

// Pages count from 0, and a negative one from a client is read as the first. Widening before the
// multiplication keeps a huge page number from overflowing an int32_t.
std::size_t FirstOf(int32_t page) { return static_cast<std::size_t>(std::max(page, 0)) * MarketItemsPerPage; }
}

void GameMarketController::LoadItems() {
    MySqlDataContext& database = MySqlDataContext::Instance();
    std::vector<DbMarketItem> rows = database.Wait(DbMarketItemRepository::GetAll());
    // Sorted like the shelves, so that each offer is appended and none has to move.
    std::ranges::sort(rows, {}, [](const DbMarketItem& row) { return std::pair(row.Price, row.Id); });
    _offers.reserve(rows.size());
    for (const DbMarketItem& row : rows) Add(row.Item(), {row.Id, row.Owner, row.Price, row.Amount});
}

// The entry has no amount, so selling a part of an offer leaves it valid.
GameMarketController::Entry GameMarketController::EntryOf(const GameMarketItemModel& offer) {
    const GameItem& item = offer.item;
    return {offer.marketInfo.price, offer.marketInfo.dbId, HashOf(offer.marketInfo.owner), item.level,
        static_cast<uint8_t>(item.rarity), static_cast<uint8_t>(item.quality), TypeOf(item, offer.category),
        Places(item.perks)};
}

void GameMarketController::Add(const GameItem& item, const GameMarketInfo& info) {
    GameMarketItemModel& offer = _offers[info.dbId];
    offer = {{item, info}, item.GetMarketCategory()};
    // Starting from 0 lets Change see the offer appear: with 5 units it goes from 0 to 5 and is
    // put on its shelf. With the amount already filled in, it would count as being there.
    offer.marketInfo.amount = 0;
    _byOwner[info.owner].insert(info.dbId);
    Change(offer, info.amount);
}

void GameMarketController::Change(GameMarketItemModel& offer, int32_t by) {
    int32_t& amount = offer.marketInfo.amount;
    const bool was = amount > 0;
    amount += by;
    if (!offer.item.Data()) return;  // its definition is gone: no search finds it, but its seller can take it back
    // Only crossing zero touches the shelf. From 5 units, a change of -2 leaves the entry alone,
    // while -5 removes it.
    const bool comes = !was && amount > 0, goes = was && amount < 1;
    Shelf& shelf = _shelves[offer.category];
    if (comes || goes) {
        const Entry entry = EntryOf(offer);
        // Ids are unique, so price and id together lead to exactly one entry: the place to insert
        // it, or the one to erase.
        const auto at = std::ranges::lower_bound(shelf.entries, entry.Order(), {}, &Entry::Order);
        if (comes) shelf.entries.insert(at, entry);
        else shelf.entries.erase(at);
    }
    if (!MarketHelper::IsResource(offer.category)) return;
    const auto kind = shelf.kinds.try_emplace(KeyOf(offer.item)).first;
    const std::pair place(offer.marketInfo.price, offer.marketInfo.dbId);
    kind->second.amount += by;
    if (comes) kind->second.offers.insert(place);
    if (goes) kind->second.offers.erase(place);
    // GetCheapest takes the first offer of a kind unchecked, so an empty kind must not stay. This
    // also drops the one that try_emplace has just made when Erase calls with a change of 0.
    if (kind->second.offers.empty()) shelf.kinds.erase(kind);
}

void GameMarketController::Erase(int32_t id) {
    const auto found = _offers.find(id);
    if (found == _offers.end()) return;
    // Must come first: it needs the offer's price, id and item to find its places on the shelf.
    // The owner's name is likewise read before the offer is destroyed.
    Change(found->second, -found->second.marketInfo.amount);
    const auto owner = _byOwner.find(found->second.marketInfo.owner);
    owner->second.erase(id);
    if (owner->second.empty()) _byOwner.erase(owner);
    _offers.erase(found);
}

bool GameMarketController::TryRemove(int32_t id, int32_t amount) {
    const auto found = _offers.find(id);
    // An amount below 1 is refused because subtracting a negative one would add units.
    if (found == _offers.end() || amount < 1 || found->second.marketInfo.amount < amount) return false;
    found->second.underway += amount;
    Change(found->second, -amount);
    return true;
}

void GameMarketController::Removed(int32_t id, int32_t amount, bool isStored) {
    const auto found = _offers.find(id);
    if (found == _offers.end()) return;  // its seller was deleted meanwhile
    GameMarketItemModel& offer = found->second;
    offer.underway -= amount;
    if (!isStored) Change(offer, amount);
    // Other purchases may still be waiting. Of 5 units, one buyer takes 3 and another 2: when the
    // first is stored, 2 are underway and the offer stays. If the second then fails, those 2 go
    // back on sale.
    if (offer.marketInfo.amount < 1 && offer.underway < 1) Erase(id);
}

void GameMarketController::ForgetCharacter(const std::string& name) {
    const auto found = _byOwner.find(name);
    if (found == _byOwner.end()) return;
    // Loops over a copy, because Erase removes ids from the original set and finally destroys it.
    for (const int32_t id : std::set(found->second)) Erase(id);
}

// ---- Searches

const GameMarketItemModel* GameMarketController::TryGetItem(int32_t id) const {
    const auto found = _offers.find(id);
    return found == _offers.end() || found->second.marketInfo.amount < 1 ? nullptr : &found->second;
}

GameMarketController::Offers GameMarketController::GetOnSaleItems(const std::string& nickname) const {
    Offers own;
    if (const auto found = _byOwner.find(nickname); found != _byOwner.end())
        for (const int32_t id : found->second)
            if (const GameMarketItemModel* offer = TryGetItem(id)) own.push_back(offer);
    return own;
}

const GameMarketController::Shelf* GameMarketController::ShelfOf(MarketCategory category) const {
    const auto found = _shelves.find(category);
    return found == _shelves.end() ? nullptr : &found->second;
}

bool GameMarketController::IsOwn(const Entry& entry, uint32_t owner, const std::string& buyer) const {
    return entry.owner == owner && _offers.at(entry.id).marketInfo.owner == buyer;
}

GameMarketController::Offers GameMarketController::FilterEquipment(
    MarketCategory category, const EquipmentMarketFilter& filter, const std::string& buyer) const {
    Offers page;
    const Shelf* shelf = ShelfOf(category);
    if (!shelf) return page;
    const std::bitset<128> perks = Places(filter.perks);
    const uint32_t owner = HashOf(buyer);
    // Limits that are not set become 0 and 255, which no level can fall outside of.
    const uint8_t type = filter.typeItem.value_or(0), lowest = filter.minLevel.value_or(0),
                  highest = filter.maxLevel.value_or(UINT8_MAX);
    // In other categories TypeOf gives 0 for each entry, so a type in the filter is ignored there
    // instead of excluding everything.
    const bool hasTypes =
        MarketHelper::IsArmor(category) || category == MarketCategory::Pets || category == MarketCategory::Ammunition;
    std::size_t skip = FirstOf(filter.page);
    for (const Entry& each : shelf->entries) {
        // An entry must have all the wanted perks. If bits 3 and 7 are asked for and it has only
        // 3, the masked value differs from the filter and it is skipped.
        if (each.level < lowest || each.level > highest || (each.perks & perks) != perks) continue;
        if ((filter.rarity && each.rarity != static_cast<uint8_t>(*filter.rarity)) ||
            (filter.quality && each.quality != static_cast<uint8_t>(*filter.quality))) {
            continue;
        }
        if ((hasTypes && type && each.type != type) || IsOwn(each, owner, buyer)) continue;
        // Counts matches, not entries, so this must follow all the conditions. Otherwise pages
        // would overlap or leave gaps.
        if (skip > 0) {
            --skip;
            continue;
        }
        page.push_back(&_offers.at(each.id));
        if (page.size() == MarketItemsPerPage) break;
    }
    return page;
}

// The order depends on the perk that is asked for, so the shelf's own order is not enough: all
// matches are collected before the page is cut out.
GameMarketController::Offers GameMarketController::FilterSigils(
    const SigilMarketFilter& filter, const std::string& buyer) const {
    struct Found {
        int strength;
        std::pair<int32_t, int32_t> order;
        const GameMarketItemModel* offer;
        // Strongest first, then cheapest, then lowest id. As ids differ there are no ties, and the
        // same offers always give the same pages.
        bool operator<(const Found& other) const {
            return strength != other.strength ? strength > other.strength : order < other.order;
        }
    };
    std::vector<Found> found;
    const Shelf* shelf = ShelfOf(MarketCategory::Sigil);
    if (!shelf) return {};
    const uint32_t owner = HashOf(buyer);
    for (const Entry& each : shelf->entries) {
        if (each.level < filter.minLevel.value_or(0) || each.level > filter.maxLevel.value_or(UINT8_MAX) ||
            IsOwn(each, owner, buyer)) {
            continue;
        }
        const GameMarketItemModel& offer = _offers.at(each.id);
        if (filter.classType != ClassType::None && offer.item.ClassSigilItem()->ClassType() != filter.classType)
            continue;
        found.push_back(
            {filter.orderBy == PerkType::None ? 0 : offer.item.GetPerk(filter.orderBy), each.Order(), &offer});
    }
    // A page past the end gets first equal to last and comes out empty. If a page held 20 and 45
    // were found, page 2 would be 40 to 45.
    const std::size_t first = std::min(FirstOf(filter.page), found.size()),
                      last = std::min(first + MarketItemsPerPage, found.size());
    const auto at = [&](std::size_t place) { return found.begin() + static_cast<std::ptrdiff_t>(place); };
    // Moves the matches of earlier pages to the front without sorting them, so that only this page
    // needs to be sorted below.
    if (first < found.size()) std::nth_element(found.begin(), at(first), found.end());
    std::partial_sort(at(first), at(last), found.end());
    Offers page;
    for (std::size_t i = first; i < last; ++i) page.push_back(found[i].offer);
    return page;
}

std::vector<GameMarketController::Resource> GameMarketController::GetResources(
    MarketCategory category, const std::string& buyer) const {
    std::vector<Resource> all;
    const Shelf* shelf = MarketHelper::IsResource(category) ? ShelfOf(category) : nullptr;
    if (!shelf) return all;
    std::unordered_map<int32_t, int64_t> amounts;  // by the definition's hash
    for (const auto& [key, kind] : shelf->kinds) amounts[std::get<1>(key)] += kind.amount;
    // Every rarity adds to one sum. With 10 common and 5 rare units of which 3 are the buyer's,
    // both rows show 12.
    for (const GameMarketItemModel* own : GetOnSaleItems(buyer))
        if (own->category == category) amounts[own->item.hashId] -= own->marketInfo.amount;
    for (const auto& [key, kind] : shelf->kinds)
        for (const auto& [price, id] : kind.offers) {
            const GameMarketItemModel& offer = _offers.at(id);
            // Offers run from cheap to dear, so the first from somebody else is the row's price. A
            // kind that only the buyer sells gets no row.
            if (offer.marketInfo.owner == buyer) continue;
            all.push_back({&offer, static_cast<int32_t>(std::min<int64_t>(amounts[offer.item.hashId], INT32_MAX))});
            break;
        }
    return all;
}

// Unlike the searches this can return the buyer's own offer, so the caller has to compare the
// owner.
const GameMarketItemModel* GameMarketController::GetCheapest(
    MarketCategory category, int hash, RarityType rarity) const {
    const Shelf* shelf = ShelfOf(category);
    const ScriptableItem* definition = ScriptableItem::Find(hash);
    if (!shelf || !definition) return nullptr;
    // Kinds are sorted by name first, so the hash alone cannot find one and the name comes from
    // the definition.
    const auto found = shelf->kinds.find({definition->Name(), hash, rarity});
    return found == shelf->kinds.end() ? nullptr : &_offers.at(found->second.offers.begin()->second);
}
