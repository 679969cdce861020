#pragma once
#include "model/items/ScriptableItem.h"
#include <vector>

enum class CraftingMode { Equipment, Sigils, Jewels, Refining, Cooking };

// A list of recipes. It has a button in the craftsman's menu, unless it is the only one that he offers.
struct RecipeList {
    ProfessionType profession;  // whose skill counts
    CraftingMode mode;
    const char *title, *button, *picture;  // no button: there is no menu
    bool (*fits)(const ScriptableItem& item);

    std::vector<const ScriptableItem*> Recipes() const;  // the easiest first
    static std::vector<const RecipeList*> Of(ProfessionType profession);
};
