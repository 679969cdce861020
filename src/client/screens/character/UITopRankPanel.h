#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include "model/CharacterTypes.h"

// The best players by level and by kills, shown by the herald in the town.
class UITopRankPanel : public ServiceScreen {
    Q_OBJECT
    Q_PROPERTY(int tab MEMBER tab NOTIFY changed)
    Q_PROPERTY(QString nickname MEMBER _nickname NOTIFY changed)
    Q_PROPERTY(QString place MEMBER _place NOTIFY changed)
    Q_PROPERTY(QString picture MEMBER _picture NOTIFY changed)
    Q_PROPERTY(Rows* classes READ Classes CONSTANT)
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
public:
    explicit UITopRankPanel(Screens& all) : ServiceScreen(all, "TopBoardNpc") {}
    void SetupPlayer(Player& player) override;
    void Show() override;
    Q_INVOKABLE void Open(int to) {
        tab = to;
        _selectedClassType = ClassType::None;
        Changed();
    }
    Q_INVOKABLE void ShowClassTopLevel(int type) {
        _selectedClassType = static_cast<ClassType>(type);
        Changed();
    }
    Rows* Classes() { return &classes; }
    Rows* AllRows() { return &rows; }

private:
    void Draw(const Player& player) override;
    int tab = 0;                                     // 0: levels, 1: kills
    QString _nickname, _place, _picture;             // the own place by level; empty: not on the list
    Rows classes, rows;                              // Row::id is the rank, from 1
    ClassType _selectedClassType = ClassType::None;  // ClassType::None: all classes
    double _nextUpdate = 0;                          // in world time
};
