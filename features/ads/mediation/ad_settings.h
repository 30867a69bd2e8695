// How the stand-in for the advertising networks behaves: data/settings/ads.json.
#pragma once

namespace gridlane {

struct AdSettings {
    bool loadsFail = false;
    bool displaysFail = false;
    /// In place of the test adverts: a panel that rewards at once. Counts when CorvexAds is made.
    bool usesEditorStrategy = false;

    /// Read once; tools and tests may change it.
    static AdSettings& Current();
};

}  // namespace gridlane
