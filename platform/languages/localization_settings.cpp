/*
 * Converts between language codes and their written names, and searches the list of available
 * languages. The codes use "_" before a country where the names use languageCountrySeparator, so
 * each conversion swaps the two.
 */
#include "platform/languages/localization_settings.h"

#include "foundation/text/letter_case.h"
#include "foundation/text/replace.h"

namespace gridlane {

LanguageCode LocalizationSettings::GetLanguageEnum(std::string_view langText) const {
    std::string name = ToUpper(langText);
    std::optional<LanguageCode> code = EnumFromText<LanguageCode>(ReplaceAll(name, languageCountrySeparator, "_"));
    if (!code) {
        Log::Error(fmt::format("ERROR: There is no language: [{}]", langText));
    }
    return code.value_or(LanguageCode::N);
}

LanguageCode LocalizationSettings::GetLanguageEnumIfAvailable(std::string_view language, std::string_view country,
                                                              bool anyCountry) const {
    std::string wanted(language);
    if (!country.empty()) {
        wanted.append(languageCountrySeparator).append(country);
    }
    auto matches = [&](std::string_view available) {
        // For "ES" without a country, anyCountry accepts the first name that starts with "ES",
        // such as "ES-MX". Otherwise the whole name must match, so "ES" finds only "ES". The
        // prefix is two characters long, so a longer language never matches that way.
        return anyCountry && country.empty() ? available.substr(0, 2) == language : available == wanted;
    };
    auto found = std::ranges::find_if(m_availableLanguages, matches);
    return found == m_availableLanguages.end() ? LanguageCode::N : GetLanguageEnum(*found);
}

std::string LocalizationSettings::LanguageCodeToString(LanguageCode code) const {
    return ReplaceAll(ToText(code), "_", languageCountrySeparator);
}

}  // namespace gridlane
