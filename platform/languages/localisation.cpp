#include "platform/languages/localisation.h"

#include <unicode/locid.h>
#include <unicode/unistr.h>

#include "engine/assets/assets.h"
#include "engine/text/font.h"
#include "foundation/text/letter_case.h"
#include "foundation/text/local_text.h"
#include "foundation/text/object_file_serialiser.h"
#include "platform/corvex_core.h"

namespace gridlane {

namespace {

/// The country that a script stands for. Only the two Chinese scripts have one.
std::string LanguageScriptToCountry(std::string_view language, std::string_view script) {
    if (language != "ZH") {
        return "";
    }
    return script == "HANS" ? "CN" : script == "HANT" ? "TW" : "";
}

/// The language as the phone's settings name it.
SystemLanguage SystemLanguageOf(std::string_view languageCode) {
    std::optional<LanguageCode> code = EnumFromText<LanguageCode>(ToUpper(languageCode));
    SystemLanguage language{};
    while (language != SystemLanguage::Unknown && LanguageNameToCode(language) != code) {
        language = static_cast<SystemLanguage>(static_cast<int>(language) + 1);
    }
    return language;
}

/// The best available language of the group that the wanted one belongs to.
LanguageCode FindInGroupings(std::string_view wanted) {
    const LocalizationSettings& settings = Language::Settings();
    auto isWanted = [&](const std::string& language) { return Localisation::LanguageStringCompare(language, wanted); };
    auto isAvailable = [&](const std::string& language) {
        return std::ranges::any_of(settings.m_availableLanguages, [&](const std::string& available) {
            return Localisation::LanguageStringCompare(language, available);
        });
    };
    for (const LanguageGrouping& grouping : settings.m_languageGroupings) {
        if (std::ranges::any_of(grouping.m_sLanguages, isWanted)) {
            auto best = std::ranges::find_if(grouping.m_sLanguages, isAvailable);
            return best == grouping.m_sLanguages.end() ? LanguageCode::N : settings.GetLanguageEnum(*best);
        }
    }
    return LanguageCode::N;
}

void LogOnSystem(std::string_view text) {
    CorvexCore::Log(text, {CorvexCore::k_sSystemChannel});
}

void LogErrorOnSystem(std::string_view text) {
    CorvexCore::LogError(text, {CorvexCore::k_sSystemChannel});
}

}  // namespace

std::string Localisation::Localise(std::string_view key, std::string_view sheetTitle) {
    return Language::Get(key, sheetTitle);
}

bool Localisation::LocaliseKeyExists(std::string_view key, std::string_view sheetTitle) {
    return Language::KeyExists(key, sheetTitle);
}

std::string Localisation::Fill(std::string text, std::span<const FormatValue> values) {
    try {
        return FormatAll(text, values, LocalText::Number);
    } catch (const FormatError& error) {
        CorvexCore::LogException(error);
        return text;
    }
}

std::optional<std::filesystem::path> Localisation::LocaliseAsset(std::string_view name) {
    std::optional<std::filesystem::path> file = Language::GetAsset(name);
    return file ? file : Language::GetAsset(name, "EN");
}

std::string Localisation::LocaliseFontName(std::string_view fontKey) {
    static std::optional<Json> g_fontMap;  // kept for the whole run, whatever language follows
    if (!g_fontMap) {
        std::optional<std::filesystem::path> file = Language::GetAsset("FontMap");
        g_fontMap = file ? ObjectFileSerialiser<Json>::LoadData(*file) : std::nullopt;
        if (!g_fontMap) {
            LogErrorOnSystem("Cannot load FontMap for current language: " + ToText(Language::CurrentLanguage()));
            return std::string(fontKey);
        }
    }
    if (fontKey.empty()) {
        return "";
    }
    auto name = g_fontMap->find(fontKey);
    if (name == g_fontMap->end()) {
        LogErrorOnSystem(fmt::format("FontKey: {} is missing from the FontMap", fontKey));
        return std::string(fontKey);
    }
    return name->is_string() ? name->get<std::string>() : "";
}

std::shared_ptr<Font> Localisation::LocaliseFont(std::string_view fontKey, std::shared_ptr<Font> defaultFont) {
    std::string name = LocaliseFontName(fontKey);
    if (name.empty()) {
        return defaultFont;
    }
    if (std::shared_ptr<Font> font = Assets::Get<Font>(name)) {
        return font;
    }
    LogErrorOnSystem(fmt::format("Font: {} doesn't exist", name));
    return defaultFont;
}

LanguageCode Localisation::GetSystemLanguageCode() {
    if (Language::CurrentLanguage() != LanguageCode::N) {
        return Language::CurrentLanguage();
    }
    const LocalizationSettings& settings = Language::Settings();
    if (settings.useSystemLanguagePerDefault) {
        const icu::Locale& locale = icu::Locale::getDefault();
        icu::UnicodeString displayName;
        std::string displayLanguage;
        locale.getDisplayLanguage(icu::Locale::getEnglish(), displayName).toUTF8String(displayLanguage);
        LogOnSystem("Android System Language: " + ToText(SystemLanguageOf(locale.getLanguage())));
        LogOnSystem("Android Current Language = " + displayLanguage);
        LogOnSystem(fmt::format("Android Current Country Code = {}", locale.getCountry()));
        LogOnSystem(fmt::format("Android Current Language Code = {}", locale.getLanguage()));

        LanguageCode code = GetBestAvailableLanguageCode(locale.getLanguage(), locale.getCountry(), "");
        LogOnSystem("Best available language code: " + ToText(code));
        auto lists = [&](const std::vector<std::string>& languages) {
            return std::ranges::count(languages, settings.LanguageCodeToString(code)) > 0;
        };
        if (lists(settings.m_availableLanguages) && !lists(settings.m_disabledLanguages)) {
            return code;
        }
    }
    return settings.GetLanguageEnum(settings.defaultLangCode);
}

std::string Localisation::GetSystemLanguageString() {
    return Language::LanguageCodeToString(GetSystemLanguageCode());
}

LanguageCode Localisation::GetBestAvailableLanguageCode(std::string_view language, std::string_view country,
                                                        std::string_view script) {
    if (language.empty()) {
        return LanguageCode::N;
    }
    const LocalizationSettings& settings = Language::Settings();
    std::string lang = ToUpper(language);
    std::string land = ToUpper(country);
    std::string landOfScript = LanguageScriptToCountry(lang, ToUpper(script));
    auto available = [&](std::string_view inCountry, bool anyCountry) {
        return settings.GetLanguageEnumIfAvailable(lang, inCountry, anyCountry);
    };
    LanguageCode code = available(land, false);
    if (code == LanguageCode::N) {
        code = FindInGroupings(land.empty() ? lang : lang + "_" + land);
    }
    if (code == LanguageCode::N && !landOfScript.empty()) {
        code = available(landOfScript, false);
    }
    if (code == LanguageCode::N) {
        code = available("", false);
    }
    if (code == LanguageCode::N) {
        code = available("", true);
    }
    return code == LanguageCode::N ? settings.GetLanguageEnum(settings.defaultLangCode) : code;
}

bool Localisation::LanguageStringCompare(std::string_view a, std::string_view b) {
    if (a.size() < 5 || b.size() < 5) {
        return a == b;
    }
    return a.substr(0, 2) == b.substr(0, 2) && a.substr(3, 2) == b.substr(3, 2);
}

}  // namespace gridlane
