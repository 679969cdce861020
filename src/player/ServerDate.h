#pragma once
#include "engine/net/Synced.h"

// The date on the server. Its clients know it by the network's clock, because their own may be wrong by hours.
class ServerDate : public NetworkBehaviour {
public:
    static int64_t Now();  // in UtcTicks

    void OnStartServer() override;
    void OnStartClient() override;
    SyncValue<int64_t> _start{this, SeenBy::Owner};  // the date when the network's clock began
};
