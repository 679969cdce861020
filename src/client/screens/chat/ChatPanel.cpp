#include "client/screens/chat/ChatPanel.h"

#include "client/controls/Words.h"
#include "player/Player.h"
#include "social/chat/PlayerChat.h"
#include "view/GameMessageUIController.h"

namespace {
constexpr std::size_t KeepHistory = 1000;
}

ChatPanel::ChatPanel(Screens& all) : UIComponentBehaviour(all) {
    GetWorld().Of<ChatUIController>().OnMessage.Listen(
        this, [this](const ChatMessage& message) { AddMessage(message); });
    Begin();
}

void ChatPanel::Begin() {
    for (auto& lines : _lines) lines.clear();
    text.clear();
    for (const char* hint : {"Or click on a message to reply", "Use /w NAME to whisper", "Use /p for party chat",
             "Use /g for guild chat"}) {
        AddMessage({ChatType::System, "", "(System)", hint, true});
    }
}

// The next character may belong to another account, which must not read this one's whispers.
void ChatPanel::PlayerGone() {
    UIComponentBehaviour::PlayerGone();
    Begin();
    Changed();
}

// The global tab also shows the lines of all other channels, except the game's own notices.
void ChatPanel::AddMessage(const ChatMessage& message) {
    const Row line = ChatLine(message);
    const auto add = [&](ChatType type) {
        auto& lines = _lines.at(static_cast<std::size_t>(type));
        lines.push_front(line);
        // Old lines are cut off a tenth at a time: cutting one with each new line would make the list draw all rows
        // again.
        if (lines.size() > KeepHistory * 11 / 10) lines.resize(KeepHistory);
        if (static_cast<int>(type) == _tab) Changed();
    };
    add(message.chatType);
    // An answer of the game, such as "Bob is not online.", stands on a tab that is seldom open.
    if (IsOpen() && !message.onlyChatPanel && message.chatType == ChatType::System &&
        static_cast<ChatType>(_tab) != ChatType::System) {
        GameMessageUIController::ShowMessage(message.message);
    }
    if (message.chatType != ChatType::Global && message.chatType != ChatType::System) add(ChatType::Global);
}

void ChatPanel::SetTab(int tab) {
    if (tab >= 0 && tab < static_cast<int>(_lines.size())) {
        _tab = tab;
        Changed();
    }
}

void ChatPanel::Draw() {
    const auto& lines = _lines[static_cast<std::size_t>(_tab)];
    rows.Show({lines.begin(), lines.end()});
}

void ChatPanel::SendAction() {
    if (const Player* player = Own())
        text = Text(player->Get<PlayerChat>()->OnSubmit(text.toStdString(), static_cast<ChatType>(_tab)));
    emit changed();
}

void ChatPanel::OnSenderClick(int id) {
    const auto& lines = _lines[static_cast<std::size_t>(_tab)];
    const auto line = std::ranges::find(lines, id, &Row::id);
    if (line == lines.end() || line->note.isEmpty()) return;
    text = "/w " + line->note + " ";
    emit changed();
}
