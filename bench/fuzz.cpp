// Nonsense for every decoder of foreign bytes, under sanitizers; see tools/fuzz/run. The whole 100 million inputs take hours (--full).
#include <cstdio>
#include <string>

int main(int count, char** words) {
    const bool full = count > 1 && std::string(words[1]) == "--full";
    const std::string command = SOURCE_DIR "/tools/fuzz/run " + std::string(full ? "0" : "45") + " -runs=100000000 2>&1";
    FILE* output = popen(command.c_str(), "r");
    if (!output) return 1;
    long inputs = 0;
    std::string last;
    for (char line[4096]; std::fgets(line, sizeof line, output);) {
        std::sscanf(line, "stat::number_of_executed_units: %ld", &inputs);
        if (std::string(line).find("SUMMARY") != std::string::npos) last = line;
    }
    const bool clean = pclose(output) == 0 && inputs > 0;
    std::printf("%s%ld inputs, %s (target: nothing in 100 million)\n", last.c_str(), inputs, clean ? "nothing found" : "something found or not built");
    return clean && (!full || inputs >= 100'000'000) ? 0 : 1;
}
