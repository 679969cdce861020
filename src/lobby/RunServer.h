#pragma once
#include <filesystem>
#include <functional>

// The headless program: a server by "settings.json", until SIGTERM, Ctrl-C or an administrator ends it. The process's
// exit code. `onFrame` hears how long each frame took, in seconds: for measures.
// `aids` is a file of TestAids; "": none.
int RunServer(const std::function<void(double seconds)>& onFrame = {}, const std::filesystem::path& aids = {});
