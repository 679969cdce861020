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
    // Calculates everything as if the character had more points in an attribute. Call it again with 0 to end that. Only
    // the owner's screens use it, to show what points would bring.
    void Suppose(StatType type, int points) {
        _supposed = {type, points};
        UpdateStats();
    }
    int Supposed(StatType type) const { return _supposed.first == type ? _supposed.second : 0; }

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
    std::pair<StatType, int> _supposed{};
    std::vector<std::pair<PerkType, float>> _perkAttibutes;
};
