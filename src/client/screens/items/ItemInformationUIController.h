#pragma once
#include "client/controls/ItemIconUIController.h"
#include "client/screens/items/ItemDescription.h"
#include "engine/objects/Event.h"
#include <QObject>
#include <QVariant>

// What can be done with the item that is shown. Whoever shows it knows that.
struct ItemAction {
    const char* text;
    std::function<void()> run;
    bool stays = false;  // the panel stays open: something is asked first
};

// The panel that describes one item and offers what can be done with it there. A part of the windows that have one;
// each action closes it.
class ItemInformationUIController : public QObject, public Tracked {
    Q_OBJECT
    Q_PROPERTY(bool shown MEMBER shown NOTIFY changed)
    Q_PROPERTY(ItemIconUIController icon MEMBER icon NOTIFY changed)
    Q_PROPERTY(QString name MEMBER name NOTIFY changed)
    Q_PROPERTY(QString note MEMBER note NOTIFY changed)
    Q_PROPERTY(QVariantList facts MEMBER facts NOTIFY changed)
    Q_PROPERTY(QString words MEMBER words NOTIFY changed)
    Q_PROPERTY(QStringList actions MEMBER actions NOTIFY changed)
public:
    void ShowInfo(
        const GameItem& item, const Player* player, ItemInformationType infoType, std::vector<ItemAction> with = {});
    Q_INVOKABLE void Press(int action);
    Q_INVOKABLE void Close();

    const GameItem& Item() const { return _item; }
    Event<> OnCloseAction;
    bool shown = false;
    ItemIconUIController icon;
    QString name, note, words;  // the last two with markup
    QVariantList facts;
    QStringList actions;

signals:
    void changed();

private:
    GameItem _item;
    std::vector<ItemAction> _actions;
};
