#pragma once
#include "engine/net/Synced.h"
#include "foundation/Tiers.h"

class CaveInstance;
class DarkDimensionInstance;
class Player;

// What stands in the world and takes whoever taps it from near by somewhere else.
class Gate : public NetworkBehaviour {
public:
    void CmdEnter(FromAnyone caller);
    CALLS(Gate, NetworkBehaviour, CmdEnter)
    void OnStartClient() override;

protected:
    virtual void ServerPass(Player& player) = 0;                      // alive, and beside it
    virtual std::string Label() const = 0;                            // what stands over it
    virtual bool ClientMayPass(const Player&) const { return true; }  // or tells the player why not
    void ShowLabel();

private:
    void OnClick();
};

// The way from the world into a dark dimension. Everybody can use it; it leads to the deepest level that
// its users have reached.
class DimentsionPortal : public Gate {
public:
    static DimentsionPortal& Make(World& world, Vector2 place);  // its maker spawns it
    void SetInstance(DarkDimensionInstance& instance);
    DarkDimensionInstance* Instance() const;  // where it leads now

    SyncValue<TierType, &DimentsionPortal::ShowLabel> _tier{this};

private:
    void ServerPass(Player& player) override;
    std::string Label() const override { return "Dimension Portal " + TextOf(_tier.Get()); }
    bool ClientMayPass(const Player& player) const override;
    Ref<DarkDimensionInstance> _instance;
};

// Where the boss fell: the way to the next, harder level.
class DarkDimensionInstanceNextLevelPortal : public Gate {
public:
    static DarkDimensionInstanceNextLevelPortal& Spawn(DarkDimensionInstance& from, Vector2 place);

private:
    void ServerPass(Player& player) override;
    std::string Label() const override { return "Next level"; }
    Ref<DarkDimensionInstance> _from;
};

// Back to where one came in. One stands at the beginning, another one where the boss fell.
class DarkDimensionInstanceExit : public Gate {
public:
    static DarkDimensionInstanceExit& Spawn(World& world, Vector2 place);

private:
    void ServerPass(Player& player) override;
    std::string Label() const override { return "Way out"; }
};

// Into a cave, as long as that is open.
class CaveEntrance : public Gate {
public:
    static CaveEntrance& Spawn(CaveInstance& cave, Vector2 place);

    SyncValue<TierType, &CaveEntrance::ShowLabel> _tier{this};

private:
    void ServerPass(Player& player) override;
    std::string Label() const override { return "Cave Tier " + TextOf(_tier.Get()); }
    Ref<CaveInstance> _instance;
};
