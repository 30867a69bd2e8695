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
    /// The text for a key. Without a sheet title the first sheet is used.
    static std::string Localise(std::string_view key, std::string_view sheetTitle = "");
    static bool LocaliseKeyExists(std::string_view key, std::string_view sheetTitle = "");

    /// The text for a key, with the values in place of {0}, {1}... and numbers as LocalText writes them. When a value
    /// is missing, the text is returned as it is and an exception is logged.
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

    /// The file of an asset in the current language, or the English one when that has none.
    static std::optional<std::filesystem::path> LocaliseAsset(std::string_view name);
    /// The name of the font that the language uses for a purpose.
    static std::string LocaliseFontName(std::string_view fontKey);
    static std::shared_ptr<Font> LocaliseFont(std::string_view fontKey, std::shared_ptr<Font> defaultFont);

    static const std::vector<std::string>& LocaliseSheetNames() { return Language::GetSheetNames(); }
    static const Language::Sheet& LocaliseSheetEntries(std::string_view sheetTitle) {
        return Language::GetSheetEntries(sheetTitle);
    }

    /// The current language. Before there is one, it is the best that the game has for the device's language.
    static LanguageCode GetSystemLanguageCode();
    static std::string GetSystemLanguageString();
    /// The best available language for a device's settings. Upper and lower case don't matter; country and script may
    /// be empty.
    static LanguageCode GetBestAvailableLanguageCode(std::string_view language, std::string_view country,
                                                     std::string_view script);
    /// Compares the names of two languages: "ES_MX" and "ES-MX" are the same. Only the first five characters count.
    static bool LanguageStringCompare(std::string_view a, std::string_view b);
};

}  // namespace gridlane
