/*
 * When a connection ends, drops a lobby entry without a character at once and hands a character
 * still in the world to Leaving.
 */
#include "lobby/GameNetworkManager.h"
#include "engine/net/NetworkServer.h"
#include "lobby/Leaving.h"

void GameNetworkManager::Awake() {
    NetworkServer& server = NetworkServer::Of(GetWorld());
    server.OnConnection.Listen(this, [&server](Connection* connection, bool came) {
        const uint32_t client = connection->ClientId();
        const LobbyModel* entry = came ? nullptr : Lobby::Current().Find(client);
        if (!entry) return;
        if (!entry->HasCharacter()) return Lobby::Current().Remove(client);
        if (!entry->Player()) return;  // the character is being saved already
        // Ownership goes first, so that Leaving already finds the character without its link.
        server.RemoveOwnership(entry->Player()->Body());
        Leaving::Current().Start(client);
    });
}
