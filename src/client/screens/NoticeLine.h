#pragma once
#include "client/screens/Screen.h"
#include "view/GameMessageUIController.h"
#include <QColor>
#include <deque>

// One line that tells what happened, and goes by itself. The next one takes its place at once. Above it stands the hint
// for a newcomer, as long as it takes to read it; while a window is open it waits.
class NoticeLine : public Screen {
    Q_OBJECT
    Q_PROPERTY(QString text MEMBER text NOTIFY changed)
    Q_PROPERTY(QString hint MEMBER hint NOTIFY changed)
    Q_PROPERTY(bool lobby MEMBER lobby NOTIFY changed)
    Q_PROPERTY(int top MEMBER top NOTIFY changed)
    Q_PROPERTY(QColor color MEMBER color NOTIFY changed)
public:
    explicit NoticeLine(Screens& all);
    void Update(float seconds) override;
    QString text, hint;
    bool lobby = false;
    int top = 112;  // over the world: below whom one has selected
    QColor color;

private:
    void Draw() override;
    bool MayHint() const;
    GameMessageUIController::Notice _notice;
    std::deque<std::string> _hints;  // the first one is read
    float _read = 0;                 // for so many seconds
};
