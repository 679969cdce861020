#pragma once
#include <boost/describe.hpp>
#include <cstdint>
#include <string>

// The sale data of one market listing.
struct GameMarketInfo {
    int32_t dbId = 0;   // id of its database row; 0 while there is none
    std::string owner;  // the seller's character
    int32_t price = 0, amount = 0;
    friend bool operator==(const GameMarketInfo&, const GameMarketInfo&) = default;
};
BOOST_DESCRIBE_STRUCT(GameMarketInfo, (), (dbId, owner, price, amount))
