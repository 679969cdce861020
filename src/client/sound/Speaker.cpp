#include "client/sound/Speaker.h"

#include "engine/base/Content.h"
#include "view/AudioController.h"
#include "view/GamePlayerPrefs.h"
#include <QAudioSink>
#include <QGuiApplication>
#include <QIODevice>
#include <QMediaDevices>

namespace {
class Source : public QIODevice {
public:
    explicit Source(Mixer& mixer) : mixer_(mixer) { open(ReadOnly); }
    qint64 readData(char* data, qint64 size) override {
        const auto samples = static_cast<std::size_t>(size) / sizeof(float) & ~std::size_t{1};
        mixer_.Mix({reinterpret_cast<float*>(data), samples});
        return static_cast<qint64>(samples * sizeof(float));
    }
    qint64 writeData(const char*, qint64) override { return -1; }
    qint64 bytesAvailable() const override { return 1 << 16; }
    bool isSequential() const override { return true; }

private:
    Mixer& mixer_;
};
}

Speaker::Speaker(World& world) : mixer_((ContentFolder() / "sounds").string()), own_(world) {
    auto& audio = world.Of<AudioController>();
    audio.OnSound.Listen(this, [this](const AudioController::Clip& clip) { mixer_.Sound(clip.name, clip.loud, clip.balance); });
    audio.OnMusic.Listen(this, [this](const std::string& clip) { mixer_.Music(clip); });
    audio.OnPause.Listen(this, [this](bool pause) { mixer_.Pause(pause); });
    const auto tune = [this] {
        using Audio = GamePlayerPrefs::Audio;
        mixer_.Volume(Audio::MusicMuted() ? 0 : Audio::MusicVolume(), Audio::SoundMuted() ? 0 : Audio::SoundVolume());
    };
    audio.OnVolume.Listen(this, tune);
    tune();
    if (!audio.music.empty()) mixer_.Music(audio.music);
    // A phone that is put away is silent.
    pause_ = QObject::connect(qGuiApp, &QGuiApplication::applicationStateChanged, [&world](Qt::ApplicationState state) {
        const World::Use use(world);
        AudioController::PauseMusic(state == Qt::ApplicationSuspended);
    });

    auto* anchor = new QObject;                         // lives in the thread, and takes the device with it
    anchor->moveToThread(&thread_);
    QObject::connect(&thread_, &QThread::finished, anchor, &QObject::deleteLater);
    QObject::connect(&thread_, &QThread::started, anchor, [this, anchor] {
        const QAudioDevice device = QMediaDevices::defaultAudioOutput();
        QAudioFormat format;
        format.setSampleRate(Mixer::Rate);
        format.setChannelCount(2);
        format.setSampleFormat(QAudioFormat::Float);
        if (device.isNull() || !device.isFormatSupported(format)) return;
        auto* sink = new QAudioSink(device, format, anchor);
        sink->setBufferSize(Mixer::Rate * 2 * static_cast<int>(sizeof(float)) / 10);        // a tenth of a second
        auto* source = new Source(mixer_);
        source->setParent(anchor);
        sink->start(source);
    });
    thread_.start();
}

Speaker::~Speaker() {
    QObject::disconnect(pause_);
    thread_.quit();
    thread_.wait();
}
