#include "client/screens/hud/SmallMap.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/hud/UICommandPanel.h"
#include "client/screens/hud/WholeMap.h"
#include "engine/net/NetworkClient.h"
#include "entities/Monster.h"
#include "entities/MonsterKinds.h"
#include "player/Player.h"
#include "social/guild/PlayerGuild.h"
#include "social/party/PlayerParty.h"
#include "view/Figure.h"
#include "world/castle/CastleControllerEvent.h"
#include "world/gathering/ResourceSpot.h"
#include "world/maps/SafeGround.h"

namespace {

constexpr float Pause = 0.2f, Calm = 1;    // seconds between two looks at the marks; from arriving to drawing the map
constexpr float InSight = 16, AtHand = 6;  // units
constexpr double MostCells = 1e6;          // the dark dimension has more: its pointer leads straight

ChartSign SignOf(const Player& own, const Player& other) {
    if (PlayerParty::Of(own).InParty() && PlayerParty::Of(own).Contains(other.ObjectId())) return ChartSign::Party;
    if (own.Guild().InSameGuild(other)) return ChartSign::Guild;
    return own.IsPvpStatusOff() ? ChartSign::Neutral : ChartSign::Enemy;
}

ChartSign SignOf(const ResourceSpot& spot) {
    using enum ProfessionType;
    const ProfessionType trade = spot.ProfessionType();
    return trade == Woodcutting ? ChartSign::Tree
           : trade == Mining    ? ChartSign::Ore
           : trade == Fishing   ? ChartSign::Fish
                                : ChartSign::Hide;
}

// Hidden players and monsters have no mark.
bool IsSeen(const NetworkObject& object) {
    Figure* figure = object.Get<Figure>();
    return figure && figure->Look().visible > 0;
}

}  // namespace

ChartSign SmallMap::SignOf(const NeutralNpcPlacement& person) {
    using enum ChartSign;
    for (const auto& [kind, sign] :
        {std::pair{"Marketer", Market}, {"PotionShopNpc", Potions}, {"StorageNpc", Storage}, {"GuildMasterNpc", Guilds},
            {"ContractManagerNpc", Contracts}, {"ClassTrainerNpc", Skills}, {"TopBoardNpc", Ranks},
            {"TrialsShardMerchantNpc", Shards}, {"ResetManagerNpc", Points}, {"ProfessionNpc", Craft}}) {
        if (person.component == kind) return sign;
    }
    return Castle;
}

std::span<const NeutralNpcPlacement> SmallMap::Servants(const MapContent& map) {
    const auto* castle = map.map == MapType::Castle ? CastleControllerEvent::Instance() : nullptr;
    if (castle && castle->EventStarted()) return {};
    return map.characters;
}

std::vector<ChartMark> SmallMap::PeopleInSight(const Player& own) {
    std::vector<ChartMark> marks;
    for (const auto& [id, object] : NetworkClient::Of(own.GetWorld()).Spawned())
        if (const Player* other = object->Owner().tag == GameConstants::Tag::Player ? object->Get<Player>() : nullptr;
            other && other != &own && IsSeen(*object)) {
            marks.push_back({other->Position(), ::SignOf(own, *other)});
        }
    std::ranges::stable_sort(
        marks, std::greater(), &ChartMark::sign);  // party and guild are drawn last, above the others
    constexpr float turns[] = {180, 0, 270, 90};   // down, up, left, right
    if (const auto& figure = own.GetWorld().Of<WorldView>().own)
        marks.push_back({figure->place, ChartSign::Own, turns[figure->looking & 3]});
    return marks;
}

QString SmallMap::AimName() const { return sought ? Text(_aim.name) : QString(); }

void SmallMap::LeadTo(const Aim& to) {
    _aim = to;
    sought = to.place;
    isChosen = false;
    _way.reset();
    const auto& map = GetWorld().Of<WorldView>().map;
    if (!map || !Own() || static_cast<double>(map->blocked->Width()) * map->blocked->Height() >= MostCells) return;
    const Vector2 aim = map->blocked->NearestFree(to.place);
    _ground = SafeGround(*map, aim, Own()->CurrentLevel());
    _way.emplace(*_ground, aim);
    const Vector2 own = _ground->NearestFree(Own()->Position());
    if (!_ground->Holds(own) || _way->Reaches(own)) return;
    _ground = *map->blocked;  // there is no safe way
    _way.emplace(*_ground, aim);
}

Vector2 SmallMap::Ahead(Vector2 from) const {
    return _way ? _way->Ahead(*_ground, _ground->NearestFree(from)) : *sought;
}

std::vector<ChartMark> SmallMap::Way() const {
    std::vector<ChartMark> dots;
    if (!sought || !_way) return dots;
    for (const Vector2 place : _way->Way(*_ground, _ground->NearestFree(Own()->Position()), 4))
        dots.push_back({place, ChartSign::Way});
    return dots;
}

bool SmallMap::IsMeant(const Being& person) const { return _meant && Distance(person.place, *_meant) < 0.5f; }

// Marks the person to whom the arrow leads, until one has opened a window there or has gone away again.
void SmallMap::PointOut(const Player& own) {
    if (sought) _meant = sought;
    else if (_meant && (All().IsBlocked() || Distance(*_meant, own.Position()) > InSight)) _meant.reset();
    for (const auto& being : GetWorld().Of<WorldView>().beings) {
        if (!being->serve) continue;
        being->auras.clear();
        if (IsMeant(*being)) being->auras.emplace_back("marks:Meant");
    }
}

void SmallMap::Look(const Player& own) {
    PointOut(own);
    if (sought && Distance(*sought, own.Position()) < _aim.near) sought.reset();
    marks = Way();
    for (const WarpPlacement& gate : paper->map->warps) marks.push_back({gate.centre, ChartSign::Gate});
    for (const NeutralNpcPlacement& person : Servants(*paper->map)) marks.push_back({person.centre, SignOf(person)});
    for (const auto& [id, object] : NetworkClient::Of(GetWorld()).Spawned()) {
        const std::string_view tag = object->Owner().tag;
        if (tag == GameConstants::Tag::ResourceSpot && object->Get<ResourceSpot>()->CanBeGathered())
            marks.push_back({object->Position(), ::SignOf(*object->Get<ResourceSpot>())});
        const Monster* monster = tag == GameConstants::Tag::Monster ? object->Get<Monster>() : nullptr;
        if (monster && !monster->IsDead() && IsSeen(*object))
            marks.push_back({monster->Position(), monster->Kind().IsBoss() ? ChartSign::Boss : ChartSign::Monster});
    }
    turn = -1;
    if (sought) {
        const float rim = 0.4f * high;
        // Whoever sees the place finds the way around an anvil, and would take a turn for another aim.
        const bool isSeen = Distance(*sought, own.Position()) < AtHand && own.IsLineClear(*sought);
        const Vector2 next = isSeen ? *sought : Ahead(own.Position()), way = next - own.Position();
        turn = std::fmod(static_cast<double>(std::atan2(way.x, way.y)) * 180 / M_PI + 360, 360);
        const bool isNear = Distance(*sought, own.Position()) < rim;
        if (isNear) marks.push_back({*sought, ChartSign::Chosen});
        if (!isNear || Distance(next, *sought) > 1)  // a wall lies between
            marks.push_back({own.Position() + way.Normalized() * rim, ChartSign::Pointer, static_cast<float>(turn)});
    }
    std::ranges::move(PeopleInSight(own), std::back_inserter(marks));
}

void SmallMap::Update(float seconds) {
    const auto& view = GetWorld().Of<WorldView>();
    const Player* own = Own();
    if (!own || !view.own || !view.map) return;
    if (paper && paper->map != view.map) {
        paper.reset();
        marks.clear();
        sought.reset();
        _known = 0;
    }
    if (!paper && (_known += seconds) < Calm) return;
    if (!paper) {
        paper = std::make_shared<ChartPaper>(view.map);
        _wait = 0;
    }
    if ((_wait -= seconds) <= 0) {
        _wait = Pause;
        Look(*own);
    } else if (middle == view.own->place) {
        return;
    }
    middle = view.own->place;
    emit changed();
}

QString SmallMap::Key() const { return All().Get<UICommandPanel>().KeyOf("Map"); }
void SmallMap::OpenMap() { All().Get<WholeMap>().Show(); }
