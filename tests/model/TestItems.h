/*
 * Builds item definitions and a simple user, so that item rules can be tested without a world.
 * Define makes and keeps a definition, Make turns one into an item with the properties in Given,
 * and TestUser answers what an item asks of whoever uses it.
 */
#pragma once
#include "model/GameItem.h"
#include <deque>
#include <functional>

// Definitions and items for the rules' tests; nothing here comes from the game's content.
template <class Kind> const Kind& Define(std::type_identity_t<std::function<void(Kind&)>> set) {
    // emplace_back leaves a deque's earlier elements where they are, so the references handed out
    // stay valid.
    static std::deque<Kind> all;  // items point at their definition
    static int32_t hash = 0;
    Kind& kind = all.emplace_back();
    kind._name = "Thing";
    // Each Kind has its own counter, and its number keeps the kinds apart as long as it lies from
    // 0 to 63: kind 3 gets -67, then -131. set runs afterwards and may replace name and hash.
    kind.hash = --hash * 64 - static_cast<int32_t>(Kind::Kind);
    set(kind);
    return kind;
}

struct Given {
    int level = 0, durability = 0;
    QualityType quality{};
    RarityType rarity{};
    std::vector<PerkType> perks = {};
    std::vector<uint8_t> values = {}, scores = {};
};
inline GameItem Make(const ScriptableItem& definition, const Given& given = {}) {
    return GameItem::CreateNew(definition, static_cast<uint8_t>(given.level), given.durability, given.quality,
        given.rarity, given.perks, given.values, given.scores);
}

struct TestUser final : ItemUser {
    // uses counts the effects that reach the user, so a test can tell whether an item did
    // something.
    int level = 1, strength = 0, agility = 0, intelligence = 0, hp = 100, uses = 0;
    std::optional<int> profession;
    ClassType kind = ClassType::Knight;
    AmmunitionType ammunition = AmmunitionType::None;

    int CurrentLevel() const override { return level; }
    int Strength() const override { return strength; }
    int Agility() const override { return agility; }
    int Intelligence() const override { return intelligence; }
    ClassType ClassTypeValue() const override { return kind; }
    std::optional<int> ProfessionLevel(ProfessionType) const override { return profession; }
    AmmunitionType GetWeaponRequiredAmmunition() const override { return ammunition; }
    std::optional<float> TryGetActivePerkValue(PerkType) const override { return std::nullopt; }
    bool IsDead() const override { return hp <= 0; }
    int Hp() const override { return hp; }
    int MaxHp() const override { return 100; }
    int CurrentMana() const override { return 100; }
    int MaxMana() const override { return 100; }
    int PP() const override { return 100; }
    int MaxPP() const override { return 100; }
    bool InSafeSonze() const override { return false; }
    bool IsPvpStatusOff() const override { return true; }
    int InstanceDungeonId() const override { return 0; }
    void ServerStopDisconnect() override {}
    void ServerAddBuff(BuffType, int, double) override { ++uses; }
    void ServerRestorePreservation(int) override { ++uses; }
    void ServerUseCookedFish(const CookedFishItem&) override { ++uses; }
    void ServerSpawnDimensionPortal(TierType, uint8_t) override { ++uses; }
    // ++uses is above zero and converts to true, so the box counts as opened.
    bool ServerOpenLegendaryBox(TierType) override { return ++uses; }
};
