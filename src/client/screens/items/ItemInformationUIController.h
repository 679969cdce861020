#pragma once
#include "client/controls/ItemIconUIController.h"
#include "client/screens/items/ItemDescription.h"
#include "engine/objects/Event.h"
#include <QObject>
#include <QVariant>

// A button on an item's card. The window that shows the card decides which buttons it has.
struct ItemAction {
    const char* text;
    std::function<void()> run;
    bool stays = false;  // the card stays open, because the action asks something first
    bool isMain = true;  // the first such action is the golden button, and what a double click on the item does
};

// The card that describes one item, with buttons for what can be done with it. Windows have it as a member. Each action
// closes it, unless it `stays`.
class ItemInformationUIController : public QObject, public Tracked {
    Q_OBJECT
    Q_PROPERTY(bool shown MEMBER shown NOTIFY changed)
    Q_PROPERTY(ItemIconUIController icon MEMBER icon NOTIFY changed)
    Q_PROPERTY(QString name MEMBER name NOTIFY changed)
    Q_PROPERTY(QString note MEMBER note NOTIFY changed)
    Q_PROPERTY(QVariantList facts MEMBER facts NOTIFY changed)
    Q_PROPERTY(QString words MEMBER words NOTIFY changed)
    Q_PROPERTY(QStringList actions MEMBER actions NOTIFY changed)
    Q_PROPERTY(int golden MEMBER golden NOTIFY changed)
    Q_PROPERTY(QString hindrance MEMBER hindrance NOTIFY changed)
    Q_PROPERTY(QString prompt MEMBER prompt NOTIFY changed)
public:
    void ShowInfo(
        const GameItem& item, const Player* player, ItemInformationType infoType, std::vector<ItemAction> with = {});
    Q_INVOKABLE void Press(int action);
    Q_INVOKABLE void PressMain() { Press(golden); }
    Q_INVOKABLE void Close();

    const GameItem& Item() const { return _item; }
    Event<> OnCloseAction;
    bool shown = false;
    ItemIconUIController icon;
    QString name, note, words;  // note and words are markup
    QString hindrance;          // why a carried item cannot be worn or used
    QString prompt;             // above the buttons, where their words alone do not say what they do
    QVariantList facts;
    QStringList actions;
    int golden = -1;  // index of the golden button; -1: none

signals:
    void changed();

private:
    GameItem _item;
    std::vector<ItemAction> _actions;
};
