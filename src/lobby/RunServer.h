#pragma once
#include <filesystem>
#include <functional>

// Runs the headless server, set up by "settings.json", until SIGTERM, Ctrl-C or an administrator ends it, and returns
// the process's exit code. Benchmarks pass `onFrame` to hear how many seconds each frame took. `aids` names a file of
// TestAids; tests use it.
int RunServer(const std::function<void(double seconds)>& onFrame = {}, const std::filesystem::path& aids = {});
