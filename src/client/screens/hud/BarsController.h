#pragma once
#include "client/screens/Screen.h"
#include <QColor>

class PlayerEquipment;

// The player's portrait, level, health, mana and experience, with a warning when equipment is about to break or the
// hands are empty.
class BarsController : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(QString portrait MEMBER portrait NOTIFY changed)
    Q_PROPERTY(int level MEMBER level NOTIFY changed)
    Q_PROPERTY(int health MEMBER health NOTIFY changed)
    Q_PROPERTY(int mostHealth MEMBER mostHealth NOTIFY changed)
    Q_PROPERTY(int mana MEMBER mana NOTIFY changed)
    Q_PROPERTY(int mostMana MEMBER mostMana NOTIFY changed)
    Q_PROPERTY(int preservation MEMBER preservation NOTIFY changed)
    Q_PROPERTY(int mostPreservation MEMBER mostPreservation NOTIFY changed)
    Q_PROPERTY(double experience MEMBER experience NOTIFY changed)
    Q_PROPERTY(QString statsKey READ StatsKey NOTIFY changed)
    Q_PROPERTY(bool isPvpOn MEMBER isPvpOn NOTIFY changed)
    Q_PROPERTY(int worn MEMBER worn NOTIFY changed)
    Q_PROPERTY(QString wear READ Wear NOTIFY changed)
public:
    using BaseUIController::BaseUIController;
    void SetupPlayer(Player& player) override;
    void Update(float seconds) override;
    Q_INVOKABLE void OpenStats();
    Q_INVOKABLE void TellWear();
    Q_INVOKABLE void Explain(const QString& text);  // what a bar is
    QString StatsKey() const;
    QString portrait;
    int level = 1, health = 0, mostHealth = 0, mana = 0, mostMana = 0, preservation = 0, mostPreservation = 0;
    double experience = 0;  // percent of the level, with two decimals
    bool isPvpOn = false;   // other players can attack, and a death costs the whole inventory
    int worn = 0;           // 1: something is at 20 % or less, 2: something is broken
    std::string wear;       // that in words
    QString Wear() const { return QString::fromStdString(wear); }

private:
    void Draw(const Player& player) override;
    void LookAtEquipment(const Player& player);
    float _wait = 0;
    bool _armed = false;
};
