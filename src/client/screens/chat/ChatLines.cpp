/*
 * Builds the row for one chat message: sender and label in bold, then the text, with the time and
 * a colour for the channel. ChatPanel and ForegroundChatUIController both use it.
 */
#include "client/screens/chat/ChatLines.h"

#include "client/controls/Words.h"
#include <QDateTime>

namespace {
QColor GetChatColor(ChatType type) {
    switch (type) {
    case ChatType::Global: return "#f2cd7a";
    case ChatType::Private: return "#d8a6ff";
    case ChatType::Party: return "#8ac1ff";
    case ChatType::Guild: return "#83e08e";
    case ChatType::System: return "#bccdd9";
    // Channels without a colour of their own, such as ChatType::Local, get this one.
    default: return "#f6ecd8";
    }
}
// Encloses typed text in Unicode isolates: a name in a right-to-left script must not reverse the rest of the line.
QString Apart(const std::string& typed) { return QChar(0x2068) + Plain(Text(typed)) + QChar(0x2069); }
}

Row ChatLine(const ChatMessage& message) {
    // One counter serves all callers, so no two calls share an id and ChatPanel can find a clicked
    // line by it.
    static int next = 0;
    // Without a sender the space before the label is left out too: a hint starts with "(System):".
    const QString who = message.sender.empty() ? "" : Apart(message.sender);
    const QString label = Text(message.identifier);
    return {
        .id = ++next,
        .text = "<b>" + who + (who.isEmpty() || label.isEmpty() ? "" : " ") + label + ":</b> " + Apart(message.message),
        .note = Text(message.sender),
        .value = QDateTime::fromSecsSinceEpoch(std::chrono::system_clock::to_time_t(message.addTime)).toString("HH:mm"),
        .color = GetChatColor(message.chatType),
        .checked = message.chatType == ChatType::Private,
        .enabled = !message.sender.empty(),
    };
}
