#include "engine/base/StackTrace.h"
#include <boost/stacktrace.hpp>
#include <dlfcn.h>
#include <fmt/format.h>
#include <span>

namespace {
constexpr std::size_t MostFrames = 24;
using Frames = std::array<boost::stacktrace::frame::native_frame_ptr_t, MostFrames>;
thread_local Frames thrownFrom;
thread_local const void* thrown = nullptr;

std::string Text(const Frames& frames) {
    std::string text;
    for (const auto address : frames) {
        if (!address) break;
        std::string name = boost::stacktrace::frame(address).name();
        if (name.empty()) {  // a function without a public name: its offset in the program, for addr2line
            Dl_info program;
            if (dladdr(address, &program))
                name = fmt::format("+{:#x}",
                    reinterpret_cast<std::uintptr_t>(address) - reinterpret_cast<std::uintptr_t>(program.dli_fbase));
        }
        name.resize(std::min(name.find('('), name.size()));
        text += (text.empty() ? "" : "\n") + name;
    }
    return text;
}
}

std::string StackTrace::Here() {
    Frames frames{};
    boost::stacktrace::safe_dump_to(2, frames.data(), sizeof frames);
    return Text(frames);
}
std::string StackTrace::Of(const std::exception& error) {
    return dynamic_cast<const void*>(&error) == thrown ? Text(thrownFrom) : "";
}

// Whoever catches an error no longer knows where it was thrown. So this replaces the compiler's function that throws,
// and notes the stack first.
extern "C" void __cxa_throw(void* error, std::type_info* type, void (*end)(void*)) {
    thrown = error;
    thrownFrom = {};
    boost::stacktrace::safe_dump_to(1, thrownFrom.data(), sizeof thrownFrom);
    static const auto next =
        reinterpret_cast<void (*)(void*, std::type_info*, void (*)(void*))>(dlsym(RTLD_NEXT, "__cxa_throw"));
    next(error, type, end);
    __builtin_unreachable();
}
