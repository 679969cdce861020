#pragma once
#include "model/CharacterTypes.h"
#include "model/ItemTypes.h"
#include "model/PerkType.h"
#include "model/SkillType.h"
#include <optional>

class CookedFishItem;

// What items need to know about a character, and what using an item does to it. The player's character implements this;
// tests bring their own.
class ItemUser {
public:
    virtual int CurrentLevel() const = 0;
    virtual int Strength() const = 0;
    virtual int Agility() const = 0;
    virtual int Intelligence() const = 0;
    virtual ClassType ClassTypeValue() const = 0;
    virtual std::optional<int> ProfessionLevel(ProfessionType profession) const = 0;  // none: never learned
    virtual AmmunitionType GetWeaponRequiredAmmunition() const = 0;
    virtual std::optional<float> TryGetActivePerkValue(PerkType perk) const = 0;  // summed over the worn items

    virtual bool IsDead() const = 0;
    virtual int Hp() const = 0;
    virtual int MaxHp() const = 0;
    virtual int CurrentMana() const = 0;
    virtual int MaxMana() const = 0;
    virtual int PP() const = 0;
    virtual int MaxPP() const = 0;
    virtual bool InSafeSonze() const = 0;
    virtual bool IsPvpStatusOff() const = 0;
    virtual int InstanceDungeonId() const = 0;  // 0 outside a dark dimension

    // On the server only.
    virtual void ServerStopDisconnect() = 0;
    virtual void ServerAddBuff(BuffType type, int value, double seconds) = 0;
    virtual void ServerRestorePreservation(int amount) = 0;
    virtual void ServerUseCookedFish(const CookedFishItem& fish) = 0;
    virtual void ServerSpawnDimensionPortal(TierType tier, uint8_t level) = 0;
    // Drops the content of a legendary box at the character's feet. False: boxes of this tier hold nothing.
    virtual bool ServerOpenLegendaryBox(TierType tier) = 0;

protected:
    ~ItemUser() = default;
};
