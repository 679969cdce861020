// Everything that a character's worn items add up to, worked out anew: 17 epic items of all slots, their perks,
// sets, stats and requirements. Target: 2 us, without an allocation. Then items to the wire and back: a million
// a second on one core.
#include "engine/base/Random.h"
#include "model/AncientSets.h"
#include "model/GameItem.h"
#include "model/ItemPriceProvider.h"
#include "model/PerksProvider.h"
#include "model/TestItems.h"
#include <benchmark/benchmark.h>
#include <chrono>
#include <cstdlib>
#include <fmt/format.h>
#include <map>

namespace {
// Raised by the operator new below. It is a plain integer, so the count holds only while a single
// thread allocates.
uint64_t allocations = 0;
}
// Replaces the allocator for the whole program, libraries linked into it included. The default
// new[] ends here too, but direct calls of malloc are not counted.
void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
// Memory from the operator new above comes from malloc, so both forms of delete must hand it to
// free.
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace {
// The dearest item for each slot, with all the perks it can have.
std::vector<GameItem> Worn() {
    std::map<EquipmentSlotType, GameItem> worn;
    for (const ScriptableItem* each : ScriptableItem::All()) {
        const auto* definition = each->As<EquipmentItem>();
        if (!definition) continue;
        GameItem item = GameItem::CreateNew(*definition, 10, 0, QualityType::Perfect, RarityType::Epic);
        const auto rolled = PerksProvider::RollPerks(*definition, RarityType::Epic);
        item.perks = rolled.perks;
        item.perksValues = rolled.perksValues;
        if (item.IsGameScore()) item.gearScore = {50, 60, 70};
        // A slot seen for the first time gets a default item here, and its price is what the first
        // candidate must reach. On equal prices the later item wins.
        GameItem& place = worn[item.GetEquipmentSlot()];
        if (ItemPriceProvider::Calculate(item, true) >= ItemPriceProvider::Calculate(place, true)) place = item;
        // The slot's present winner fills the right hand as well. Inserting into a std::map leaves
        // references valid, so place still holds.
        if (item.IsRing()) worn[EquipmentSlotType::RightRing] = place;
    }
    std::vector<GameItem> items;
    for (const auto& [slot, item] : worn) items.push_back(item);
    return items;
}

float Recalculate(const std::vector<GameItem>& worn, const TestUser& player) {
    std::array<float, 512> perks{};
    float sum = 0;
    for (const GameItem& item : worn) {
        for (std::size_t i = 0; i < item.perks.size(); ++i) {
            const PerkType perk = item.perks[i];
            // The remainder keeps the index inside the array: a perk numbered 515 would land in
            // cell 3. The values are read by the perk's index, so both lists must run in parallel.
            perks[static_cast<std::size_t>(perk) % perks.size()] +=
                PerksProvider::IsJeweleryPerk(perk)
                    ? PerksProvider::GetJeweleryPerkValue(item, perk)
                    : PerksProvider::GetRealValue(item, perk, item.perksValues[i]);
        }
        if (!item.CanBeEquiped(player)) continue;
        sum += static_cast<float>(
            item.Defense() + item.MagicDefense() + item.DefenseRate() + item.MinimumDamage() + item.MaximumDamage() +
            item.AttackSpeed() + item.WizardryPower() + item.GetWingsDefense());
        sum += item.BlockChance() + item.HealthModifier() + item.ManaModifier() + item.CooldownModifier() +
               item.GatheringSpeed();
    }
    // Nothing else reads the perk totals, so without this the compiler could drop the loop that
    // adds them.
    benchmark::DoNotOptimize(perks);
    return sum;
}

// The best of several rounds: what else runs on the machine only ever adds time.
double Microseconds(int times, auto&& work) {
    // Starts above any real round, so the first one replaces it. Each round yields the mean of its
    // calls: 1000 calls in 1500 us count as 1.5.
    double best = 1e9;
    for (int round = 0; round < 400; ++round) {
        const auto start = std::chrono::steady_clock::now();
        for (int i = 0; i < times; ++i) work();
        best = std::min(
            best, std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count() / times);
    }
    return best;
}
}

int main() {
    Random chance(1);
    const Random::Use use(chance);
    const auto worn = Worn();
    TestUser player;
    // An item the player cannot equip skips the stat sums, so a weak player would make the
    // recalculation look cheaper.
    player.level = 400;
    player.strength = player.agility = player.intelligence = 2000;
    player.profession = 100;
    volatile float sum = 0;
    const uint64_t before = allocations;
    const double recalculation = Microseconds(1000, [&] { sum = sum + Recalculate(worn, player); });
    int64_t coins = 0;
    const double price = Microseconds(1000, [&] {
        for (const GameItem& item : worn) coins += item.SellPrice();
    });
    // Taken before the wire test, whose buffer allocates. Worn() ran before the first reading, so
    // only the recalculation and the prices count.
    const uint64_t allocated = allocations - before;

    std::vector<uint8_t> bytes;
    // clear() keeps the capacity, so passes of up to 65,536 bytes never regrow the buffer.
    bytes.reserve(1 << 16);
    // One pass carries all items, hence the division: wire is microseconds per item, and 0.5 means
    // two million a second.
    const double wire = Microseconds(100, [&] {
        bytes.clear();
        Writer to(bytes);
        for (const GameItem& item : worn) Encode(to, item);
        Reader from(bytes);
        for (std::size_t i = 0; i < worn.size(); ++i) coins += Decode<GameItem>(from).level;
    }) / static_cast<double>(worn.size());

    benchmark::DoNotOptimize(coins);
    fmt::print("{} items; all their prices {:.2f} us; {} allocations; {} bytes an item\n", worn.size(), price,
        allocated, bytes.size() / worn.size());
    fmt::print("items: recalculation {:.2f} us (target 2), to the wire and back {:.2f} million a second (target 1)\n",
        recalculation, 1 / wire);
    // Over 1 us an item is under a million a second. The price time is printed but not judged.
    return recalculation > 2 || wire > 1 || allocated > 0 || worn.size() < 17;
}
