// Stands in for the advertising networks. No real adverts exist, and nobody is contacted.
#pragma once

#include <set>

#include "engine/scene/scene_object.h"
#include "features/ads/mediation/mediation_sdk.h"

namespace gridlane {

/// Plays the test adverts in turn. An advert that is watched to its end rewards, and then closes. AdSettings can make
/// it fail.
class LocalMediation : public IMediationSdk {
public:
    void Initialize(const std::string& key) override;
    std::string CountryCode() const override { return "ZZ"; }  // the code of no country

    void Load(Kind kind, const std::string& unit) override;
    bool IsReady(const std::string& unit) const override { return m_loadedUnits.contains(unit); }
    void Show(Kind kind, const std::string& unit, const std::string& placement) override;

    void CreateBanner(const std::string& unit, BannerPosition position, const Color& background) override;
    void ShowBanner(const std::string& unit) override;
    void HideBanner(const std::string& unit) override;

private:
    void Later(std::function<void()> answer);
    void OnAdvertEnded(Kind kind, const AdInfo& ad, bool wasWatched);

    std::set<std::string> m_loadedUnits;
    size_t m_advertsShown = 0;
    Color m_bannerBackground;
    Ref<SceneObject> m_banner;
};

}  // namespace gridlane
