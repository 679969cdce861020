/*
 * Turns a kind of floating value and its raw text into the finished look: colour, letter size,
 * sorting order and words. The result depends on the two arguments alone, so nothing is kept
 * between calls. Some kinds wrap the text, "12" becoming "12 bleed!", while others, such as a miss
 * or a parry, ignore it and show fixed words.
 */
#include "view/FloatingTextController.h"

#include "engine/base/Enums.h"
#include <stdexcept>

FloatingTextController::TextDetails FloatingTextController::GetTextDetails(
    FloatingValueType type, const std::string& text) {
    using namespace CustomColor;
    using enum FloatingValueType;
    // Pure blue and the palette's purple cannot be read on grass.
    constexpr ::Color White{}, Blue{0.4f, 0.65f, 1}, Violet{0.8f, 0.45f, 1}, PureRed{1, 0, 0}, PureGreen{0, 1, 0},
        PureCyan{0, 1, 1}, Magenta{1, 0, 1};
    switch (type) {
    case Normal: return {CustomColor::Orange, 12, 15, text};
    case Critical: return {Blue, 14, 15, text + " Crit!"};
    case Miss: return {White, 12, 15, "Miss"};
    case Monster: return {PureRed, 12, 15, text};
    case Experience: return {LightBlue, 12, 16, text + " xp"};
    case LevelUp: return {PureCyan, 17, 18, "Level UP!!!"};
    // Inside this function the enumerator hides the palette's colour of the same name, so the
    // colour needs its namespace.
    case FloatingValueType::Gold: return {CustomColor::Gold, 12, 15, text};
    case EnemyCritical: return {PureRed, 14, 15, text + " Crit!"};
    case Heal: return {PureGreen, 12, 17, text};
    case Bleeding: return {Crismon, 12, 15, text + " bleed!"};
    case Reflect: return {Violet, 12, 15, text};
    case Poison: return {LightGreen, 12, 15, text + " poison!"};
    case Absorb: return {Cyan, 12, 15, "Absorb"};
    case Parry: return {Cyan, 12, 15, "Parry"};
    case Block: return {Cyan, 12, 15, text + " (Block)"};
    case PreservationDamage: return {Silver, 12, 15, text};
    case ProfessionLevelUp: return {PureCyan, 17, 18, text};
    case Excellent: return {LightBlue, 14, 15, text};
    case Mana: return {PureGreen, 12, 15, "+" + text + " mana"};
    case Ignite: return {PureRed, 12, 15, text + " ignite!"};
    case ClassLevelUp: return {PureCyan, 17, 18, "Class level UP!!!"};
    case DoubleDamage: return {Magenta, 14, 15, text};
    // The sign is added here, so "30" shows as "-30"; the text must come without one.
    case ManaDamage: return {LightBlue, 12, 15, "-" + text};
    }
    // A number that matches no case lands here, and becomes the exception's text.
    throw std::invalid_argument(std::to_string(static_cast<int>(type)));
}
