#pragma once
#include "client/screens/Screen.h"
#include <chrono>
#include <deque>
#include <memory>
#include <vector>

struct Being;

// The speech bubble over one player's head.
class Talker : public QObject {
    Q_OBJECT
    Q_PROPERTY(double x MEMBER x NOTIFY moved)
    Q_PROPERTY(double y MEMBER y NOTIFY moved)
    Q_PROPERTY(QString text MEMBER text NOTIFY spoke)
public:
    void Move(const Being& own);
    double x = 0, y = 0;  // place of the head relative to the own figure; 1 is the screen's height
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
    Q_PROPERTY(double middle READ Middle CONSTANT)
    Q_PROPERTY(int roof MEMBER roof NOTIFY roofChanged)
public:
    explicit PlayerLocalMessage(Screens& all);
    void Update(float) override;
    QList<QObject*> Speakers() const;
    double Middle() const;  // how far below the screen's top the own figure stands; 1 is the screen's height

    int roof = 12;  // lower edge of what the display shows at the top in the middle; bubbles stay below it

signals:
    void speakersChanged();
    void roofChanged();

private:
    void AddMessage(const std::shared_ptr<Being>& who, const std::string& message);
    std::vector<std::unique_ptr<Talker>> _speakers;
};
