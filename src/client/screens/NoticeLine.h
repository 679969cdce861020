#pragma once
#include "client/screens/Screen.h"
#include "view/GameMessageUIController.h"
#include <QColor>
#include <deque>

// Shows a notice for a few seconds; the next notice replaces it at once. Hints for newcomers stand above it, one after
// another, long enough to be read. They wait while a window is open.
class NoticeLine : public Screen {
    Q_OBJECT
    Q_PROPERTY(QString text MEMBER text NOTIFY changed)
    Q_PROPERTY(QString hint MEMBER hint NOTIFY changed)
    Q_PROPERTY(bool lobby MEMBER lobby NOTIFY changed)
    Q_PROPERTY(int top MEMBER top NOTIFY changed)
    Q_PROPERTY(bool low MEMBER low NOTIFY changed)
    Q_PROPERTY(QColor color MEMBER color NOTIFY changed)
public:
    explicit NoticeLine(Screens& all);
    void Update(float seconds) override;
    // Another page of the lobby, or the world, does not show what was said on this one.
    void Clear() {
        _notice = {};
        SetOpen(false);
    }
    QString text, hint;
    bool lobby = false;
    int top = 112;     // distance from the screen's top: below the target's bar
    bool low = false;  // at the lower edge, as the character's window has its tabs at the upper one
    QColor color;

private:
    void Draw() override;
    bool MayHint() const;
    GameMessageUIController::Notice _notice;
    std::deque<std::string> _hints;  // the first one is on the screen
    float _read = 0;                 // seconds for which it has been shown
};
