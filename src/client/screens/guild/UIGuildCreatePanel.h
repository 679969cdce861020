/*
 * Collects the name, emblem and colour of a new guild and asks the server to found it. QML changes
 * the emblem and the colour channels through the actions, each of which triggers a redraw; the
 * name is passed only with CreateAction. Update watches for the player's guild and closes the
 * window when there is one.
 */
#pragma once
#include "client/screens/Screen.h"
#include "social/guild/GuildHelper.h"
#include <QColor>

// The window in which one founds a guild, at the guild master in town.
class UIGuildCreatePanel : public ServiceScreen {
    Q_OBJECT
    Q_PROPERTY(double coins MEMBER coins NOTIFY changed)  // of the player
    Q_PROPERTY(int price MEMBER price CONSTANT)
    Q_PROPERTY(int iconCount MEMBER iconCount CONSTANT)
    Q_PROPERTY(int selectedIcon MEMBER _selectedIcon NOTIFY changed)
    Q_PROPERTY(QColor selectedIconColor MEMBER _selectedIconColor NOTIFY changed)
    Q_PROPERTY(double red READ Red NOTIFY changed)
    Q_PROPERTY(double green READ Green NOTIFY changed)
    Q_PROPERTY(double blue READ Blue NOTIFY changed)
public:
    explicit UIGuildCreatePanel(Screens& all) : ServiceScreen(all, "GuildMasterNpc") {}
    void SetupPlayer(Player& player) override;
    // Resets emblem and colour on each opening, so a former choice does not come back.
    void Show() override;
    void Update(float seconds) override;
    Q_INVOKABLE void SelectIcon(int index) {
        _selectedIcon = index;
        Changed();
    }
    // Changes one channel and leaves the other two alone. QColor expects a value from 0 to 1.
    Q_INVOKABLE void IconRAction(double red) {
        _selectedIconColor.setRedF(static_cast<float>(red));
        Changed();
    }
    Q_INVOKABLE void IconGAction(double green) {
        _selectedIconColor.setGreenF(static_cast<float>(green));
        Changed();
    }
    Q_INVOKABLE void IconBAction(double blue) {
        _selectedIconColor.setBlueF(static_cast<float>(blue));
        Changed();
    }
    // An empty text means the name is valid. CreateAction applies the same test before it sends
    // anything.
    Q_INVOKABLE QString NameFault(const QString& name) const {
        return GuildHelper::IsValidGuildName(name.toStdString()) ? "" : "Guild name is not valid";
    }
    Q_INVOKABLE void CreateAction(const QString& name);
    // Read back from the QColor, which keeps 16 bits for a channel, so 0.5 returns as about
    // 0.500008.
    double Red() const { return _selectedIconColor.redF(); }
    double Green() const { return _selectedIconColor.greenF(); }
    double Blue() const { return _selectedIconColor.blueF(); }

private:
    void Draw(const Player& player) override;
    double coins = 0;
    // The emblem is sent as a uint8_t, so its index has to stay below 256.
    int price = GuildHelper::CoinsToCreate, iconCount = GuildHelper::Emblems, _selectedIcon = 0;
    // A default QColor is invalid; Show makes it white before the window opens.
    QColor _selectedIconColor;
};
