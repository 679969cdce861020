/*
 * Turns each monster kind into a template that builds its object: first the monster component that
 * suits the kind, then the components that both sides have, then those for display on clients.
 */
#include "engine/net/Templates.h"
#include "engine/objects/Collider.h"
#include "entities/MonsterKinds.h"
#include "entities/MonsterWithBehaviour.h"
#include "entities/TextPopup.h"
#include "foundation/Layers.h"
#include "view/Figure.h"
#include "world/events/RedDragonMonster.h"

// Registers a template such as "Monster/AngryPuddle" for each kind. Server and client must add the networked components
// in the same order.
void RegisterMonsterTemplates() {
    for (const MonsterKind& kind : MonsterKinds::All())
        Templates::Register("Monster/" + kind.asset, [&kind](Object& object) {
            object.tag = GameConstants::Tag::Monster;
            // The dragon is tested first, so that it gets its own class whether or not it has
            // special attacks.
            if (kind.asset == RedDragonMonster::Kind) object.Add<RedDragonMonster>(kind);
            else if (kind._behaviours.empty()) object.Add<Monster>(kind);
            else object.Add<MonsterWithBehaviour>(kind);
            object.Add<MonsterHealth>();
            object.Add<EntityLevel>();
            object.Add<Buffs>();
            object.Add<Collider>(Region::Circle({}, 0.4f), Layers::EnemyNpc);
            // What only clients have comes last, so the components before it have the same order
            // on both sides.
            if (object.GetWorld().IsServer()) return;
            object.Add<TextPopup>();
            object.Add<Figure>("monsters/" + kind.asset);
        });
}
