#include "crowd/habits/Mind.h"
#include "social/chat/PlayerChat.h"

// Walks about and talks: to those near by, and seldom to everybody. 4,000 of them say 20 lines a
// second to the whole world.
class Chat : public Mind {
public:
    explicit Chat(const MindSetting& setting) : Mind(setting) {}

private:
    void Think(Player& player) override {
        if (!std::exchange(_listens, true))
            player.GetWorld().Of<ChatUIController>().OnMessage.Listen(&_ears, [this](const ChatMessage& line) {
                if (line.chatType == ChatType::Global) ++_deeds.heard;
            });
        WalkAbout(player);
        const float wish = Random::Value();
        if (wish < 0.0043f) {
            player.Get<PlayerChat>()->CmdMsgGlobal("Who sells boots of the moor? I have coins, and cold feet.");
            ++_deeds.said;
        } else if (wish < 0.08f) {
            player.Get<PlayerChat>()->CmdMsgLocal("A fine evening for a walk, is it not?");
        }
    }
    Tracked _ears;
    bool _listens = false;
};
HABIT(Chat)
