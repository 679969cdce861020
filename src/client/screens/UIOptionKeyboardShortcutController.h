#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include "view/GamePlayerPrefs.h"
#include <QVariant>

// The keys of a desktop: a row for each action; a tapped one waits for its new key, on the keyboard or on the screen.
class UIOptionKeyboardShortcutController : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(QString waiting MEMBER waiting NOTIFY changed)  // the action that waits for a key; empty: none
    Q_PROPERTY(QVariantList keys READ Keys CONSTANT)
public:
    explicit UIOptionKeyboardShortcutController(Screens& all);
    Rows* AllRows() { return &rows; }
    QVariantList Keys() const;  // the keyboard: rows of { code, text }, where code 0 is a gap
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
