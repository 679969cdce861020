/*
 * Asks the current world's Space whether the line is clear.
 */
#include "foundation/GameUtils.h"
#include "engine/objects/World.h"
#include "engine/space/Space.h"

bool GameUtils::IsLineClear(Vector2 start, Vector2 target) {
    return World::Current().Of<Space>().LineClear(start, target);
}
