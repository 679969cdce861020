#pragma once
#include <cstdint>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

// Takes a port of this machine for as long as it lives; the system hands none out twice in a row, so a test can also
// drop it and use the number.
class TakenPort {
public:
    TakenPort() : _socket(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        socklen_t size = sizeof address;
        bind(_socket, reinterpret_cast<sockaddr*>(&address), size);
        listen(_socket, 1);
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        number = ntohs(address.sin_port);
    }
    ~TakenPort() { close(_socket); }
    TakenPort(const TakenPort&) = delete;
    uint16_t number;

private:
    int _socket;
};
// For TCP and for UDP.
inline uint16_t FreePort() {
    for (;;) {
        const TakenPort port;
        const int datagrams = socket(AF_INET, SOCK_DGRAM, 0);
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_port = htons(port.number);
        const bool free = bind(datagrams, reinterpret_cast<sockaddr*>(&address), sizeof address) == 0;
        close(datagrams);
        if (free) return port.number;
    }
}
