#pragma once
#include "client/controls/Rows.h"
#include "client/screens/crafting/CraftsmanScreen.h"
#include "client/screens/crafting/RecipeLists.h"
#include "items/crafting/Materials.h"

class CraftingPanelController;
class EquipmentItem;

// ---- The parts of the crafting window. It fills them; they hand back what is tapped.

class CraftingListPanel : public QObject {
    Q_OBJECT
    Q_PROPERTY(bool tierSelect MEMBER tierSelect NOTIFY changed)
    Q_PROPERTY(int tier MEMBER tier NOTIFY changed)
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
public:
    explicit CraftingListPanel(CraftingPanelController& window) : _window(window) {}
    Q_INVOKABLE void TierChangeAction(int to);  // 0: all
    Q_INVOKABLE void ItemSelected(int hash);
    Rows* AllRows() { return &rows; }
    bool tierSelect = false;
    int tier = 0;
    Rows rows;

signals:
    void changed();

private:
    CraftingPanelController& _window;
};

// The item that the chosen recipe makes, and its materials.
class CraftingDescriptionPanel : public QObject {
    Q_OBJECT
    Q_PROPERTY(bool shown MEMBER shown NOTIFY changed)
    Q_PROPERTY(ItemIconUIController item MEMBER item NOTIFY changed)
    Q_PROPERTY(QString name MEMBER name NOTIFY changed)
    Q_PROPERTY(QString note MEMBER note NOTIFY changed)
    Q_PROPERTY(Rows* ingredients READ Ingredients CONSTANT)
    Q_PROPERTY(QStringList levelRanges MEMBER levelRanges NOTIFY changed)
    Q_PROPERTY(int levelRange MEMBER levelRange NOTIFY changed)
public:
    explicit CraftingDescriptionPanel(CraftingPanelController& window) : _window(window) {}
    Q_INVOKABLE void LevelRangeOnChange(int index);
    Q_INVOKABLE void LookAction();
    Rows* Ingredients() { return &ingredients; }
    bool shown = false;
    ItemIconUIController item;
    QString name, note;  // the note tells what it is worth to a fighter
    Rows ingredients;
    QStringList levelRanges;  // of class sigils
    int levelRange = -1;

signals:
    void changed();

private:
    CraftingPanelController& _window;
};

// The chance of each rarity, now and one level of the profession later.
class UICraftingRarityChancePanel : public QObject {
    Q_OBJECT
    Q_PROPERTY(bool shown MEMBER shown NOTIFY changed)
    Q_PROPERTY(QString actualLevel MEMBER actualLevel NOTIFY changed)
    Q_PROPERTY(QString nextLevel MEMBER nextLevel NOTIFY changed)
    Q_PROPERTY(QStringList actual MEMBER actual NOTIFY changed)
    Q_PROPERTY(QStringList next MEMBER next NOTIFY changed)
public:
    void Show(const Player& player, int level, const EquipmentItem& item);
    Q_INVOKABLE void CloseAction() {
        shown = false;
        emit changed();
    }
    bool shown = false;
    QString actualLevel, nextLevel;
    QStringList actual, next;

signals:
    void changed();
};

// The column at the right: the amount, the level of the profession, the chance of success, and the button that crafts.
class CraftingSidePanel : public QObject {
    Q_OBJECT
    Q_PROPERTY(QString professionLevel MEMBER professionLevel NOTIFY changed)
    Q_PROPERTY(QString professionPercent MEMBER professionPercent NOTIFY changed)
    Q_PROPERTY(double professionProgress MEMBER professionProgress NOTIFY changed)
    Q_PROPERTY(QString chance MEMBER chance NOTIFY changed)
    Q_PROPERTY(double share MEMBER share NOTIFY changed)
    Q_PROPERTY(QString risk MEMBER risk NOTIFY changed)  // what is lost if it fails
    Q_PROPERTY(QString requirement MEMBER requirement NOTIFY changed)
    Q_PROPERTY(QString button MEMBER button NOTIFY changed)
    Q_PROPERTY(bool ready MEMBER ready NOTIFY changed)
    Q_PROPERTY(int outcome MEMBER outcome NOTIFY changed)
    Q_PROPERTY(bool withRarities MEMBER withRarities NOTIFY changed)
    Q_PROPERTY(bool withSlider MEMBER withSlider NOTIFY changed)
    Q_PROPERTY(int amount MEMBER amount WRITE SetAmount NOTIFY changed)
    Q_PROPERTY(int maxValue MEMBER maxValue NOTIFY changed)
    Q_PROPERTY(QString amountText READ AmountText NOTIFY changed)
    Q_PROPERTY(UICraftingRarityChancePanel* rarities READ Rarities CONSTANT)
public:
    explicit CraftingSidePanel(CraftingPanelController& window) : _window(window) {}
    Q_INVOKABLE void CraftAction();
    Q_INVOKABLE void OpenRarityChancePanelAction();
    void SetAmount(int to) {
        amount = to;
        emit changed();
    }
    QString AmountText() const { return maxValue < 1 ? "0" : QString("%1 / %2").arg(amount).arg(maxValue); }
    UICraftingRarityChancePanel* Rarities() { return &rarities; }
    QString professionLevel, professionPercent, chance, risk, requirement, button;
    double professionProgress = 0, share = 0;
    bool ready = false, withRarities = false, withSlider = false;
    int outcome = 0, amount = 1, maxValue = 1;
    UICraftingRarityChancePanel rarities;

signals:
    void changed();

private:
    CraftingPanelController& _window;
};

// The crafting window of all professions. It shows one list of recipes at a time. Cooks and craftsmen who refine
// materials have only one; for the others the list is chosen in the craftsman's menu.
class CraftingPanelController : public CraftsmanScreen {
    Q_OBJECT
    Q_PROPERTY(QString title MEMBER title NOTIFY changed)
    Q_PROPERTY(CraftingListPanel* list READ List CONSTANT)
    Q_PROPERTY(CraftingDescriptionPanel* description READ Description CONSTANT)
    Q_PROPERTY(CraftingSidePanel* side READ Side CONSTANT)
public:
    explicit CraftingPanelController(Screens& all);
    void SetupPlayer(Player& player) override;
    void Show() override;
    void CloseAction() override;
    void ShowList(const NeutralNpcPlacement& person, const RecipeList& list);

    void Select(const ScriptableItem* item);
    void SelectTier(int tier) {
        _list.tier = tier;
        Changed();
    }
    void SelectLevelRange(int range);
    void Look();
    void Craft();
    void ShowRarities();
    CraftingListPanel* List() { return &_list; }
    CraftingDescriptionPanel* Description() { return &_description; }
    CraftingSidePanel* Side() { return &_side; }
    QString title;

private:
    void Draw(const Player& player) override;
    void DrawList(int level);
    bool DrawIngredients(const Player& player);  // whether they suffice for one piece
    void DrawSide(const Player& player, bool enough);
    std::vector<RequiredMaterialModel> Needs() const;
    QString Missing(const Player& player) const;  // names the first material of which there is too little for one piece
    const RecipeList* _recipes = nullptr;
    const ScriptableItem* _selectedItem = nullptr;
    int _levelRange = 0;
    CraftingListPanel _list{*this};
    CraftingDescriptionPanel _description{*this};
    CraftingSidePanel _side{*this};
};
