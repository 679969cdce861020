/*
 * Defines what a player character is made of. One callback is registered under the name "Player";
 * it tags the object it is given and adds the components one by one, ending with the collider.
 * Fight values, growth, items, skills and social features each sit in their own component, and
 * they reach one another through the shared object, as the shop does with Get<PlayerChat>(). A
 * component put in the middle changes the place of each one after it.
 */
#include "engine/net/Templates.h"
#include "engine/objects/Collider.h"
#include "entities/TextPopup.h"
#include "foundation/Layers.h"
#include "growth/PlayerAttributeSystem.h"
#include "growth/PlayerExperience.h"
#include "growth/PlayerMasterySkill.h"
#include "items/PlayerStorage.h"
#include "player/PetController.h"
#include "player/Player.h"
#include "player/PlayerContracts.h"
#include "player/PlayerEquipment.h"
#include "player/PlayerGathering.h"
#include "player/PlayerPredictionMoveController.h"
#include "player/ServerDate.h"
#include "skills/PlayerSkills.h"
#include "social/chat/PlayerChat.h"
#include "social/guild/PlayerGuild.h"
#include "social/market/PlayerMarket.h"
#include "social/party/PlayerParty.h"
#include "view/Figure.h"
#include "world/castle/PlayerCastleStorage.h"
#include "world/instances/PlayerInstances.h"

// The order of the networked components is part of the wire form.
void RegisterPlayerTemplate() {
    Templates::Register("Player", [](Object& object) {
        object.tag = GameConstants::Tag::Player;
        object.Add<Player>();
        object.Add<PlayerHealth>();
        object.Add<PlayerMana>();
        object.Add<PlayerPreservation>();
        object.Add<EntityLevel>();
        object.Add<Buffs>();
        object.Add<PlayerChat>();
        object.Add<PlayerEquipment>();
        object.Add<PlayerExperience>();
        object.Add<PlayerGuild>();
        object.Add<PlayerMarket>();
        object.Add<PlayerMasterySkill>();
        object.Add<PlayerParty>();
        object.Add<PlayerSkills>();
        object.Add<PlayerStorage>();
        object.Add<PlayerPredictionMoveController>();
        object.Add<PlayerAttributeSystem>();
        object.Add<TextPopup>();
        object.Add<Figure>();
        object.Add<PetController>();
        object.Add<PlayerCastleStorage>();
        object.Add<PlayerContracts>();
        object.Add<PlayerGathering>();
        object.Add<PlayerInstances>();
        object.Add<ServerDate>();
        // The circle has no offset and takes its radius of 0.3 from the move controller, so others
        // meet the same body that walls stop. Layers::Player is among the layers that area skills
        // search.
        object.Add<Collider>(Region::Circle({}, PlayerPredictionMoveController::Radius), Layers::Player);
    });
}
