/*
 * Keeps one speech bubble for each being that has spoken lately and moves it along with that being
 * on the screen. Speech events append lines to the speaker's bubble. Update drops lines whose time
 * is over, recomputes each position and takes out bubbles that have no line left or whose being is
 * gone. The layout reads the speakers as plain pointers, so a change of the list is announced
 * before a removed bubble is destroyed.
 */
#include "client/screens/chat/PlayerLocalMessage.h"

#include "client/controls/Words.h"
#include "client/screens/MapBanner.h"
#include "client/screens/Screens.h"
#include "client/screens/chat/ChatLines.h"
#include "client/screens/hud/TargetBar.h"
#include "view/CameraController.h"
#include "view/ChatUIController.h"

namespace {
constexpr std::size_t MaxMessages = 4;
constexpr std::chrono::seconds MessageLifetime{15};
constexpr float OverName = 2.5f;  // height of a bubble's tip above the feet, in world units

void Say(Talker& speaker) {
    QStringList lines;
    for (const Talker::Line& line : speaker.lines) lines.push_back(line.text);
    speaker.text = lines.join('\n');
    emit speaker.spoke();
}
}

void Talker::Move(const WorldView& view) {
    const auto seen = being.lock();
    if (!seen) return;
    const Vector2 tip = CameraController::OnScreen(view, seen->place + Vector2{0, OverName + seen->lift});
    // Without a change of position no signal goes out, so a still bubble costs the layout nothing.
    if (tip == Vector2{x, y}) return;
    x = tip.x;
    y = tip.y;
    emit moved();
}

PlayerLocalMessage::PlayerLocalMessage(Screens& all) : BaseUIController(all) {
    GetWorld().Of<ChatUIController>().OnSpeech.Listen(
        this, [this](const std::shared_ptr<Being>& who, const std::string& message) { AddMessage(who, message); });
}

QList<QObject*> PlayerLocalMessage::Speakers() const {
    QList<QObject*> all;
    for (const auto& each : _speakers) all.push_back(each.get());
    return all;
}

void PlayerLocalMessage::AddMessage(const std::shared_ptr<Being>& who, const std::string& message) {
    auto speaker = std::ranges::find_if(_speakers, [&](const auto& each) { return each->being.lock() == who; });
    const bool fresh = speaker == _speakers.end();
    // Inserting may move the vector's storage, so the iterator must be taken anew from insert.
    if (fresh) speaker = _speakers.insert(speaker, std::make_unique<Talker>());
    (*speaker)->being = who;
    auto& lines = (*speaker)->lines;
    lines.push_back({Harmless(Text(message)), std::chrono::system_clock::now() + MessageLifetime});
    // A fifth line pushes out the oldest. Lines share one lifetime, so the front ends first and
    // Update needs to look only there.
    if (lines.size() > MaxMessages) lines.pop_front();
    Say(**speaker);
    if (fresh) emit speakersChanged();
}

void PlayerLocalMessage::Update(float) {
    // The exchange stores the new edge and yields the old one, so the signal follows only a real
    // change.
    if (const int now = std::max(All().Get<MapBanner>().Foot(), All().Get<TargetBar>().Foot());
        std::exchange(roof, now) != now) {
        emit roofChanged();
    }
    const auto now = std::chrono::system_clock::now();
    std::vector<std::unique_ptr<Talker>> silent;  // destroyed at the end, after the layout has dropped its references
    for (auto each = _speakers.begin(); each != _speakers.end();) {
        Talker& speaker = **each;
        while (!speaker.lines.empty() && speaker.lines.front().end < now) {
            speaker.lines.pop_front();
            Say(speaker);
        }
        speaker.Move(GetWorld().Of<WorldView>());
        if (!speaker.lines.empty() && !speaker.being.expired()) {
            ++each;
            continue;
        }
        silent.push_back(std::move(*each));
        each = _speakers.erase(each);
    }
    if (!silent.empty()) emit speakersChanged();
    // Qt deletes the object later from its event loop, so the unique_ptr must give up ownership
    // first.
    for (auto& each : silent) each.release()->deleteLater();
}
