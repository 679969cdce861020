#pragma once
#include "client/screens/Screen.h"
#include "view/GamePlayerPrefs.h"
#include <QSize>
#include <QVariant>

// The options: each is applied at once and kept on this device.
class UIOptionPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(bool isMobile READ IsMobile CONSTANT)
    Q_PROPERTY(int joystick READ Joystick WRITE SetJoystick NOTIFY changed)
    Q_PROPERTY(int healingTarget READ HealingTarget WRITE SetHealingTarget NOTIFY changed)
    Q_PROPERTY(QStringList frameRates READ FrameRates CONSTANT)
    Q_PROPERTY(int frameRate READ FrameRate WRITE SetFrameRate NOTIFY changed)
    Q_PROPERTY(int quality READ Quality WRITE SetQuality NOTIFY changed)
    Q_PROPERTY(QStringList resolutions READ Resolutions CONSTANT)
    Q_PROPERTY(int resolution READ Resolution WRITE SetResolution NOTIFY changed)
    Q_PROPERTY(bool vsync READ VSync WRITE SetVSync NOTIFY changed)
    Q_PROPERTY(bool fullScreen READ FullScreen WRITE SetFullScreen NOTIFY changed)
    Q_PROPERTY(double music READ Music WRITE SetMusic NOTIFY changed)
    Q_PROPERTY(double sound READ Sound WRITE SetSound NOTIFY changed)
    Q_PROPERTY(bool muteMusic READ MuteMusic WRITE SetMuteMusic NOTIFY changed)
    Q_PROPERTY(bool muteSound READ MuteSound WRITE SetMuteSound NOTIFY changed)
    Q_PROPERTY(QStringList messageNumbers READ MessageNumbers CONSTANT)
    Q_PROPERTY(int messageNumber READ MessageNumber WRITE SetMessageNumber NOTIFY changed)
    Q_PROPERTY(QStringList messageTimes READ MessageTimes CONSTANT)
    Q_PROPERTY(int messageTime READ MessageTime WRITE SetMessageTime NOTIFY changed)
    Q_PROPERTY(double opacity READ Opacity WRITE SetOpacity NOTIFY changed)
public:
    using UIComponentBehaviour::UIComponentBehaviour;
    bool IsMobile() const;

    int Joystick() const;
    void SetJoystick(int type);
    int HealingTarget() const;
    void SetHealingTarget(int target);

    QStringList FrameRates() const { return {"Free", "30", "60", "90", "120", "144"}; }
    int FrameRate() const;                              // the places in the lists above and below
    void SetFrameRate(int index);
    int Quality() const;
    void SetQuality(int level);
    static QSize Size(int resolution);                  // of the window; none for a number outside the list
    QStringList Resolutions() const;
    int Resolution() const;
    void SetResolution(int index);
    Q_INVOKABLE void EditKeys();
    bool VSync() const;
    void SetVSync(bool on);
    bool FullScreen() const;
    void SetFullScreen(bool on);

    double Music() const;
    void SetMusic(double volume);
    double Sound() const;
    void SetSound(double volume);
    bool MuteMusic() const;
    void SetMuteMusic(bool mute);
    bool MuteSound() const;
    void SetMuteSound(bool mute);

    QStringList MessageNumbers() const { return {"0", "2", "4", "6", "8", "10", "12"}; }
    int MessageNumber() const;
    void SetMessageNumber(int index);
    QStringList MessageTimes() const { return {"4 s.", "6 s.", "8 s.", "10 s.", "12 s.", "14 s.", "16 s.", "18 s.", "20 s."}; }
    int MessageTime() const;
    void SetMessageTime(int index);
    double Opacity() const;
    void SetOpacity(double opacity);

private:
    void Keep(const char* key, PlayerPrefs::Value value);
};
