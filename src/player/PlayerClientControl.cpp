#include "engine/net/NetworkClient.h"
#include "entities/Monster.h"
#include "fight/Reach.h"
#include "foundation/GameUtils.h"
#include "foundation/Texts.h"
#include "items/drops/Loot.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "player/PlayerGathering.h"
#include "social/guild/PlayerGuild.h"
#include "social/party/PlayerParty.h"
#include "view/Figure.h"
#include "view/GameMessageUIController.h"
#include "view/Gestures.h"
#include "view/LootUIController.h"
#include "view/WorldView.h"
#include "world/gathering/ResourceSpot.h"
#include "world/maps/NeutralNpc.h"

using namespace GameConstants;

// How players aim and strike with their characters.

namespace {

// What forbids a fight with another player at any distance; empty: nothing does.
std::string WhyNotFight(const Player& own, const Player& other) {
    const std::string& name = other.Nickname();
    if (PlayerParty::Of(own).Contains(other.ObjectId())) return name + " is in your party";
    if (own.Guild().InSameGuild(other)) return name + " is in your guild";
    if (other.InSafeSonze()) return name + " stands in a safe zone";
    const auto isProtected = [](const Player& player) {
        return player.IsPvpStatusOff() && player.CurrentLevel() <= PlayerKillProtectionLevel;
    };
    if (other.IsPk() && isProtected(own))
        return fmt::format("Up to level {} you need PvP on to fight murderers", PlayerKillProtectionLevel);
    if (own.IsPk() && isProtected(other))
        return fmt::format("{} is protected up to level {}", name, PlayerKillProtectionLevel);
    if (own.IsPk() || other.IsPk()) return "";
    if (own.InPvpZone() && other.InPvpZone()) return "";
    if (own.PvpStatus() == PvpStatus::Off) return "Your PvP is off";
    return other.PvpStatus() == PvpStatus::Off ? name + " has PvP off" : "";
}

// Tells the player why an attack strikes nobody, in words and by a gesture of the target. A monster that is only out of
// reach is struck as soon as that ends; until then the words stand at the target, and no notice is needed.
void RefuseAttack(Player& player) {
    GameEntity* target = player.Target();
    const bool isMeant = target && !target->IsDead() && target != &player;
    const auto say = [](const std::string& why, float seconds = 2) {
        GameMessageUIController::ShowMessage(why, seconds);
    };
    if (isMeant) Gestures::Make(target->Get<Figure>()->Held(), Gestures::Refusal);
    const auto* monster = dynamic_cast<const Monster*>(target);
    if (const std::string why = WhyHelpless(player); !why.empty()) return say(why, 1.5f);
    if (player.InSafeSonze() && !(monster && monster->IsDummy())) return say("You can't fight in a safe zone");
    const float range = player.Equipment().GetWeaponAttackRange();
    if (!isMeant) return say(RefuseEmptyReach(player, range));
    if (const Player* other = target->Responsible())
        if (const std::string why = WhyNotFight(player, *other); !why.empty()) return say(why);
    if (monster) player.SetAttackTarget();
    if (WhyOutOfReach(player, *target, range).empty())
        say(Fill("You may not attack {0}", monster ? monster->Name() : target->Get<Figure>()->Look().name));
    else if (!monster)
        if (const std::string why = RefuseReach(player, *target, range); !why.empty()) say(why);
}

// Whose the nearest bag is that the player may not open yet, and for how long. The owner may be out of sight; a red
// dragon's bag has none.
std::string WhyNotTake(const Player& player) {
    for (const auto& [id, object] : NetworkClient::Of(player.GetWorld()).Spawned()) {
        const Loot* loot = object->Owner().tag == Tag::Loot && GameUtils::IsInRange(player, *object, InteractionRange)
                               ? object->Get<Loot>()
                               : nullptr;
        if (!loot || loot->CanPickup(player.ObjectId())) continue;
        std::string owner;
        for (const GamePartyMember& member : PlayerParty::Of(player).Members())
            if (loot->CanPickup(member.objectId)) owner = member.nickname;
        if (const NetworkObject* found = NetworkClient::Of(player.GetWorld()).Find(*loot->_lootOwners.begin()))
            if (const Player* other = found->Get<Player>()) owner = other->Nickname();
        const double left = std::max(1.0, std::ceil(loot->SecondsUntilEverybodys()));
        return owner.empty() ? fmt::format("Everybody's in {:.0f} s", left)
                             : fmt::format("This is {}'s for {:.0f} s more", owner, left);
    }
    return "Nothing in reach is yours to take";
}

}  // namespace

void Player::ClientCheckClickOnScreen(const Tap& tap) {
    if (IsDead()) return;
    std::vector<std::pair<std::shared_ptr<Being>, NetworkObject*>> hits;
    for (const auto& being : tap.under) {
        NetworkObject* found = NetworkClient::Of(GetWorld()).Find(being->id);
        if (found || being->serve) hits.emplace_back(being, found);
    }
    // A tap on the player's own character means whoever stands behind it.
    if (hits.size() > 1 && hits[0].second && hits[0].second->IsOwnedHere()) hits.erase(hits.begin());
    if (hits.empty()) return ClientRemoveSelectedTarget();
    const auto is = [](const auto& hit, std::string_view tag) { return hit.second && hit.second->Owner().tag == tag; };
    if (is(hits[0], Tag::ResourceSpot))  // a tree covers much: a tap on a monster behind it means the monster
        if (const auto monster = std::ranges::find_if(hits, [&](const auto& hit) { return is(hit, Tag::Monster); });
            monster != hits.end()) {
            hits.erase(hits.begin(), monster);
        }
    if (const Being& person = *hits[0].first; person.serve) {
        if (Distance(Position(), person.place) < InteractionRange) return person.serve();
        ShowReach(*this, InteractionRange, 2);
        return GameMessageUIController::ShowMessage(Fill("Go closer to {0}", NeutralNpc::FirstName(person.name)));
    }
    NetworkObject& hit = *hits[0].second;
    const std::string& tag = hit.Owner().tag;
    auto* entity = hit.Get<GameEntity>();
    if (tag == Tag::Monster && entity) {
        _attackTarget = false;
        entity == Target() ? ClientAttack() : ClientSetTarget(entity);  // the first tap selects, the second attacks
    } else if ((tag == Tag::Player || tag == Tag::Summmon) && entity) {
        ClientSetTarget(entity);
    } else {
        ClientRemoveSelectedTarget();
        if (const Loot* bag = hit.Get<Loot>();
            bag && bag->CanPickup(ObjectId()) && ClientLootNear(InteractionRange).empty()) {
            ShowReach(*this, InteractionRange, 2);
            GameMessageUIController::ShowMessage("Go closer to take it", 2);
        } else if (tag == Tag::Loot) {
            PickUp();
        }
        if (tag == Tag::ResourceSpot) Get<PlayerGathering>()->ClientGathering(*hit.Get<ResourceSpot>());
    }
}

void Player::ClientSetTarget(GameEntity* target) {
    if (!ClientOnly("ClientSetTarget") || !target) return;
    ClientRemoveSelectedTarget();
    if (GameEntity* left = Target()) left->ClientTargetOff();  // a taunt has kept it selected
    _target = target;
    target->ClientTargetOn();
}

void Player::ClientRemoveSelectedTarget() {
    if (!ClientOnly("ClientRemoveSelectedTarget") || ContainsActiveDebuff(DebuffType::Taunt)) return;
    if (GameEntity* target = Target()) target->ClientTargetOff();
    _target = nullptr;
    _attackTarget = false;
}

GameEntity* Player::ClientFindTarget(float range, bool alsoBehindWalls) {
    GameEntity* nearest = nullptr;
    const auto far = [&](const GameEntity& entity) {
        return std::pair(Distance(Position(), entity.Position()), entity.ObjectId());
    };
    for (const auto& [id, object] : NetworkClient::Of(GetWorld()).Spawned()) {
        auto* entity = object->Get<GameEntity>();
        if (!IsTargetInRange(entity, range) || (nearest && far(*nearest) < far(*entity))) continue;
        // To select somebody invisible would show where he is.
        if (entity->Get<Figure>()->Look().visible > 0 &&
            (alsoBehindWalls ? IsEnemy(entity, true) : CanAttackEntity(entity))) {
            nearest = entity;
        }
    }
    return nearest;
}

// Attacks the selected target. If that may not be attacked, the nearest one in reach takes its place.
void Player::ClientAttack() {
    if (!ClientOnly("ClientAttack") || IsDead()) return;
    if (!CanAttackEntity(Target())) ClientSetTarget(ClientFindTarget(_equipment->GetWeaponAttackRange()));
    if (!IsTargetInAttackRange(Target()) || !CanAttackEntity(Target())) RefuseAttack(*this);
    else if (GetCanPerformAttack()) SetAttackTarget();
    else if (!_attackTarget) GameMessageUIController::ShowMessage("Your attack is not ready yet", 1.2f);
}

// Asks in each tick, and begins a round trip before the attack is ready: the first call that comes in time counts.
void Player::ClientAttack(int targetId) {
    if (!ClientOnly("ClientAttack")) return;
    const NetworkClient& network = NetworkClient::Of(GetWorld());
    const double trip = std::max(0, network.Latency()) / 1000.0;
    const bool ticked = network.PartOfTick() * TickLength < GetWorld().FrameTime();
    if (!ticked || _nextAttackTime > NetworkTime::Time() + trip) return;
    Get<PlayerGathering>()->ClientStop();
    CmdAttackTarget(targetId);
}

void Player::TargetRpcAddTauntTarget(ToOwner, int objectId) {
    const NetworkObject* found = NetworkClient::Of(GetWorld()).Find(objectId);
    if (found) ClientSetTarget(found->Get<Player>());
}

std::vector<Loot*> Player::ClientLootNear(float range) const {
    std::vector<Loot*> near;
    for (const auto& [id, object] : NetworkClient::Of(GetWorld()).Spawned()) {
        // This runs in every frame, so the cheap tests come first.
        if (object->Owner().tag != Tag::Loot || !GameUtils::IsInRange(*this, *object, range)) continue;
        if (auto* loot = object->Get<Loot>(); loot && loot->CanPickup(ObjectId())) near.push_back(loot);
    }
    return near;
}

// Offers only what the server will give. Heaps of coins are taken without a window.
void Player::PickUp() {
    if (!ClientOnly("PickUp") || IsDead()) return;
    if (LootUIController::IsOpen()) return LootUIController::PickUpAll();
    const std::vector<Loot*> loots = ClientLootNear(InteractionRange);
    if (loots.empty()) return GameMessageUIController::ShowMessage(WhyNotTake(*this), 2);
    if (!std::ranges::all_of(loots, &Loot::IsCoinsOnlyItem)) return LootUIController::Open(loots);
    for (Loot* loot : loots) loot->CmdPickUpAll(ObjectId());
}
