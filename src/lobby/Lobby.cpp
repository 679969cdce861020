#include "lobby/Lobby.h"
#include <algorithm>

LobbyModel* Lobby::Find(uint32_t client) {
    const auto found = entries_.find(client);
    return found == entries_.end() ? nullptr : &found->second;
}

LobbyModel& Lobby::Add(uint32_t client, DbAccount account, std::string loginToken) {
    Remove(client);
    accounts_[account.Id] = client;
    LobbyModel& entry = entries_[client];
    entry.Account = std::move(account);
    entry.LoginToken = std::move(loginToken);
    return entry;
}

void Lobby::Remove(uint32_t client) {
    const auto found = entries_.find(client);
    if (found == entries_.end()) return;
    accounts_.erase(found->second.Account.Id);
    entries_.erase(found);
}

std::vector<uint32_t> Lobby::Clients() const {
    std::vector<uint32_t> all;
    for (const auto& [client, entry] : entries_) all.push_back(client);
    return all;
}

std::size_t Lobby::Characters() const {
    return static_cast<std::size_t>(std::ranges::count_if(entries_, [](const auto& each) { return each.second.Player(); }));
}
