#pragma once
#include "engine/base/Random.h"
#include "engine/net/LinkAround.h"
#include <limits>

// A link whose owner also writes wishes to walk by hand: none of them may move anybody.
class Forger : public LinkAround {
public:
    using LinkAround::LinkAround;
    bool Send(Delivery delivery, Bytes bytes) override {
        if (delivery == Delivery::Unreliable && bytes.size() >= 8)
            for (int i = 0; i < 5; ++i) _link->Send(delivery, Forged(bytes));
        return _link->Send(delivery, bytes);
    }

private:
    // What an honest payload begins with is the last tick heard and the number of the newest wish.
    static std::vector<uint8_t> Forged(Bytes honest) {
        constexpr float Infinite = std::numeric_limits<float>::infinity(),
                        NoNumber = std::numeric_limits<float>::quiet_NaN();
        std::vector<uint8_t> bytes(honest.begin(), honest.begin() + 4);
        Writer to(bytes);
        uint32_t tick;
        std::memcpy(&tick, &honest[4], sizeof tick);
        const int kind = Random::Range(0, 4);
        const bool now = kind > 1;
        to.Raw(now ? tick : kind ? tick - 100 : tick + 1'000'000);
        const auto many = static_cast<uint8_t>(Random::Range(1, 256));
        to.Raw(many);
        for (int i = 0; i < many; ++i) {
            to.Raw(!now ? 1000.0f : kind == 2 ? NoNumber : Infinite);
            to.Raw(now ? -Infinite : 1.0f);
        }
        if (Random::Range(0, 3) == 0)
            bytes.resize(static_cast<std::size_t>(Random::Range(4, static_cast<int>(bytes.size()))));
        return bytes;
    }
};
