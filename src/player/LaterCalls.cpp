#include "player/Player.h"

// Calls whose features are not in the game yet: their numbers are fixed, the server refuses them (without a line in the log, which any
// client could fill) and clients have nothing to show. Whoever builds a feature moves its line to the feature's file.
#define REFUSED(call, ...)                                                                      \
    void Player::call(FromOwner __VA_OPT__(,) __VA_ARGS__) {}
#define UNSHOWN(call, way, ...)                                                                 \
    void Player::call(way __VA_OPT__(,) __VA_ARGS__) {}

REFUSED(CmdStartRedDragonInvasionCounting)
REFUSED(CmdStartCastleFight)
UNSHOWN(TargetRpcSpawnDarkDimension, ToOwner, int)
UNSHOWN(TargetRpcDarkDimensionInfo, ToOwner, double, int, int)
UNSHOWN(TargetRpcDarkDimensionKillCounter, ToOwner, int)
UNSHOWN(TargetRpcShowRedDragonInvasionMessage, ToOwner, int)
UNSHOWN(TargetRpcShowCastleFightMessage, ToOwner, int)
UNSHOWN(TargetRpcCastleFightStartedMessage, ToOwner)
UNSHOWN(TargetRpcShowRedDragonInvasionStartedMessage, ToOwner)
UNSHOWN(TargetRpcShowGuildVictoryMessage, ToOwner, const std::string&)
UNSHOWN(TargetRpcCaveAppeared, ToOwner, ::MapType)
REFUSED(CmdLoadCastleStorage)
REFUSED(CmdWithdrawCastleStorageItem, const std::string&, int)
REFUSED(CmdAllWithdrawCastleStorageItem, const std::string&)
REFUSED(CmdUseDimensionMap, const std::string&, uint8_t)
REFUSED(CmdStorageAllItemToCastleSiege, const std::string&)
REFUSED(CmdStorageItemToCastleStorage, const std::string&, int)
REFUSED(Unused130)
REFUSED(CmdUseCastleWarp)
REFUSED(CmdUseLorenToCastleWarp)
REFUSED(CmdEnterCastleFight)
REFUSED(CmdExitDarkDimension)
REFUSED(CmdRespawnInCastle)

// Portals to dark dimensions.
void Player::ServerSpawnDimensionPortal(TierType, uint8_t) {}
