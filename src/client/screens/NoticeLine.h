#pragma once
#include "client/screens/Screen.h"
#include "view/GameMessageUIController.h"
#include <QColor>

// One line that tells what happened, and goes by itself. The next one takes its place at once.
class NoticeLine : public Screen {
    Q_OBJECT
    Q_PROPERTY(QString text MEMBER text NOTIFY changed)
    Q_PROPERTY(bool lobby MEMBER lobby NOTIFY changed)
    Q_PROPERTY(int top MEMBER top NOTIFY changed)
    Q_PROPERTY(QColor color MEMBER color NOTIFY changed)
public:
    explicit NoticeLine(Screens& all);
    void Update(float seconds) override;
    QString text;
    bool lobby = false;
    int top = 112;                                      // over the world: below whom one has selected
    QColor color;

private:
    void Draw() override;
    GameMessageUIController::Notice _notice;
};
