/*
 * Sets up the character that crafts wings, from its template to its look and its command. The
 * template must be registered before Spawn creates an object by the same name. On a client, a
 * click on the figure raises OnClick; the crafting itself runs through CmdCraftWings.
 */
#include "items/crafting/WingsCrafterNpc.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "foundation/GameUtils.h"
#include "items/crafting/Crafting.h"
#include "player/Player.h"
#include "view/Figure.h"

void RegisterWingsCrafterTemplate() {
    Templates::Register("WingsCrafterNpc", [](Object& object) {
        object.Add<WingsCrafterNpc>();
        object.Add<Figure>("people/Sera of the runes");
    });
}

WingsCrafterNpc& WingsCrafterNpc::Spawn(World& world, const std::string& scene, Vector2 place) {
    Object& made = Templates::Create(world, "WingsCrafterNpc", place);
    // The scene is set before the object is spawned on the network, so it is already in place by
    // then.
    made.scene = scene;
    NetworkServer::Of(world).Spawn(made);
    return *made.Get<WingsCrafterNpc>();
}

void WingsCrafterNpc::OnStartClient() {
    Being& being = Get<Figure>()->Look();
    being.id = ObjectId();
    being.name = "Wings crafter";
    being.color = {0.71f, 0.91f, 0.73f, 1};
    being.facing = DirectionType::Bottom;
    // The callback can outlive this object, so it holds a Ref and tests it before use.
    being.serve = [self = Ref(this)] {
        if (self) self->GetWorld().Of<OnClick>()(self.Get());
    };
}

void WingsCrafterNpc::CmdCraftWings(FromAnyone caller, int playerObjectId) {
    NetworkObject* object = NetworkServer::Of(GetWorld()).Find(playerObjectId);
    // The id comes from the caller, so the object counts only if it belongs to the caller's own
    // connection. Range is checked here because ServerCraftWings leaves that to its caller.
    Player* player = object && object->OwnerLink() == caller.from ? object->Get<Player>() : nullptr;
    if (player && !player->IsDead() && GameUtils::IsInInteractionRange(*player, *this)) ServerCraftWings(*player);
}
