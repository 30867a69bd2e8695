/*
 * Resolves an advert to a configured zone and names that zone on a panel. Initialize must come
 * first, since it stores the zones and creates the panel that ShowAd and HideAd use. The panel
 * runs its callback inside ShowAd, so the closing signals and any reward go out before the result
 * is returned.
 */
#include "features/ads/mediation/editor_strategy.h"

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/format.h"
#include "features/ads/mediation/mock_ad.h"
#include "platform/corvex_core.h"

namespace gridlane {

void EditorStrategy::Initialize(const CorvexAds::Configuration& configuration) {
    m_adZones = configuration.AdZones;
    if (m_adZones.empty()) {
        CorvexCore::LogError("No Adzones have been setup.");
    }
    for (AdType type : {AdType::k_rewardedVideo, AdType::k_interstitial, AdType::k_banner, AdType::k_offerWall}) {
        CorvexAds::AdAvailabilityChanged.Raise(type, true);
    }
    m_adDialog = Assets::Get<ObjectTemplate>("MockAd")->InstantiateInactive().Find<MockAd>();
}

void EditorStrategy::Shutdown() {
    if (m_adDialog) {
        m_adDialog->Owner().Destroy();
    }
}

CorvexAds::ShowAdResult EditorStrategy::ShowAd(const std::string& placement, AdType type) {
    auto zone = std::ranges::find_if(m_adZones, [&](const CorvexAds::AdZone& one) {
        // An empty placement matches the first zone of the type. Only that first match is then
        // tested with IsValid, so a later valid zone is not tried.
        return one.m_adType == type && (placement.empty() || one.m_placementName == placement);
    });
    bool isKnown = zone != m_adZones.end() && zone->IsValid();
    if (!isKnown) {
        CorvexCore::LogWarning("CorvexAds[Editor] - No ad zones set up for the type or placement.");
    }
    // An unknown zone still shows the panel, as None and with an empty currency. Capturing by
    // reference works because Show runs the callback before it returns and keeps no copy.
    m_adDialog->Show(type, isKnown ? zone->m_placementName : "None",
                     [&] { OnClosed(type, isKnown ? zone->m_rewardCurrency : ""); });
    return ShowAdResult::Success;
}

void EditorStrategy::OnClosed(AdType type, const std::string& rewardCurrency) {
    IsShowingAd = false;
    CorvexAds::AdClosed.Raise();
    if (type == AdType::k_rewardedVideo) {
        CorvexAds::IncentivePerformed.Raise(rewardCurrency, kRewardAmount);
    } else if (type == AdType::k_interstitial) {
        CorvexAds::InterstitialClosed.Raise();
    }
}

bool EditorStrategy::HideAd(AdType) {
    m_adDialog->Hide();
    return true;
}

void EditorStrategy::SetDoNotSellData(bool doNotSellData) {
    CorvexCore::Log(Format("Do not sell data: {0}", doNotSellData));
}

void EditorStrategy::SetAgeRestricted(bool isAgeRestricted) {
    CorvexCore::Log(Format("Age restricted: {0}", isAgeRestricted));
}

void EditorStrategy::OptOutOfPersonalizedAds(bool optOut) {
    CorvexCore::Log(Format("Opting out of personalized ads: {0}", optOut));
}

}  // namespace gridlane
