#pragma once
#include "model/GameItem.h"

// The sale data of one market listing.
struct GameMarketInfo {
    int32_t dbId = 0;   // id of its database row; 0 while there is none
    std::string owner;  // the seller's character
    int32_t price = 0, amount = 0;
    friend bool operator==(const GameMarketInfo&, const GameMarketInfo&) = default;
};
BOOST_DESCRIBE_STRUCT(GameMarketInfo, (), (dbId, owner, price, amount))

struct GameMarketOffer {
    GameItem item;  // for a stack, with the amount that was listed first
    GameMarketInfo marketInfo;
    friend bool operator==(const GameMarketOffer&, const GameMarketOffer&) = default;
};
BOOST_DESCRIBE_STRUCT(GameMarketOffer, (), (item, marketInfo))
