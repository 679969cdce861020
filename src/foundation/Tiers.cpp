/*
 * Turns a small number into its Roman numeral through a table, and numbers beyond it into empty
 * text.
 */
#include "foundation/Tiers.h"

std::string_view GetRomanNumerals(uint8_t value) {
    static constexpr std::string_view Numerals[]{"", "I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX", "X"};
    return value < std::size(Numerals) ? Numerals[value] : "";
}
