#pragma once
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "model/CharacterTypes.h"
#include "model/PerkType.h"
#include <array>
#include <optional>
#include <vector>

class Player;
struct GameItem;

enum class AttributeType : int32_t { Defense, MagicDefense };

// Keeps values that many formulas read and that rarely change: the four attributes with all bonuses, both defences, and
// the sums of all worn perks. Exists on the server, and on the owner's client for its screens. When attributes and
// equipment change together, call EquipmentUpdated before UpdateStats, which reads the perks.
class PlayerAttributeSystem : public Component {
public:
    void Awake() override;
    void UpdateStats();
    void EquipmentUpdated();

    int GetStats(StatType type) const { return _stats[static_cast<std::size_t>(type)]; }
    int GetStats(AttributeType type) const { return _defences[static_cast<std::size_t>(type)]; }
    std::optional<float> TryGetPerkValue(PerkType perk) const;
    const std::vector<std::pair<PerkType, float>>& PerkAttributes() const { return _perkAttibutes; }

    Event<> ValueChanged;  // after each recalculation

private:
    void UpdateDefences();
    void SetPerks(const GameItem& item);
    void SetPerkAttribute(PerkType perk, float value);

    Player* _player = nullptr;
    std::array<int, 5> _stats{};
    std::array<int, 2> _defences{};
    std::vector<std::pair<PerkType, float>> _perkAttibutes;
};
