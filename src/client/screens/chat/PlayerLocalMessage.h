#pragma once
#include "client/screens/Screen.h"
#include <chrono>
#include <deque>
#include <memory>
#include <vector>

struct Being;
class WorldView;

// The speech bubble over one player's head.
class Talker : public QObject {
    Q_OBJECT
    Q_PROPERTY(float x MEMBER x NOTIFY moved)
    Q_PROPERTY(float y MEMBER y NOTIFY moved)
    Q_PROPERTY(QString text MEMBER text NOTIFY spoke)
public:
    void Move(const WorldView& view);
    float x = 0, y = 0;  // of the bubble's tip, as CameraController::OnScreen gives it
    QString text;
    std::weak_ptr<const Being> being;
    struct Line {
        QString text;
        std::chrono::system_clock::time_point end;
    };
    std::deque<Line> lines;

signals:
    void moved();
    void spoke();
};

class PlayerLocalMessage : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(QList<QObject*> speakers READ Speakers NOTIFY speakersChanged)
    Q_PROPERTY(int roof MEMBER roof NOTIFY roofChanged)
public:
    explicit PlayerLocalMessage(Screens& all);
    void Update(float) override;
    QList<QObject*> Speakers() const;

    int roof = 12;  // lower edge of what the display shows at the top in the middle; bubbles stay below it

signals:
    void speakersChanged();
    void roofChanged();

private:
    void AddMessage(const std::shared_ptr<Being>& who, const std::string& message);
    std::vector<std::unique_ptr<Talker>> _speakers;
};
