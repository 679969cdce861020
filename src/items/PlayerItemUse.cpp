#include "engine/net/NetworkTime.h"
#include "items/drops/GameDropManager.h"
#include "items/drops/GameLootManager.h"
#include "player/Player.h"

// The used item is removed after its effect, because the effect can change the inventory. The client keeps the pause
// between two uses as well, but its call can arrive up to a quarter of a second early: then the next pause is longer by
// that time.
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
    if (!content.IsEmpty())
        PartWith({{content}, [=, this] { GameLootManager::CreateLoot(ObjectId(), {content}, Position(), true); }});
    return !content.IsEmpty();
}

void Player::PartWith(Parting with) {
    _partings.push_back(std::move(with));
    if (_partings.size() == 1) ServerRequest(PartWithAll());
}

Routine Player::PartWithAll() {
    co_await NextFrame{};  // lets the current call end: an opened box is removed only then
    const std::vector<Parting> all = std::exchange(_partings, {});
    std::vector<std::function<void(DbConnection&)>> also;  // copied, since database threads must not touch the rest
    for (const Parting& each : all)
        if (each.also) also.push_back(each.also);
    const Exchange parting{.also = [also](DbConnection& connection) {
        for (const auto& each : also) each(connection);
    }};
    const bool isStored = co_await ServerExchange(parting);
    for (const Parting& each : all) {
        if (isStored) Guarded("passing on", each.pass);
        else {
            for (const GameItem& item : each.items) ServerTakeBackToInventory(item, true);
            ServerAddTempTrials(each.trials);
        }
    }
}

// A character can drop twenty items at once, then two a second: so nobody can cover a place with bags.
void Player::CmdPlayerDrop(FromOwner, const std::string& itemId, int amount) {
    GameItem item = GetInventoryItem(itemId);
    const double now = GetWorld().Now(), rested = std::max(now, _restedFromDropping) + 0.5;
    if (amount < 1 || IsDead() || rested > now + 10 || !item.CanBeDropped() ||
        !ServerTryRemoveInventoryItem(itemId, amount)) {
        return;
    }
    _restedFromDropping = rested;
    if (item.IsStackable()) {
        item = item.GetNewCopy();
        item.amountOrDurability = amount;
    }
    PartWith({{item}, [=, this] { GameLootManager::CreatePlayerDropLoot(*this, item); }});
    if (IsAdmin()) Log::Info("CmdPlayerDrop {} {} {}", Nickname(), item.FullName(), item.IsStackable() ? amount : 1);
}

namespace {
using Shares = std::vector<std::pair<Ref<Player>, int64_t>>;

// All party members near the killer get equal shares. What cannot be divided goes to the killer.
Shares ShareTrials(Player& killer, int64_t trials, Vector2 place) {
    const std::vector<Player*> all = killer.Companions(place);
    const int64_t part = all.empty() ? 0 : trials / static_cast<int64_t>(all.size());
    Shares shares{{&killer, trials - part * static_cast<int64_t>(all.size())}};
    for (Player* each : all) shares.emplace_back(each, part);
    return shares;
}

// Adds the shares to the receivers' rows, in the transaction that stores the victim without these trials.
std::function<void(DbConnection&)> Store(const Shares& shares) {
    std::vector<std::pair<std::string, int64_t>> rows;
    for (const auto& [receiver, trials] : shares) rows.emplace_back(receiver->Nickname(), trials);
    return [rows](DbConnection& connection) {
        for (const auto& [name, trials] : rows) {
            try {
                connection.Run("update characters set TempTrials = TempTrials + @trials where Name = @name",
                    {{"trials", trials}, {"name", name}});
            } catch (const DatabaseError& error) {
                if (error.Passes()) throw;  // other errors concern only this receiver: his next save stores the share
            }
        }
    };
}

Routine WaitFor(std::weak_ptr<const bool> parting) {
    while (!parting.expired()) co_await NextFrame{};
}
}

// A character that dies loses all items that can be dropped, in bags for its killer, and the trials that it had not yet
// brought to a town.
void Player::ServerDropItemsOnDeath(GameEntity* killer) {
    if (!ServerOnly("ServerDropItemsOnDeath")) return;
    const Ref<Player> receiver = killer ? killer->Responsible() : nullptr;
    const int64_t trials = _tempTrials;
    _tempTrials = 0;
    std::vector<GameItem> kept, dropped;
    for (const GameItem& item : _inventory) (item.CanBeDropped() ? dropped : kept).push_back(item);
    if (!dropped.empty()) {
        _inventory.Clear();
        for (const GameItem& item : kept) _inventory.Add(item);
    }
    if (dropped.empty() && !trials) return;
    const Shares shares = receiver && trials ? ShareTrials(*receiver, trials, Position()) : Shares();
    // Until the database has answered, the receivers can neither log out nor be saved: their old number of trials would
    // overwrite the share that was just added to their rows.
    const auto parting = std::make_shared<const bool>();
    const auto pass = [=, place = Position(), held = parting] {
        for (const auto& [each, share] : shares)
            if (each) {
                each->ServerAddTempTrials(share);
                each->ServerSaveSoon();
            }
        for (auto from = dropped.begin(); from != dropped.end();) {
            const auto to = from + std::min<std::ptrdiff_t>(GameConstants::MaxDropAmount, dropped.end() - from);
            GameLootManager::CreateLoot(receiver.Get(), {from, to}, place, true);
            from = to;
        }
    };
    PartWith({dropped, pass, trials, Store(shares)});
    for (const auto& [each, share] : shares) each->ServerRequest(WaitFor(parting));
}
