/*
 * Wires a character to its components and keeps what depends on them up to date. Awake looks the
 * components up once and then listens to level, buffs, wings and casting. Changes of equipment and
 * stats lead to new attributes, but are passed over until SetupClassData has run. The coin methods
 * work on the server and ignore negative amounts.
 */
#include "player/Player.h"
#include "engine/net/NetworkTime.h"
#include "growth/PlayerAttributeSystem.h"
#include "growth/PlayerClassData.h"
#include "growth/PlayerExperience.h"
#include "growth/PlayerMasterySkill.h"
#include "items/PlayerStorage.h"
#include "persistence/repositories/Characters.h"
#include "player/PlayerEquipment.h"
#include "player/PlayerFeature.h"
#include "player/PlayerPredictionMoveController.h"
#include "social/guild/PlayerGuild.h"
#include "social/party/PlayerParty.h"

using namespace GameConstants;

// Constructor and destructor stand here because the header only declares the classes that its
// unique_ptr members own, and deleting those needs the full types.
Player::Player() = default;
Player::~Player() = default;

void Player::Awake() {
    GameEntity::Awake();
    _mana = Get<PlayerMana>();
    _pp = Get<PlayerPreservation>();
    _experience = Get<PlayerExperience>();
    _attributeSystem = Get<PlayerAttributeSystem>();
    _equipment = Get<PlayerEquipment>();
    _storage = Get<PlayerStorage>();
    _masterySkills = Get<PlayerMasterySkill>();
    _guild = Get<PlayerGuild>();
    _party = Get<PlayerParty>();
    _moveController = Get<PlayerPredictionMoveController>();
    // Features() calls them in the order in which they are found here.
    Owner().EachComponent([this](Component& each) {
        if (auto* feature = dynamic_cast<PlayerFeature*>(&each)) _features.push_back(feature);
    });
    _targetPoint = {0, 0.5f};
    _level->Level.OnChange.Listen(this, [this](int old, int now, bool asServer) { LevelOnChange(old, now, asServer); });
    _buffs->Current.OnChange.Listen(this, [this](const SyncChange<BuffType, GameBuff>& change) {
        // Clear ends all buffs at once, so it counts like the removal of a single one.
        const bool ended = change.operation == SyncOperation::Remove || change.operation == SyncOperation::Clear;
        if (change.asServer && ended && _classData) ServerCheckEnergy();  // it may have raised a maximum
    });
    _equipment->_wings.OnChange.Listen(this, [this](const GamePresentItem&, const GamePresentItem& wings, bool) {
        _targetPoint.y = wings.IsEmpty() ? 0.5f : 0.75f;  // it hovers, and missiles must find it
    });
    _buffs->Casting.OnChange.Listen(this, [this](const GameDebuff&, const GameDebuff& casting, bool) {
        // Only a value with an end time starts casting; one that is reset to 0 does not.
        if (casting.buffTimeEnd > 0) _moveController->SetCastingActive();
    });
}

void Player::SetupClassData() { _classData = std::make_unique<PlayerClassData>(*this); }

void Player::EquipmentChanged() {
    if (!_classData) return;
    _attributeSystem->EquipmentUpdated();
    _attributeSystem->UpdateStats();
    // Clients stop here: load and pools are the server's to correct, and it does so after the
    // attributes are new.
    if (!GetWorld().IsServer()) return;
    ServerRefreshOverweight();  // some worn items help to carry
    ServerCheckEnergy();        // others raise a maximum
}

void Player::Stats_OnChange(const SyncChange<StatType, int32_t>&) {
    if (_classData) _attributeSystem->UpdateStats();
}

void Player::StateOnChange(std::string_view old, std::string_view now) {
    // Noted on server and client alike, before the client shows the death.
    if (now == EntityStates::Dead) _deadTime = NetworkTime::Time();
    if (GetWorld().IsClient()) ClientStateOnChange(old, now);
}

// False as well where no character is the client's own, since the reference then gives null.
bool Player::IsLocalPlayer() const { return GetWorld().Of<ClientLocalPlayer>().player.Get() == this; }

void Player::Unused130(FromOwner) {}  // keeps the numbers of the calls behind it

void Player::ServerAddCoins(int64_t amount) {
    if (!ServerOnly("ServerAddCoins") || amount < 0) return;
    // Subtracting from the maximum keeps the check itself from overflowing: at INT64_MAX - 5
    // coins, adding 10 leaves the balance as it is.
    if (Coins() <= INT64_MAX - amount && Coins() + amount > 0) _coins = Coins() + amount;
    ServerPetPickedCoins(amount);
}

void Player::ServerRemoveCoins(int64_t amount) {
    // Taking 50 from 30 leaves 0, and a negative amount, which would add coins, is ignored.
    if (ServerOnly("ServerRemoveCoins") && amount >= 0) _coins = std::max<int64_t>(Coins() - amount, 0);
}
