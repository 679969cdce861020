#pragma once
#include "client/screens/Screen.h"
#include <QVariantList>

// The window of the player's own character. Each of its pages is a Screen of its own whose IsInside() is true.
class MenuWindowUIController : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(QList<QObject*> pages READ Pages CONSTANT)
    Q_PROPERTY(QVariantList tabs READ Tabs CONSTANT)
    Q_PROPERTY(int current MEMBER current NOTIFY changed)
    Q_PROPERTY(QVariantList points MEMBER points NOTIFY changed)  // the number of unspent points for each page
public:
    explicit MenuWindowUIController(Screens& all);
    void SetupPlayer(Player& player) override;
    QList<QObject*> Pages() const;
    QVariantList Tabs() const;  // { text, glyph } of each page
    Q_INVOKABLE void Open(int page);
    void Open(const Screen& page) { Open(static_cast<int>(Pages().indexOf(&page))); }
    int current = 0;
    QVariantList points;

private:
    void Draw(const Player& player) override;
};
