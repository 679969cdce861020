#pragma once
#include "engine/base/Codec.h"
#include <array>
#include <utility>

// A remote call is a method whose first parameter says who makes it and where its body runs:
//
//   class PlayerSkills : public NetworkBehaviour {
//   public:
//       void CmdUseSkill(FromOwner, uint8_t slot);             // body, on the server; only the owner's client may call
//       void TargetRpcSetSummon(ToOwner, int objectId);        // body, on the owner's client
//       CALLS(PlayerSkills, NetworkBehaviour, CmdUseSkill, TargetRpcSetSummon)
//   };
//   skills.CmdUseSkill(slot);                                  // crosses the network
//   skills.TargetRpcSetSummon(To{connection}, id);             // to another client than the owner's
//
// Only the body has that first parameter; whoever makes the call leaves it out (or passes `To`). All calls are reliable
// and keep their order.
class Connection;
class NetworkBehaviour;

// The body runs on the server. Only the client that owns the object may call.
struct FromOwner {
    Connection* from;
};
// The body runs on the server. Any client that sees the object may call.
struct FromAnyone {
    Connection* from;
};
struct ToOwner {};  // the body runs on one client: the object's owner, if no other is named
struct ToAll {};    // the body runs on each client that sees the object
struct To {
    Connection* connection;
};

enum class Way : uint8_t { FromOwner, FromAnyone, ToOwner, ToAll };
template <class T>
constexpr Way WayOf =
    std::is_same_v<T, FromOwner>    ? Way::FromOwner
    : std::is_same_v<T, FromAnyone> ? Way::FromAnyone
    : std::is_same_v<T, ToOwner>    ? Way::ToOwner
                                    : Way::ToAll;

struct RemoteCall {
    Way way;
    // Reads the parameters and runs the body. False: the bytes were wrong and nothing ran.
    bool (*run)(NetworkBehaviour& object, Connection* from, Reader& values);
};

void SendCall(NetworkBehaviour& object, Way way, int number, Connection* to, Bytes values);

template <auto Method> struct CallBody;
template <class Class, class From, class... Parameters, void (Class::*Method)(From, Parameters...)>
struct CallBody<Method> {
    static void Send(Class& object, int number, Connection* to, const std::remove_cvref_t<Parameters>&... parameters) {
        std::vector<uint8_t> bytes;
        [[maybe_unused]] Writer writer(bytes);
        (Encode(writer, parameters), ...);
        SendCall(object, WayOf<From>, number, to, bytes);
    }
    struct Run {  // C++ evaluates arguments in braces in their order, so the parameters are read in that order
        Run(Class& object, Connection* from, Reader& values, std::remove_cvref_t<Parameters>&&... parameters)
            : good(values.Good()) {
            if (!good) return;
            if constexpr (requires { From{from}; }) (object.*Method)(From{from}, std::move(parameters)...);
            else (object.*Method)(From{}, std::move(parameters)...);
        }
        bool good;
    };
    static constexpr RemoteCall Entry{
        WayOf<From>, [](NetworkBehaviour& object, Connection* from, Reader& values) {
            Class& called = static_cast<Class&>(object);
            return Run{called, from, values, Decode<std::remove_cvref_t<Parameters>>(values)...}.good;
        }};
};

template <std::size_t Base, std::size_t Own>
constexpr std::array<RemoteCall, Base + Own> Join(
    const std::array<RemoteCall, Base>& base, const std::array<RemoteCall, Own>& own) {
    std::array<RemoteCall, Base + Own> all{};
    for (std::size_t i = 0; i < Base + Own; ++i) all[i] = i < Base ? base[i] : own[i - Base];
    return all;
}

#define CALLS_REPEAT(...) CALLS_64(CALLS_64(CALLS_64(CALLS_64(__VA_ARGS__))))  // enough for 256 names
#define CALLS_64(...) CALLS_16(CALLS_16(CALLS_16(CALLS_16(__VA_ARGS__))))
#define CALLS_16(...) CALLS_4(CALLS_4(CALLS_4(CALLS_4(__VA_ARGS__))))
#define CALLS_4(...) CALLS_1(CALLS_1(CALLS_1(CALLS_1(__VA_ARGS__))))
#define CALLS_1(...) __VA_ARGS__
#define CALLS_NONE
#define CALLS_EACH(what, Class, name, ...) \
    what(Class, name) __VA_OPT__(CALLS_NEXT CALLS_NONE()(what, Class, __VA_ARGS__))
#define CALLS_NEXT() CALLS_EACH
#define CALLS_STUB(Class, name)                                             \
    using name##Body = CallBody<&Class::name>;                              \
    template <class... Given> void name(To to, const Given&... given) {     \
        name##Body::Send(*this, CallNumber::name, to.connection, given...); \
    }                                                                       \
    template <class... Given> void name(const Given&... given) {            \
        name##Body::Send(*this, CallNumber::name, nullptr, given...);       \
    }
#define CALLS_ENTRY(Class, name) name##Body::Entry,

// Lists a component's calls. Their numbers follow from this order and continue those of the base class.
#define CALLS(Class, Base, ...)                                                                                \
    struct CallNumber {                                                                                        \
        enum : int { Before = Base::CallNumber::End - 1, __VA_ARGS__, End };                                   \
    };                                                                                                         \
    CALLS_REPEAT(CALLS_EACH(CALLS_STUB, Class, __VA_ARGS__))                                                   \
    static constexpr auto CallTable() {                                                                        \
        return Join(Base::CallTable(), std::array{CALLS_REPEAT(CALLS_EACH(CALLS_ENTRY, Class, __VA_ARGS__))}); \
    }                                                                                                          \
    std::span<const RemoteCall> Calls() const override {                                                       \
        static constexpr auto all = CallTable();                                                               \
        return all;                                                                                            \
    }
