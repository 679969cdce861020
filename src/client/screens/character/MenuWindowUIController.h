#pragma once
#include "client/screens/Screen.h"
#include <QVariantList>

// Everything about one's own character, a page at a time. A page is a Screen of its own that is `IsInside()`.
class MenuWindowUIController : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(QList<QObject*> pages READ Pages CONSTANT)
    Q_PROPERTY(QVariantList tabs READ Tabs CONSTANT)
    Q_PROPERTY(int current MEMBER current NOTIFY changed)
    Q_PROPERTY(QVariantList points MEMBER points NOTIFY changed)  // that wait on each page to be given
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
