#pragma once
#include "engine/base/Bytes.h"

struct Decoder {
    const char* name;
    void (*feed)(Bytes bytes);
};

// Whole ends of the network; each keeps its state from one input to the next.
void FeedServer(Bytes bytes);  // payloads of a client, as the server's world reads them
void FeedClient(Bytes bytes);  // payloads of a server, as a client's world reads them
void FeedLink(Bytes bytes);    // datagrams of a stranger, and of one who opened a link
