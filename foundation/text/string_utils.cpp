/*
 * Quotes a value for a CSV line only if it contains a comma, quote or line feed.
 */
#include "foundation/text/string_utils.h"

namespace gridlane {

std::string StringUtils::EscapeCsvValue(std::string value) {
    if (value.find_first_of(",\"\n") == std::string::npos) {
        return value;
    }
    // Goes on two characters later, past the added quote and the original one: a"b becomes "a""b".
    for (size_t quote = value.find('"'); quote != std::string::npos; quote = value.find('"', quote + 2)) {
        value.insert(quote, 1, '"');
    }
    return fmt::format("\"{}\"", value);
}

}  // namespace gridlane
