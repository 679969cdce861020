#pragma once
#include "items/crafting/Materials.h"

// What one piece takes, whichever profession makes it; nothing: it has no recipe. A class sigil's
// follows its level range.
std::vector<RequiredMaterialModel> RecipeOf(const ScriptableItem& item);
std::vector<RequiredMaterialModel> SigilRecipe(const ClassSigilItem& sigil, int levelRange);

inline constexpr int HighestProfessionLevel = 300, MostCraftedAtOnce = GameConstants::CraftingMaxValue,
                     WingsPrice = GameConstants::WingCraftingPrice;
// Of a feather and a million coins; whoever asks stands beside the wings crafter.
void ServerCraftWings(Player& player);
