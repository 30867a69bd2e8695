#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "platform/languages/localization_settings.h"

namespace gridlane {

/// The texts of the current language, by sheet and key, from the files in data/languages. The first use chooses the
/// device's language if the game speaks it. Game code asks through Localisation.
class Language {
public:
    using Sheet = std::map<std::string, std::string, std::less<>>;

    /// The text for a key, or the key itself when it has none. Without a sheet title the first sheet is used.
    static std::string Get(std::string_view key, std::string_view sheetTitle = "");
    static bool KeyExists(std::string_view key, std::string_view sheetTitle = "");
    static const std::vector<std::string>& GetSheetNames();
    static const Sheet& GetSheetEntries(std::string_view sheetTitle);

    /// The languages that the game can switch to, as texts: EN, ES-MX.
    static const std::vector<std::string>& GetLanguages();
    static LanguageCode CurrentLanguage();
    /// Switches the language, and calls the operation ChangedLanguage of all objects of the scene that have it. Returns
    /// false, and keeps the old language, when there is no such language or its files are damaged.
    static bool SwitchLanguage(LanguageCode code);
    static bool SwitchLanguage(std::string_view langText);

    /// The file of an asset that differs by language, such as a picture with writing; no result when the language has
    /// no version of its own.
    static std::optional<std::filesystem::path> GetAsset(std::string_view name);
    static std::optional<std::filesystem::path> GetAsset(std::string_view name, std::string_view langText);

    static const LocalizationSettings& Settings();
    static std::string LanguageCodeToString(LanguageCode code) { return Settings().LanguageCodeToString(code); }

    /// Starts again with the languages of another folder, for tests.
    static void UseFolder(std::filesystem::path folder);

    /// The files by which the features add to a sheet: "garage/EN_Game.xml" and others for "EN_Game.xml".
    static std::vector<std::filesystem::path> SharesOf(const std::filesystem::path& file);
};

}  // namespace gridlane
