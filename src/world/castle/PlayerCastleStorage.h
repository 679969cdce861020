#pragma once
#include "engine/objects/Component.h"
#include "model/GameItem.h"
#include "player/PlayerFeature.h"

class Player;

// A second storage of the account, in the castle. It is read when somebody first opens it; its things stand in
// the values of Player.
class PlayerCastleStorage : public Component, public PlayerFeature {
public:
    static constexpr int MaxCastleStorageAmount = 200;  // entries; a stack is one

    void Awake() override;
    void ServerSave(CharacterSave& save) const override;
    Routine ServerOpen();  // reads it, the first time
    void ServerStore(std::string_view itemId, int amount);
    void ServerWithdraw(std::string_view itemId, int amount);

    bool IsLoaded() const { return _isCastleStorageLoaded; }
    bool CanStorageItem(const GameItem& item, int amount) const;
    bool ClientTryStorageItem(const GameItem& item, int amount);  // false: it is full, which the player is told
    static int Whole(const GameItem& item) { return item.IsStackable() ? item.amountOrDurability : 1; }

private:
    Player* _player = nullptr;
    bool _isCastleStorageLoaded = false;       // on the owner's client: its things have come
    bool _castleStorageRequireUpdate = false;  // it has changed since it was read
    std::vector<GameItem> _unknownItems;
};
