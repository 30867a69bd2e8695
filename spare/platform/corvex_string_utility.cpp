/*
 * Fills named gaps in one pass from left to right, and can then cut optional parts out of the
 * filled text. A value that was put in isn't searched for gaps again, but the markers of optional
 * parts are sought after the filling, so one inside a value counts as well.
 */
#include "spare/platform/corvex_string_utility.h"

#include <regex>

namespace gridlane {

std::string CorvexStringUtility::NamedStringReplacement(std::string_view text, const Replacements& replacements) {
    std::string result;
    while (!text.empty()) {
        size_t brace = text.find('{');
        result += text.substr(0, brace);
        // Without a brace the whole rest has been taken; the text is now empty and the steps below
        // add nothing.
        text.remove_prefix(std::min(brace, text.size()));
        size_t end = text.find('}');
        auto value = end == std::string_view::npos ? replacements.end() : replacements.find(text.substr(1, end - 1));
        if (value != replacements.end()) {
            result += value->second;
            text.remove_prefix(end + 1);
        } else {
            // Only the brace is passed over, so in "{{name}" the inner gap is still found in the
            // next round.
            result += text.substr(0, 1);
            text.remove_prefix(std::min<size_t>(1, text.size()));
        }
    }
    return result;
}

std::string CorvexStringUtility::NamedStringPredicatedReplacement(std::string_view text,
                                                                  const Replacements& replacements) {
    static const std::regex kMarker(R"(\{([A-z]+)\?\})");
    const std::string filled = NamedStringReplacement(text, replacements);
    std::string result;
    auto start = filled.begin();
    bool inSection = false;
    bool keep = true;
    for (std::sregex_iterator marker(start, filled.end(), kMarker), end; marker != end; ++marker) {
        const std::smatch& match = *marker;
        // A dropped part adds the empty range from start to start. The header's example gives
        // "Won!" without a bonus and "Won plus 5!" with the value 5.
        result.append(start, keep ? match[0].first : start);
        start = match[0].second;
        inSection = !inSection;
        keep = !inSection || replacements.contains(match[1].str());
    }
    // A part that no marker ends reaches to the end of the text.
    return result.append(start, keep ? filled.end() : start);
}

}  // namespace gridlane
