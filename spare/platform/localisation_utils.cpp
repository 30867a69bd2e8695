/*
 * Turns a comparison sign and a number into a localised limit, by way of a table from signs to
 * text keys.
 */
#include "spare/platform/localisation_utils.h"

#include <algorithm>

#include "platform/languages/localisation.h"

namespace gridlane {

std::string LocalisationUtils::LocaliseComparitorWithRQ(std::string_view comparitor, int RQTarget) {
    static constexpr std::pair<std::string_view, std::string_view> kKeys[] = {
        {"!=", "ELIGIBILITY_RQ_NOT_EQUAL_TO"},          {"<=", "ELIGIBILITY_RQ_LESS_THAN_EQUAL_TO"},
        {">=", "ELIGIBILITY_RQ_GREATER_THAN_EQUAL_TO"}, {"<", "ELIGIBILITY_RQ_LESS_THAN"},
        {">", "ELIGIBILITY_RQ_GREATER_THAN"},
    };
    // This sign has no entry in the table and needs no words: "=" with 450 gives "450".
    if (comparitor == "=") {
        return std::to_string(RQTarget);
    }
    // The whole string must match, so "<" can't be taken for "<=". An unknown or empty sign gets
    // the text for no limit.
    const auto* entry = std::ranges::find(kKeys, comparitor, [](const auto& entry) { return entry.first; });
    return Localisation::LocaliseFormat(entry == std::end(kKeys) ? "ELIGIBILITY_RQ_NO_LIMIT" : entry->second, RQTarget);
}

}  // namespace gridlane
