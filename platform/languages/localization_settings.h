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
    std::vector<std::string> sheetTitles{};           // every language has them all; the first is the default one
    std::vector<std::string> m_availableLanguages{};  // as language texts; empty: all that have a file
    bool useSystemLanguagePerDefault = true;
    std::string defaultLangCode = "EN";
    std::string languageCountrySeparator = "-";
    std::vector<std::string> m_disabledLanguages{};  // never chosen because of the device's language
    std::vector<LanguageGrouping> m_languageGroupings{};
    MEMBERS(LocalizationSettings, sheetTitles, m_availableLanguages, useSystemLanguagePerDefault, defaultLangCode,
            languageCountrySeparator, m_disabledLanguages, m_languageGroupings)

    /// "es-mx" is ES_MX. N, with an error in the log, for what is no language.
    LanguageCode GetLanguageEnum(std::string_view langText) const;
    /// The available language of that code and country or, when any country will do, the first of that language. N when
    /// there is none. Both in upper case.
    LanguageCode GetLanguageEnumIfAvailable(std::string_view language, std::string_view country, bool anyCountry) const;
    /// "ES-MX" for ES_MX.
    std::string LanguageCodeToString(LanguageCode code) const;
};

}  // namespace gridlane
