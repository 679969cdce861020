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

// What many formulas read and few things change: the four attributes with every bonus, the defences, and the
// sums of the worn perks. Kept on the server, and on the owner's client for its screens. Whoever changes both
// runs EquipmentUpdated first.
class PlayerAttributeSystem : public Component {
public:
    void Awake() override;
    void UpdateStats();
    void EquipmentUpdated();
    // As if the character had so many points more in an attribute, until it is asked with 0: for the
    // owner's screens alone.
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
