/*
 * Makes two objects in the given world, first the one with the log handlers and then the host of
 * lobby, log-in and ServerController, and returns that controller.
 */
#include "lobby/ServerScene.h"
#include "lobby/GameNetworkAuthenticator.h"
#include "lobby/GameNetworkManager.h"
#include "lobby/ServerSettings.h"
#include "lobby/logs/LogHandler.h"
#include "lobby/logs/ServerLogHandler.h"

ServerController& MakeServerScene(
    World& world, ServerController::OpenWorld openWorld, ServerController::CreatePlayer createPlayer) {
    world.Create("Logs", [&](Object& object) {
        // ServerSettings::Initialize must have run for the current world before this: until then
        // Instance() is null.
        object.Add<LogHandler>(ServerSettings::Instance()->Settings.Game.DataFolder);
        object.Add<ServerLogHandler>();
    });
    return *world
                .Create("Host",
                    [&](Object& object) {
                        object.Add<LobbyRequests>();
                        object.Add<GameNetworkManager>();
                        object.Add<ServerController>(std::move(openWorld), std::move(createPlayer));
                        object.Add<GameNetworkAuthenticator>();
                    })
                .Get<ServerController>();
}
