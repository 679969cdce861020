#pragma once
#include "engine/base/Enums.h"

// What a service character is there for, as far as the server asks; the trades have ProfessionType.
DESCRIBED_ENUM(NeutralNpcType, int32_t, None, PotionShop, MiscUpgrader, ContractManager, CastleWarpToLoren,
    LorenWarpToLot, Storage, ResetManager, CastleStorage, CastleManager)
