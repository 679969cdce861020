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

// Units: how far an attack looks for a monster when none is in reach. Farther away it would be off the screen.
constexpr float UpOrDown = 5.5f, Aside = 10;
constexpr double TapHolds = 5;  // seconds for which a tapped monster is meant, even if another one stands nearer

// The nearest creature in sight and within the range that is accepted.
template <class Accepts> GameEntity* Nearest(const Player& player, float range, Accepts accepts) {
    GameEntity* nearest = nullptr;
    const auto far = [&](const GameEntity& entity) {
        return std::pair(Distance(player.Position(), entity.Position()), entity.ObjectId());
    };
    for (const auto& [id, object] : NetworkClient::Of(player.GetWorld()).Spawned()) {
        auto* entity = object->Get<GameEntity>();
        if (!entity || far(*entity).first > range + entity->Girth() || (nearest && far(*nearest) < far(*entity)))
            continue;
        if (entity->Get<Figure>()->Look().visible > 0 && accepts(*entity)) nearest = entity;
    }
    return nearest;
}

// Who would wake a giant.
bool IsRisk(const Player& player, const GameEntity& each) {
    const auto* monster = dynamic_cast<const Monster*>(&each);
    return monster && monster->IsTooStrongFor(player) && monster->State() != EntityStates::Combat;
}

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
    if (own.IsPvpStatusOff()) return "Your PvP is off";
    return other.IsPvpStatusOff() ? name + " has PvP off" : "";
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
    if (player.IsStunned()) return say("You are stunned", 1.5f);
    if (player.InSafeSonze() && !(monster && monster->IsDummy())) return say("You can't fight in a safe zone");
    if (!isMeant) return say("No enemy in reach");
    if (const Player* other = target->Responsible())
        if (const std::string why = WhyNotFight(player, *other); !why.empty()) return say(why);
    if (monster) player.SetAttackTarget();
    const float range = player.Equipment().GetWeaponAttackRange();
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
        GetWorld().Of<WorldView>().approach = {hits[0].first, InteractionRange, 2};
        return GameMessageUIController::ShowMessage(Fill("Go closer to {0}", NeutralNpc::FirstName(person.name)));
    }
    NetworkObject& hit = *hits[0].second;
    const std::string& tag = hit.Owner().tag;
    auto* entity = hit.Get<GameEntity>();
    if (tag == Tag::Monster && entity) {
        // The first tap selects, the second attacks, and further taps do not stop the attack.
        if (entity == Target())
            return IsTargetInAttackRange(entity) && CanAttackEntity(entity) ? SetAttackTarget() : RefuseAttack(*this);
        _attackTarget = false;
        _tappedAt = NetworkTime::Time();
        ClientSetTarget(entity);
    } else if ((tag == Tag::Player || tag == Tag::Summmon) && entity) {
        ClientSetTarget(entity);
    } else {
        ClientRemoveSelectedTarget();
        if (const Loot* bag = hit.Get<Loot>();
            bag && bag->CanPickup(ObjectId()) && ClientLootNear(InteractionRange).empty()) {
            GetWorld().Of<WorldView>().approach = {hits[0].first, InteractionRange, 2};
            GameMessageUIController::ShowMessage("Go closer to take it", 2);
        } else if (tag == Tag::Loot) {
            PickUp();
        }
        if (tag == Tag::ResourceSpot) Get<PlayerGathering>()->ClientGathering(*hit.Get<ResourceSpot>());
    }
}

void Player::ClientSetTarget(GameEntity* target) {
    if (!ClientOnly("ClientSetTarget") || !target) return;
    if (Target()) ClientRemoveSelectedTarget();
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

GameEntity* Player::ClientFindTarget(float range) const {
    auto* self = const_cast<Player*>(this);  // asking changes nothing
    // It also checks that no wall is in between.
    return Nearest(*this, range, [self](GameEntity& entity) { return self->CanAttackEntity(&entity); });
}

GameEntity* Player::ClientFindFoe(bool calm) {
    return Nearest(*this, _equipment->GetWeaponAttackRange(), [&](GameEntity& each) {
        const auto* monster = dynamic_cast<Monster*>(&each);
        return monster && (each.State() == EntityStates::Combat || (calm && !monster->IsTooStrongFor(*this))) &&
               CanAttackEntity(&each);
    });
}

bool Player::ClientCanStrike(GameEntity* target) { return IsTargetInAttackRange(target) && CanAttackEntity(target); }

GameEntity* Player::ClientGuessTarget() {
    // In steps: what makes somebody less likely to be meant than one who stands that much farther away.
    constexpr float Hidden = 5, OutOfReach = 100, Risk = 200;
    // Who presses again while the attack on another one waits does mean the giant beside him.
    const float risk = _attackTarget ? OutOfReach / 2 : Risk;
    GameEntity* guess = nullptr;
    float least = 0;
    for (const auto& [id, object] : NetworkClient::Of(GetWorld()).Spawned()) {
        auto* each = object->Get<GameEntity>();
        if (!each || each->IsDead() || !each->CanBeAttacked() || each->Get<Figure>()->Look().visible <= 0) continue;
        const Vector2 way = each->Position() - Position();
        float steps = way.Length() + (IsRisk(*this, *each) ? risk : 0);
        if (!ClientCanStrike(each)) {
            const auto* monster = dynamic_cast<const Monster*>(each);
            if (!monster || (InSafeSonze() && !monster->IsDummy())) continue;
            if (std::abs(way.x) > Aside || std::abs(way.y) > UpOrDown) continue;
            steps += OutOfReach + (IsWayOpen(*this, each->EntityPosition()) ? 0 : Hidden);
        }
        if (guess && least <= steps) continue;
        guess = each;
        least = steps;
    }
    // Whoever was tapped just now is meant, and an opponent who runs, unless somebody else can be struck from here.
    GameEntity* target = Target();
    if (!target || target->IsDead() || (guess && ClientCanStrike(guess) && !IsRisk(*this, *guess))) return guess;
    const Player* rival = target->Responsible();
    const bool isMeant = rival ? rival != this && WhyNotFight(*this, *rival).empty()
                               : !_attackTarget && NetworkTime::Time() < _tappedAt + TapHolds;
    return isMeant ? target : guess;
}

// Attacks the selected target if it is in reach, else the one that is most likely meant. During the cooldown this works
// as well: the blow then follows by itself.
void Player::ClientAttack() {
    if (!ClientOnly("ClientAttack") || IsDead()) return;
    // Whoever is bitten does not mean the hare that he marked before.
    if (const auto* calm = dynamic_cast<Monster*>(Target()); calm && calm->State() != EntityStates::Combat)
        if (GameEntity* foe = ClientFindFoe()) ClientSetTarget(foe);
    if (Target() && IsRisk(*this, *Target()) && NetworkTime::Time() < _daresFrom) return;
    if (!ClientCanStrike(Target())) {
        GameEntity* next = ClientGuessTarget();
        if (next && next != Target()) {
            ClientSetTarget(next);
            // Who hits the button once too often after a fight must not wake a giant: a press one second later means
            // it.
            if (IsRisk(*this, *next)) {
                _attackTarget = false;  // it stays on for a moment after a kill
                _daresFrom = NetworkTime::Time() + 1;
                return;
            }
        }
        if (!ClientCanStrike(Target())) return RefuseAttack(*this);
    }
    SetAttackTarget();
}

void Player::ClientAttackOn() {
    if (!ClientOnly("ClientAttackOn") || IsDead()) return;
    const bool isOn = _attackTarget && Target() && !Target()->IsDead();
    if (isOn && ClientCanStrike(Target())) return;
    _attackTarget = false;
    const GameEntity* next = ClientGuessTarget();
    const bool isBetter = dynamic_cast<const Monster*>(next) && !IsRisk(*this, *next) && !(isOn && next == Target());
    if (isBetter) ClientAttack();
    else _attackTarget = isOn;  // it is still out of reach, and nobody stands nearer
}

void Player::ClientAttack(int targetId) {
    if (!ClientOnly("ClientAttack") || _nextAttackTime > NetworkTime::Time()) return;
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
