// A panel of the platform's test application: shows adverts, and logs everything that the networks report.
#include "engine/core/format.h"
#include "engine/core/log.h"
#include "engine/ui/label.h"
#include "features/ads/mediation/corvex_ads.h"
#include "tools/test_screens/enum_drop_down.h"

namespace gridlane {

namespace {

using AdType = CorvexAds::AdType;

// The buttons call CorvexAds, and the answers come back through its signals, which Listen ties to
// the log and to the two availability labels.
class AdsTestPanel : public Component {
    DESCRIBE(AdsTestPanel, Component, m_interstitialAdZone, m_rewardedVideoAdZone, m_gdprOptions,
             m_interstitalAvailableText, m_rewardedVideoAvailableText, m_trackingButtonText, m_optOutPersonalized,
             ShowRewardedVideoForPlacement, ShowRewardedVideo, ShowInterstitialForPlacement, ShowInterstitial,
             CacheInterstitial, OpenDebugger, OnTrackingButtonPressed)
protected:
    void OnCreated() override {
        // The order matters: the adverts must exist before they are initialised, and Listen comes
        // before the first look at the availability, so that a change in between still reaches the
        // labels.
        m_corvexAds = CorvexAds::Create();
        m_corvexAds->Initialize(m_optOutPersonalized);
        Listen();
        // The signal tells of changes, so the state at the start has to be fetched here.
        ShowAvailability(AdType::k_interstitial, m_corvexAds->IsInterstitialAvailable());
        ShowAvailability(AdType::k_rewardedVideo, m_corvexAds->IsRewardedVideoAvailable());
        // Sorts the zones by type into the two drop-downs. Zones of other types are left out, as
        // the panel has no button for them.
        for (const CorvexAds::AdZone& zone : m_corvexAds->AdZones()) {
            if (zone.m_adType == AdType::k_rewardedVideo || zone.m_adType == AdType::k_interstitial) {
                (zone.m_adType == AdType::k_interstitial ? m_interstitialAdZone : m_rewardedVideoAdZone)
                    ->AddOptions({zone.m_name});
            }
        }
        AddEnumOptions<CorvexAds::GDPRConsent>(*m_gdprOptions);
        // The index of the option is cast straight to the enum, so the options have to stand in
        // the order of its values, beginning at 0.
        m_gdprOptions->changed.Add(
            this, [this](int index) { m_corvexAds->SetGDPRConsent(static_cast<CorvexAds::GDPRConsent>(index)); });
    }

private:
    // Apart from the availability, these handlers only write to the log and don't touch the panel.
    void Listen() {
        CorvexAds::AdClosed.Add(this, [] { Log::Info("Ads: Ad closed."); });
        CorvexAds::InterstitialClosed.Add(this, [] { Log::Info("Ads: Interstitial ad closed."); });
        CorvexAds::IncentivePerformed.Add(this, [](std::string reward, int amount) {
            Log::Info(Format("Ads: Incentive performed. Rewarded: {0} {1}", amount, reward));
        });
        CorvexAds::ErrorOccured.Add(this, [](CorvexAds::ShowAdResult result, CorvexAds::ErrorDescription error) {
            Log::Error(Format("[CPTestApp::Ads] Error: Show Result {0}\n{1}", result, error.ToString()));
        });
        CorvexAds::RevenuePaid.Add(this, [](CorvexAds::RevenueInfo paid) {
            Log::Info(Format("Revenue received. Placement: ${0}, network ${1}, revenue ${2}", paid.Placement,
                             paid.NetworkName, paid.Revenue));
        });
        CorvexAds::AdAvailabilityChanged.Add(this, &AdsTestPanel::ShowAvailability);
    }

    // Used for the first state and for later changes. Types without a label are ignored.
    void ShowAvailability(AdType type, bool isAvailable) {
        if (type == AdType::k_rewardedVideo || type == AdType::k_interstitial) {
            (type == AdType::k_interstitial ? m_interstitalAvailableText : m_rewardedVideoAvailableText)
                ->SetText(Format("{0}", isAvailable));
        }
    }

    // at() throws if the drop-down has no zones, so the buttons for a placement need at least one
    // zone of their type.
    static const std::string& Chosen(const DropDown& zones) { return zones.Options().at(zones.Value()); }

    void ShowRewardedVideoForPlacement() {
        constexpr double kPatience = 10;  // seconds
        Log::Info("Attempting to show an ad");
        // The three callbacks log that the advert was shown, that it was completed, or that it
        // failed.
        m_corvexAds->ShowAd(
            Chosen(*m_rewardedVideoAdZone), kPatience, [] { Log::Info("Ad Shown!"); },
            [] { Log::Info("Ad Complete!"); }, [] { Log::Error("Error"); });
    }
    // Asks by type alone and ignores the zone that is chosen in the drop-down. ShowInterstitial
    // does the same.
    void ShowRewardedVideo() { m_corvexAds->ShowAd(AdType::k_rewardedVideo, std::nullopt); }
    void ShowInterstitialForPlacement() { m_corvexAds->ShowInterstitial(Chosen(*m_interstitialAdZone)); }
    void ShowInterstitial() { m_corvexAds->ShowAd(AdType::k_interstitial, std::nullopt); }
    void CacheInterstitial() { m_corvexAds->CacheInterstitial(); }

    // Writes the debug lines to the log, one message for each.
    void OpenDebugger() {
        for (const std::string& line : m_corvexAds->DebugLines()) {
            Log::Info(line);
        }
    }

    void OnTrackingButtonPressed() {
        // The caption names what the next press will do, and it is chosen from the value before
        // the switch. The first press finds false, sets "Opt In Personalized Ads", and then passes
        // true on. Switching first would turn the captions round.
        m_trackingButtonText->SetText(m_optOutPersonalized ? "Opt Out Personalized Ads" : "Opt In Personalized Ads");
        m_optOutPersonalized = !m_optOutPersonalized;
        m_corvexAds->OptOutOfPersonalizedAds(m_optOutPersonalized);
    }

    Ref<DropDown> m_interstitialAdZone, m_rewardedVideoAdZone, m_gdprOptions;
    Ref<Label> m_interstitalAvailableText, m_rewardedVideoAvailableText, m_trackingButtonText;
    // Also goes into Initialize, so the panel starts without an opt-out. The caption isn't set
    // until the first press.
    bool m_optOutPersonalized = false;
    Ref<CorvexAds> m_corvexAds;
};
DESCRIBED(AdsTestPanel)

}  // namespace

}  // namespace gridlane
