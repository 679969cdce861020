/*
 * Keeps two separate accounts for a monster: threat, from which CheckTarget picks whom to attack,
 * and damage, from which the loot and the shares of groups follow. Threat belongs to a creature,
 * damage to the player responsible for it. Both lists stay in the order of first entry, which
 * decides between equals.
 */
#include "entities/MonsterThreats.h"
#include "entities/Monster.h"
#include "player/Player.h"
#include "social/party/PlayerParty.h"
#include <algorithm>

void MonsterThreats::Add(GameEntity* entity, int threat) {
    const auto found = std::ranges::find(_threats, Ref(entity), &Threat::entity);
    if (found == _threats.end()) _threats.push_back({.entity = entity, .value = threat});
    else found->value = static_cast<int>(std::clamp<int64_t>(int64_t{found->value} + threat, INT32_MIN, INT32_MAX));
}

int MonsterThreats::Get(const GameEntity* entity) const {
    const auto found = std::ranges::find_if(_threats, [&](const Threat& each) { return each.entity.Get() == entity; });
    return found == _threats.end() ? 0 : found->value;
}

// Needs at least one entry; ask Empty first.
int MonsterThreats::Max() const { return std::ranges::max_element(_threats, {}, &Threat::value)->value; }

void MonsterThreats::FoundNoWayTo(const GameEntity* entity) {
    // The mark stays until Clear, and from then on CheckTarget takes this creature only in a clear
    // line.
    for (Threat& each : _threats)
        if (each.entity.Get() == entity) each.needsSight = true;
}

GameEntity* MonsterThreats::CheckTarget(const Monster& monster, float chaseRange) const {
    GameEntity* best = nullptr;
    int most = 0;
    for (const Threat& each : _threats) {
        GameEntity* entity = each.entity.Get();
        if (!entity || entity->IsDead() || entity->IsInvisible() || !entity->CanBeAttacked() ||
            (best && each.value <= most)) {
            continue;
        }
        const Vector2 place = entity->EntityPosition();
        const float far = Distance(place, monster.Position());
        if (far > chaseRange) continue;
        // ServerChaseTarget gives up a hidden target beyond the same distance, so choosing one
        // here would end the chase at once. The line is tested last, only for creatures that
        // passed all other tests.
        if ((each.needsSight || far > MonsterMovement::FarthestWayAround) && !monster.IsLineClear(place)) continue;
        best = entity;
        most = each.value;
    }
    return best;
}

Player* MonsterDamages::Entry::Who() const {
    Player* same = player.Get();
    // The Ref is empty once the player's object is gone; the name then finds the new object of
    // somebody who came back.
    return same ? same : World::Current().Of<ServerOnlinePlayers>().Find(name);
}

void MonsterDamages::Add(GameEntity* entity, int damage) {
    const auto value = static_cast<float>(damage);
    // Counted before the player is looked up, so the total can be greater than the sum of the
    // entries.
    _allDamages += value;
    Player* player = entity->Responsible();
    if (!player) return;
    const auto found = std::ranges::find(_damages, player, &Entry::Who);
    if (found == _damages.end()) _damages.push_back({player, player->Nickname(), value});
    else found->damage += value;
}

float MonsterDamages::Of(const Player& player) const {
    const auto found = std::ranges::find(_damages, &player, &Entry::Who);
    return found == _damages.end() ? 0 : found->damage;
}

Player* MonsterDamages::GetPlayerForLoot() const {
    Player* best = nullptr;
    float most = 0;
    for (const Entry& each : _damages)
        if (Player* player = each.Who(); player && player->IsSpawned() && each.damage > most) {
            best = player;
            most = each.damage;
        }
    return best;
}

std::vector<AttackersGroup> MonsterDamages::GetGroupedAttackers() const {
    std::vector<AttackersGroup> groups;
    for (const Entry& each : _damages) {
        Player* player = each.Who();
        // The damage of dead or absent players goes to no group, not even to their party.
        if (!player || player->IsDead() || each.damage <= 0) continue;
        const PlayerParty& own = PlayerParty::Of(*player);
        const std::optional<int> party = own.InParty() ? std::optional(own.PartyId()) : std::nullopt;
        // Players without a party are not searched for, as two empty ids are equal and would put
        // them all into one group. If A of party 7 did 30, B alone 20 and C of party 7 another 10,
        // the groups are A with 40 and B with 20.
        const auto found = party ? std::ranges::find(groups, party, &AttackersGroup::PartyId) : groups.end();
        if (found == groups.end()) groups.push_back({party, player, each.damage});
        else found->Damage += each.damage;
    }
    return groups;
}
