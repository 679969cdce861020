/*
 * A static table describes each option once: its tab, its label, the kind of control it needs, and
 * how to read and write its value as a double. Lines() hands the screen the fixed part of that
 * table, Draw() reads the present values, and Set() writes one back, so a line's position in the
 * table is the index that these three share. Small builders make the entries for the different
 * types of option. Wrappers then replace the reader, the writer or the device where the plain
 * option isn't enough.
 */
#include "client/screens/UIOptionPanel.h"

#include "client/screens/Screens.h"
#include "client/screens/UIOptionKeyboardShortcutController.h"
#include "view/AudioController.h"
#include "view/Options.h"
#include <QGuiApplication>
#include <QScreen>
#include <QWindow>

namespace {

// The screen gets these as plain numbers that match the positions in Tabs(), so the two orders
// must agree.
enum class Tab { Graphics, Sound, Controls, Chat };
enum class On { All, Desktop, Phone };

struct Line {
    Tab tab;
    const char *name, *text;  // name: for tests; text: for players
    QStringList choices;      // empty: a slider from 0 to 1, or a switch
    bool isSwitch = false;
    std::function<double()> get;  // the index of the choice, the slider's value, or 0 and 1 for a switch
    std::function<void(double)> set;
    On device = On::All;  // the devices on which this option is shown
};

// Saves the index itself as T, so the choices must stand in the order of T's values, starting at
// 0. The lambdas keep a reference to the option, which therefore has to outlive the table.
template <class T>
Line Choice(Tab tab, const char* name, const char* text, const Option<T>& option, QStringList choices) {
    return {tab, name, text, std::move(choices), false, [&option] { return static_cast<double>(option.Get()); },
        [&option](double at) { option.Set(static_cast<T>(static_cast<int>(at))); }};
}
// An option whose choices start with the number to be saved ("60 fps"). A choice without a number saves 0.
Line Number(Tab tab, const char* name, const char* text, const Option<int>& option, QStringList choices) {
    // Takes the text before the first space: "60" and "4 s." give 60 and 4, while "Free" isn't a
    // number and gives 0.
    const auto number = [](const QString& choice) { return choice.section(' ', 0, 0).toInt(); };
    return {tab, name, text, choices, false,
        [=, &option] {
            // The saved value is a number, not an index: with 90 saved, the list of frame rates
            // gives index 3. A saved number that no choice has shows the first choice.
            for (int at = 0; at < choices.size(); ++at)
                if (number(choices[at]) == option.Get()) return static_cast<double>(at);
            return 0.0;
        },
        [=, &option](double at) { option.Set(number(choices.value(static_cast<int>(at)))); }};
}
Line Switch(Tab tab, const char* name, const char* text, const Option<bool>& option) {
    return {tab, name, text, {}, true, [&option] { return option.Get() ? 1.0 : 0.0; },
        [&option](double on) { option.Set(on > 0); }};
}
Line Share(Tab tab, const char* name, const char* text, const Option<float>& option) {
    return {tab, name, text, {}, false, [&option] { return static_cast<double>(option.Get()); },
        [&option](double share) { option.Set(static_cast<float>(share)); }};
}
// The new value goes to the given function instead of to the option, while reading still uses the
// option. T follows from the function's parameter, so one wrapper serves both volumes (float) and
// mutes (bool, where anything but 0 is true).
template <class T> Line Heard(Line line, void (*tune)(T)) {
    line.set = [tune](double value) { tune(static_cast<T>(value)); };
    return line;
}
// For a value that can change without the option being set: the screen then shows what see()
// finds, while a choice is still written to the option.
Line Seen(Line line, double (*see)()) {
    line.get = see;
    return line;
}
Line Only(On device, Line line) {
    line.device = device;
    return line;
}

// Sizes for the window that fit on the display. The display's own resolution is never changed.
std::vector<QSize> Sizes() {
    std::vector<QSize> all;
    const QScreen* screen = QGuiApplication::primaryScreen();
    for (const QSize size : {QSize(1280, 720), QSize(1366, 768), QSize(1600, 900), QSize(1920, 1080), QSize(2560, 1440),
             QSize(3840, 2160)}) {
        // Without a screen nothing fits and the list stays empty. On a display of 1920 x 1080 the
        // first four sizes remain, so the valid indices are 0 to 3.
        if (screen && size.width() <= screen->size().width() && size.height() <= screen->size().height())
            all.push_back(size);
    }
    return all;
}
// Index of the window's present size, which the player may also have changed by hand; -1: not in the list.
double SizeNow() {
    const QWindowList windows = QGuiApplication::topLevelWindows();
    const std::vector<QSize> all = Sizes();
    // With no window yet, the search is for an invalid QSize, which isn't in the list, so the
    // result is -1.
    const auto found = std::ranges::find(all, windows.isEmpty() ? QSize() : windows.front()->size());
    return found == all.end() ? -1 : static_cast<double>(found - all.begin());
}
QStringList Resolutions() {
    QStringList all;
    // primaryScreen() can be used here without a check, because Sizes() is empty when there is no
    // screen and the loop doesn't run.
    for (const QSize size : Sizes())
        all.push_back(QString("%1 x %2 @ %3Hz")
                          .arg(size.width())
                          .arg(size.height())
                          .arg(std::round(QGuiApplication::primaryScreen()->refreshRate())));
    return all;
}

const std::vector<Line>& Table() {
    using enum Tab;
    // Built on first use, including the texts of the window sizes, so QGuiApplication must exist
    // by then. The order within a tab is the order in which Lines() reports the options.
    static const std::vector<Line> table{
        Number(Graphics, "frames", "Frames a second", Options::Fps, {"Free", "30", "60", "90", "120", "144"}),
        Choice(Graphics, "quality", "Quality", Options::QualityLevel, {"Low", "High"}),
        Switch(Graphics, "vsync", "VSync", Options::VSync),
        Only(On::Desktop,
            Seen(Choice(Graphics, "resolution", "Size of the window", Options::Resolution, Resolutions()), SizeNow)),
        Only(On::Desktop, Switch(Graphics, "full screen", "Full screen", Options::FullScreen)),
        Heard(Share(Sound, "music", "Music", Options::MusicVolume), AudioController::ChangeMusicVolume),
        Heard(Switch(Sound, "mute music", "Mute music", Options::MusicMuted), AudioController::MuteMusic),
        Heard(Share(Sound, "sound", "Sounds", Options::SoundVolume), AudioController::ChangeSoundVolume),
        Heard(Switch(Sound, "mute sound", "Mute sounds", Options::SoundMuted), AudioController::MuteGfx),
        Only(On::Phone, Choice(Controls, "joystick type", "Joystick", Options::Joystick,
                            {"Fixed", "Floating", "Dynamic", "Hidden"})),
        Choice(Controls, "healing target", "Heal first", Options::HealingTarget,
            {"Lowest health in percent", "Lowest health in points"}),
        Number(Chat, "messages", "Chat lines", Options::MessagesNumber, {"0", "2", "4", "6", "8", "10", "12"}),
        Number(Chat, "message time", "Chat lines stay for", Options::MessagesTime,
            {"4 s.", "6 s.", "8 s.", "10 s.", "12 s.", "14 s.", "16 s.", "18 s.", "20 s."}),
        Share(Chat, "opacity", "Opacity of chat lines", Options::MessageOpacity),
    };
    return table;
}

}  // namespace

QStringList UIOptionPanel::Tabs() const { return {"Graphics", "Sound", "Controls", "Chat"}; }

QVariantList UIOptionPanel::Lines() const {
    QVariantList all;
    // Lines for the other device are marked as not shown rather than left out. Leaving them out
    // would shift the indices that `values` and Set() use.
    for (const Line& line : Table())
        all.push_back(QVariantMap{{"tab", static_cast<int>(line.tab)}, {"name", line.name}, {"text", line.text},
            {"choices", line.choices}, {"isSwitch", line.isSwitch},
            {"shown", line.device != (All().IsMobile() ? On::Desktop : On::Phone)}});
    return all;
}

void UIOptionPanel::Draw() {
    // Must follow the table's order without gaps, since the screen finds a value by its line's
    // index.
    values.clear();
    for (const Line& line : Table()) values.push_back(line.get());
}

void UIOptionPanel::Set(int line, double value) {
    if (line < 0 || line >= static_cast<int>(Table().size())) return;
    Table()[static_cast<std::size_t>(line)].set(value);
    Changed();
}

void UIOptionPanel::EditKeys() { All().Get<UIOptionKeyboardShortcutController>().Show(); }

QSize UIOptionPanel::Size(int resolution) {
    // The saved resolution is an index into the sizes that fit the present display, so the same
    // number can be out of range on a smaller one: 4 is 2560 x 1440 on a large display, but gives
    // an empty size at 1920 x 1080.
    const std::vector<QSize> all = Sizes();
    return resolution >= 0 && resolution < static_cast<int>(all.size())
               ? all[static_cast<std::size_t>(resolution)]
               : QSize();
}
