#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"

class WingsCrafterNpc;

// The window of the wings crafter: the wings of which one gets a random pair, and their price.
class UICraftingWingsPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(Rows* wings READ Wings CONSTANT)
    Q_PROPERTY(Rows* ingredients READ Ingredients CONSTANT)
    Q_PROPERTY(bool ready MEMBER ready NOTIFY changed)
public:
    explicit UICraftingWingsPanel(Screens& all);
    void SetupPlayer(Player& player) override;
    void Update(float) override;  // it closes when one walks away, or the crafter is gone
    Q_INVOKABLE void LookAction(int hash);
    Q_INVOKABLE void CraftAction();
    Rows* Wings() { return &_informations; }
    Rows* Ingredients() { return &_ingredients; }
    bool ready = false;

private:
    void Draw(const Player& player) override;
    Rows _informations, _ingredients;
    Ref<WingsCrafterNpc> _wingsCrafterNpc;
    double _awaitedUntil = 0;  // wings that arrive before this time, in world time, were made here
};
