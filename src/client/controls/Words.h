// Texts for the layouts. A Label shows plain text; where a layout asks for markup (textFormat: Text.StyledText), the
// text must come from Markup(), and what people typed passes through Plain() first.
#pragma once
#include <QString>
#include <string_view>

inline QString Text(std::string_view text) {
    return QString::fromUtf8(text.data(), static_cast<qsizetype>(text.size()));
}
QString Grouped(int64_t number);  // 1,234,567
// Removes characters with which a typed text could hide or reverse the text around it.
QString Plain(QString typed);
QString Harmless(const QString& typed);  // the same for labels that show plain text
// Turns the game's own tags (<b>, <i>, <u>, <color=...>, <mark=...>, <noparse>) into markup for a layout. Every other
// "<" is shown as a character.
QString Markup(std::string_view text);
