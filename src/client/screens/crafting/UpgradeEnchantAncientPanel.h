/*
 * Declares a page that lives inside UpgradeItemPanel and shares its request handling. The window
 * calls Clear when another item or way is chosen and Draw on each redraw; QML reads the resulting
 * members through the properties and calls the actions.
 */
#pragma once
#include "client/controls/ItemRows.h"
#include <QStringList>

class Player;
// Only declared here, because the window's header includes this one to hold the page by value.
class UpgradeItemPanel;

// The page on which an Ancient item gets perks of an Epic one. The Epic one is lost; it can lie in the inventory or in
// the storage.
class UpgradeEnchantAncientPanel : public QObject {
    Q_OBJECT
    Q_PROPERTY(bool shown MEMBER shown NOTIFY changed)
    Q_PROPERTY(bool choosing MEMBER choosing NOTIFY changed)
    Q_PROPERTY(bool ready MEMBER ready NOTIFY changed)
    Q_PROPERTY(int outcome MEMBER outcome NOTIFY changed)
    Q_PROPERTY(ItemIconUIController item MEMBER _selectedItemIcon NOTIFY changed)
    Q_PROPERTY(QString name MEMBER _selectedItemNameTxt NOTIFY changed)
    Q_PROPERTY(ItemIconUIController sacrifice MEMBER _sacrificeItemIcon NOTIFY changed)
    Q_PROPERTY(QString sacrificeName MEMBER _sacrificeItemNameTxt NOTIFY changed)
    Q_PROPERTY(QStringList ancientPerks MEMBER ancientPerks NOTIFY changed)
    Q_PROPERTY(QStringList sacrificePerks MEMBER sacrificePerks NOTIFY changed)
    Q_PROPERTY(double share MEMBER share NOTIFY changed)
    Q_PROPERTY(QString chance MEMBER _chanceTxt NOTIFY changed)
    Q_PROPERTY(QString price MEMBER _priceTxt NOTIFY changed)
    Q_PROPERTY(bool enough MEMBER enough NOTIFY changed)
    Q_PROPERTY(Rows* candidates READ Candidates CONSTANT)
public:
    explicit UpgradeEnchantAncientPanel(UpgradeItemPanel& window) : _window(window) {}
    // Emits no signal; the window redraws after calling it.
    void Clear() {
        outcome = 0;
        choosing = false;
        _sacrificeItem = {};
    }
    void Draw(const Player& player, const GameItem& item, bool busy);  // hides the page for the empty item
    Q_INVOKABLE void SelectSacrificeItemAction();
    Q_INVOKABLE void SelectAction(int row);
    Q_INVOKABLE void LookAtSacrifice(int row);
    Q_INVOKABLE void CloseSacrificeAction();
    Q_INVOKABLE void EnchantAction();
    Q_INVOKABLE void LookAction();
    // The pointer stays the same for the life of the page, hence CONSTANT; only the rows behind it
    // change.
    Rows* Candidates() { return &_candidates.rows; }
    bool shown = false, choosing = false, ready = false, enough = true;
    // 0 while there is no result, 1 after a success, -1 after a failure.
    int outcome = 0;
    ItemIconUIController _selectedItemIcon, _sacrificeItemIcon;
    QString _selectedItemNameTxt, _sacrificeItemNameTxt, _chanceTxt, _priceTxt;
    QStringList ancientPerks, sacrificePerks;
    double share = 0;

signals:
    void changed();

private:
    // The window owns this page as a member, so the reference lives as long as the page.
    UpgradeItemPanel& _window;
    ItemRows _candidates;
    // Copies, so they stay usable when the lists they came from are refilled.
    GameItem _selectedItem, _sacrificeItem;
};
