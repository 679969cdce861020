#include "engine/net/NetworkTime.h"
#include "items/drops/GameDropManager.h"
#include "items/drops/GameLootManager.h"
#include "player/Player.h"
#include "player/PlayerLoading.h"

// What it did may have changed the inventory: the piece is taken from what the entry holds afterwards. The rest between two is the
// client's too, whose call may come a little early; the next one then waits the longer.
void Player::CmdUseItem(FromOwner, const std::string& itemId) {
    const double now = NetworkTime::Time();
    if (IsDead() || _usableItemCooldownEnd > now + 0.25 || !GetInventoryItem(itemId).TryUse(*this)) return;
    ServerTryRemoveInventoryItem(itemId, 1);
    _usableItemCooldownEnd = std::max(now, _usableItemCooldownEnd) + GameConstants::UsableItemCooldownInSeconds;
}

void Player::ServerUseCookedFish(const CookedFishItem& fish) {
    GameEntity::ServerAddBuff(BuffType::CookedFish, fish.RecoveryValue(), fish.RecoveryTimeInSeconds());
}

bool Player::ServerOpenLegendaryBox(TierType tier) {
    const GameItem content = GameDropManager::Instance().RollLegnedaryBoxItem(tier);
    if (!content.IsEmpty()) GameLootManager::CreateLoot(ObjectId(), {content}, Position(), this);
    return !content.IsEmpty();
}

// Twenty at once, then two a second: nobody buries a place under bags.
void Player::CmdPlayerDrop(FromOwner, const std::string& itemId, int amount) {
    GameItem item = GetInventoryItem(itemId);
    const double now = GetWorld().Now(), rested = std::max(now, _restedFromDropping) + 0.5;
    if (amount < 1 || IsDead() || !MayGiveAway(*this) || rested > now + 10 || !item.CanBeDropped() || !ServerTryRemoveInventoryItem(itemId, amount)) return;
    _restedFromDropping = rested;
    if (item.IsStackable()) item = item.GetNewCopy(), item.amountOrDurability = amount;
    GameLootManager::CreatePlayerDropLoot(*this, item);
    if (IsAdmin()) Log::Info("CmdPlayerDrop {} {} {}", Nickname(), item.FullName(), item.IsStackable() ? amount : 1);
}

// All that can be dropped, in bags for whoever killed it, and the trials that it had not brought home.
void Player::ServerDropItemsOnDeath(GameEntity* killer) {
    if (!ServerOnly("ServerDropItemsOnDeath") || !MayGiveAway(*this)) return;
    Player* receiver = dynamic_cast<Player*>(killer);
    const int64_t trials = _tempTrials;
    _tempTrials = 0;
    if (receiver && trials > 0) {
        const std::vector<Player*> near = receiver->Companions(Position());
        const int64_t part = near.empty() ? 0 : trials / static_cast<int64_t>(near.size());
        receiver->ServerAddTempTrials(trials - part * static_cast<int64_t>(near.size()));
        ServerSaveTogether(*this, *receiver);
        for (Player* each : near) each->ServerAddTempTrials(part), ServerSaveTogether(*this, *each);
    }

    std::vector<GameItem> kept, dropped;
    for (const GameItem& item : _inventory) (item.CanBeDropped() ? dropped : kept).push_back(item);
    if (dropped.empty()) return;
    _inventory.Clear();
    for (const GameItem& item : kept) _inventory.Add(item);
    for (auto from = dropped.begin(); from != dropped.end();) {
        const auto to = from + std::min<std::ptrdiff_t>(GameConstants::MaxDropAmount, dropped.end() - from);
        GameLootManager::CreateLoot(receiver, {from, to}, Position(), this);
        from = to;
    }
}
