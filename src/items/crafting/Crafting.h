#pragma once
#include "items/crafting/Materials.h"

// The materials for one piece, whichever profession makes it; empty if it has no recipe. Those of a class sigil follow
// from its level range: SigilRecipe.
std::vector<RequiredMaterialModel> RecipeOf(const ScriptableItem& item);
std::vector<RequiredMaterialModel> SigilRecipe(const ClassSigilItem& sigil, int levelRange);

inline constexpr int HighestProfessionLevel = 300, MostCraftedAtOnce = GameConstants::CraftingMaxValue,
                     WingsPrice = GameConstants::WingCraftingPrice;
// Makes a random pair of wings out of a feather and coins. The caller checks that the character stands beside the wings
// crafter.
void ServerCraftWings(Player& player);
