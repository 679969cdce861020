#pragma once
#include <atomic>
#include <cstdint>
#include <sys/socket.h>
#include <sys/syscall.h>
#include <unistd.h>

// Counts what comes in over the sockets of a process, headers included: it stands in for the system's call. For one
// source file of a program.
inline std::atomic<uint64_t>* receivedBytes = nullptr;

extern "C" int recvmmsg(int socket, mmsghdr* messages, unsigned count, int flags, timespec* patience) {
    constexpr unsigned Headers = 20 + 8;  // IPv4 and UDP
    const long came = syscall(SYS_recvmmsg, socket, messages, count, flags, patience);
    if (receivedBytes)
        for (long i = 0; i < came; ++i) *receivedBytes += messages[i].msg_len + Headers;
    return static_cast<int>(came);
}
