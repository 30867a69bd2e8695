/*
 * Turns a phone's language into the game's code by its position in a table.
 */
#include "platform/languages/language_code.h"

namespace gridlane {

LanguageCode LanguageNameToCode(SystemLanguage language) {
    using enum LanguageCode;
    // Must keep the order of SystemLanguage: its eleventh name, English, gets the eleventh code,
    // EN.
    constexpr LanguageCode kCodes[] = {AF, AR, EU, BE, BG, CA, ZH, CS, DA, NL, EN, ET, FO, FI, FR, DE, EL, HE, HU, IS,
                                       ID, IT, JA, KO, LV, LT, NO, PL, PT, RO, RU, SH, SK, SL, ES, SV, TH, TR, UK, VI};
    size_t index = static_cast<size_t>(language);
    return index < std::size(kCodes) ? kCodes[index] : N;
}

}  // namespace gridlane
