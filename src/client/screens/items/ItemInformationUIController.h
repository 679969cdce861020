#pragma once
#include "client/controls/ItemIconUIController.h"
#include "client/screens/items/ItemDescription.h"
#include "engine/objects/Event.h"
#include <QObject>
#include <QVariant>

class DropItemConfirmController;

// The panel that describes one item and offers what can be done with it there. A part of the windows that have one; each
// action closes it.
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
    void SetDropDialog(DropItemConfirmController& drop);            // where it shows what is in the inventory

    void ShowSimpleInfo(ItemInformationType type, const Player* player, const GameItem& item, std::function<void()> additionalAction = {});
    void ShowInspectInfo(const GameItem& item) { ShowInfo(item, nullptr, ItemInformationType::Inspect); }
    void ShowInventoryInfo(Player& player, const GameItem& item, int amount);
    void ShowEquipmentInfo(const GameItem& item, Player& player, EquipmentSlotType slotType);
    void ShowInfo(const GameItem& item, const Player* player, ItemInformationType infoType);
    Q_INVOKABLE void Press(int action);
    Q_INVOKABLE void Close();

    const GameItem& Item() const { return _item; }
    Event<> OnCloseAction;
    Event<> OnLook;                                     // what was done is seen in the world: the window may go
    bool shown = false;
    ItemIconUIController icon;
    QString name, note, words;                          // the last two with markup
    QVariantList facts;
    QStringList actions;

signals:
    void changed();

private:
    enum class After { Close, Stay };
    void SetupActionOneBtn(const char* text, std::function<void()> action, After after = After::Close);
    void Drop();

    GameItem _item;
    std::vector<std::pair<std::function<void()>, After>> _actions;
    DropItemConfirmController* _destroyItemConfirmController = nullptr;
};
