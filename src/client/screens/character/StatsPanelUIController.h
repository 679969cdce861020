#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include "model/CharacterTypes.h"

// The character's values: a page of the character's window. Here the player spends stat points on the four stats.
class StatsPanelUIController : public Screen {
    Q_OBJECT
    Q_PROPERTY(QString look MEMBER look NOTIFY changed)
    Q_PROPERTY(QString portrait MEMBER portrait NOTIFY changed)
    Q_PROPERTY(QString nickname MEMBER _nickname NOTIFY changed)
    Q_PROPERTY(QString levelTxt MEMBER _levelTxt NOTIFY changed)
    Q_PROPERTY(QString experienceTxt MEMBER _experienceTxt NOTIFY changed)
    Q_PROPERTY(double progress MEMBER progress NOTIFY changed)
    Q_PROPERTY(int points MEMBER _points NOTIFY changed)
    Q_PROPERTY(bool mayBeReborn MEMBER mayBeReborn NOTIFY changed)
    Q_PROPERTY(QString infoTitle MEMBER infoTitle NOTIFY changed)
    Q_PROPERTY(QString infoText MEMBER infoText NOTIFY changed)
    Q_PROPERTY(Rows* stats READ Stats CONSTANT)
    Q_PROPERTY(Rows* attack READ Attack CONSTANT)
    Q_PROPERTY(Rows* defence READ Defence CONSTANT)
    Q_PROPERTY(Rows* life READ Life CONSTANT)
    Q_PROPERTY(Rows* gains READ Gains CONSTANT)
    Q_PROPERTY(Rows* perks READ Perks CONSTANT)
public:
    explicit StatsPanelUIController(Screens& all);
    bool IsInside() const override { return true; }
    void SetupPlayer(Player& player) override;
    void Update(float seconds) override;
    Q_INVOKABLE void StatInfoAction(int stat);
    Q_INVOKABLE void ValuesInfoAction(int group);  // explains the values of that group
    Q_INVOKABLE void CloseInfo() { StatInfoAction(0); }
    Q_INVOKABLE void Hold(int stat);  // the player holds down that stat's plus button; 0: none
    Q_INVOKABLE void AddStats(int stat, int amount);
    Q_INVOKABLE void RebirthAction();
    Rows* Stats() { return &_stats; }
    Rows* Attack() { return &_values[0]; }
    Rows* Defence() { return &_values[1]; }
    Rows* Life() { return &_values[2]; }
    Rows* Gains() { return &_values[3]; }
    Rows* Perks() { return &_perks; }

private:
    void Draw(const Player& player) override;
    void UpdatePerks(const Player& player);
    void AddHeld(int amount);

    QString look, portrait, _nickname, _levelTxt, _experienceTxt, infoTitle, infoText;
    double progress = 0;
    int _points = 0;
    bool mayBeReborn = false;
    Rows _stats, _values[4], _perks;               // _values: four groups
    int _held = 0;                                 // the StatType whose plus button is held down
    float _pointerDownTimer = 0, _sinceDrawn = 0;  // seconds
    double _lastStatSent = 0;                      // in network time
};
