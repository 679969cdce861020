#pragma once
#include "engine/base/Log.h"
#include "engine/objects/SingletonBehaviour.h"

// Keeps the server's errors, and what operators want to look up later, in the database.
class ServerLogHandler : public SingletonBehaviour<ServerLogHandler> {
public:
    void AwakeSingleton() override;

    void Write(std::string type, std::string log);
    void LogPremiumShopPurchase(std::string text) { Write("PremiumShopLog", std::move(text)); }
    void LogGems(std::string text) { Write("GemsLog", std::move(text)); }
    void LogEnchanting(std::string text) { Write("EnchantingLog", std::move(text)); }
    void LogTrading(std::string text) { Write("LogTrading", std::move(text)); }
    void LogCreateGuild(std::string text) { Write("LogCreateGuild", std::move(text)); }

private:
    std::shared_ptr<void> _subscription;
};
