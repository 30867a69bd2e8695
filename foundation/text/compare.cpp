#include "foundation/text/compare.h"

#include <unicode/unistr.h>

namespace gridlane {

namespace {

icu::UnicodeString Folded(std::string_view text) {
    return icu::UnicodeString::fromUTF8(icu::StringPiece(text.data(), static_cast<int32_t>(text.size()))).foldCase();
}

}  // namespace

bool EqualsIgnoreCase(std::string_view a, std::string_view b) {
    return Folded(a) == Folded(b);
}

bool ContainsIgnoreCase(std::string_view a, std::string_view b) {
    return b.empty() || Folded(a).indexOf(Folded(b)) >= 0;
}

}  // namespace gridlane
