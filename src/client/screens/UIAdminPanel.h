#pragma once
#include "client/screens/Screen.h"
#include <QStringList>
#include <deque>

class ScriptableItem;

// Lets game masters change the running server and create items and coins. The server checks their rights.
class UIAdminPanel : public UIComponentBehaviour {
    // Fields with a signal of their own: a redraw for another reason must not undo what is being typed.
    Q_OBJECT
    Q_PROPERTY(QString xpRate MEMBER xpRate NOTIFY xpRateChanged)
    Q_PROPERTY(QString dropRate MEMBER dropRate NOTIFY dropRateChanged)
    Q_PROPERTY(QString movementSpeed READ MovementSpeed CONSTANT)
    Q_PROPERTY(QStringList minutes READ Minutes CONSTANT)
    Q_PROPERTY(int minute MEMBER minute NOTIFY changed)
    Q_PROPERTY(QStringList kinds READ Kinds CONSTANT)
    Q_PROPERTY(int kind MEMBER kind WRITE ChooseKind NOTIFY changed)
    Q_PROPERTY(QStringList seconds MEMBER seconds NOTIFY changed)
    Q_PROPERTY(int second MEMBER second WRITE ChooseSecond NOTIFY changed)
    Q_PROPERTY(QStringList thirds MEMBER thirds NOTIFY changed)
    Q_PROPERTY(int third MEMBER third NOTIFY changed)
    Q_PROPERTY(QString amount MEMBER amount NOTIFY changed)
    Q_PROPERTY(bool mayAmount MEMBER mayAmount NOTIFY changed)
    Q_PROPERTY(bool mayAdd MEMBER mayAdd NOTIFY changed)
public:
    explicit UIAdminPanel(Screens& all);
    void Show() override;
    void PlayerGone() override {  // answers that are still missing will never come
        _asked.clear();
        UIComponentBehaviour::PlayerGone();
    }
    QString MovementSpeed() const;
    QStringList Minutes() const;
    QStringList Kinds() const;
    void ChooseKind(int to);
    void ChooseSecond(int to);

    Q_INVOKABLE void SaveXpRates(const QString& text);
    Q_INVOKABLE void SaveDropRates(const QString& text);
    Q_INVOKABLE void SetMovementSpeed(const QString& text);
    Q_INVOKABLE void StartCastleFight();
    Q_INVOKABLE void StartRedDragonInvasion();
    Q_INVOKABLE void SetServerOff(const QString& message);
    Q_INVOKABLE void AddAction();

    QString xpRate, dropRate, amount = "1";
    QStringList seconds, thirds;
    int minute = 2, kind = 0, second = 0, third = 0;
    bool mayAmount = false, mayAdd = false;

signals:
    void xpRateChanged();
    void dropRateChanged();

private:
    struct Asked {  // which fields the answer may fill
        bool xp, drop;
    };
    void AskForRates(Asked fields);
    std::deque<Asked> _asked;  // the server answers in this order
    QStringList Offer(std::vector<const ScriptableItem*> things);
    std::vector<const ScriptableItem*> _things;  // the items offered in the last list
};
