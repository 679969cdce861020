/*
 * Colours the lines of signposts by the local player's level. Awake waits for a player, Follow
 * listens to that player's level, and Paint goes over all posts again at each change.
 */
#include "world/maps/Signposts.h"
#include "player/Player.h"
#include "view/WorldView.h"
#include <sstream>

static constexpr Color Gold{0.98f, 0.86f, 0.58f, 1}, Red{1, 0.62f, 0.55f, 1};

// The lowest level that a line names, or 0.
static int LevelOn(const std::string& words) {
    // "← Willow Bank, level 3-4" gives 3, as atoi stops at the hyphen. A line without a level
    // gives 0 and stays gold.
    constexpr std::string_view Word = ", level ";
    const auto at = words.find(Word);
    return at == words.npos ? 0 : std::atoi(words.c_str() + at + Word.size());
}

void Signposts::Awake() {
    GetWorld().Of<ClientLocalPlayer>().OnChange.Listen(this, [this](Player* player) { Follow(player); });
}

void Signposts::Add(const std::shared_ptr<Being>& post, const std::string& text) {
    std::istringstream lines(text);
    // New lines start gold and get their proper colour at the next Paint.
    for (std::string words; std::getline(lines, words);) post->lines.push_back({words, Gold});
    _posts.push_back(post);
}

void Signposts::Follow(Player* player) {
    if (!player) return;
    player->GetEntityLevel()->Level.OnChange.Listen(this, [this](int, int now, bool) { Paint(now); });
    Paint(player->CurrentLevel());
}

void Signposts::Paint(int level) const {
    for (const auto& post : _posts)
        for (SignLine& line : post->lines) line.color = LevelOn(line.words) > level ? Red : Gold;
}
