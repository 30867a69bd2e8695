/*
 * Matches and lists openings from the enum's own entries, so a new Opening needs no change here.
 */
#include "contracts/onboarding/opening.h"

#include "foundation/text/letter_case.h"

namespace gridlane {

std::optional<Opening> OpeningNamed(std::string_view word) {
    for (const EnumType::Entry& entry : EnumValue(Opening::None).type->Entries()) {
        // Only the entry's name is lowered, so the word must already be in lower case: "Lessons"
        // finds nothing.
        if (ToLower(entry.name) == word) {
            return static_cast<Opening>(entry.value);
        }
    }
    return std::nullopt;
}

std::string WhyNoOpening(std::string_view word) {
    std::string known;
    for (const EnumType::Entry& entry : EnumValue(Opening::None).type->Entries()) {
        known += (known.empty() ? "" : ", ") + ToLower(entry.name);
    }
    return "There is no opening '" + std::string(word) + "'. There are: " + known + ".";
}

}  // namespace gridlane
