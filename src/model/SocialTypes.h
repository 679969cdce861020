#pragma once
#include "engine/base/Enums.h"

DESCRIBED_ENUM(PartyShareLootOption, uint8_t, Free, Random, Sequence)
DESCRIBED_ENUM(GameGuildRank, uint8_t, Member, Recruiter, WarMaster, Vice, Master)
DESCRIBED_ENUM(BlessingType, int32_t, EXP, Coins)
// Kind and place together name one of the castle's objects that a guild improves.
DESCRIBED_ENUM(CastleObjectType, uint8_t, Gargoyle, Door, Tower)
DESCRIBED_ENUM(CastlePart, uint8_t, LeftGate, RightGate, MiddleRoom, ThroneRoom)
