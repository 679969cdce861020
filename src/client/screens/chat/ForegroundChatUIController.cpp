/*
 * Shows the latest chat messages over the game for a limited time, and holds the quick input line.
 * Messages enter through AddMessage and leave when there are too many, when Update finds them too
 * old or when the player goes. OpenInput, SendMessage and CloseInput control the input line.
 */
#include "client/screens/chat/ForegroundChatUIController.h"

#include "client/screens/Screens.h"
#include "client/screens/chat/ChatPanel.h"
#include "player/Player.h"
#include "social/chat/PlayerChat.h"
#include "view/Options.h"

ForegroundChatUIController::ForegroundChatUIController(Screens& all) : BaseUIController(all) {
    GetWorld().Of<ChatUIController>().OnMessage.Listen(this, [this](const ChatMessage& message) {
        if (!message.onlyChatPanel) AddMessage(message);
    });
    Options::MessageOpacity.Listen(this, [this] { Changed(); });
}

void ForegroundChatUIController::Prepare() {
    auto& window = All().Get<ChatPanel>();
    connect(&window, &Screen::openChanged, this, [this, &window] {
        reading = window.IsOpen();
        emit changed();
    });
}

void ForegroundChatUIController::AddMessage(const ChatMessage& message) {
    // A negative option would become a huge number as size_t, so it counts as 0, which shows no
    // messages.
    const auto most = static_cast<std::size_t>(std::max(Options::MessagesNumber.Get(), 0));
    if (most == 0) return;
    while (_shown.size() >= most) _shown.pop_front();
    _shown.push_back({ChatLine(message), message.addTime});
    Changed();
}

void ForegroundChatUIController::Update(float) {
    const auto old = std::chrono::system_clock::now() - std::chrono::seconds(Options::MessagesTime.Get());
    // The oldest line is in front, so the loop stops at the first one that is young enough. Age
    // counts from the message's own time, not from its arrival here.
    while (!_shown.empty() && _shown.front().since < old) {
        _shown.pop_front();
        Changed();
    }
}

void ForegroundChatUIController::Draw() {
    opacity = static_cast<double>(Options::MessageOpacity.Get());
    std::vector<Row> rows;
    for (const Shown& each : _shown) rows.push_back(each.row);
    lines.Show(std::move(rows));
}

void ForegroundChatUIController::PlayerGone() {
    _shown.clear();
    CloseInput();
    BaseUIController::PlayerGone();
}

// The layout focuses the input line after it has become visible.
void ForegroundChatUIController::OpenInput(const QString& begin) {
    if (!Own() || All().Get<ChatPanel>().IsOpen()) return;
    first = begin;
    inputIsActive = true;
    emit changed();
    // The counter changes even if the input line is already open, so each call is seen as a new
    // wish for the focus.
    ++wanted;
    emit changed();
}

void ForegroundChatUIController::Answer(const QString& sender) { OpenInput("/w " + sender + " "); }

void ForegroundChatUIController::CloseInput() {
    if (std::exchange(inputIsActive, false)) emit changed();
}

// An empty text is not submitted and just closes the input line.
void ForegroundChatUIController::SendMessage(const QString& text) {
    const std::string typed = text.toStdString();
    const Player* player = Own();
    // The text was refused: it stays in the input line to be corrected.
    if (player && !typed.empty() && player->Get<PlayerChat>()->OnSubmit(typed, ChatType::Local) == typed) return;
    CloseInput();
}

void ForegroundChatUIController::Show() {
    CloseInput();
    All().Get<ChatPanel>().Show();
}
