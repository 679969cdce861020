#pragma once
#include "lobby/ServerController.h"

// Makes all that a server consists of beside its maps, and starts loading it: log files, log-in, host,
// each feature's manager.
ServerController& MakeServerScene(
    World& world, ServerController::OpenWorld openWorld, ServerController::CreatePlayer createPlayer);
