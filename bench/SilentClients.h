/*
 * A transport without a network: the first Receive opens all connections, later ones bring
 * nothing, and whatever is sent is dropped.
 */
#pragma once
#include "engine/net/Transport.h"

// Clients that are there and say nothing.
struct SilentClients : ServerTransport {
    explicit SilentClients(uint32_t count) : count(count) {}
    void Receive(const Take& take) override {
        while (opened < count) take(LinkEvent::Opened, ++opened, {});
    }
    bool Send(uint32_t, Delivery, Bytes) override { return true; }
    void Flush() override {}
    void Close(uint32_t) override {}
    std::string AddressOf(uint32_t) const override { return "silent"; }
    const uint32_t count;
    // Doubles as the last id given out: they run from 1.
    uint32_t opened = 0;
};
