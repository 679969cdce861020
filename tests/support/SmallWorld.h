#pragma once
#include "engine/net/MemoryLink.h"
#include "engine/net/NetworkClient.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include <climits>
#include <list>

// A running server without graphics and its clients, in one process on a link in memory. The test moves the time.
class SmallWorld {
public:
    struct Client {
        explicit Client(MemoryLink& link) : world(World::Role::Client, 1) { Network().Connect(link.Client()); }
        NetworkClient& Network() { return NetworkClient::Of(world); }
        template <class T> T* Copy(const NetworkBehaviour& of) {
            NetworkObject* found = Network().Find(of.ObjectId());
            return found ? found->template Get<T>() : nullptr;
        }
        World world;
    };

    // The server has run for a hundred days: what keeps a time in a float or counts objects must bear that.
    SmallWorld() : world(World::Role::Server, 1) {
        constexpr int Days = 100 * 24 * 60 * 60;  // in seconds
        world.Step(Days);
        server.BeginLate(Days * 20, INT_MAX - 20);
        server.Start(link.Server());
        server.OnConnection.Listen(&_ears, [this](Connection* connection, bool came) {
            if (came && authenticate) server.Authenticate(*connection);
        });
        Frames(1);
    }
    Client& Join() {
        Client& client = clients.emplace_back(link);
        Frames(2);
        return client;
    }
    Connection& Last() { return *server.Connections().back(); }
    void Frames(int ticks) {
        for (int i = 0; i < ticks; ++i) {
            server.Frame();
            for (Client& client : clients) client.Network().Frame(TickLength);
            link.Advance(TickLength);
        }
    }

    MemoryLink link;
    bool authenticate = true;
    World world;
    NetworkServer& server = NetworkServer::Of(world);
    std::list<Client> clients;

private:
    Tracked _ears;
};
