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

    /// The key itself when it has no text. Without a sheet title: the first sheet.
    static std::string Get(std::string_view key, std::string_view sheetTitle = "");
    static bool KeyExists(std::string_view key, std::string_view sheetTitle = "");
    static const std::vector<std::string>& GetSheetNames();
    static const Sheet& GetSheetEntries(std::string_view sheetTitle);

    /// Those that can be switched to, as language texts: EN, ES-MX.
    static const std::vector<std::string>& GetLanguages();
    static LanguageCode CurrentLanguage();
    /// False, and the old language stays, when there is no such language or its files are damaged. All objects of the
    /// scene with an operation ChangedLanguage are told.
    static bool SwitchLanguage(LanguageCode code);
    static bool SwitchLanguage(std::string_view langText);

    /// The file of something that differs by language, such as a picture with writing; none when the current language
    /// has none of its own.
    static std::optional<std::filesystem::path> GetAsset(std::string_view name);
    static std::optional<std::filesystem::path> GetAsset(std::string_view name, std::string_view langText);

    static const LocalizationSettings& Settings();
    static std::string LanguageCodeToString(LanguageCode code) { return Settings().LanguageCodeToString(code); }

    /// Starts again with the languages of another folder, for tests.
    static void UseFolder(std::filesystem::path folder);

    /// What the features add to a sheet's file: "garage/EN_Game.xml" and others for "EN_Game.xml".
    static std::vector<std::filesystem::path> SharesOf(const std::filesystem::path& file);
};

}  // namespace gridlane
