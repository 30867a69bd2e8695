// The panel that the editor strategy shows in place of an advert.
#pragma once

#include "engine/ui/label.h"
#include "features/ads/mediation/corvex_ads.h"

namespace gridlane {

class MockAd : public Component {
    DESCRIBE(MockAd, Component, m_adType, m_placementName, Hide)
public:
    /// The advert counts as closed at once, but the panel stays on the screen.
    void Show(CorvexAds::AdType type, const std::string& placement, const std::function<void()>& onClosed);
    void Hide() { Owner().SetActive(false); }
    void SetAdType(CorvexAds::AdType type) { m_adType->SetText(ToText(type)); }
    void SetPlacementName(const std::string& placementName) { m_placementName->SetText(placementName); }

private:
    Ref<Label> m_adType;
    Ref<Label> m_placementName;
};

}  // namespace gridlane
