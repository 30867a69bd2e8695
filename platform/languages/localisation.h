#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/format.h"
#include "platform/languages/language.h"

namespace engine {
class Font;
}

namespace gridlane {

/// Texts, fonts and assets in the player's language. Looking up never fails: a key without a text gives itself.
class Localisation {
public:
    /// Without a sheet title: from the first sheet.
    static std::string Localise(std::string_view key, std::string_view sheetTitle = "");
    static bool LocaliseKeyExists(std::string_view key, std::string_view sheetTitle = "");

    /// Fills {0}, {1}... of the text. When a value is missing, the text comes as it is and an exception is logged.
    template <class... Values>
    static std::string LocaliseFormat(std::string_view key, const Values&... values) {
        return LocaliseFormatFromSheet(key, "", values...);
    }
    template <class... Values>
    static std::string LocaliseFormatFromSheet(std::string_view key, std::string_view sheetTitle,
                                               const Values&... values) {
        return Fill(Localise(key, sheetTitle), std::initializer_list<FormatValue>{FormatValue(values)...});
    }
    static std::string Fill(std::string text, std::span<const FormatValue> values);

    /// The English one where the current language has none of its own.
    static std::optional<std::filesystem::path> LocaliseAsset(std::string_view name);
    /// The name of the font that the language uses for a purpose.
    static std::string LocaliseFontName(std::string_view fontKey);
    static std::shared_ptr<Font> LocaliseFont(std::string_view fontKey, std::shared_ptr<Font> defaultFont);

    static const std::vector<std::string>& LocaliseSheetNames() { return Language::GetSheetNames(); }
    static const Language::Sheet& LocaliseSheetEntries(std::string_view sheetTitle) {
        return Language::GetSheetEntries(sheetTitle);
    }

    /// The current language or, before there is one, the best that the game has for the device's.
    static LanguageCode GetSystemLanguageCode();
    static std::string GetSystemLanguageString();
    /// All in any case; country and script may be empty.
    static LanguageCode GetBestAvailableLanguageCode(std::string_view language, std::string_view country,
                                                     std::string_view script);
    /// Whether "ES_MX" and "ES-MX" are the same; what follows the fifth character doesn't count.
    static bool LanguageStringCompare(std::string_view a, std::string_view b);
};

}  // namespace gridlane
