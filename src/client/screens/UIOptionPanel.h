#pragma once
#include "client/screens/Screen.h"
#include <QSize>
#include <QVariant>

// The options window. A change applies at once and is saved on this device. Each line on the screen is a line of the
// table in UIOptionPanel.cpp.
class UIOptionPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(QStringList tabs READ Tabs CONSTANT)
    Q_PROPERTY(QVariantList lines READ Lines CONSTANT)
    Q_PROPERTY(QVariantList values MEMBER values NOTIFY changed)
public:
    using UIComponentBehaviour::UIComponentBehaviour;
    QStringList Tabs() const;
    QVariantList Lines() const;  // for each line: tab, name, text, and choices, a slider or a switch
    // The value is an index of the line's choices, 0 to 1 for a slider, or 0 and 1 for a switch.
    Q_INVOKABLE void Set(int line, double value);
    Q_INVOKABLE void EditKeys();
    void Update(float) override { Changed(); }  // keys and the window's frame change some of them too
    static QSize Size(int resolution);          // the window's size; empty for a number outside of the list
    QVariantList values;

private:
    void Draw() override;
};
