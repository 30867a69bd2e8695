/*
 * Sums up UTF-16 code units straight from UTF-8, without a converted copy; malformed bytes count
 * as U+FFFD.
 */
#include "foundation/text/digest.h"

#include <unicode/utf16.h>
#include <unicode/utf8.h>

namespace gridlane {

int32_t ToInt(std::string_view text) {
    // Unsigned, so that a long text's sum wraps around instead of overflowing.
    uint32_t sum = 0;
    int32_t length = static_cast<int32_t>(text.size());
    for (int32_t i = 0; i < length;) {
        UChar32 character = 0;
        U8_NEXT_OR_FFFD(text.data(), i, length, character);
        // U+1F600 counts as its two surrogates, 0xD83D + 0xDE00.
        sum += character > 0xFFFF ? U16_LEAD(character) + U16_TRAIL(character) : static_cast<uint32_t>(character);
    }
    return static_cast<int32_t>(sum);
}

}  // namespace gridlane
