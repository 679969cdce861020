#pragma once
#include "engine/base/Codec.h"
#include "engine/base/Log.h"
#include <boost/core/demangle.hpp>
#include <unordered_map>

// The parts of which a reliable payload consists. Seen: news of all objects that the client sees. Steps: from a client,
// the last inputs of its character; what it asks for behind them was asked where they had led.
enum class Record : uint8_t { Appear, Gone, News, Rest, Message, Seen, Steps };

// Typed messages that belong to no object. Each type is a described record; on the wire it is named by a hash of 16
// bits of the type's name. They are reliable and keep their order.
template <class T> uint16_t MessageKey() {
    static const uint16_t key = [] {
        uint32_t hash = 2166136261u;
        for (const char c : boost::core::demangle(typeid(T).name()))
            hash = (hash ^ static_cast<uint8_t>(c)) * 16777619u;
        return static_cast<uint16_t>(hash ^ hash >> 16);
    }();
    return key;
}

template <class T> std::vector<uint8_t> MessageBytes(const T& message) {
    std::vector<uint8_t> body, all;
    Writer to(body), framed(all);
    Encode(to, message);
    framed.Raw(MessageKey<T>());
    framed.Packed(body.size());
    framed.Raw(Bytes(body));
    return all;
}

// The handlers of such messages. `From` is what a handler gets besides the message: the connection on the server,
// nothing on a client.
template <class... From> class MessageHandlers {
public:
    template <class T> void Register(std::function<void(From..., const T&)> handler, bool requireAuthentication) {
        const bool fresh =
            _handlers
                .try_emplace(MessageKey<T>(), Handler{requireAuthentication,
                                                  [handler](From... from, Reader& body) {
                                                      const T message = Decode<T>(body);
                                                      if (body.Good()) handler(from..., message);
                                                  }})
                .second;
        if (!fresh)
            throw std::logic_error("two handlers for one message, or two messages with one key: " +
                                   boost::core::demangle(typeid(T).name()));
    }
    bool NeedsAuthentication(uint16_t key) const {
        const auto found = _handlers.find(key);
        return found == _handlers.end() || found->second.requireAuthentication;
    }
    void Run(uint16_t key, Bytes body, From... from) const {  // a message of unknown type is skipped
        const auto found = _handlers.find(key);
        Reader reader(body);
        if (found != _handlers.end()) Guarded("message", [&] { found->second.run(from..., reader); });
    }

private:
    struct Handler {
        bool requireAuthentication;
        std::function<void(From..., Reader&)> run;
    };
    std::unordered_map<uint16_t, Handler> _handlers;
};
