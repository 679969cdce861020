#pragma once
#include "client/controls/Rows.h"
#include "items/crafting/Upgrading.h"

class Player;
class UpgradeItemPanel;

// The page for one upgrade of level, quality or rarity: the item now and afterwards, the chance, and the price, which
// is lost also when it fails.
class UpgradeItemNormalController : public QObject {
    Q_OBJECT
    Q_PROPERTY(bool shown MEMBER shown NOTIFY changed)
    Q_PROPERTY(bool ready MEMBER ready NOTIFY changed)
    Q_PROPERTY(int outcome MEMBER outcome NOTIFY changed)
    Q_PROPERTY(ItemIconUIController item MEMBER _icon NOTIFY changed)
    Q_PROPERTY(QString name MEMBER name NOTIFY changed)
    Q_PROPERTY(ItemIconUIController upgraded MEMBER _upgradedIcon NOTIFY changed)
    Q_PROPERTY(QString upgradedName MEMBER upgradedName NOTIFY changed)
    Q_PROPERTY(double share MEMBER share NOTIFY changed)
    Q_PROPERTY(QString chance MEMBER _upgradeChanceTxt NOTIFY changed)
    Q_PROPERTY(QString risk MEMBER risk NOTIFY changed)
    Q_PROPERTY(QString gain MEMBER gain NOTIFY changed)
    Q_PROPERTY(Rows* materials READ Materials CONSTANT)
public:
    explicit UpgradeItemNormalController(UpgradeItemPanel& window) : _window(window) {}
    // Whether the character could not wear the item after the upgrade. `way` is an UpgradeItemType; for any other
    // number it returns false.
    static bool WillNotFit(const GameItem& item, int way, const Player& player);
    void Clear() {
        outcome = 0;
        _warningSet = false;
    }
    void Draw(const Player& player, const GameItem& item, int way, bool busy);
    Q_INVOKABLE void UpdateAction();
    Q_INVOKABLE void ItemInformation_OnClick();
    Q_INVOKABLE void ItemUpgradeInformation_OnClick();
    Rows* Materials() { return &_materialInformations; }
    bool shown = false, ready = false;
    int outcome = 0;
    ItemIconUIController _icon, _upgradedIcon;
    QString name, upgradedName, _upgradeChanceTxt, risk, gain;
    double share = 0;

signals:
    void changed();

private:
    void Warn(bool worn);
    UpgradeItemPanel& _window;
    Rows _materialInformations;
    GameItem _selectedItem, _upgraded;
    UpgradeItemType _upgradeItemType{};
    bool _warningSet = false;
};

// A material and the amount that is needed, as a row for Ingredient.qml.
Row NeededMaterial(const Player& player, const ScriptableItem& material, int64_t amount, const char* pattern);
Row NeededCoins(const Player& player, int64_t price);
