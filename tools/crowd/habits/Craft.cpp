#include "crowd/habits/Mind.h"
#include "items/crafting/Crafting.h"

// Gathers what grows near by, and carries it to whoever makes something of it: ore to the smelter, bars to the smith.
class Craft : public Mind {
    using Mind::Mind;
    void Think(Player& player) override {
        if (!_makes) _makes = Possible(player, 10);
        if (_makes && !Make(player)) _makes = nullptr;
        if (!_makes && !Gather(player)) WalkAbout(player);
    }

    // Something for which it has the skill and materials for so many, first of all what is made here; a class sigil or
    // a jewel has no such recipe.
    static const ScriptableItem* Possible(const Player& player, int pieces) {
        std::vector<const ScriptableItem*> possible;
        for (const ScriptableItem* item : ScriptableItem::All()) {
            const auto needs = RecipeOf(*item);
            const bool has = !needs.empty() && std::ranges::all_of(needs, [&](const auto& need) {
                return player.CountInventoryItems(need.hashId) >=
                       need.amount * (item->Is<EquipmentItem>() ? 1 : pieces);
            });
            if (has && player.ProfessionLevel(Of(*item)).value_or(0) >= item->RequiredProfessionLevel())
                possible.push_back(item);
        }
        const auto here =
            std::ranges::partition(possible, [&](const ScriptableItem* each) { return !player.MayUse(Of(*each)); });
        if (!here.empty()) possible.erase(possible.begin(), here.begin());
        return possible.empty() ? nullptr : *Random::Element(possible);
    }
    static ProfessionType Of(const ScriptableItem& item) {
        return item.Is<CraftableItem>() ? item.As<CraftableItem>()->RequiredProfessionType() : ProfessionType::Cooking;
    }

    // False: it has used up what it had, or nobody here makes that.
    bool Make(Player& player) {
        if (player.MayUse(Of(*_makes))) {
            _feet.Stand();
            if (++_thoughts % 4) return true;  // no finger makes more than a piece a second
            const int hash = _makes->Hash();
            if (_makes->Is<CookedFishItem>()) player.ServerRpcCooking(hash, 1);
            else if (_makes->Is<MaterialItem>()) player.CmdRefining(hash, 1);
            else player.ServerRpcCrafting(hash);
            Hope(player, _makes->Is<EquipmentItem>() ? _deeds.crafted : _deeds.refined);
            return std::ranges::all_of(RecipeOf(*_makes),
                [&](const auto& need) { return player.CountInventoryItems(need.hashId) >= need.amount; });
        }
        if (!_feet.Rests()) return true;
        Ways::Place* person = _ways.Serving(player.Position(), NameOf(Of(*_makes)));
        if (person) _feet.GoTo(person);
        return person;
    }

    const ScriptableItem* _makes = nullptr;
    int _thoughts = 0;
};
HABIT(Craft)
