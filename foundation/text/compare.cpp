/*
 * Compares UTF-8 texts with ICU. Equality and search fold the case of both texts first, while the
 * alphabetical order comes from a collator that is made once and shared by all calls.
 */
#include "foundation/text/compare.h"

#include <unicode/coll.h>
#include <unicode/unistr.h>

#include <memory>
#include <stdexcept>

namespace gridlane {

namespace {

// Folding goes further than lower case: "ß" becomes "ss", so "Straße" equals "STRASSE".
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

int CompareAlphabetically(std::string_view a, std::string_view b) {
    // Made on the first call. If that throws, the static stays unset and the next call tries
    // again.
    static const std::unique_ptr<icu::Collator> collator = [] {
        UErrorCode error = U_ZERO_ERROR;
        std::unique_ptr<icu::Collator> english(icu::Collator::createInstance(icu::Locale::getUS(), error));
        return U_SUCCESS(error) ? std::move(english) : throw std::runtime_error("No English order of texts");
    }();
    auto piece = [](std::string_view text) { return icu::StringPiece(text.data(), static_cast<int32_t>(text.size())); };
    UErrorCode error = U_ZERO_ERROR;
    return collator->compareUTF8(piece(a), piece(b), error);
}

}  // namespace gridlane
