/*
 * Rolls contracts, counts kills towards them, pays rewards and credits the points that taking one
 * costs. The lists, the points and the time of the last refresh live in Player, while the
 * component keeps just the two clocks for points. Loading credits the time gone by, restores the
 * lists and then refreshes the offers if they are due; saving turns it all back into a row. The
 * owner's commands at the end work on the same lists.
 */
#include "player/PlayerContracts.h"
#include "entities/Monster.h"
#include "foundation/UtcTicks.h"
#include "growth/PlayerExperience.h"
#include "items/Room.h"
#include "items/drops/DropStatistics.h"
#include "persistence/repositories/Characters.h"
#include "player/Player.h"
#include "social/chat/PlayerChat.h"

namespace {
constexpr int64_t Hour = 3600 * UtcTicks::PerSecond;

GameContract Live(const DbCharacterContract& row) {
    return {row.ContractRewardType.value_or(ContractRewardType{}), row.QuestType, row.Tier, row.Selected,
        row.Progress.value_or(0), row.Count, row.Metadata};
}
std::vector<DbCharacterContract> Stored(const std::vector<GameContract>& contracts) {
    std::vector<DbCharacterContract> rows;
    for (const GameContract& each : contracts) {
        DbCharacterContract& row = rows.emplace_back();
        row.ContractRewardType = each.contractRewardType;
        row.QuestType = each.questType;
        row.Tier = each.tier;
        row.Selected = each.selected;
        row.Progress = each.progress;
        row.Count = each.count;
        row.Metadata = each.metadata;
    }
    return rows;
}

// A contract for monsters of one level: the tier's lowest level plus one of these.
constexpr std::array MonsterLevels{0, 1, 3, 4, 6, 7, 9, 10, 12, 13, 15, 16, 18, 19};
GameContract Roll(TierType tier) {
    using enum ContractQuestType;
    GameContract made{
        *Random::Element(AllOf<ContractRewardType>()), *Random::Element(AllOf<ContractQuestType>()), tier};
    // If Number gives 2 for the tier, lowest is 20 and middle 30, so a Points contract asks for
    // about 3600 to 4230.
    const int lowest = 20 * Number(tier) - 20, middle = lowest + 10;
    if (made.questType == LevelKill) {
        made.count = Random::Range(90, 111);
        // With lowest 0 the picks 0 and 1 would fall below 3, so both give 3.
        made.metadata = std::max(*Random::Element(MonsterLevels) + lowest, 3);
    }
    if (made.questType == Points) made.count = Random::Range(120 * middle, 141 * middle);
    if (made.questType == LevelRangeKill) {
        made.count = Random::Range(105, 126);
        made.metadata = std::max(Random::Range(0, 16) + lowest, 3);
    }
    return made;
}
}

bool PlayerContracts::IsOffered(TierType tier, int level) {
    // The range test must come before the lookup, as the tier is the index into this table.
    constexpr int Levels[] = {0, 1, 10, 40, 90, 130};
    return tier >= TierType::I && tier <= TierType::V && level >= Levels[Number(tier)];
}

void PlayerContracts::Awake() { _player = Get<Player>(); }

void PlayerContracts::ServerLoad(const DbCharacter& row, const DbAccount&) {
    const DbCharacterContracts stored = row.Contracts();
    // Stored times may lie ahead, after somebody has set the machine's clock back: no time has passed since then, and a
    // refresh that is still to come counts as none.
    const int64_t now = UtcTicks::Now();
    // The reserve is time already passed, not a moment, so time offline does not count here: a
    // reserve of 40 minutes sets the check 40 minutes back.
    _timeForPointsCheck = now - std::max<int64_t>(stored.PointsTimeReserve, 0);
    _player->_availableContractPoints = stored.AvailableNormalContractPoints;
    _player->_lastContractRefresh = stored.LastNormalContractRefresh > now ? 0 : stored.LastNormalContractRefresh;
    ServerCheckContractPoints();
    const int64_t away = row.LogoutTime ? std::max<int64_t>(now - row.LogoutTime->ticks, 0) +
                                              std::max<int64_t>(stored.PointsOfflineTimeReserve, 0)
                                        : 0,
                  hours = away / Hour % 24;
    // Offline time is credited without the wait of three hours that applies online. Away for 2
    // hours 30 minutes gives 2 hours of points and leaves 30 minutes in the reserve, which is
    // saved for a later load.
    _pointsOfflineTimeReserve = away - hours * Hour;
    AddPoints(hours);
    for (const auto& each : stored.ActiveContracts.value_or(std::vector<DbCharacterContract>()))
        _player->_contracts.Add(Live(each));
    for (const auto& each : stored.AvaiableContracts.value_or(std::vector<DbCharacterContract>()))
        _player->_availableContracts.Add(Live(each));
    const auto& offered = _player->_availableContracts.All();
    ServerRefreshContracts(offered.empty() ? TierType::I : offered.back().tier);
}

void PlayerContracts::ServerSave(CharacterSave& save) const {
    DbCharacterContracts stored{Stored(_player->_availableContracts.All()), Stored(_player->_contracts.All())};
    stored.LastNormalContractRefresh = _player->_lastContractRefresh;
    stored.AvailableNormalContractPoints = _player->_availableContractPoints;
    stored.PointsTimeReserve = UtcTicks::Now() - _timeForPointsCheck;
    stored.PointsOfflineTimeReserve = _pointsOfflineTimeReserve;
    save.Row.ContractsData = Json::Write(stored);
}

void PlayerContracts::AddPoints(int64_t hours) {
    // Summed in 64 bits and capped before the cast to a byte: 250 points and 3 hours with VIP make
    // 256, stored as 255.
    const int64_t points = _player->_availableContractPoints + hours * (_player->IsVipActive() ? 2 : 1);
    _player->_availableContractPoints = static_cast<uint8_t>(std::min<int64_t>(points, 255));
}

void PlayerContracts::ServerCheckContractPoints() {
    const int64_t passed = UtcTicks::Now() - _timeForPointsCheck, hours = passed / Hour % 24;
    if (hours < 3) return;
    AddPoints(hours);
    // Moves on by the credited hours alone, so the rest still counts: after 3 hours 20 minutes, 20
    // minutes stay.
    _timeForPointsCheck += hours * Hour;
}

void PlayerContracts::ServerRefreshContracts(TierType tier) {
    const int64_t now = UtcTicks::Now();
    // A last refresh of 0 means that the next one need not wait.
    if (_player->_lastContractRefresh > 0 && now < _player->_lastContractRefresh + Hour) return;
    _player->_availableContracts.Clear();
    for (int i = 0; i < GameConstants::AvailableContracts; ++i) _player->_availableContracts.Add(Roll(tier));
    _player->_lastContractRefresh = now;
}

void PlayerContracts::ServerKilled(const Monster& monster) {
    for (int i = 0; i < static_cast<int>(_player->_contracts.size()); ++i) {
        GameContract contract = _player->_contracts[static_cast<std::size_t>(i)];
        const float more = contract.ProgressFor(monster.CurrentLevel()) * (_player->IsPvpStatusOn() ? 1.1f : 1);
        // Finished contracts and kills that do not count are left alone. With PvP on, a kill worth
        // 1 adds 1.1.
        if (contract.IsCompleted() || more <= 0) continue;
        contract.progress += more;
        _player->_contracts.Set(i, contract);
    }
}

// ---- What the owner asks for.

void Player::CmdCheckContractPoints(FromOwner) { Get<PlayerContracts>()->ServerCheckContractPoints(); }

void Player::CmdRefreshContracts(FromOwner, TierType tier) {
    if (!PlayerContracts::IsOffered(tier, CurrentLevel())) return;
    const int64_t rest = _lastContractRefresh + Hour - UtcTicks::Now();
    // The refusal does not return: the refresh below tests the same hour itself and does nothing,
    // and the points are still checked.
    if (rest > 0) Get<PlayerChat>()->TargetMsgRefusal("New contracts come in " + UtcTicks::Clock(rest));
    Get<PlayerContracts>()->ServerRefreshContracts(tier);
    Get<PlayerContracts>()->ServerCheckContractPoints();
}

void Player::CmdSelectNormalContract(FromOwner, uint8_t index) {
    if (_contracts.size() >= GameConstants::MaxContracts || _availableContractPoints < 1 ||
        index >= _availableContracts.size()) {
        return;
    }
    GameContract contract = _availableContracts[index];
    // A taken offer stays in the list, marked as selected, so it cannot be taken twice. This is
    // tested before a point is spent.
    if (std::exchange(contract.selected, true)) return;
    _availableContractPoints -= 1;
    _lastContractRefresh = 0;
    _contracts.Add(contract);
    _availableContracts.Set(index, contract);
}

void Player::CmdResignNormalContact(FromOwner, uint8_t index) { _contracts.RemoveAt(index); }

void Player::CmdCompleteContract(FromOwner, uint8_t index) {
    if (index >= _contracts.size() || !_contracts[index].IsCompleted()) return;
    if (_contracts[index].contractRewardType != ContractRewardType::Coins && !ServerHasRoom(*this)) return;
    const int64_t experience = _contracts[index].GetXpReward();
    const GameItem reward = _contracts[index].GenerateReward(experience);
    // The contract is removed only after the reward is handed over. If the item cannot be added,
    // the contract stays completed and can be claimed again.
    if (reward.IsCoins()) ServerAddCoins(reward.amountOrDurability);
    else if (!ServerAddItemToInventory(reward, 1)) return;
    if (reward.IsEquipmentItem()) DropStatistics::Count(DropStatistics::Contract, reward.rarity);
    _experience->Add(experience, false);
    _contracts.RemoveAt(index);
    TargetRpcAddedItemToInventoryInfo(reward.FullName());
}
