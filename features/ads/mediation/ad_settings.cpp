/*
 * Parses the advert settings on the first call and hands out that same object afterwards.
 */
#include "features/ads/mediation/ad_settings.h"

#include "engine/core/file.h"
#include "engine/core/json.h"

namespace gridlane {

AdSettings& AdSettings::Current() {
    static AdSettings settings = [] {
        // Without file contents, every flag falls back to false.
        Json file = ParseJson(File::Read("data/settings/ads.json").value_or("{}"));
        return AdSettings{file.value("loadsFail", false), file.value("displaysFail", false),
                          file.value("usesEditorStrategy", false)};
    }();
    return settings;
}

}  // namespace gridlane
