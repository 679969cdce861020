#pragma once
#include "lobby/ServerController.h"

// Creates the parts of a server that stand outside of its maps (log files, log-in, lobby, ServerController), and starts
// loading.
ServerController& MakeServerScene(
    World& world, ServerController::OpenWorld openWorld, ServerController::CreatePlayer createPlayer);
