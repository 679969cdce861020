#pragma once
#include "engine/net/Synced.h"

// Makes wings of a feather and coins. It appears in the dark dimension where a strong boss fell: Spawn puts it there.
class WingsCrafterNpc : public NetworkBehaviour {
public:
    void CmdCraftWings(FromAnyone caller, int playerObjectId);  // `playerObjectId` must be the caller's own character
    CALLS(WingsCrafterNpc, NetworkBehaviour, CmdCraftWings)

    static WingsCrafterNpc& Spawn(World& world, const std::string& scene, Vector2 place);
    void OnStartClient() override;
    struct OnClick : Event<WingsCrafterNpc*> {};  // on a client: GetWorld().Of<WingsCrafterNpc::OnClick>()
};
