/*
 * Holds the logged-in clients in two maps, entries by client and clients by account, which Add and
 * Remove change together. Being std::map nodes, entries do not move: a pointer from Find stays
 * good until that client is removed.
 */
#include "lobby/Lobby.h"
#include <algorithm>

LobbyModel* Lobby::Find(uint32_t client) {
    const auto found = _entries.find(client);
    return found == _entries.end() ? nullptr : &found->second;
}

// The account must not belong to another client, whose Remove would later erase this one's index;
// the log-in asks ClientOf first.
LobbyModel& Lobby::Add(uint32_t client, DbAccount account, std::string loginToken) {
    Remove(client);
    _accounts[account.Id] = client;
    LobbyModel& entry = _entries[client];
    entry.Account = std::move(account);
    entry.LoginToken = std::move(loginToken);
    return entry;
}

void Lobby::Remove(uint32_t client) {
    const auto found = _entries.find(client);
    if (found == _entries.end()) return;
    _accounts.erase(found->second.Account.Id);
    _entries.erase(found);
}

std::optional<uint32_t> Lobby::ClientOf(int accountId) const {
    const auto found = _accounts.find(accountId);
    return found == _accounts.end() ? std::nullopt : std::optional(found->second);
}

std::vector<uint32_t> Lobby::Clients() const {
    std::vector<uint32_t> all;
    for (const auto& [client, entry] : _entries) all.push_back(client);
    return all;
}

std::size_t Lobby::Characters() const {
    return static_cast<std::size_t>(
        std::ranges::count_if(_entries, [](const auto& each) { return each.second.Player(); }));
}
