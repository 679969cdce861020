/*
 * Collects the marks of the round map and decides when it is drawn anew. Update first lets the
 * player arrive, then makes the paper for the map and has Look renew the marks about five times a
 * second; between two looks it only follows the player's steps. Look builds the list from nothing
 * each time, with the player's own mark at its end. The inherited paper, marks and middle are what
 * the map is drawn from, so they have to belong to the same map.
 */
#include "client/screens/hud/SmallMap.h"

#include "engine/net/NetworkClient.h"
#include "entities/Monster.h"
#include "entities/MonsterKinds.h"
#include "player/Player.h"
#include "social/guild/PlayerGuild.h"
#include "social/party/PlayerParty.h"
#include "view/Figure.h"
#include "world/castle/CastleControllerEvent.h"
#include "world/gathering/ResourceSpot.h"

namespace {

constexpr float Pause = 0.2f, Calm = 1;  // seconds between two looks at the marks; from arriving to drawing the map

// The order decides: somebody in both the party and the guild gets the party's sign. For all
// others only the own PvP status counts, not theirs.
ChartSign SignOf(const Player& own, const Player& other) {
    if (PlayerParty::Of(own).InParty() && PlayerParty::Of(own).Contains(other.ObjectId())) return ChartSign::Party;
    if (own.Guild().InSameGuild(other)) return ChartSign::Guild;
    return own.IsPvpStatusOff() ? ChartSign::Neutral : ChartSign::Enemy;
}

ChartSign SignOf(const ResourceSpot& spot) {
    using enum ProfessionType;
    const ProfessionType trade = spot.ProfessionType();
    // Each trade that is not named here gets the sign for hides.
    return trade == Woodcutting ? ChartSign::Tree
           : trade == Mining    ? ChartSign::Ore
           : trade == Fishing   ? ChartSign::Fish
                                : ChartSign::Hide;
}

// Hidden players and monsters have no mark.
bool IsSeen(const NetworkObject& object) {
    // An object without a figure counts as hidden too.
    Figure* figure = object.Get<Figure>();
    return figure && figure->Look().visible > 0;
}

ChartSign SignOf(const NeutralNpcPlacement& person) {
    using enum ChartSign;
    using Craft = ProfessionType;
    // The craft is asked first, and the component below only for those whose craft is not in this
    // list. Who is in neither list gets the castle's sign.
    for (const auto& [craft, sign] : {std::pair{Craft::Weaponsmithing, Weaponsmithing}, {Craft::Armoring, Armoring},
             {Craft::Engineering, Engineering}, {Craft::Arcana, Arcana}, {Craft::Jewelery, Jewelery},
             {Craft::Cooking, Cooking}, {Craft::Smelting, Smelting}, {Craft::Carpentry, Carpentry},
             {Craft::Leatherworking, Leatherworking}}) {
        if (person.professionType == craft) return sign;
    }
    for (const auto& [kind, sign] :
        {std::pair{"Marketer", Market}, {"PotionShopNpc", Potions}, {"StorageNpc", Storage}, {"GuildMasterNpc", Guilds},
            {"ContractManagerNpc", Contracts}, {"ClassTrainerNpc", Skills}, {"TopBoardNpc", Ranks},
            {"TrialsShardMerchantNpc", Shards}, {"ResetManagerNpc", Points}, {"ProfessionNpc", Mender}}) {
        if (person.component == kind) return sign;
    }
    return Castle;
}

// Those who serve on the map now. The castle's people hide while it is besieged.
std::span<const NeutralNpcPlacement> Servants(const MapContent& map) {
    // The event matters on the castle's map alone; elsewhere the null pointer lets the characters
    // through.
    const auto* castle = map.map == MapType::Castle ? CastleControllerEvent::Instance() : nullptr;
    if (castle && castle->EventStarted()) return {};
    return map.characters;
}

// Marks of all players in sight; the last one is the player's own.
std::vector<ChartMark> PeopleInSight(const Player& own) {
    std::vector<ChartMark> marks;
    for (const auto& [id, object] : NetworkClient::Of(own.GetWorld()).Spawned())
        if (const Player* other = object->Owner().tag == GameConstants::Tag::Player ? object->Get<Player>() : nullptr;
            other && other != &own && IsSeen(*object)) {
            marks.push_back({other->Position(), SignOf(own, *other)});
        }
    std::ranges::stable_sort(
        marks, std::greater(), &ChartMark::sign);  // party and guild are drawn last, above the others
    // The index is the direction in which the figure looks, and the mask keeps it from 0 to 3: a 2
    // gives 270, to the left.
    constexpr float turns[] = {180, 0, 270, 90};   // down, up, left, right
    // Takes the figure's place, as Update does for middle, and not the player's Position, so that
    // both agree at each look.
    if (const auto& figure = own.GetWorld().Of<WorldView>().own)
        marks.push_back({figure->place, ChartSign::Own, turns[figure->looking & 3]});
    return marks;
}

}  // namespace

// Needs the paper, whose map lists gates and servants, so Update calls it only once that exists.
void SmallMap::Look(const Player& own) {
    marks.clear();
    for (const WarpPlacement& gate : paper->map->warps) marks.push_back({gate.centre, ChartSign::Gate});
    for (const NeutralNpcPlacement& person : Servants(*paper->map)) marks.push_back({person.centre, SignOf(person)});
    for (const auto& [id, object] : NetworkClient::Of(GetWorld()).Spawned()) {
        const std::string_view tag = object->Owner().tag;
        if (tag == GameConstants::Tag::ResourceSpot && object->Get<ResourceSpot>()->CanBeGathered())
            marks.push_back({object->Position(), SignOf(*object->Get<ResourceSpot>())});
        const Monster* monster = tag == GameConstants::Tag::Monster ? object->Get<Monster>() : nullptr;
        if (monster && !monster->IsDead() && IsSeen(*object))
            marks.push_back({monster->Position(), monster->Kind().IsBoss() ? ChartSign::Boss : ChartSign::Monster});
    }
    std::ranges::move(PeopleInSight(own), std::back_inserter(marks));
}

void SmallMap::Update(float seconds) {
    const auto& view = GetWorld().Of<WorldView>();
    const Player* own = Own();
    if (!own || !view.own || !view.map) return;
    // On another map the old paper and marks no longer fit. They go at once, and the wait for the
    // new map begins at zero.
    if (paper && paper->map != view.map) {
        paper.reset();
        marks.clear();
        _known = 0;
    }
    // The time adds up only while there is no paper: with 0.25 seconds a call, the fourth call
    // reaches 1 and goes on.
    if (!paper && (_known += seconds) < Calm) return;
    if (!paper) {
        paper = std::make_shared<ChartPaper>(view.map);
        // Makes the test below succeed in this same call, so that a new paper does not appear
        // without marks.
        _wait = 0;
    }
    // Between two looks a player who stands still causes no signal; one who moves gets a new
    // middle with the marks of the last look.
    if ((_wait -= seconds) <= 0) {
        _wait = Pause;
        Look(*own);
    } else if (middle == view.own->place) {
        return;
    }
    middle = view.own->place;
    emit changed();
}
