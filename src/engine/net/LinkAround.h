#pragma once
#include "engine/net/Transport.h"
#include <memory>

// Stands between a client and its link, and passes everything on. Whoever changes something on the way derives from it.
class LinkAround : public ClientTransport {
public:
    explicit LinkAround(std::unique_ptr<ClientTransport> link) : _link(std::move(link)) {}
    void Receive(const Take& take) override { _link->Receive(take); }
    bool Send(Delivery delivery, Bytes bytes) override { return _link->Send(delivery, bytes); }
    void Flush() override { _link->Flush(); }
    int RoundTrip() const override { return _link->RoundTrip(); }

protected:
    const std::unique_ptr<ClientTransport> _link;
};
