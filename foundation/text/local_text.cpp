/*
 * Writes a number in the English form first and then swaps its separators for those last set,
 * which all callers share.
 */
#include "foundation/text/local_text.h"

namespace gridlane {

namespace {

constexpr std::string_view kEnglish = ",.";

char s_betweenThousands = kEnglish[0];
char s_beforeDecimals = kEnglish[1];

}  // namespace

std::string LocalText::Number(const FormatValue& number, std::string_view format) {
    // Commas and full stops in a text value aren't separators, so it is returned unchanged.
    if (number.IsText()) {
        return number.ToText();
    }
    std::string text = number.ToText(format.empty() ? "#,##0.###" : format);
    // Both signs are swapped in one pass, so none is swapped twice: with ".,", "48,250.5" becomes
    // "48.250,5".
    for (char& sign : text) {
        sign = sign == ',' ? s_betweenThousands : sign == '.' ? s_beforeDecimals : sign;
    }
    return text;
}

void LocalText::SetSeparators(std::string_view separators) {
    separators = separators.size() == 2 ? separators : kEnglish;
    s_betweenThousands = separators[0];
    s_beforeDecimals = separators[1];
}

}  // namespace gridlane
