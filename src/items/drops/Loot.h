#pragma once
#include "engine/net/Synced.h"
#include "model/GameItem.h"

class Figure;
class Player;

// A bag on the ground: the only way in which items lie about. For 29 seconds its owners alone take from it, then
// everybody; after 60, or when it is empty, it is gone. Everybody sees what is in it.
class Loot : public NetworkBehaviour {
public:
    static constexpr const char* Template = "Loot";
    static constexpr float PetRange = 8;

    // `playerObjectId` must be the caller's own character.
    void CmdPickUpAll(FromAnyone, int playerObjectId);
    void CmdPickup(FromAnyone, int playerObjectId, uint8_t slot);
    void CmdPickupCoinsOnly(FromAnyone, int playerObjectId);  // by its skeleton pet, from farther away
    void CmdPickupCoins(FromAnyone, int playerObjectId);
    CALLS(Loot, NetworkBehaviour, CmdPickUpAll, CmdPickup, CmdPickupCoinsOnly, CmdPickupCoins)

    // Call it on the server before the bag is spawned. With no owners everybody may take from it.
    void Setup(const std::vector<int>& lootOwners, const std::vector<GameItem>& items, bool isPlayers = false);

    bool CanPickup(int objectId) const;
    double SecondsUntilEverybodys() const;
    bool IsCoinsOnlyItem() const { return _drop.size() == 1 && ContainsCoins(); }
    bool ContainsCoins() const { return CoinsSlot().has_value(); }
    RarityType GetDropRarity() const;                 // the highest inside
    const auto& Drop() const { return _drop.All(); }  // by slot

    void Awake() override;
    void OnStartServer() override;
    void OnStartClient() override;
    void Contents_OnChange(const SyncChange<uint8_t, GameItem>& change);
    void Owners_OnChange(const SyncChange<int, int>& change);

    SyncDictionary<uint8_t, GameItem, &Loot::Contents_OnChange> _drop{this};
    SyncList<int, &Loot::Owners_OnChange> _lootOwners{this};
    SyncValue<double> _spawnTime{this};  // a reading of NetworkTime

private:
    Player* Taker(const FromAnyone& caller, int playerObjectId, float range) const;  // null: he may not take
    std::optional<uint8_t> CoinsSlot() const;
    bool ServerPickupItem(Player& player, uint8_t slot);
    void ServerPickupCoins(Player& player, int amount);
    void ClientShow();

    Figure* _figure = nullptr;
    bool _isPlayers = false;  // the items were a player's and are in nobody's database row now
};

void RegisterLootTemplate();
