#pragma once
#include "engine/net/link/Client.h"
#include <thread>

// Somebody without an account who opens a link as the rules say, and then writes commands of the network library by
// hand. As long as nobody calls Receive it confirms nothing that it is sent.
class Stranger : public Client {
public:
    // `from`: the address from which it comes. All of 127.0.0.0/8 is this machine, and each counts for itself.
    explicit Stranger(uint16_t server, const std::string& from = "127.0.0.1")
        : Client({"127.0.0.1", server}, *ParseAddress(from, 0)) {}

    bool IsOpen() const { return _state == State::Open; }
    bool IsOver() const { return _state == State::Over; }
    void Serve() {
        Receive([](LinkEvent, Bytes) {});
        Flush();
    }
    // Waits up to 5 seconds; false: the server did not let it in.
    bool Open() {
        for (; !IsOpen() && !IsOver(); std::this_thread::sleep_for(std::chrono::milliseconds(1))) Serve();
        return IsOpen();
    }

    // Commands leave together in full datagrams, the last of them with Leave().
    void Write(const ENetProtocol& command, Bytes payload = {}) {
        const Bytes head = BytesOf(command).first(enet_protocol_command_size(command.header.command));
        if (_written.size() + head.size() + payload.size() > LargestPlain) Leave();
        if (_written.empty()) {
            const uint16_t peer = htons(static_cast<uint16_t>(
                _peer->outgoingPeerID | _peer->outgoingSessionID << ENET_PROTOCOL_HEADER_SESSION_SHIFT));
            _written.assign(BytesOf(peer).begin(), BytesOf(peer).end());
        }
        _written.insert(_written.end(), head.begin(), head.end());
        _written.insert(_written.end(), payload.begin(), payload.end());
    }
    void Leave() {
        if (_written.empty()) return;
        Outbox& outbox = Outbox::OfThread();
        const auto room = outbox.Room(_socket).first(_written.size());
        std::ranges::copy(_written, room.begin());
        Path path;
        const auto datagram = Pack(0, room, path);
        outbox.Add(datagram, path);
        outbox.Flush();
        _written.clear();
    }

    static ENetProtocol Ping() { return Command(ENET_PROTOCOL_COMMAND_PING, 0xff, 0); }
    // Confirms nothing, but keeps the link from timing out.
    static ENetProtocol StillHere() {
        ENetProtocol command = Command(ENET_PROTOCOL_COMMAND_ACKNOWLEDGE, 0, 0);
        command.acknowledge.receivedSentTime = htons(static_cast<uint16_t>(Milliseconds()));
        return command;
    }
    static ENetProtocol Reliable(uint16_t number, std::size_t length) {
        ENetProtocol command = Command(ENET_PROTOCOL_COMMAND_SEND_RELIABLE, 0, number);
        command.sendReliable.dataLength = htons(static_cast<uint16_t>(length));
        return command;
    }
    // `reliable`: the number of the last reliable payload before it.
    static ENetProtocol Unreliable(uint16_t reliable, uint16_t number, std::size_t length) {
        ENetProtocol command = Command(ENET_PROTOCOL_COMMAND_SEND_UNRELIABLE, 1, reliable);
        command.sendUnreliable.unreliableSequenceNumber = htons(number);
        command.sendUnreliable.dataLength = htons(static_cast<uint16_t>(length));
        return command;
    }

private:
    static ENetProtocol Command(ENetProtocolCommand kind, uint8_t channel, uint16_t number) {
        ENetProtocol command{};
        command.header = {static_cast<enet_uint8>(kind), channel, htons(number)};
        return command;
    }
    std::vector<uint8_t> _written;
};
