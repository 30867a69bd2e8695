// How the stand-in for the advertising networks behaves. Read from data/settings/ads.json.
#pragma once

namespace gridlane {

struct AdSettings {
    bool loadsFail = false;
    bool displaysFail = false;
    /// Shows a panel that rewards at once, in place of the test adverts. Read when CorvexAds is created.
    bool usesEditorStrategy = false;

    /// Read from the file once; tools and tests may change it.
    static AdSettings& Current();
};

}  // namespace gridlane
