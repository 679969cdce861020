/*
 * Runs the crafting window: a list of recipes at one side, the chosen item with its materials, and
 * a column with level, chance and amount. The panels pass taps to the controller, which changes
 * its selection and calls for a redraw; Draw then fills the panels from the recipe list, the
 * selected item and the player. Craft sends the request that fits the list's mode, and the result
 * comes back later through the WorkOutcome listener. A recipe list must be set before the window
 * is shown.
 */
#include "client/screens/crafting/CraftingPanelController.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/crafting/UpgradeItemNormalController.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "foundation/Rounding.h"
#include "items/crafting/Crafting.h"
#include "model/ShownName.h"
#include "player/Player.h"
#include "view/WorkOutcome.h"
#include "world/maps/Placements.h"

namespace {
// Only these modes send an amount with the request; in the others one piece is made at a time.
bool IsWithAmount(CraftingMode mode) { return mode == CraftingMode::Refining || mode == CraftingMode::Cooking; }
}

void CraftingListPanel::TierChangeAction(int to) { _window.SelectTier(to); }
void CraftingListPanel::ItemSelected(int hash) { _window.Select(ScriptableItem::Find(hash)); }
void CraftingDescriptionPanel::LevelRangeOnChange(int index) { _window.SelectLevelRange(index); }
void CraftingDescriptionPanel::LookAction() { _window.Look(); }
void CraftingSidePanel::CraftAction() { _window.Craft(); }
void CraftingSidePanel::OpenRarityChancePanelAction() { _window.ShowRarities(); }

CraftingPanelController::CraftingPanelController(Screens& all)
    : CraftsmanScreen(all, "Cooking", "Smelting", "Carpentry", "Leatherworking") {
    // The outcome is 1 for success, -1 for failure and 0 for none to show. Results that arrive
    // while the window is closed are ignored.
    GetWorld().Of<WorkOutcome>().Listen(this, [this](bool worked) {
        if (IsOpen()) {
            _side.outcome = worked ? 1 : -1;
            Changed();
        }
    });
    // Filled once, in the order of the models, so that an index into these names is also the index
    // of the model that DrawSide reads.
    for (const SigilRequirementModel& each : ClassSigilItem::SigilRequirementModels())
        _description.levelRanges.push_back(Text(each.ViewInfo()));
}

void CraftingPanelController::SetupPlayer(Player& player) {
    CraftsmanScreen::SetupPlayer(player);
    Follow(player._professions);
}

// The list is stored before the window opens, because Show picks the first recipe from it.
void CraftingPanelController::ShowList(const NeutralNpcPlacement& person, const RecipeList& list) {
    _recipes = &list;
    OpenAt(person);
}

void CraftingPanelController::Show() {
    // A craftsman with a single list has no menu in which it could be chosen.
    if (!MayGoBack()) _recipes = RecipeList::Of(_person->professionType).front();
    _list.tier = 0;
    _levelRange = 0;
    const auto recipes = _recipes->Recipes();
    Select(recipes.empty() ? nullptr : recipes.front());
    CraftsmanScreen::Show();
}

void CraftingPanelController::CloseAction() {
    // The rarity panel has its own shown flag and would otherwise still be open the next time the
    // window appears.
    _side.rarities.CloseAction();
    CraftsmanScreen::CloseAction();
}

// Amount and outcome belong to the item chosen before, so they start again here. Null is allowed
// and stands for an empty list.
void CraftingPanelController::Select(const ScriptableItem* item) {
    _selectedItem = item;
    _side.outcome = 0;
    _side.amount = 1;
    Changed();
}
void CraftingPanelController::SelectLevelRange(int range) {
    // DrawSide uses the range as an index without checking it again, so an index outside the list
    // is refused here.
    if (range >= 0 && range < _description.levelRanges.size()) {
        _levelRange = range;
        _side.outcome = 0;
        Changed();
    }
}

// Needs a selected item; callers check that first. Sigils depend on the chosen level range and
// jewels on a fixed number of shards, while everything else has a recipe of its own.
std::vector<RequiredMaterialModel> CraftingPanelController::Needs() const {
    if (const auto* sigil = _selectedItem->As<ClassSigilItem>()) return SigilRecipe(*sigil, _levelRange);
    if (const auto* jewel = _selectedItem->As<JewelItem>())
        return {{jewel->ShardMaterial()->Hash(), JewelItem::ShardsRequiredToCraft}};
    return RecipeOf(*_selectedItem);
}

QString CraftingPanelController::Missing(const Player& player) const {
    // Inventory and storage count together. With 10 needed and 7 owned, the text asks for 3 more;
    // an empty text means that nothing is missing.
    for (const auto& [hash, amount] : Needs())
        if (const int64_t more = amount - CountInventoryAndStorageItems(player, hash); more > 0)
            return QString("You need %1 more %2").arg(more).arg(Text(ScriptableItem::GetItem(hash).Name()));
    return {};
}

void CraftingPanelController::Draw(const Player& player) {
    if (!_recipes) return;
    title = _recipes->title;
    DrawList(player.ProfessionLevel(_recipes->profession).value_or(0));
    _description.shown = _selectedItem;
    // DrawIngredients runs first, as an argument, and its result tells DrawSide whether the
    // materials suffice.
    if (_selectedItem) DrawSide(player, DrawIngredients(player));
    emit _description.changed();
}

void CraftingPanelController::DrawList(int level) {
    _list.tierSelect = _recipes->mode == CraftingMode::Equipment;
    const bool withLevels = _recipes->mode != CraftingMode::Sigils && _recipes->mode != CraftingMode::Jewels;
    std::vector<Row> rows;
    for (const ScriptableItem* item : _recipes->Recipes()) {
        // Tier 0 lets all items through. An item that the filter hides stays selected and keeps
        // its place in the other panels.
        if (_list.tier > 0 && item->GetTierType() != static_cast<TierType>(_list.tier)) continue;
        Row& row =
            rows.emplace_back(Row{.id = item->Hash(), .text = Text(item->Name()), .checked = item == _selectedItem});
        if (withLevels) row.value = QString::number(item->RequiredProfessionLevel());
        // Recipes above the player's level are only coloured; they can still be chosen and looked
        // at.
        if (withLevels && item->RequiredProfessionLevel() > level) row.color = "#ffa793";
        row.item.Setup(*item, item->GetTierType());
    }
    _list.rows.Show(std::move(rows));
    emit _list.changed();
}

bool CraftingPanelController::DrawIngredients(const Player& player) {
    _description.item = {};
    _description.item.Setup(*_selectedItem);
    _description.name = Text(_selectedItem->Name());
    const GameItem made = GameItem::CreateNew(*_selectedItem);
    _description.note = made.IsEquipmentItem() ? Text(made.GetUIItemInfo(false, false, true)) : QString();
    // Items other than class sigils have no level range, which -1 tells the layout.
    _description.levelRange = _selectedItem->Is<ClassSigilItem>() ? _levelRange : -1;
    std::vector<Row> needs;
    for (const auto& [hash, amount] : Needs()) {
        const ScriptableItem& material = ScriptableItem::GetItem(hash);
        Row& row = needs.emplace_back(NeededMaterial(player, material, amount, "%1 / %2"));
        if (material.Is<ShardMaterialItem>()) row.text += "s";
    }
    const bool enough = std::ranges::all_of(needs, &Row::enabled);
    _description.ingredients.Show(std::move(needs));
    return enough;
}

void CraftingPanelController::DrawSide(const Player& player, bool enough) {
    const GameProfession* known = player._professions.Find(_recipes->profession);
    // A profession the player has not begun is treated as level 1, so that the chances and the
    // progress can still be worked out.
    const GameProfession skill = known ? *known : GameProfession{_recipes->profession, 1, 0};
    const bool isMost = skill.level >= HighestProfessionLevel;
    const QString craft = Text(ShownName(skill.type));
    _side.professionLevel = QString(isMost ? "%1 (MAX) %2 level" : "%1 %2 level").arg(skill.level).arg(craft);
    _side.professionProgress = isMost ? 1 : skill.Percent();
    _side.professionPercent = QString("%1%").arg(RoundFloorToInt(100 * static_cast<float>(_side.professionProgress)));

    const bool isSigil = _selectedItem->Is<ClassSigilItem>();
    // For a sigil the required level comes from the chosen range, not from the item.
    const int needed =
        isSigil ? ClassSigilItem::SigilRequirementModels()[static_cast<std::size_t>(_levelRange)].requiredArcanaLevel
                : _selectedItem->RequiredProfessionLevel();
    const bool isSkilled = skill.level >= needed;
    _side.requirement = isSkilled ? QString() : QString("%1 profession level %2").arg(craft).arg(needed);

    const auto* fish = _selectedItem->As<CookedFishItem>();
    const auto* made = _selectedItem->As<CraftableItem>();
    const auto* material = _selectedItem->As<MaterialItem>();
    // Fish is tested first, then material, then other craftable items. The texts for the chance
    // and the button follow the same order, so they agree with the number.
    const float chance = fish       ? fish->GetCookingChance(skill.level)
                         : material ? material->GetRefiningChance(skill.level)
                         : made     ? made->GetCraftingChance(skill.level)
                                    : 0;
    _side.share = chance;
    _side.chance = QString(fish       ? "%1% chance to cook"
                           : material ? "%1% chance to refine"
                                      : "%1% chance to craft")
                       .arg(RoundFloorToInt(100 * chance));
    if (_recipes->mode == CraftingMode::Jewels) _side.chance.clear();
    _side.risk = chance < 1 ? "If it fails, the materials are lost" : "";
    _side.button = fish ? "COOK" : material ? "REFINE" : "CRAFT";
    _side.withRarities = _recipes->mode == CraftingMode::Equipment;

    const bool withAmount = IsWithAmount(_recipes->mode);
    int64_t most = withAmount ? MostCraftedAtOnce : 1;
    // The scarcest material sets the limit: with 17 of one at 5 apiece and 8 of another at 2
    // apiece, 3 and 4 pieces are possible, so 3 remain. The lower bound of 1 on the divisor avoids
    // a division by zero.
    for (const auto& [hash, amount] : Needs())
        most = std::min(most, CountInventoryAndStorageItems(player, hash) / std::max(amount, 1));
    _side.withSlider = withAmount && isSkilled;
    _side.maxValue = static_cast<int>(most);
    // The lower limit drops to 0 with the upper one, since clamp requires them in order. A maximum
    // of 3 turns 5 into 3, a maximum of 0 gives 0, and once materials arrive the amount rises to 1
    // again.
    _side.amount = std::clamp(_side.amount, std::min(1, _side.maxValue), _side.maxValue);
    // The slider is there only for a skilled player, so this text never replaces the one about a
    // level that is too low.
    if (_side.withSlider && !enough) _side.requirement = Missing(player);
    _side.ready = MayAsk() && enough && isSkilled;
    emit _side.changed();
}

void CraftingPanelController::Look() {
    if (_selectedItem)
        All().Get<ItemInformationWindowUIController>().ShowSimpleInfo(
            ItemInformationType::Crafting, Own(), GameItem::CreateNew(*_selectedItem));
}

void CraftingPanelController::Craft() {
    Player* player = Own();
    // The ready flag dates from the last draw and already covers materials, level and whether a
    // request may be sent.
    if (!player || !_selectedItem || !_side.ready) return;
    const int hash = _selectedItem->Hash();
    switch (_recipes->mode) {
    case CraftingMode::Equipment: player->ServerRpcCrafting(hash); break;
    case CraftingMode::Sigils: player->ServerRpcCraftingSigil(hash, _levelRange); break;
    case CraftingMode::Jewels: player->ServerRpcCraftingJewel(hash); break;
    case CraftingMode::Refining: player->CmdRefining(hash, _side.amount); break;
    case CraftingMode::Cooking: player->ServerRpcCooking(hash, _side.amount); break;
    }
    // The old result disappears at once, so the next one to show is that of this request.
    _side.outcome = 0;
    Asked();
}

void CraftingPanelController::ShowRarities() {
    // Only equipment has rarities; for anything else the panel stays as it is.
    const auto* made = _selectedItem ? _selectedItem->As<EquipmentItem>() : nullptr;
    if (made && Own()) _side.rarities.Show(*Own(), Own()->ProfessionLevel(_recipes->profession).value_or(1), *made);
}

void UICraftingRarityChancePanel::Show(const Player& player, int level, const EquipmentItem& item) {
    const auto chances = [&](int at) {
        QStringList lines;
        const float modifier = item.CraftingRarityModifier(player, at);
        // The outer loop gives the lines the order of the enum, whatever the order of the table.
        // Normal is left out.
        for (const RarityType rarity : AllOf<RarityType>())
            for (const auto& [kind, chance] : GameConstants::RarityChances)
                if (kind == rarity && rarity != RarityType::Normal)
                    lines.push_back(
                        QString("%1: %2%").arg(Text(NameOf(rarity))).arg(std::min(Round(chance * modifier, 4), 25.0f)));
        return lines;
    };
    actualLevel = QString("Actual level: %1").arg(level);
    nextLevel = QString("Actual level: %1").arg(level + 1);
    actual = chances(level);
    next = chances(level + 1);
    shown = true;
    emit changed();
}
