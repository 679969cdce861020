#include "crowd/Habits.h"
#include "crowd/Bot.h"
#include "entities/Monster.h"
#include "items/drops/Loot.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"

namespace {
constexpr float Sight = 14;

// The nearest that fits of what the client sees.
template <class T, class Fits> T* Nearest(Player& player, float within, Fits&& fits) {
    T* best = nullptr;
    float least = within * within;
    for (const auto& [id, object] : NetworkClient::Of(player.GetWorld()).Spawned()) {
        const float distance = SquareDistance(object->Position(), player.Position());
        if (distance >= least) continue;
        if (T* found = object->template Get<T>(); found && fits(*found)) best = found, least = distance;
    }
    return best;
}
}

void Mind::Step(Player& player, float seconds) {
    if (Distance(player.Position(), last_) > 5 && !(last_ == Vector2{})) ++deeds_.warps;
    if (last_ == Vector2{}) home_ = player.Position();
    last_ = player.Position();
    if ((untilThought_ -= seconds) <= 0) {
        untilThought_ = Random::Range(0.2f, 0.3f);
        Think(player);
    }
    feet_.Step(player, seconds);
}

void Mind::Think(Player& player) {
    deeds_.seen = NetworkClient::Of(player.GetWorld()).Spawned().size();
    const bool dead = player.IsDead();
    if (dead && !dead_) ++deeds_.deaths;
    dead_ = dead;
    if (dead) return stood_.reset(), player.CmdRespawnMainTown();
    switch (habit_) {
    case Habit::Stand: return;
    case Habit::Pace:
        if (feet_.Rests()) feet_.GoTo(home_ + Random::InsideCircle() * 3);
        return;
    case Habit::Walk: return Walk(player);
    case Habit::Hunt: return Hunt(player);
    case Habit::Duel: return Duel(player);
    case Habit::Misbehave: return Misbehave(player);
    case Habit::Forge: return Forge(player);
    }
}

// To where the others go; who is there first chooses the next goal.
void Mind::Walk(Player& player) {
    if (!feet_.Rests()) return;
    const bool there = company_.goal && Distance(player.Position(), company_.goal->at) < 4;
    if (!company_.goal || there || !company_.goal->map->blocked->Holds(player.Position())) company_.goal = ways_.Somewhere(player.Position(), player.CurrentLevel());
    feet_.GoTo(company_.goal);
}

void Mind::Hunt(Player& player) {
    if (CareForItself(player) || TakeLoot(player)) return;
    GameEntity* target = target_.Get();
    if (!target || target->IsDead() || !player.CanAttackEntity(target) || Distance(target->Position(), player.Position()) > Sight)
        target = Nearest<Monster>(player, Sight, [&](Monster& each) {
            return !each.IsDummy() && each.CurrentLevel() <= player.CurrentLevel() + 3 && player.CanAttackEntity(&each);
        });
    target_ = target;
    if (target) return Fight(player, *target);
    if (feet_.Rests()) feet_.GoTo(player.MapType() == MapType::None ? nullptr : ways_.Hunting(player.Position(), player.CurrentLevel()));
}

void Mind::Fight(Player& player, GameEntity& target) {
    if (!player.IsTargetInAttackRange(&target)) return feet_.GoTo(target.Position());
    feet_.Stand();
    if (!player.GetCanPerformAttack()) return;
    player.CmdAttackTarget(target.ObjectId());
    ++deeds_.attacks;
}

void Mind::Duel(Player& player) {
    GameEntity* target = target_.Get();
    if (!target || !player.IsTargetInAttackRange(target) || !player.CanAttackEntity(target))
        target = Nearest<Player>(player, 6, [&](Player& each) { return player.CanAttackEntity(&each); });
    target_ = target;
    if (target) Fight(player, *target);
    if (!target || Random::Range(0, 8) == 0) feet_.GoTo(home_ + Random::InsideCircle() * 3);
}

bool Mind::CareForItself(Player& player) {
    if (player.HpPercent() < 0.5f && NetworkTime::Time() > player.UsableItemCooldownEnd())
        for (const GameItem& each : player.GetAllUsableItems())
            if (each.CanBeUsed(player)) {
                player.ClientUse(each.hashId);
                break;
            }
    if (Random::Range(0, 8)) return false;
    for (const GameItem& each : player.InventoryItems()) {
        if (!each.IsEquipmentItem() || !each.CanBeEquiped(player)) continue;
        const auto worn = std::ranges::find_if(player.Equipment().Slots(), [&](const auto& slot) { return slot.second.EquipmentType() == each.EquipmentType(); });
        if (worn != player.Equipment().Slots().end() && !worn->second.IsEmpty() && worn->second.rarity >= each.rarity) continue;
        player.ClientEquip(each);
        ++deeds_.equipped;
        break;
    }
    return false;
}

bool Mind::TakeLoot(Player& player) {
    Loot* loot = Nearest<Loot>(player, 8, [&](Loot& each) { return !each.Drop().empty() && each.CanPickup(player.ObjectId()) && player.IsLineClear(each.Position()); });
    if (!loot) return false;
    if (Distance(loot->Position(), player.Position()) > 1) return feet_.GoTo(loot->Position()), true;
    loot->CmdPickUpAll(player.ObjectId());
    ++deeds_.looted;
    return true;
}

// All of these must change nothing, and disturb nobody else.
void Mind::Misbehave(Player& player) {
    ++deeds_.forged;
    const auto anybody = [&] { return Random::Range(-5, 70000); };
    const std::string item = player.InventoryItems().empty() ? "?" : std::string(Random::Element(player.InventoryItems())->id);
    switch (Random::Range(0, 9)) {
    case 0: return player.CmdAttackTarget(anybody());
    case 1: return player.CmdPlayerKillAction(anybody());
    case 2: return player.CmdPlayerDrop(item, Random::Range(-1000, 0));
    case 3: return player.CmdEquipWeapon(item);
    case 4: return player.ServerRpcAdminAddCoins(1'000'000);
    case 5: return player.CmdStorageItem(item, -5);
    case 6: return player.CmdEquipArmor(std::string(60000, 'x'));
    case 7:
        for (int i = 0; i < 500; ++i) player.CmdRespawnMainTown();
        return;
    default:                                            // another's bag, in another's name
        if (Loot* loot = Nearest<Loot>(player, 30, [](Loot&) { return true; })) loot->CmdPickUpAll(Random::Range(0, 2) ? anybody() : player.ObjectId());
        else Walk(player);
    }
}

// Its link forges wishes to walk all the time; here it speaks for others.
void Mind::Forge(Player& player) {
    ++deeds_.forged;
    if (stood_ && Distance(player.Position(), *stood_) > 0.02f) ++deeds_.moved;         // it appears at a rounded place
    stood_ = player.Position();
    if (Player* other = Nearest<Player>(player, 30, [&](Player& each) { return &each != &player; })) {
        other->CmdRespawnMainTown();
        other->CmdUseWarp(WarpMapType::Frigidia);
    }
}
