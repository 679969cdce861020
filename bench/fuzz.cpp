// Nonsense for decoders of foreign bytes, under sanitizers, for 45 seconds; see tools/fuzz/run. --full: 100 million
// inputs, on all cores.
#include <cstdio>
#include <string>
#include <thread>

int main(int count, char** words) {
    const bool full = count > 1 && std::string(words[1]) == "--full";
    constexpr long Target = 100'000'000;
    const std::string jobs = std::to_string(std::thread::hardware_concurrency()),
                      each = std::to_string(Target / std::thread::hardware_concurrency() + 1);
    // Inputs are chosen in the plain way: the cleverer one takes a third of the time. Leaks are looked for at the end
    // alone: memory that lasts from one input to the next would stop everything for a look after each.
    const std::string command =
        SOURCE_DIR "/tools/fuzz/run " + std::string(full ? "0" : "45") + " -entropic=0 -detect_leaks=0" +
        (full ? " -jobs=" + jobs + " -workers=" + jobs + " -runs=" + each : "") + " 2>&1";
    FILE* output = popen(command.c_str(), "r");
    if (!output) return 1;
    long inputs = 0;
    std::string last;
    for (char line[4096]; std::fgets(line, sizeof line, output);) {
        if (long some = 0; std::sscanf(line, "stat::number_of_executed_units: %ld", &some)) inputs += some;
        if (std::string(line).find("SUMMARY") != std::string::npos) last = line;
    }
    const bool clean = pclose(output) == 0 && inputs > 0;
    std::printf("%s%ld inputs, %s (target: nothing in 100 million)\n", last.c_str(), inputs,
        clean ? "nothing found" : "something found or not built");
    return clean && (!full || inputs >= Target) ? 0 : 1;
}
