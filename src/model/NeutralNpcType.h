#pragma once
#include "engine/base/Enums.h"

// The services of people in the towns, for the server's checks. Craftsmen are told apart by ProfessionType.
DESCRIBED_ENUM(NeutralNpcType, int32_t, None, PotionShop, MiscUpgrader, ContractManager, CastleWarpToLoren,
    LorenWarpToLot, Storage, ResetManager, CastleStorage, CastleManager)
