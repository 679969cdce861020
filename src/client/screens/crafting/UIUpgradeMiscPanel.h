/*
 * Declares the pair of windows for tier exchanges. The first only turns a click into an
 * UpgradeMistType and hands it on; the second keeps that type and the selected item, and fills its
 * QML properties from them in Draw. The actions change the selection or send a request, and leave
 * the shown values to the next Draw.
 */
#pragma once
#include "client/controls/ItemRows.h"
#include "client/screens/PaidScreen.h"

DESCRIBED_ENUM(UpgradeMistType, int32_t, Potions, Ethers, Maps)

// The first window of the person who exchanges potions, ethers and maps: it asks which of these.
class UIUpgradeMiscController : public ServiceScreen {
    Q_OBJECT
public:
    explicit UIUpgradeMiscController(Screens& all) : ServiceScreen(all, "Misc") {}
    Q_INVOKABLE void UpgradePotionsOnClick() { Open(UpgradeMistType::Potions); }
    Q_INVOKABLE void UpgradeEhterOnClick() { Open(UpgradeMistType::Ethers); }
    Q_INVOKABLE void UpgradeMapsOnClick() { Open(UpgradeMistType::Maps); }

private:
    void Open(UpgradeMistType type);
};

// Three potions, ethers or maps of a tier become one of the next.
class UIUpgradeMiscPanel : public PaidScreen {
    Q_OBJECT
    Q_PROPERTY(QString title MEMBER _title NOTIFY changed)
    Q_PROPERTY(double coins MEMBER coins NOTIFY changed)
    Q_PROPERTY(int type READ Type NOTIFY changed)
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(ItemIconUIController lower MEMBER lower NOTIFY changed)
    Q_PROPERTY(int held MEMBER held NOTIFY changed)
    Q_PROPERTY(ItemIconUIController item MEMBER _icon NOTIFY changed)
    Q_PROPERTY(QString name MEMBER name NOTIFY changed)
    Q_PROPERTY(Rows* needs READ Needs CONSTANT)
    Q_PROPERTY(bool ready MEMBER ready NOTIFY changed)
public:
    using PaidScreen::PaidScreen;
    void SetupPlayer(Player& player) override;
    // Sets only the contents; the window itself is opened by OpenAt.
    Q_INVOKABLE void Show(int type);  // with its second tier chosen
    Q_INVOKABLE void Go_OnClickAction(int hash);
    Q_INVOKABLE void UpgradeAction();
    Q_INVOKABLE void LookAction();
    int Type() const { return static_cast<int>(_type); }
    Rows* AllRows() { return &_rows; }
    Rows* Needs() { return &_needs; }
    QString _title, name;
    // Numbers in QML are doubles, which hold whole amounts exactly up to 2^53.
    double coins = 0;
    ItemIconUIController lower, _icon;
    int held = 0;
    // Worked out in Draw and tested again in UpgradeAction, so a click on a disabled button sends
    // nothing.
    bool ready = false;

private:
    using ServiceScreen::Show;
    void Draw(const Player& player) override;
    Rows _rows, _needs;
    // Null means no choice yet; Draw then takes the first item of the list.
    const ScriptableItem* _selectedItem = nullptr;
    UpgradeMistType _type{};
};
