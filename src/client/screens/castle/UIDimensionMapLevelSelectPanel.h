#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include "foundation/Tiers.h"

// The window of a dimension map: the player chooses the monsters' level, and the map opens a portal.
class UIDimensionMapLevelSelectPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(Rows* levels READ Levels CONSTANT)
    Q_PROPERTY(QString limit MEMBER limit NOTIFY changed)
public:
    using UIComponentBehaviour::UIComponentBehaviour;
    void Show(TierType tier, std::string itemId);  // does nothing for a tier without dimensions
    Q_INVOKABLE void Level_OnClickAction(int level);
    Rows* Levels() { return &levels; }
    Rows levels;
    QString limit;  // with markup

    static std::vector<Row> LevelsOf(TierType tier, bool enabled);
    static QString LimitOf(TierType tier);

private:
    using UIComponentBehaviour::Show;
    void Draw(const Player& player) override;
    TierType _tier{};
    std::string _itemId;
};
