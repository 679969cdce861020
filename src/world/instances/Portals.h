#pragma once
#include "engine/net/Synced.h"
#include "foundation/Tiers.h"

class CaveInstance;
class DarkDimensionInstance;
class Player;

// A portal that takes players somewhere else when they tap it from near by.
class Gate : public NetworkBehaviour {
public:
    void CmdEnter(FromAnyone caller);
    CALLS(Gate, NetworkBehaviour, CmdEnter)
    void OnStartClient() override;

protected:
    virtual void ServerPass(Player& player) = 0;                      // the player is alive and near enough
    virtual std::string Label() const = 0;                            // the text above it
    virtual bool ClientMayPass(const Player&) const { return true; }  // false: it has told the player why not
    virtual void ClientEnter(Player&) { CmdEnter(); }                 // asks the server
    void ShowLabel();

private:
    void OnClick();
};

// The portal into a dark dimension. Everybody may use it. It leads to the deepest level that players who entered here
// have reached.
class DimentsionPortal : public Gate {
public:
    static DimentsionPortal& Make(World& world, Vector2 place);  // not spawned yet: the caller does that
    void SetInstance(DarkDimensionInstance& instance);
    DarkDimensionInstance* Instance() const;  // the level it leads to now

    SyncValue<TierType, &DimentsionPortal::ShowLabel> _tier{this};

private:
    void ServerPass(Player& player) override;
    std::string Label() const override { return "Dimension Portal " + TextOf(_tier.Get()); }
    bool ClientMayPass(const Player& player) const override;
    Ref<DarkDimensionInstance> _instance;
};

// Appears after the boss's death and leads to the next, harder level.
class DarkDimensionInstanceNextLevelPortal : public Gate {
public:
    static DarkDimensionInstanceNextLevelPortal& Spawn(DarkDimensionInstance& from, Vector2 place);

private:
    void ServerPass(Player& player) override;
    std::string Label() const override { return "Next level"; }
    Ref<DarkDimensionInstance> _from;
};

// Leads out to where the player came in. One stands at the entrance, another appears after the boss's death.
class DarkDimensionInstanceExit : public Gate {
public:
    static DarkDimensionInstanceExit& Spawn(World& world, Vector2 place);

private:
    void ServerPass(Player& player) override;
    std::string Label() const override { return "Way out"; }
    void ClientEnter(Player& player) override;
};

// A portal of the layout that leads to another place of the same copy, or out of the dimension.
class DarkDimensionInstancePortal : public Gate {
public:
    // The id is not believed: it is always the caller's own character that passes.
    void ServerRpcUsePortal(FromAnyone caller, int objectId);
    CALLS(DarkDimensionInstancePortal, Gate, ServerRpcUsePortal)
    static DarkDimensionInstancePortal& Spawn(World& world, Vector2 place, Vector2 warpPosition, bool isExit);

    SyncValue<bool, &DarkDimensionInstancePortal::ShowLabel> isExit{this};
    Vector2 portalWarpPosition;

private:
    void ServerPass(Player& player) override;
    std::string Label() const override { return isExit ? "Way out" : "Way back"; }
    void ClientEnter(Player& player) override;
};

// The entrance of an open cave.
class CaveEntrance : public Gate {
public:
    static CaveEntrance& Spawn(CaveInstance& cave, Vector2 place);

    SyncValue<TierType, &CaveEntrance::ShowLabel> _tier{this};

private:
    void ServerPass(Player& player) override;
    std::string Label() const override { return "Cave Tier " + TextOf(_tier.Get()); }
    Ref<CaveInstance> _instance;
};
