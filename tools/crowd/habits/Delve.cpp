#include "crowd/habits/Mind.h"
#include "entities/Monster.h"
#include "view/DarkDimensionInfo.h"
#include "world/instances/Portals.h"
#include "world/maps/Maps.h"
#include "world/paths/PathFinder.h"

// Goes down into dark dimensions and caves: by a portal that stands near by, or one of its own if it has a map. Inside it goes from
// group to group, to the boss and to the next level, until it falls or has had enough. Between two of them it hunts.
class Delve : public Mind {
    using Mind::Mind;

    void Think(Player& player) override {
        const DarkDimensionPlacement& layout = Layout().dimensions.front();
        const int copy = player.InstanceDungeonId() ? static_cast<int>((player.Position().y - static_cast<float>(Layout().bottom)) / static_cast<float>(layout.offset)) : 0;
        if (!copy) return Seek(player);
        _up = {0, static_cast<float>(copy * layout.offset)};
        GameEntity* target = Nearest<Monster>(player, 8, [&](Monster& each) { return player.CanAttackEntity(&each) && player.IsLineClear(each.Position()); });
        if (target) return _way.clear(), CareForItself(player), Fight(player, *target);
        if (auto* further = Nearest<DarkDimensionInstanceNextLevelPortal>(player, 14, Any)) return Use(player, *further);
        if (CareForItself(player) || TakeLoot(player)) return;
        if (Random::Range(0, 2000) == 0) return player.CmdExitDarkDimension();
        if (!_feet.Rests()) return;
        // A corner holds it up: it steps aside and looks for another way.
        if (Distance(std::exchange(_rested, player.Position()), player.Position()) < 0.1f) return _way.clear(), _feet.GoTo(player.Position() + Random::InsideCircle() * 2);
        const bool open = player.GetWorld().Of<DarkDimensionInfo>().now.kills >= DarkDimensionInfo::KillsToOpen;
        const Vector2 gate = layout.bossRoomWarp.centre + _up;
        if (open && Distance(player.Position(), gate) < 4) return _way.clear(), _feet.GoTo(gate);       // it is let into a wall, where no way ends
        if (_way.empty()) {
            _group = (_group + 1) % layout.spawnPoints.size();
            _way = Finder().Find(player.Position() - _up, open ? layout.bossRoomWarp.centre : layout.spawnPoints[_group]);
        }
        if (_way.empty()) return;
        _feet.GoTo(_way.back() + _up);
        _way.pop_back();
    }

    void Seek(Player& player) {
        _way.clear();
        if (player.InstanceDungeonId()) return HuntMonsters(player);                // a cave
        if (auto* portal = Nearest<DimentsionPortal>(player, 14, Any)) return Use(player, *portal);
        if (auto* cave = Nearest<CaveEntrance>(player, 14, Any)) return Use(player, *cave);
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
    static PathFinder& Finder() {                       // all bots of the process share its memory
        static PathFinder finder(Layout().blocked);
        return finder;
    }

    Vector2 _rested;                                    // where it had come to when it last went on
    Vector2 _up;                                        // from the layout to the copy where it is
    std::size_t _group = 0;
    std::vector<Vector2> _way;                          // in the layout, the last step first
};
HABIT(Delve)
