// 200 lives of a server whose characters trade, drop, store, sell and buy while it is killed at random moments. Nothing may be
// doubled, only what lay on the ground lost, nothing undone that was told to be written, and the next start ready in 3 s.
#include "support/CrashGame.h"

int main() {
    CrashGame game(std::random_device{}());
    int wrong = 0;
    for (int life = 0; life < 200; ++life) {
        const std::string found = game.LiveAndDie(400);
        if (!found.empty()) ++wrong, fmt::print("life {}: {}\n", life, found);
    }
    fmt::print("crash: {} of 200 lives left something wrong, target 0; {} saves, {} items lost from the ground; slowest start {:.1f} s, target 3\n", wrong,
               game.Saves(), game.Lost(), game.slowestStart);
    return wrong || game.slowestStart > 3;
}
