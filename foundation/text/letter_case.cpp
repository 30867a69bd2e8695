/*
 * Changes texts by way of ICU: the UTF-8 is read into a UTF-16 string, changed there and written
 * back as UTF-8.
 */
#include "foundation/text/letter_case.h"

#include <unicode/locid.h>
#include <unicode/normalizer2.h>
#include <unicode/uchar.h>
#include <unicode/unistr.h>

namespace gridlane {

namespace {

icu::UnicodeString Read(std::string_view text) {
    return icu::UnicodeString::fromUTF8(icu::StringPiece(text.data(), static_cast<int32_t>(text.size())));
}

std::string Write(const icu::UnicodeString& text) {
    std::string written;
    return text.toUTF8String(written);
}

}  // namespace

std::string ToLower(std::string_view text) {
    // The root locale has no special rules for a language; Turkish ones would turn "I" into a
    // dotless "ı".
    return Write(Read(text).toLower(icu::Locale::getRoot()));
}

std::string ToUpper(std::string_view text) {
    return Write(Read(text).toUpper(icu::Locale::getRoot()));
}

std::string WithoutAccents(std::string_view text) {
    UErrorCode error = U_ZERO_ERROR;
    const icu::Normalizer2* takesApart = icu::Normalizer2::getNFDInstance(error);
    if (U_FAILURE(error)) {
        return std::string(text);
    }
    // Splits "é" into "e" and a combining accent, which the loop then leaves out. Letters that
    // don't come apart, such as "ø", stay as they are.
    icu::UnicodeString apart = takesApart->normalize(Read(text), error);
    icu::UnicodeString letters;
    for (int32_t i = 0; i < apart.length(); ++i) {
        // Halves of a surrogate pair aren't marks, so characters above U+FFFF are copied whole.
        if (u_charType(apart[i]) != U_NON_SPACING_MARK) {
            letters += apart[i];
        }
    }
    return Write(letters);
}

}  // namespace gridlane
