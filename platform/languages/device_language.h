// The language in which the game starts on a device.
#pragma once

#include "platform/languages/localization_settings.h"

namespace gridlane {

class DeviceLanguage {
public:
    /// The device's language if the game speaks it, else the game's own.
    static LanguageCode Choose(const LocalizationSettings& settings);
    /// The available language that comes closest to a language in a country. It may be written in a script such as
    /// "Hant". N if no language is asked for.
    static LanguageCode FindBest(const LocalizationSettings& settings, std::string_view language,
                                 std::string_view country, std::string_view script);
};

}  // namespace gridlane
