#include "world/maps/Signposts.h"
#include "player/Player.h"
#include "view/WorldView.h"

void Signposts::Awake() {
    GetWorld().Of<ClientLocalPlayer>().OnChange.Listen(this, [this](Player* player) { Follow(player); });
}

void Signposts::Add(const std::shared_ptr<Being>& post) {
    constexpr std::string_view Word = ", level ";
    const auto at = post->name.find(Word);
    _posts.emplace_back(post, at == post->name.npos ? 0 : std::atoi(post->name.c_str() + at + Word.size()));
    Paint(0);
}

void Signposts::Follow(Player* player) {
    if (!player) return;
    player->GetEntityLevel()->Level.OnChange.Listen(this, [this](int, int now, bool) { Paint(now); });
    Paint(player->CurrentLevel());
}

void Signposts::Paint(int level) const {
    constexpr Color Gold{0.98f, 0.86f, 0.58f, 1}, Red{1, 0.62f, 0.55f, 1};
    for (const auto& [post, needed] : _posts) post->color = level > 0 && needed > level ? Red : Gold;
}
