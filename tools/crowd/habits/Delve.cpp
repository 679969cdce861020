#include "crowd/habits/Mind.h"
#include "entities/Monster.h"
#include "skills/PlayerSkills.h"
#include "view/DarkDimensionInfo.h"
#include "world/instances/Portals.h"
#include "world/maps/Maps.h"

// Goes down into dark dimensions and caves: by a portal that stands near by, or one of its own if it has a map.
// Inside it goes from group to group, to the boss and to the next level, until it falls or has had enough. Between
// two of them it hunts.
class Delve : public Mind {
    using Mind::Mind;

    void Think(Player& player) override {
        TeamUp(player);  // strangers strike each other down there
        const DarkDimensionPlacement& layout = Layout().dimensions.front();
        const MapContent* map = player.GetWorld().Of<Maps>().At(player.Position());
        if (!map || map->dimensions.empty()) return map && !map->caves.empty() ? Empty(player) : Seek(player);
        _up = {0, static_cast<float>(layout.offset) *
                      std::floor((player.Position().y - static_cast<float>(Layout().bottom)) /
                                 static_cast<float>(layout.offset))};
        // An attack ends with its target, and people need a moment to choose the next one.
        if (std::exchange(_fights, false) && !_target) _choosesUntil = NetworkTime::Time() + 1;
        if (NetworkTime::Time() < _choosesUntil) return CareForItself(player);
        GameEntity* target = Nearest<Monster>(player, 8, [&](Monster& each) { return player.CanAttackEntity(&each); });
        if (target) {
            _target = target;
            _fights = true;
            CareForItself(player);
            Fight(player, *target);
            return Watch(player);
        }
        // Now and then it has had enough.
        if (auto* further = Nearest<DarkDimensionInstanceNextLevelPortal>(player, 14, Any)) {
            _hasEnough = _hasEnough || Random::Range(0, 100) == 0;
            Gate* exit = _hasEnough ? Nearest<DarkDimensionInstanceExit>(player, 22, Any) : nullptr;
            return Use(player, exit ? *exit : *further);
        }
        CareForItself(player);
        if (TakeLoot(player)) return;
        const bool open = player.GetWorld().Of<DarkDimensionInfo>().now.kills >= DarkDimensionInfo::KillsToOpen;
        const Vector2 gate = layout.bossRoomWarp.centre;
        // It is let into a wall, where no way ends.
        if (open && Distance(player.Position() - _up, gate) < 3) return _feet.GoTo(gate + _up);
        if (_feet.Rests()) _feet.GoTo(open ? _ways.Serving(gate, "Mirror") : NextGroup(player.Position() - _up), _up);
    }

    // Here every second counts: it presses a skill as soon as that is ready.
    void Watch(Player& player) {
        double next = INFINITY;
        for (const auto& [slot, equiped] : player.Get<PlayerSkills>()->_equipedSkills)
            next = std::min(next, equiped.cooldownEnd);
        if (next > NetworkTime::Time()) ThinkAgainIn(next - NetworkTime::Time());
    }

    // Round the clock, from each group to the nearest that it has not seen yet.
    Ways::Place* NextGroup(Vector2 from) {
        const auto far = [from](const Ways::Place* each) { return Distance(each->at, from); };
        std::erase_if(_groups, [&](const Ways::Place* each) { return far(each) < 6.5f; });
        if (_groups.empty()) _groups = _ways.AllServing(from, "Group");
        return std::ranges::min(_groups, {}, far);
    }

    // A cave: its guardian, then what that guarded, then out again.
    void Empty(Player& player) {
        GameEntity* guardian =
            Nearest<Monster>(player, 14, [&](Monster& each) { return player.CanAttackEntity(&each); });
        CareForItself(player);
        if (guardian) return Fight(player, *guardian);
        if (TakeLoot(player) || Gather(player) || !_feet.Rests()) return;
        const auto exits = _ways.AllServing(player.Position(), "CaveExit");
        _feet.GoTo(std::ranges::min(
            exits, {}, [&](const Ways::Place* each) { return Distance(each->at, player.Position()); }));
    }

    void Seek(Player& player) {
        _groups.clear();
        _hasEnough = false;
        // It will not be there for long.
        if (auto* cave = Nearest<CaveEntrance>(player, 14, Any)) return Use(player, *cave);
        if (auto* portal = Nearest<DimentsionPortal>(player, 14, Any)) {
            if (!_back) _back = _ways.At(portal->Position());
            return Use(player, *portal);
        }
        // Whoever fell goes back to the others, as long as the portal stands.
        if (_back && _back->map->blocked->Holds(player.Position()) && Distance(player.Position(), _back->at) > 8) {
            CareForItself(player);
            if (_feet.Rests()) _feet.GoTo(&*_back);
            return;
        }
        _back.reset();
        for (const GameItem& each : player.InventoryItems())
            if (each.IsMapItem() && each.CanBeUsed(player)) return player.CmdUseDimensionMap(std::string(each.id), 1);
        HuntMonsters(player);
    }

    void Use(Player& player, Gate& gate) {
        if (Distance(player.Position(), gate.Position()) > 2.5f) return _feet.GoTo(gate.Position());
        _feet.Stand();
        gate.CmdEnter();
    }

    static bool Any(const Gate&) { return true; }
    static const MapContent& Layout() {
        return *std::ranges::find_if(*Maps::Content(), [](const MapContent& map) { return !map.dimensions.empty(); });
    }

    Vector2 _up;                        // from the layout to the copy where it is
    std::optional<Ways::Place> _back;   // to the portal through which it went in
    std::vector<Ways::Place*> _groups;  // where it still wants to go
    bool _fights = false;               // it did so at its last thought
    double _choosesUntil = 0;           // in network time
    bool _hasEnough = false;            // it is on its way to the exit
};
HABIT(Delve)
