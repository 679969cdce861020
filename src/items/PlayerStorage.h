#pragma once
#include "engine/net/Synced.h"
#include "model/GameItem.h"
#include "model/StoredItem.h"

class Player;

// The item storage that all characters of an account share. Players move items in and out only beside the storage
// keeper, but crafts take materials from it anywhere.
class PlayerStorage : public NetworkBehaviour {
public:
    void CmdWithdrawItem(FromOwner, const std::string& itemId, int amount);
    void CmdAllWithdrawItem(FromOwner, const std::string& itemId);
    CALLS(PlayerStorage, NetworkBehaviour, CmdWithdrawItem, CmdAllWithdrawItem)

    void Awake() override;
    int MaxSlots() const;  // in entries: a stack counts as one
    int Count() const { return static_cast<int>(_slots.size()); }
    const std::vector<GameItem>& Slots() const { return _slots.All(); }
    bool CanStorageItem(const GameItem& item, int amount) const;
    // False: a stack would overflow. It does not check for a free entry: ask CanStorageItem first.
    bool ServerAddItem(const GameItem& item, int amount);
    bool ServerRemoveItem(std::string_view itemId, int amount);
    GameItem GetItem(std::string_view itemId) const;  // the empty item if there is none
    GameItem GetStorageItem(int hash) const;
    GameItem GetStorageItemByRarity(int hash, RarityType rarity) const;
    int CountStorageItems(int hash) const { return GetStorageItem(hash).amountOrDurability; }
    std::vector<GameItem> GetTradableItems() const;

    void ServerLoad(std::vector<GameItem> stored);
    std::vector<GameItem> ServerGetAccountStorage() const;

    SyncList<GameItem> _slots{this, SeenBy::Owner};

private:
    void Withdraw(const GameItem& item, int amount);
    Player* _player = nullptr;
    std::vector<GameItem> _unknownItems;
};
