/*
 * Picks the language to start with from the device's locale and the localisation settings. Choose
 * logs the locale, asks FindBest for a match and accepts it only if the settings list it as
 * available and not as disabled; otherwise the default language is used. FindBest goes from the
 * closest match to the loosest, with the language groupings in between.
 */
#include "platform/languages/device_language.h"

#include <unicode/locid.h>
#include <unicode/unistr.h>

#include "foundation/text/letter_case.h"
#include "platform/corvex_core.h"
#include "platform/languages/localisation.h"

namespace gridlane {

namespace {

/// The country that a script stands for. Only the two Chinese scripts have one.
std::string LanguageScriptToCountry(std::string_view language, std::string_view script) {
    // Both arguments must be in upper case, as FindBest passes them.
    if (language != "ZH") {
        return "";
    }
    return script == "HANS" ? "CN" : script == "HANT" ? "TW" : "";
}

/// The language as the phone's settings name it.
SystemLanguage SystemLanguageOf(std::string_view languageCode) {
    std::optional<LanguageCode> code = EnumFromText<LanguageCode>(ToUpper(languageCode));
    SystemLanguage language{};
    // Walks the enumerators upwards from 0, so they must have no gaps before Unknown. An
    // unrecognised code equals none of them, and the walk ends at Unknown.
    while (language != SystemLanguage::Unknown && LanguageNameToCode(language) != code) {
        language = static_cast<SystemLanguage>(static_cast<int>(language) + 1);
    }
    return language;
}

/// The best available language of the group that the wanted one belongs to.
LanguageCode FindInGroupings(const LocalizationSettings& settings, std::string_view wanted) {
    auto isWanted = [&](const std::string& language) { return Localisation::LanguageStringCompare(language, wanted); };
    auto isAvailable = [&](const std::string& language) {
        return std::ranges::any_of(settings.m_availableLanguages, [&](const std::string& available) {
            return Localisation::LanguageStringCompare(language, available);
        });
    };
    for (const LanguageGrouping& grouping : settings.m_languageGroupings) {
        // The first grouping that contains the wanted language decides. If none of its languages
        // is available, later groupings aren't tried.
        if (std::ranges::any_of(grouping.m_sLanguages, isWanted)) {
            // The grouping's own order is the preference: with ES_AR, ES_MX, ES_ES in it and the
            // last two available, a wanted ES_AR gives ES_MX.
            auto best = std::ranges::find_if(grouping.m_sLanguages, isAvailable);
            return best == grouping.m_sLanguages.end() ? LanguageCode::N : settings.GetLanguageEnum(*best);
        }
    }
    return LanguageCode::N;
}

void LogOnSystem(std::string_view text) {
    CorvexCore::Log(text, {CorvexCore::k_sSystemChannel});
}

}  // namespace

LanguageCode DeviceLanguage::Choose(const LocalizationSettings& settings) {
    if (settings.useSystemLanguagePerDefault) {
        const icu::Locale& locale = icu::Locale::getDefault();
        icu::UnicodeString displayName;
        std::string displayLanguage;
        // The name is asked for in English, so that the log reads the same on every device.
        locale.getDisplayLanguage(icu::Locale::getEnglish(), displayName).toUTF8String(displayLanguage);
        LogOnSystem("Android System Language: " + ToText(SystemLanguageOf(locale.getLanguage())));
        LogOnSystem("Android Current Language = " + displayLanguage);
        LogOnSystem(fmt::format("Android Current Country Code = {}", locale.getCountry()));
        LogOnSystem(fmt::format("Android Current Language Code = {}", locale.getLanguage()));

        LanguageCode code = FindBest(settings, locale.getLanguage(), locale.getCountry(), "");
        LogOnSystem("Best available language code: " + ToText(code));
        auto lists = [&](const std::vector<std::string>& languages) {
            return std::ranges::count(languages, settings.LanguageCodeToString(code)) > 0;
        };
        // FindBest doesn't look at the disabled languages, so its answer is checked here. The
        // default language below is returned without this check.
        if (lists(settings.m_availableLanguages) && !lists(settings.m_disabledLanguages)) {
            return code;
        }
    }
    return settings.GetLanguageEnum(settings.defaultLangCode);
}

LanguageCode DeviceLanguage::FindBest(const LocalizationSettings& settings, std::string_view language,
                                      std::string_view country, std::string_view script) {
    if (language.empty()) {
        // An empty language ends the search at once, without the default language that other
        // failures get.
        return LanguageCode::N;
    }
    std::string lang = ToUpper(language);
    std::string land = ToUpper(country);
    std::string landOfScript = LanguageScriptToCountry(lang, ToUpper(script));
    auto available = [&](std::string_view inCountry, bool anyCountry) {
        return settings.GetLanguageEnumIfAvailable(lang, inCountry, anyCountry);
    };
    // Each later step runs only while the code is still N. For "pt" and "BR" this asks for PT with
    // BR, and the groupings are then searched for PT_BR.
    LanguageCode code = available(land, false);
    if (code == LanguageCode::N) {
        code = FindInGroupings(settings, land.empty() ? lang : lang + "_" + land);
    }
    // For "zh" with the script "Hant" and no country, this step asks for ZH with TW. A country
    // given by the caller has been tried before it.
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

}  // namespace gridlane
