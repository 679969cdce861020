/*
 * Shows the professions as three groups of tiles, with a panel for the chosen one. Draw reads the
 * levels from the player's _professions, fills the tiles and then passes _shown and its level to
 * the panel. The panel goes through all items and asks Chance() which of them the profession can
 * yield. A click only changes _shown and calls Changed(). _shown must have an entry in
 * Descriptions, because the panel looks its text up without a fallback.
 */
#include "client/screens/character/ProfessionsUIPage.h"

#include "client/controls/Words.h"
#include "foundation/CustomColor.h"
#include "foundation/Rounding.h"
#include "items/crafting/Crafting.h"
#include "model/ShownName.h"
#include "player/Player.h"
#include "world/maps/NeutralNpc.h"
#include "world/maps/Placements.h"

using enum ProfessionType;

namespace {
// Needs an entry for each profession that Draw puts on a tile: a click on one without an entry is
// ignored. The color tags are markup, which Markup() handles when the panel is filled.
const std::map<ProfessionType, const char*> Descriptions{
    {Fishing,
        "<color=#FFD700ff>Fishing</color> is a skill that allows catching fish from spots. Higher Fishing levels "
        "enable the ability to catch a better selection of fish and increase a player's catch rate. Caught fish may be "
        "cooked through the <color=#FFD700ff>Cooking skill</color> to create cooked food."},
    {Mining,
        "<color=#FFD700ff>Mining</color> is a skill that allows players to obtain <color=#FFD700ff>Ores</color> and "
        "<color=#FFD700ff>Gems</color> from rocks. The higher a player's Mining level is the more likely they are to "
        "successfully extract ore. The ores from <color=#FFD700ff>Mining</color> can be used in "
        "<color=#FFD700ff>Smithing</color>."},
    {Woodcutting,
        "<color=#FFD700ff>Woodcutting</color> is a gathering skill that involves cutting down Trees to obtain various "
        "<color=#FFD700ff>Logs</color>. The Logs from <color=#FFD700ff>Woodcutting</color> can be used in "
        "<color=#FFD700ff>Carpentry</color>."},
    {Skinning,
        "<color=#FFD700ff>Skinning</color> is a skill that allows players to obtain <color=#FFD700ff>Furs</color> from "
        "dead animals. The higher a player's Skinning level is the more likely they are to successfully extract fur. "
        "The furs from <color=#FFD700ff>Skinning</color> can be used in <color=#FFD700ff>Leatherworking</color>."},
    {Weaponsmithing,
        "<color=#FFD700ff>Weaponsmithing</color> is a processing skill where you turn "
        "<color=#FFD700ff>Materials</color> obtained from Gathering into weapons. The higher the "
        "<color=#FFD700ff>Weaponsmith</color> level a player has, the greater the chance of successfully crafting a "
        "weapon. Bring required materials to a weaponsmith and start crafting."},
    {Armoring,
        "<color=#FFD700ff>Armoring</color> is a processing skill where you turn <color=#FFD700ff>Materials</color> "
        "obtained from Gathering into armor. The higher the <color=#FFD700ff>Armoring</color> level a player has, the "
        "greater the chance of successfully crafting armor. Bring required "
        "materials to an armorer and start crafting."},
    {Engineering,
        "<color=#FFD700ff>Engineering</color> is a processing skill where you turn <color=#FFD700ff>Materials</color> "
        "obtained from Gathering into bows, crossbows or tools. The higher the <color=#FFD700ff>Engineering</color> "
        "level a player has, the greater the chance of successfully crafting. Bring required materials to an engineer "
        "and start crafting."},
    {Arcana,
        "<color=#FFD700ff>Arcana</color> is a processing skill where you turn <color=#FFD700ff>Materials</color> "
        "obtained from Gathering into staffs and maces. The higher the <color=#FFD700ff>Arcana</color> level a player "
        "has, the greater the chance of successfully crafting. Bring required "
        "materials to an arcanist and start crafting."},
    {Jewelery,
        "<color=#FFD700ff>Jewelry</color> is a processing skill where you turn <color=#FFD700ff>Uncut Gems</color> "
        "obtained from Gathering into <color=#FFD700ff>Gems</color> and then <color=#FFD700ff>Gems</color> into rings "
        "and necklaces. The higher the <color=#FFD700ff>Jewelry</color> level a player has, the greater the chance of "
        "successfully crafting jewelry."},
    {Cooking,
        "<color=#FFD700ff>Cooking</color> is a skill that allows raw food to be made edible, healing hitpoints and "
        "mana when eaten. To do this, the player uses raw, cookable food on a <color=#FFD700ff>Fire Camp</color>. "
        "Depending on the player's Cooking level, food will sometimes burn, becoming unusable."},
    {Smelting,
        "<color=#FFD700ff>Smelting</color> is a Refining skill performed at a Smelter. It is used to turn "
        "<color=#FFD700ff>Ores</color> into <color=#FFD700ff>Metal Bars</color> to be used in many different crafting "
        "recipes. You can use Bars to craft weapons, armor and more!"},
    {Carpentry,
        "<color=#FFD700ff>Carpentry</color> is a Refining skill performed at a Carpenter. It is used to turn "
        "<color=#FFD700ff>Logs</color> into <color=#FFD700ff>Wood planks</color> to be used in many different crafting "
        "recipes. You can use Wood to craft weapons, armor and more!"},
    {Leatherworking,
        "<color=#FFD700ff>Leatherworking</color> is a Refining skill performed at a Leatherworker. It is used to turn "
        "<color=#FFD700ff>Fur</color> into <color=#FFD700ff>Leather</color> to be used in many different crafting "
        "recipes. You can use Leather to craft weapons, armor and more!"},
};

// The chance that the profession yields this item at this level; empty if it never does.
std::optional<float> Chance(const ScriptableItem& item, ProfessionType profession, int level) {
    // The kind of item decides which rule applies, and the first match is final. A raw material of
    // another profession returns empty here and is not tried as fish or as a refined material.
    if (const auto* raw = item.As<RawMaterialItem>())
        return raw->ProfessionType() == profession ? std::optional(raw->GatheringChance(level)) : std::nullopt;
    // Cooked fish counts for Cooking alone, and only if it names the raw fish it is made from.
    if (const auto* fish = item.As<CookedFishItem>())
        return profession == Cooking && fish->RequiredRawFish()
                   ? std::optional(fish->GetCookingChance(level))
                   : std::nullopt;
    // Depends on the order of the values in ProfessionType: a profession with a value below
    // Smelting gets no refining chance, whatever the item says. Take care when adding or moving
    // values there.
    const auto* material = profession >= Smelting ? item.As<MaterialItem>() : nullptr;
    return material && material->RequiredProfessionType() == profession
               ? std::optional(material->GetRefiningChance(level))
               : std::nullopt;
}
}

QString ProfessionsUIPage::PictureOf(ProfessionType profession) {
    const QString path = Text(GetIcon(profession));  // such as "Icons/mining"
    // Keeps what follows the first slash: in "Icons/mining" the slash is at 5, so mid(6) gives
    // "mining" and the result is "icons/professions:mining". Without a slash indexOf() is -1, and
    // mid(0) keeps the whole path. A profession with no icon path falls back to its name.
    return "icons/professions:" + (path.isEmpty() ? Text(NameOf(profession)) : path.mid(path.indexOf('/') + 1));
}

void ProfessionInfoPanel::Show(ProfessionType profession, int at) {
    name = Text(ShownName(profession));
    level = QString("LEVEL %1").arg(at);
    icon = ProfessionsUIPage::PictureOf(profession);
    // at() throws for a profession without an entry. The click handler checks for one first, and
    // the initial Mining has one.
    description = Markup(Descriptions.at(profession));
    // The craftsman is looked up by NameOf(), not by the ShownName() used for the heading. If
    // there is none, where is empty.
    const NeutralNpcPlacement* master = NeutralNpc::InLoren(NameOf(profession));
    where = master ? Text(NeutralNpc::Whereabouts(*master)) : QString();
    std::vector<const ScriptableItem*> yields;
    // Tests whether there is a chance at all, not how large it is. An item with a chance of 0 is
    // still listed, so the player also sees what a higher level will bring.
    for (const ScriptableItem* item : ScriptableItem::All())
        if (Chance(*item, profession, at)) yields.push_back(item);
    // Lowest required level first, so what is within reach comes before what is not. Items with
    // the same requirement keep their order in All().
    std::ranges::stable_sort(yields, {}, &ScriptableItem::RequiredProfessionLevel);
    std::vector<Row> rows;
    for (const ScriptableItem* item : yields) {
        // The reference holds only until the next emplace_back, which may move the rows, so each
        // row is finished within its own turn of the loop.
        Row& row = rows.emplace_back(Row{.id = item->Hash(), .text = Text(item->Name())});
        row.item.Setup(*item);
        const int needed = item->RequiredProfessionLevel();
        // Shows either the level still missing or the chance. At level 10, an item that needs 15
        // shows "level 15", while one that needs 5 and has a chance of 0.25 shows "25%". Chance()
        // can be dereferenced because yields holds only items that gave a value for this same
        // profession and level.
        row.value = at < needed ? QString("level %1").arg(needed)
                                : QString("%1%").arg(Round(*Chance(*item, profession, at) * 100, 3));
        if (at < needed) row.color = "#ffa793";
    }
    _materials.Show(std::move(rows));
    // The text properties share this one signal, so it is sent once, after all of them are set.
    emit changed();
}

void ProfessionsUIPage::SetupPlayer(Player& player) { Follow(player._professions); }

void ProfessionsUIPage::Draw(const Player& player) {
    const auto show = [&](Rows& rows, std::initializer_list<ProfessionType> group) {
        std::vector<Row> tiles;
        for (const ProfessionType type : group) {
            const GameProfession* known = player._professions.Find(type);
            // A profession the player has no entry for is drawn as level 1 with no progress,
            // without adding it to the player. The panel below uses the same level 1 through
            // value_or(1), so tile and panel agree.
            const GameProfession skill = known ? *known : GameProfession{type, 1, 0};
            // At the highest level the share is fixed at 1, a full bar, and Percent() is not
            // asked.
            const double share = skill.level >= HighestProfessionLevel ? 1 : skill.Percent();
            tiles.push_back({
                .id = static_cast<int>(type),
                .text = Text(ShownName(type)),
                .value = QString::number(skill.level),
                .picture = PictureOf(type),
                .share = share,
                .checked = type == _shown,
            });
        }
        rows.Show(std::move(tiles));
    };
    // The order within each list is the order of the tiles. A new profession has to be added to
    // one of these groups to appear, and to Descriptions to be chosen.
    show(_gatheringProfessions, {Mining, Woodcutting, Skinning, Fishing});
    show(_refiningProfessions, {Smelting, Carpentry, Leatherworking});
    show(_craftingProfessions, {Weaponsmithing, Armoring, Engineering, Cooking, Arcana, Jewelery});
    _professionInfoPanel.Show(_shown, player.ProfessionLevel(_shown).value_or(1));
}

void ProfessionsUIPage::ProfessionPanelOnClickAction(int profession) {
    // The number comes from the interface, so it is checked before it is stored. An unknown one
    // leaves the present choice as it is, which keeps _shown valid for the lookup in the panel.
    if (Descriptions.contains(static_cast<ProfessionType>(profession))) {
        _shown = static_cast<ProfessionType>(profession);
        Changed();
    }
}
