/*
 * Declares the off-hand items, whose subclasses differ mainly in the names and numbers they hand
 * to the OffhandItem constructor. The base class turns these into bonuses, and only the orb
 * overrides how its first bonus is calculated and shown.
 */
#pragma once
#include "model/items/CraftableItem.h"

// Worn in the off hand in place of a shield. It gives two bonuses, which grow with tier, upgrade level, quality and
// gear score ([0] for the first bonus, [1] for the second).
class OffhandItem : public EquipmentItem {
public:
    static constexpr ItemKind Kind = ItemKind::Offhand;

    virtual float CalculateFirstModifier(const GameItem& item) const;  // fractions, but for an orb's damage
    float CalculateSecondModifier(const GameItem& item) const;
    virtual std::string GetDisplayFirstValue(const GameItem& item) const;
    std::string GetDisplaySecondValue(const GameItem& item) const;
    std::string_view DisplayFirstName() const { return _first.name; }
    std::string_view DisplaySecondName() const { return _second.name; }
    int32_t MaxDurability() const override { return 10 * Tier() + 10; }
    // Calculate reads gear scores 0 and 1, one for each bonus.
    int GameScoresCount() const override { return 2; }

protected:
    struct Modifier {  // in percent
        // This is only a view, so the text must outlive the item; the subclasses pass string
        // literals.
        std::string_view name;
        // start is the value at tier 1, and perTier is added for each tier above it. The last two
        // may be left out in a subclass's braces.
        float start, perTier, perItemLevel = 0.05f, perQualityLevel = 0.1f;
    };
    OffhandItem(ItemKind kind, Modifier first, Modifier second) : _first(first), _second(second) {
        Add(Kind);
        Add(kind);
    }

private:
    float Calculate(const Modifier& modifier, const GameItem& item, std::size_t score) const;
    Modifier _first, _second;
};
BOOST_DESCRIBE_STRUCT(OffhandItem, (EquipmentItem), ())

class CollarItem : public OffhandItem {
public:
    static constexpr ItemKind Kind = ItemKind::Collar;
    // With start equal to perTier the bonus is proportional to the tier: 1.875 at tier 1, 7.5 at
    // tier 4.
    CollarItem() : OffhandItem(Kind, {"Cooldown modifier", 1.875f, 1.875f}, {"Base attack speed bonus", 2.5f, 2.5f}) {}
};
BOOST_DESCRIBE_STRUCT(CollarItem, (OffhandItem), ())

class KeyItem : public OffhandItem {
public:
    static constexpr ItemKind Kind = ItemKind::Key;
    KeyItem() : OffhandItem(Kind, {"Max base HP", 5, 3}, {"Health regen. bonus", 1, 1.75f, 0.5f, 1}) {}
};
BOOST_DESCRIBE_STRUCT(KeyItem, (OffhandItem), ())

class MagicBookItem : public OffhandItem {
public:
    static constexpr ItemKind Kind = ItemKind::MagicBook;
    MagicBookItem() : OffhandItem(Kind, {"Max base Mana", 5, 3}, {"Mana regen. bonus", 2, 2.25f, 0.5f, 1}) {}
};
BOOST_DESCRIBE_STRUCT(MagicBookItem, (OffhandItem), ())

class OrbItem : public OffhandItem {
public:
    static constexpr ItemKind Kind = ItemKind::Orb;
    // The override of CalculateFirstModifier takes its damage from a table and does not use the
    // two zeros; the name still serves for display.
    OrbItem() : OffhandItem(Kind, {"Base damage bonus", 0, 0}, {"Healing spell bonus", 4, 0.75f}) {}
    float CalculateFirstModifier(const GameItem& item) const override;  // points of damage
    std::string GetDisplayFirstValue(const GameItem& item) const override;
};
BOOST_DESCRIBE_STRUCT(OrbItem, (OffhandItem), ())
