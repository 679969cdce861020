#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include "view/GamePlayerPrefs.h"
#include <QVariant>

// Assigns keys to actions, on a desktop. After a click on an action the next key, pressed or clicked on the screen, is
// assigned to it.
class UIOptionKeyboardShortcutController : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(QString waiting MEMBER waiting NOTIFY changed)  // name of the action that waits for its key, or empty
    Q_PROPERTY(QVariantList keys READ Keys CONSTANT)
public:
    explicit UIOptionKeyboardShortcutController(Screens& all);
    Rows* AllRows() { return &rows; }
    QVariantList Keys() const;  // the keyboard on the screen: rows of { code, text }; code 0 is a gap
    Q_INVOKABLE void Choose(int action);
    Q_INVOKABLE void Bind(int code);
    Q_INVOKABLE void Cancel();
    void CloseAction() override;
    Rows rows;
    QString waiting;

private:
    void Draw() override;
    ShortcutActionType _actionType{};
    bool _waits = false;
};
