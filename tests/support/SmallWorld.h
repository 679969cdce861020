#pragma once
#include "engine/net/MemoryLink.h"
#include "engine/net/NetworkClient.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "engine/net/TroubledLink.h"
#include <climits>
#include <list>

// A running server without graphics and its clients, in one process on a link in memory. The test moves the time.
//
// Clients have no lag and draw one picture a tick, which is the quickest. After PlayFromAfar they play as people do:
//
//     game.PlayFromAfar({.roundTrip = 0.12, .jitter = 0.02, .loss = 0.02});
//     for (int i = 0; i < 600; ++i) {  // ten seconds
//         game.Picture();
//         ...                          // what the player sees now, and does
//     }
class SmallWorld {
public:
    struct Client {
        Client(MemoryLink& link, const LinkTroubles& troubles) : world(World::Role::Client, 1) {
            world.Of<LinkTroubles>() = troubles;
            Network().Connect(std::make_unique<TroubledLink>(link.Client(), world));
        }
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
        Client& client = clients.emplace_back(link, _troubles);
        do Frames(2);
        while (client.Network().State() == ClientState::Starting);
        return client;
    }
    // All clients, and those who come later, draw 60 pictures a second from now on, over such a link.
    void PlayFromAfar(const LinkTroubles& troubles) {
        _pictures = 3;
        _troubles = troubles;
        for (Client& client : clients) client.world.Of<LinkTroubles>() = troubles;
    }
    Connection& Last() { return *server.Connections().back(); }
    void Frames(int ticks) {
        for (int i = 0; i < ticks * _pictures; ++i) Picture();
    }
    // One picture of the clients, and the server's tick when it is due.
    void Picture() {
        if (_drawn++ % _pictures == 0) server.Frame();
        for (Client& client : clients) client.Network().Frame(TickLength / static_cast<float>(_pictures));
    }

    MemoryLink link;
    bool authenticate = true;
    World world;
    NetworkServer& server = NetworkServer::Of(world);
    std::list<Client> clients;

private:
    Tracked _ears;
    LinkTroubles _troubles;
    int _pictures = 1, _drawn = 0;  // _pictures: in each tick
};
