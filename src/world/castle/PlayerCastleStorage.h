#pragma once
#include "engine/objects/Component.h"
#include "model/GameItem.h"
#include "player/PlayerFeature.h"

class Player;

// A second storage of the account, in the castle. It is read from the database when the player first opens it. The
// items themselves stand in Player::_castleStorage, so that the client sees them.
class PlayerCastleStorage : public Component, public PlayerFeature {
public:
    static constexpr int MaxCastleStorageAmount = 200;  // a stack counts as one

    void Awake() override;
    void ServerSave(CharacterSave& save) const override;
    Routine ServerOpen();  // reads it from the database the first time
    void ServerStore(std::string_view itemId, int amount);
    void ServerWithdraw(std::string_view itemId, int amount);

    bool IsLoaded() const { return _isCastleStorageLoaded; }
    bool CanStorageItem(const GameItem& item, int amount) const;
    bool ClientTryStorageItem(const GameItem& item, int amount);  // false: it is full; tells the player so
    static int Whole(const GameItem& item) { return item.IsStackable() ? item.amountOrDurability : 1; }

private:
    Player* _player = nullptr;
    bool _isCastleStorageLoaded = false;       // on the client: the items have arrived
    bool _castleStorageRequireUpdate = false;  // it must be saved with the character
    std::vector<GameItem> _unknownItems;
};
