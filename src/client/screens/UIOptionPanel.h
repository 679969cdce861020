#pragma once
#include "client/screens/Screen.h"
#include <QSize>
#include <QVariant>

// The options: each is applied at once and kept on this device. One line of the table in UIOptionPanel.cpp is
// one line on the screen.
class UIOptionPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(QStringList tabs READ Tabs CONSTANT)
    Q_PROPERTY(QVariantList lines READ Lines CONSTANT)
    Q_PROPERTY(QVariantList values MEMBER values NOTIFY changed)
public:
    using UIComponentBehaviour::UIComponentBehaviour;
    QStringList Tabs() const;
    QVariantList Lines() const;                    // of each: tab, name, text, and choices, a share or a switch
    Q_INVOKABLE void Set(int line, double value);  // a place in its choices, a share, 0 or 1
    Q_INVOKABLE void EditKeys();
    static QSize Size(int resolution);  // of the window; none for a number outside the list
    QVariantList values;

private:
    void Draw() override;
};
