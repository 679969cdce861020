#include "player/Player.h"

// Calls whose features are not in the game yet: their numbers are fixed, the server refuses them (without a line in the log, which any
// client could fill) and clients have nothing to show. Whoever builds a feature moves its line to the feature's file.
#define REFUSED(call, ...)                                                                      \
    void Player::call(FromOwner __VA_OPT__(,) __VA_ARGS__) {}
#define UNSHOWN(call, way, ...)                                                                 \
    void Player::call(way __VA_OPT__(,) __VA_ARGS__) {}

REFUSED(Unused130)
