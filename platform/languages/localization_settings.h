#pragma once

#include <string>
#include <vector>

#include "engine/core/members.h"
#include "platform/languages/language_code.h"

namespace gridlane {

/// Languages that may stand in for one another, the best first: ES_MX and ES_419.
struct LanguageGrouping {
    std::string m_sName{};
    std::vector<std::string> m_sLanguages{};
    MEMBERS(LanguageGrouping, m_sName, m_sLanguages)
};

/// Which languages and sheets of texts there are: data/languages/LocalizationSettings.json.
struct LocalizationSettings {
    std::vector<std::string> sheetTitles{};           // every language has all of these; the first is the default sheet
    std::vector<std::string> m_availableLanguages{};  // names such as EN, ES-MX; empty: all that have a file
    bool useSystemLanguagePerDefault = true;
    std::string defaultLangCode = "EN";
    std::string languageCountrySeparator = "-";
    std::vector<std::string> m_disabledLanguages{};  // these are never chosen by the device's language
    std::vector<LanguageGrouping> m_languageGroupings{};
    MEMBERS(LocalizationSettings, sheetTitles, m_availableLanguages, useSystemLanguagePerDefault, defaultLangCode,
            languageCountrySeparator, m_disabledLanguages, m_languageGroupings)

    /// Reads a language's name: "es-mx" is ES_MX. For any other text it is N, and an error is logged.
    LanguageCode GetLanguageEnum(std::string_view langText) const;
    /// The available language of that code and country or, when any country will do, the first of that language. N when
    /// there is none. Language and country must be in upper case.
    LanguageCode GetLanguageEnumIfAvailable(std::string_view language, std::string_view country, bool anyCountry) const;
    /// The language's name: "ES-MX" for ES_MX.
    std::string LanguageCodeToString(LanguageCode code) const;
};

}  // namespace gridlane
