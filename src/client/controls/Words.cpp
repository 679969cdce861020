#include "client/controls/Words.h"

#include "foundation/CustomColor.h"
#include <QLocale>
#include <QRegularExpression>

QString Harmless(const QString& typed) {
    QString out;
    int marks = 0;  // accents on the current letter: more than two would cover the lines above and below
    for (const QChar c : typed) {
        const QChar::Category kind = c.category();
        marks = c.isMark() ? marks + 1 : 0;
        if (kind == QChar::Separator_Line || kind == QChar::Separator_Paragraph) out += ' ';
        else if (kind != QChar::Other_Control && kind != QChar::Other_Format && marks <= 2) out += c;
    }
    return out;
}
QString Grouped(int64_t number) { return QLocale(QLocale::English).toString(static_cast<qlonglong>(number)); }
QString Plain(QString typed) { return Harmless(typed).toHtmlEscaped(); }

// The game's texts name colours that are hard to read on the dark windows: replaces them by the similar ones of
// Theme.qml.
static QString Readable(const QString& color) {
    using namespace CustomColor;
    static const auto hex = [](Color from) { return "#" + Text(ToHexString(from)).toLower(); };
    static const std::map<QString, QString> tones{
        {"green", "#83e08e"},
        {"red", "#ffa793"},
        {"grey", "#bccdd9"},
        {"#808080", "#bccdd9"},
        {"yellow", "#f2cd7a"},
        {"orange", "#f2cd7a"},
        {"#d0b119", "#f2cd7a"},
        {hex(MagicRarityColor), "#8ac1ff"},
        {hex(RareRarityColor), "#f8e060"},
        {hex(UniqueRarityColor), "#d8a6ff"},
        {hex(EpicRarityColor), "#ff8f88"},
        {hex(MasterpieceQualityColor), "#ff8f88"},
        {hex(AncientRarityColor), "#6be0a8"},
    };
    const auto tone = tones.find(color.toLower());
    return tone == tones.end() ? color : tone->second;
}

QString Markup(std::string_view given) {
    static const QRegularExpression tag(
        "<(/?)(b|i|u|color|mark|noparse)(?:=\"?(#[0-9a-fA-F]{6}|[a-z]+)[0-9a-fA-F]{0,2}\"?)?>");
    const QString text = Text(given);
    QString out;
    qsizetype at = 0;
    bool literal = false;  // inside <noparse>
    int colors = 0;
    for (auto found = tag.globalMatch(text); found.hasNext();) {
        const auto match = found.next();
        const bool end = !match.captured(1).isEmpty();
        const QString name = match.captured(2), value = match.captured(3);
        if (literal && !(end && name == "noparse")) continue;
        out += text.mid(at, match.capturedStart() - at).toHtmlEscaped();
        at = match.capturedEnd();
        if (name == "noparse") {
            literal = !end;
        } else if (name == "color" && !end && !value.isEmpty()) {
            out += "<font color=\"" + Readable(value) + "\">";
            ++colors;
        } else if (name == "color" && end && colors > 0) {
            out += "</font>";
            --colors;
        } else if (name == "b" || name == "i" || name == "u") {
            out += end ? "</" + name + ">" : "<" + name + ">";
        }
    }
    out += text.mid(at).toHtmlEscaped();
    for (; colors > 0; --colors) out += "</font>";
    return out.replace('\n', "<br>");
}
