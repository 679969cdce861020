/*
 * Keeps what a character wears in _slots and works out defence, power, health and range from it.
 * Slots_OnChange follows the changes and renews the visible looks and the character's values.
 * Taking an item off can cost what other items need, so the server then checks the rest and takes
 * off what no longer fits, one by one. ServerWouldStay plays such a chain through in advance and
 * undoes it. Loaded items that find no place wait in _keptAside and are saved with the rest.
 */
#include "player/PlayerEquipment.h"
#include "growth/PlayerAttributeSystem.h"
#include "growth/PlayerMasterySkill.h"
#include "player/Player.h"

using enum EquipmentSlotType;

namespace {
constexpr std::array<EquipmentSlotType, PlayerEquipment::WholeSet> BodySlots{Helmet, Armor, Pants, Gloves, Boots};

std::optional<ProfessionType> ProfessionOf(EquipmentSlotType tool) {
    switch (tool) {
    case FishRod: return ProfessionType::Fishing;
    case PickAxe: return ProfessionType::Mining;
    case LumberjackAxe: return ProfessionType::Woodcutting;
    case SkinningKnife: return ProfessionType::Skinning;
    default: return {};
    }
}
}

void PlayerEquipment::Awake() { _player = Get<Player>(); }

// A slot is stored twice if it was filled while the definition of its item was missing. The second item goes into the
// inventory, so that must be loaded first.
void PlayerEquipment::ServerLoad(const std::vector<std::pair<EquipmentSlotType, GameItem>>& stored) {
    // Every slot is emptied first, so the test for a free slot below sees only what this load has
    // put there.
    for (const EquipmentSlotType slot : AllOf<EquipmentSlotType>()) _slots.Set(slot, GameItem::Empty());
    for (const auto& [slot, item] : stored) {
        if (!item.Data()) {
            Log::Warning("ServerLoadEquipment: {} of {} has no definition; it is kept as it is", item.hashId,
                _player->Nickname());
            _keptAside.emplace_back(slot, item);
        } else if (Slot(slot).IsEmpty()) {
            _slots.Set(slot, item);
        } else if (!_player->ServerAddItemToInventory(item, item.IsStackable() ? item.amountOrDurability : 1)) {
            // An item that the inventory does not take is kept for the next save, so it is not
            // lost.
            _keptAside.emplace_back(slot, item);
        }
    }
}

std::vector<std::pair<EquipmentSlotType, GameItem>> PlayerEquipment::ServerPrepareEquipmentForSave() const {
    std::vector<std::pair<EquipmentSlotType, GameItem>> worn;
    for (const auto& each : _slots)
        if (!each.second.IsEmpty()) worn.push_back(each);
    // Worn items go first, because loading gives a slot to the first usable item stored for it: a
    // helmet worn now keeps its place, and one kept aside goes to the inventory once its
    // definition is back.
    worn.insert(worn.end(), _keptAside.begin(), _keptAside.end());
    return worn;
}

const GameItem& PlayerEquipment::Slot(EquipmentSlotType slot) const {
    static const GameItem empty{};
    const GameItem* item = _slots.Find(slot);
    return item ? *item : empty;
}

GameItem PlayerEquipment::GetTool(EquipmentSlotType slotType) const {
    if (const GameItem& worn = Slot(slotType); !worn.IsEmpty()) return worn;
    const auto profession = ProfessionOf(slotType);
    // An empty tool slot gives a rookie tool, made anew on each call and not put into the slot. An
    // id of 0 means that there is none.
    const auto rookie = profession ? ScriptableItem::RookieTool(*profession) : 0;
    const ScriptableItem* definition = rookie ? ScriptableItem::Find(rookie) : nullptr;
    return definition ? GameItem::CreateNew(*definition) : GameItem::Empty();
}

GameItem PlayerEquipment::GetItem(EquipmentSlotType slot) const {
    return ProfessionOf(slot) ? GetTool(slot) : Slot(slot);
}

std::optional<std::pair<EquipmentSlotType, GameItem>> PlayerEquipment::TryGetItem(std::string_view itemId) const {
    if (itemId.empty()) return {};
    for (const auto& worn : _slots)
        if (worn.second.id == itemId) return worn;
    return {};
}

GameItem PlayerEquipment::GetRequiredWeapon(std::span<const WeaponType> required) const {
    const bool fits = required.empty() || std::ranges::find(required, Weapon().WeaponType()) != required.end();
    return fits ? Weapon() : GameItem::Empty();
}

bool PlayerEquipment::IsAmmunitionActive() const {
    return Offhand().IsAmmunition() && Offhand().AmmunitionType() == GetWeaponRequiredAmmunition() &&
           Offhand().amountOrDurability >= 1;
}

int PlayerEquipment::CountAncientSetPieces(PerkType perk) const {
    return static_cast<int>(std::ranges::count_if(_slots, [&](const auto& worn) {
        // An item with the perk counts once, and whether the character can wear it is not asked,
        // unlike in SetPieces.
        return std::find(worn.second.perks.begin(), worn.second.perks.end(), perk) != worn.second.perks.end();
    }));
}

void PlayerEquipment::CmdTakeOff(FromOwner, EquipmentSlotType slotType) {
    // Otherwise the dead could take everything off, and spare it the wear of dying.
    if (!_player->IsDead()) ServerTakeOff(slotType);
}

bool PlayerEquipment::ServerTakeOff(EquipmentSlotType slotType, bool forced) {
    const GameItem item = Slot(slotType);
    if (item.IsEmpty()) return false;
    // Used up ammunition simply vanishes. Anything else must reach the inventory before its slot
    // is cleared, so a failure leaves it worn.
    const bool spent = item.IsAmmunition() && item.amountOrDurability < 1;
    if (!spent && !_player->ServerTakeBackToInventory(item, forced)) return false;
    _slots.Set(slotType, GameItem::Empty());
    ServerValidateEquipment();
    return true;
}

const std::pair<EquipmentSlotType, GameItem>* PlayerEquipment::TooMuch() const {
    // The result points into _slots, so read it before that slot changes.
    const auto found = std::ranges::find_if(
        _slots, [this](const auto& worn) { return !worn.second.IsEmpty() && !worn.second.CanBeEquiped(*_player); });
    return found == _slots.end() ? nullptr : &*found;
}

// Takes off one item, which calls this again: without that item, others may no longer fit.
void PlayerEquipment::ServerValidateEquipment() {
    // The chain ends when everything fits or an item cannot be taken back. Each step empties one
    // slot, so it cannot run for ever.
    if (const auto* worn = TooMuch()) ServerTakeOff(worn->first, true);
}

// Tries it on, which nobody hears of: a moment with less health would cost what the character has above it.
bool PlayerEquipment::ServerWouldStay(
    EquipmentSlotType slot, const GameItem& item, std::optional<EquipmentSlotType> otherHand) {
    std::vector<std::pair<EquipmentSlotType, GameItem>> before;
    const auto put = [&](EquipmentSlotType place, const GameItem& what) {
        // The stats are brought up to date after every step, because the next check for fit must
        // judge by the equipment on trial.
        _slots.SetUnsent(place, what);
        _player->AttributeSystem().EquipmentUpdated();
        _player->AttributeSystem().UpdateStats();
    };
    const auto change = [&](EquipmentSlotType place, const GameItem& to) {
        before.emplace_back(place, Slot(place));
        put(place, to);
    };
    if (otherHand) change(*otherHand, GameItem::Empty());
    change(slot, item);
    while (const auto* worn = TooMuch()) change(worn->first, GameItem::Empty());
    const bool stays = !Slot(slot).IsEmpty();
    // Undone from the last change to the first, since a slot may be listed twice: if a tried sword
    // did not stay, its slot was noted with the old item and then with the sword, and only this
    // order ends with the old item.
    for (; !before.empty(); before.pop_back()) put(before.back().first, before.back().second);
    return stays;
}

void PlayerEquipment::Slots_OnChange(const SyncChange<EquipmentSlotType, GameItem>& change) {
    if (change.asServer) {  // the looks that everybody sees
        _weapon = Weapon();
        _offhand = Offhand();
        _pet = Pet();
        _wings = Wings();
    }
    // The server reacts to each change, a client only when Complete arrives.
    if (change.asServer || change.operation == SyncOperation::Complete) _player->EquipmentChanged();
}

int PlayerEquipment::ArmorSum(int32_t (GameItem::*defence)() const) const {
    // Wings add the same value whichever defence is asked for, and without a check for fit. Body
    // pieces and a shield count only if the character can wear them.
    int sum = Wings().GetWingsDefense();
    const auto add = [&](const GameItem& item) {
        if (!item.IsEmpty() && item.CanBeEquiped(*_player)) sum += (item.*defence)();
    };
    for (const EquipmentSlotType slot : BodySlots) add(Slot(slot));
    if (Offhand().IsShield()) add(Offhand());
    return sum;
}

int PlayerEquipment::SetPieces(ArmorType armorType, std::optional<EquipmentSlotType> but) const {
    return static_cast<int>(std::ranges::count_if(BodySlots, [&](EquipmentSlotType slot) {
        const GameItem& item = Slot(slot);
        // The slot in but counts as matching without a look at its item: four fitting pieces
        // elsewhere and Boots as but give 5. Left empty, it equals no slot.
        return slot == but ||
               (item.IsArmorItem() && item.ArmorItem()->ArmorType() == armorType && item.CanBeEquiped(*_player));
    }));
}

float PlayerEquipment::GetAbsorbAmount() const {
    // Percent becomes a fraction: wings with 25 and a GuardianAngel give 0.25 + 0.2 = 0.45.
    return static_cast<float>(Wings().GetAbsorbDamage()) / 100 +
           (Pet().PetType() == PetType::GuardianAngel ? 0.2f : 0.0f);
}

float PlayerEquipment::GetWizardryPower(bool isPvp) const {
    if (!Weapon().IsMagicWeapon()) return 0;
    const PlayerMasterySkill& mastery = _player->MasterySkills();
    float power = static_cast<float>(Weapon().WizardryPower()) / 100;
    // The empty offhand, not the weapon, decides which mastery counts. The PvP bonus applies only
    // when the offhand is empty.
    if (!Offhand().IsEmpty()) return power + mastery.Fraction(MasterySkillType::OneHandedStaffStrengthener);
    power += mastery.Fraction(MasterySkillType::TwoHandedStaffStrengthener);
    return isPvp ? power + mastery.Fraction(MasterySkillType::TwoHandedStaffMaster) : power;
}

float PlayerEquipment::GetHealthBonus(int baseHealth) const {
    // A flat 50 for the pet and a share of the base health: with a GuardianAngel, a modifier of
    // 0.05 and base health 1000 the bonus is 100.
    return (Pet().PetType() == PetType::GuardianAngel ? 50.0f : 0.0f) +
           Offhand().HealthModifier() * static_cast<float>(baseHealth);
}

float PlayerEquipment::GetWeaponAttackRange() const {
    const float range = Weapon().IsWeaponItem() ? Weapon().WeaponItem()->Range() : 0;
    // Without a weapon, or with one of shorter range, the reach is still NormalWeaponRange.
    return std::max(range, GameConstants::NormalWeaponRange);
}
