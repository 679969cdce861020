#include "client/sound/Speaker.h"

#include "engine/base/Content.h"
#include "view/AudioController.h"
#include "view/Options.h"
#include "view/StartupManager.h"
#include <QAudioSink>
#include <QGuiApplication>
#include <QIODevice>
#include <QMediaDevices>

namespace {
class Source : public QIODevice {
public:
    explicit Source(Mixer& mixer) : _mixer(mixer) { open(ReadOnly); }
    qint64 readData(char* data, qint64 size) override {
        const auto samples = static_cast<std::size_t>(size) / sizeof(float) & ~std::size_t{1};
        _mixer.Mix({reinterpret_cast<float*>(data), samples});
        return static_cast<qint64>(samples * sizeof(float));
    }
    qint64 writeData(const char*, qint64) override { return -1; }
    qint64 bytesAvailable() const override { return 1 << 16; }
    bool isSequential() const override { return true; }

private:
    Mixer& _mixer;
};
}

Speaker::Speaker(World& world) : _mixer((ContentFolder() / "sounds").string()), _own(world) {
    auto& audio = world.Of<AudioController>();
    audio.OnSound.Listen(
        this, [this](const AudioController::Clip& clip) { _mixer.Sound(clip.name, clip.loud, clip.balance); });
    audio.OnMusic.Listen(this, [this](const std::string& clip) { _mixer.Music(clip); });
    audio.OnPause.Listen(this, [this](bool pause) { _mixer.Pause(pause); });
    const auto tune = [this, &world] {
        using namespace Options;
        const World::Use use(world);
        // On a phone the game is silent while another app, a call or the lock screen is in front.
        const bool away = StartupManager::IsMobile() && qGuiApp->applicationState() != Qt::ApplicationActive;
        _mixer.Volume(
            away || MusicMuted.Get() ? 0 : MusicVolume.Get(), away || SoundMuted.Get() ? 0 : SoundVolume.Get());
    };
    audio.OnVolume.Listen(this, tune);
    tune();
    if (!audio.music.empty()) _mixer.Music(audio.music);
    _away = QObject::connect(qGuiApp, &QGuiApplication::applicationStateChanged, tune);

    auto* anchor = new QObject;  // lives in the sound thread; the device is its child and ends with it
    anchor->moveToThread(&_thread);
    QObject::connect(&_thread, &QThread::finished, anchor, &QObject::deleteLater);
    QObject::connect(&_thread, &QThread::started, anchor, [this, anchor] {
        const QAudioDevice device = QMediaDevices::defaultAudioOutput();
        QAudioFormat format;
        format.setSampleRate(Mixer::Rate);
        format.setChannelCount(2);
        format.setSampleFormat(QAudioFormat::Float);
        if (device.isNull() || !device.isFormatSupported(format)) return;
        auto* sink = new QAudioSink(device, format, anchor);
        sink->setBufferSize(Mixer::Rate * 2 * static_cast<int>(sizeof(float)) / 10);  // a tenth of a second
        auto* source = new Source(_mixer);
        source->setParent(anchor);
        sink->start(source);
    });
    _thread.start();
}

Speaker::~Speaker() {
    QObject::disconnect(_away);
    _thread.quit();
    _thread.wait();
}
