#pragma once
#include "engine/net/Synced.h"

// What every client knows of the castle: who owns it, whether it is besieged, and how many of its dimension portals are
// open.
class CastleControllerEvent : public NetworkBehaviour {
public:
    static constexpr const char* Template = "CastleControllerEvent";
    static CastleControllerEvent* Instance();  // of the current world; null before it exists
    static std::string OwnerTitle();           // "[GUILD]", shown above the castle's doors; empty: no owner

    void Awake() override;
    void OnStartClient() override { EventStarted_OnChange(); }
    bool EventStarted() const { return _eventStarted; }
    uint8_t ActiveDimensionPortals() const { return _activeDimensionPortals; }
    void ServerEventStarted(int64_t start);  // in UtcTicks
    void ServerEventFinished() { _eventStarted = false; }
    void ServerIncreaseActiveDimensionPortals() {
        _activeDimensionPortals = static_cast<uint8_t>(_activeDimensionPortals + 1);
    }
    void ServerDecreaseActiveDimensionPortals();
    void EventStarted_OnChange();

    SyncValue<bool, &CastleControllerEvent::EventStarted_OnChange> _eventStarted{this};
    SyncValue<int64_t> _eventStart{this};  // in UtcTicks
    SyncValue<uint8_t> _activeDimensionPortals{this};
    SyncValue<std::string> _owner{this};  // the name of the guild that owns the castle; empty: nobody does
};
