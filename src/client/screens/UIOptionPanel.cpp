#include "client/screens/UIOptionPanel.h"

#include "client/screens/Screens.h"
#include "client/screens/UIOptionKeyboardShortcutController.h"
#include "view/AudioController.h"
#include "view/StartupManager.h"
#include <QGuiApplication>
#include <QScreen>

namespace {
int At(const QStringList& list, const QString& value) { return std::max(0, static_cast<int>(list.indexOf(value))); }
// The display keeps its own; the window takes one that fits into it.
std::vector<QSize> Sizes() {
    std::vector<QSize> all;
    const QScreen* screen = QGuiApplication::primaryScreen();
    for (const QSize size : {QSize(1280, 720), QSize(1366, 768), QSize(1600, 900), QSize(1920, 1080), QSize(2560, 1440), QSize(3840, 2160)})
        if (screen && size.width() <= screen->size().width() && size.height() <= screen->size().height()) all.push_back(size);
    return all;
}
int NumberAt(const QStringList& list, int index) { return index >= 0 && index < list.size() ? list[index].section(' ', 0, 0).toInt() : 0; }
}

void UIOptionPanel::Keep(const char* key, PlayerPrefs::Value value) {
    PlayerPrefs::Set(key, std::move(value));
    Changed();
}

bool UIOptionPanel::IsMobile() const { return StartupManager::IsMobile(); }

int UIOptionPanel::Joystick() const { return static_cast<int>(GamePlayerPrefs::JoystickType()); }
void UIOptionPanel::SetJoystick(int type) { Keep("JoystickType", type); }
int UIOptionPanel::HealingTarget() const { return static_cast<int>(GamePlayerPrefs::HealingTarget()); }
void UIOptionPanel::SetHealingTarget(int target) { Keep("HealingTargetPriority", target); }

int UIOptionPanel::FrameRate() const { return At(FrameRates(), QString::number(GamePlayerPrefs::Graphics::Fps())); }
void UIOptionPanel::SetFrameRate(int index) { Keep("Fps", NumberAt(FrameRates(), index)); }       // "Free" is no number: 0
int UIOptionPanel::Quality() const { return std::clamp(GamePlayerPrefs::Graphics::QualityLevel(), 0, 1); }
void UIOptionPanel::SetQuality(int level) { Keep("QualityLevel", level); }
QSize UIOptionPanel::Size(int resolution) {
    const std::vector<QSize> all = Sizes();
    return resolution >= 0 && resolution < static_cast<int>(all.size()) ? all[static_cast<std::size_t>(resolution)] : QSize();
}
QStringList UIOptionPanel::Resolutions() const {
    QStringList all;
    for (const QSize size : Sizes()) all.push_back(QString("%1 x %2 @ %3Hz").arg(size.width()).arg(size.height()).arg(std::round(QGuiApplication::primaryScreen()->refreshRate())));
    return all;
}
int UIOptionPanel::Resolution() const { return Size(GamePlayerPrefs::Graphics::ResolutionNumber()).isValid() ? GamePlayerPrefs::Graphics::ResolutionNumber() : 0; }
void UIOptionPanel::SetResolution(int index) { Keep("Resolution", index); }
void UIOptionPanel::EditKeys() { All().Get<UIOptionKeyboardShortcutController>().Show(); }
bool UIOptionPanel::VSync() const { return GamePlayerPrefs::Graphics::VSync() == 1; }
void UIOptionPanel::SetVSync(bool on) { Keep("VSync", on ? 1 : 0); }
bool UIOptionPanel::FullScreen() const { return GamePlayerPrefs::Graphics::FullScreen(); }
void UIOptionPanel::SetFullScreen(bool on) { Keep("FullScreen", on ? 1 : 0); }

double UIOptionPanel::Music() const { return static_cast<double>(GamePlayerPrefs::Audio::MusicVolume()); }
void UIOptionPanel::SetMusic(double volume) { AudioController::ChangeMusicVolume(static_cast<float>(volume)), Changed(); }
double UIOptionPanel::Sound() const { return static_cast<double>(GamePlayerPrefs::Audio::SoundVolume()); }
void UIOptionPanel::SetSound(double volume) { AudioController::ChangeSoundVolume(static_cast<float>(volume)), Changed(); }
bool UIOptionPanel::MuteMusic() const { return GamePlayerPrefs::Audio::MusicMuted(); }
void UIOptionPanel::SetMuteMusic(bool mute) { AudioController::MuteMusic(mute), Changed(); }
bool UIOptionPanel::MuteSound() const { return GamePlayerPrefs::Audio::SoundMuted(); }
void UIOptionPanel::SetMuteSound(bool mute) { AudioController::MuteGfx(mute), Changed(); }

int UIOptionPanel::MessageNumber() const { return At(MessageNumbers(), QString::number(GamePlayerPrefs::Chat::MessageNumber())); }
void UIOptionPanel::SetMessageNumber(int index) { Keep("MessagesNumber", NumberAt(MessageNumbers(), index)); }
int UIOptionPanel::MessageTime() const { return At(MessageTimes(), QString::number(GamePlayerPrefs::Chat::MessageTime()) + " s."); }
void UIOptionPanel::SetMessageTime(int index) { Keep("MessagesTime", NumberAt(MessageTimes(), index)); }
double UIOptionPanel::Opacity() const { return static_cast<double>(GamePlayerPrefs::Chat::MessageOpacity()); }
void UIOptionPanel::SetOpacity(double opacity) { Keep("MessageOpacity", static_cast<float>(opacity)); }
