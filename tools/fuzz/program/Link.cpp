#include "engine/net/link/Link.h"
#include "Decoders.h"
#include "engine/net/link/Gate.h"
#include "engine/net/link/Handshake.h"
#include <cstdlib>
#include <poll.h>

namespace {
// Somebody who opens a link as the rules say, and then speaks nonsense through it.
class Villain {
public:
    explicit Villain(const Address& server) : _server(server), _socket(AnyAddress(0)) { Greet(); }

    void Send(Bytes plain) {
        Outbox& outbox = Outbox::OfThread();
        const auto room = outbox.Room(_socket).first(std::min<std::size_t>(plain.size(), 1160));
        std::ranges::copy(plain.first(room.size()), room.begin());
        const auto sealed = _out.Seal(room);
        uint8_t* start = sealed.data() - sizeof(Opening);
        std::memcpy(start, &_opening, sizeof _opening);
        outbox.Add({start, sizeof(Opening) + sealed.size()}, {_server, {}});
        outbox.Flush();
    }

private:
    void Greet() {
        Inbox inbox(1);
        for (int tries = 0; tries < 100; ++tries) {
            _socket.Send(BytesOf(Hello{}), {_server, {}});
            pollfd answer{_socket.Handle(), POLLIN, 0};
            poll(&answer, 1, 100);
            Datagram* datagram = inbox.Next(_socket);
            const auto welcome = datagram ? FrontOf<Welcome>(datagram->Text()) : std::nullopt;
            if (!welcome) continue;
            const KeyPair keys = KeyPair::Random();
            _out = Sealer(Agree({keys.secret, welcome->lasting}, {keys.secret, welcome->passing},
                {keys.open, welcome->lasting, welcome->passing})
                              ->toServer);
            _opening = {welcome->ticket, keys.open};
            _opening.ticket.socket |= OpeningBit;
            return;
        }
        std::abort();  // the door is shut
    }

    const Address _server;
    Socket _socket;
    Sealer _out;
    Opening _opening{};
};

struct Stage {
    std::unique_ptr<LinkServer> server = ListenLink({.address = "127.0.0.1"});
    const Address address = *ParseAddress("127.0.0.1", server->Port());
    Socket stranger{AnyAddress(0)};
    std::optional<Villain> villain;
    std::unique_ptr<ClientTransport> honest = ConnectLink({"127.0.0.1", server->Port()});
    uint64_t fed = 0;

    // Whatever the others do, an honest player gets in and is answered.
    void Check() {
        bool open = false, answered = false;
        for (int i = 0; i < 15'000 && !answered; ++i) {
            honest->Receive([&](LinkEvent event, Bytes) {
                if (event == LinkEvent::Closed) std::abort();
                open |= event == LinkEvent::Opened;
                answered |= event == LinkEvent::Reliable;
            });
            if (const uint8_t question = 1; i == 0 || open) {
                honest->Send(Delivery::Reliable, BytesOf(question));
                open = false;
            }
            honest->Flush();
            server->Receive([&](LinkEvent event, uint32_t link, Bytes bytes) {
                if (event == LinkEvent::Reliable) server->Send(link, Delivery::Reliable, bytes);
            });
            server->Flush();
            if (!answered) poll(nullptr, 0, 1);
        }
        if (!answered) std::abort();
    }
};
}

void FeedLink(Bytes bytes) {
    static Stage* const stage = new Stage;  // never ends: its threads would outlive the sanitizers' report
    // Not only after so many inputs: when most of them go to other decoders, the honest link would fall silent and end.
    static uint64_t checked = 0;
    const uint64_t silence = Milliseconds() - checked;
    const bool turn = stage->fed++ % 2000 == 0;
    // On a busy machine it may have fallen silent all the same: then the player comes in once more.
    if (silence > 3000) stage->honest = ConnectLink({"127.0.0.1", stage->server->Port()});
    if (turn || silence > 1000) {
        stage->Check();
        checked = Milliseconds();
    }
    if (turn) stage->villain.emplace(stage->address);
    if (bytes.empty()) return;
    if (bytes[0] % 4 == 0) stage->stranger.Send(bytes.subspan(1), {stage->address, {}});
    else stage->villain->Send(bytes.subspan(1));
}
