/*
 * Keeps the table of zones and forwards the loading and showing of adverts to one strategy object.
 * OnCreated chooses the strategy, and the other methods use it without a null check, so they rely
 * on that having run. Initialize hands over the configuration, then passes on recorded consent and
 * the user's id and follows later changes. Requests to show go through TryShowAd, whose failures
 * ShowAd turns into ErrorOccured; the version with a timeout runs as a routine on top of these.
 */
#include "features/ads/mediation/corvex_ads.h"

#include <algorithm>

#include "engine/core/format.h"
#include "engine/program/clock.h"
#include "features/ads/mediation/ad_settings.h"
#include "features/ads/mediation/ads_data_processors.h"
#include "features/ads/mediation/editor_strategy.h"
#include "features/ads/mediation/local_mediation.h"
#include "features/ads/mediation/max_ads_strategy.h"
#include "platform/corvex_core.h"
#include "platform/services/user_details.h"

namespace gridlane {

DESCRIBED(CorvexAds)

std::string CorvexAds::ErrorDescription::ToString() const {
    return Format(
        "Error Code {0}\nError Name {1}\nDescription {2}\nNetworkName {3}\nNetworkPlacement {4}\n"
        "Placement {5}\nCreativeId {6}\n",
        ErrorCode, ErrorName, Description, NetworkName, NetworkPlacement, Placement, CreativeId);
}

void CorvexAds::OnCreated() {
    if (AdSettings::Current().usesEditorStrategy) {
        m_adProvider = std::make_shared<EditorStrategy>();
    } else {
        m_adProvider = std::make_shared<MaxAdsStrategy>(Owner(), std::make_shared<LocalMediation>());
    }
}

void CorvexAds::OnPause(bool paused) {
    m_adProvider->OnPauseChanged(paused);
}

void CorvexAds::OnDestroyed() {
    m_adProvider->Shutdown();
}

void CorvexAds::Initialize(bool optOutOfPersonalizedAds) {
    // A repeated call passes on just the new choice, without configuring the strategy or
    // subscribing a second time.
    if (std::exchange(m_isInitialized, true)) {  // the next player of this run has answered
        m_adProvider->OptOutOfPersonalizedAds(optOutOfPersonalizedAds);
        return;
    }
    // The fields must keep the order in which Configuration declares them, as designated
    // initialisers require. Zones and units are copied.
    m_adProvider->Initialize({.ApiKey = m_appKey,
                              .AdZones = m_adZones,
                              .AdUnits = m_adUnits,
                              .PreloadInterstitial = m_manageInterstitialCaching,
                              .VerboseLogging = m_verboseLogging,
                              .OptOutPersonalizedAds = optOutOfPersonalizedAds});
    // Recorded consent reaches the strategy after the choice in the configuration, so a NoTracking
    // entry, for one, can replace that choice.
    FollowConsent();
    FollowUserId();
}

// ---- The player's data

void CorvexAds::FollowConsent() {
    // Decisions made earlier are read out here; the subscription below brings the later ones.
    for (const std::string& name : AdsDataProcessors::GetDPSNames()) {
        for (const PrivacyConsent::DPSState& state : PrivacyConsent::GetConsentsForDps(name)) {
            OnProcessConsent(state.Name, state.Consent, state.Allow);
        }
    }
    Owner().AddComponent<PrivacyConsent>().OnUpdated.Add(this, &CorvexAds::OnProcessConsent);
}

void CorvexAds::FollowUserId() {
    // An id that is already known is passed on now, and the subscription covers one that arrives
    // or changes later.
    if (UserDetails::HasUserId()) {
        m_adProvider->SetUserId(UserDetails::UserId());
    }
    Owner().AddComponent<UserDetails>().OnUserIdUpdated.Add(
        this, [this](const std::string& id) { m_adProvider->SetUserId(id); });
}

/// `enable` means that the restriction is on. The strategy has one setting of each kind for all networks together, so
/// the last call counts.
void CorvexAds::OnProcessConsent(std::string dpsName, PrivacyConsent::ConsentTypes consentType, bool enable) {
    // Consent for a service that isn't in the list of advertising networks leaves the adverts
    // alone.
    if (std::ranges::count(AdsDataProcessors::GetDPSNames(), dpsName) == 0) {
        return;
    }
    CorvexCore::Log(
        Format("CorvexAds Privacy settings: Service {0} // {1} // Enabled {2}", dpsName, consentType, enable));
    // Consent runs opposite to the flag: true, with the restriction on, gives NotGiven, and false
    // gives Given. The other settings take the flag as it is.
    GDPRConsent consent = enable ? GDPRConsent::NotGiven : GDPRConsent::Given;
    switch (consentType) {
        case PrivacyConsent::ConsentTypes::GDPR:
            m_adProvider->SetGDPRConsent(consent);
            break;
        case PrivacyConsent::ConsentTypes::COPPA:
            m_adProvider->SetAgeRestricted(enable);
            break;
        case PrivacyConsent::ConsentTypes::CCPA:
            m_adProvider->SetDoNotSellData(enable);
            break;
        // Moves three settings together but leaves the age restriction as it was.
        case PrivacyConsent::ConsentTypes::NoTracking:
            m_adProvider->SetGDPRConsent(consent);
            m_adProvider->SetDoNotSellData(enable);
            m_adProvider->OptOutOfPersonalizedAds(enable);
            break;
        // A type without a case of its own moves all four settings, the age restriction included.
        default:
            m_adProvider->SetAgeRestricted(enable);
            m_adProvider->OptOutOfPersonalizedAds(enable);
            m_adProvider->SetDoNotSellData(enable);
            m_adProvider->SetGDPRConsent(consent);
    }
}

void CorvexAds::SetGDPRConsent(GDPRConsent consent) {
    m_adProvider->SetGDPRConsent(consent);
}

CorvexAds::GDPRConsent CorvexAds::GetGDPRConsent() const {
    return m_adProvider->GetGDPRConsent();
}

void CorvexAds::OptOutOfPersonalizedAds(bool optOut) {
    m_adProvider->OptOutOfPersonalizedAds(optOut);
}

// ---- Zones

const CorvexAds::AdZone* CorvexAds::FindZone(const std::vector<AdZone>& zones, const std::string& placement) {
    // The pointer leads into the given vector and holds only while that vector stays unchanged.
    // The zone found may be invalid, so callers test IsValid() themselves.
    auto zone = std::ranges::find(zones, placement, &AdZone::m_placementName);
    return zone == zones.end() ? nullptr : &*zone;
}

const CorvexAds::AdZone* CorvexAds::GetAdInfo(const std::string& placementName) const {
    const AdZone* zone = FindZone(m_adZones, placementName);
    // An invalid zone is logged but still returned, so a result that isn't null needs its own
    // IsValid() check, as in CachePlacement.
    if (!zone || !zone->IsValid()) {
        CorvexCore::LogWarning("Unable to get info for adzone " + placementName + ". Ensure that the adzone exists.");
    }
    return zone;
}

const CorvexAds::AdZone* CorvexAds::ValidZoneAt(int index) const {
    // With three zones, -1 and -2 give the first, 2 gives the last and 3 gives null. So does -3,
    // which becomes a huge size_t and fails the bounds test.
    auto place = static_cast<size_t>(index == k_nDefaultAdZone || index == k_nCurrentAdZone ? 0 : index);
    return place < m_adZones.size() && m_adZones[place].IsValid() ? &m_adZones[place] : nullptr;
}

// ---- Showing

bool CorvexAds::IsShowingAd() {
    // Without an instance the answer is false, so this may be asked before CorvexAds is created or
    // after it is destroyed.
    return Exists() && Get()->m_adProvider->IsShowingAd;
}

CorvexAds::ShowAdResult CorvexAds::TryShowAd(AdType type, const std::optional<std::string>& placement) {
    const AdZone* zone = placement ? FindZone(m_adZones, *placement) : nullptr;
    // A named placement must belong to a valid zone of the same type, or the strategy isn't asked.
    // No placement skips the check and reaches the strategy as an empty string; an empty string
    // given as a placement is refused, since no valid zone has one.
    if (placement && !(zone && zone->IsValid() && zone->m_adType == type)) {
        return ShowAdResult::ZoneNotCorrect;
    }
    return m_adProvider->ShowAd(placement.value_or(""), type);
}

bool CorvexAds::ShowAd(AdType type, const std::optional<std::string>& placement) {
    ShowAdResult result = TryShowAd(type, placement);
    if (result != ShowAdResult::Success) {
        // Listeners hear of the failure before the caller gets false, and AdsManager::ShowAd
        // counts on that order. The fields after the description stay empty; the placement appears
        // only in the text.
        ErrorOccured.Raise(result, {static_cast<int>(result), ToText(result),
                                    Format("CorvexAds encountered an error while attempting to show an ad. Check the "
                                           "placement ({0}) and type ({1}) are configured correctly.",
                                           placement.value_or(""), type)});
    }
    return result == ShowAdResult::Success;
}

bool CorvexAds::ShowAd(int adZoneIndex) {
    const AdZone* zone = ValidZoneAt(adZoneIndex);
    return zone && ShowAd(zone->m_adType, zone->m_placementName);
}

void CorvexAds::ShowAd(const std::string& placement, double timeoutSeconds, std::function<void()> adDisplayed,
                       std::function<void()> complete, std::function<void()> error) {
    // Empty callbacks become functions that do nothing, so the routine can call all three without
    // testing them.
    auto orNothing = [](std::function<void()>& callback) { return callback ? std::move(callback) : [] {}; };
    // The routine takes its arguments by value, because it goes on after this call and its
    // references have ended.
    StartRoutine(ShowAdAsync(placement, timeoutSeconds, orNothing(adDisplayed), orNothing(complete), orNothing(error)));
}

Routine CorvexAds::ShowAdAsync(std::string placement, double timeoutSeconds, std::function<void()> adDisplayed,
                               std::function<void()> complete, std::function<void()> error) {
    // Checks once per frame and adds up the frame times. With a timeout of 2 and frames of 0.5
    // seconds it waits four frames; with a timeout of 0 it doesn't wait, but an advert that is
    // already loaded is still shown.
    for (double waited = 0; !IsAdZoneAvailable(placement) && waited < timeoutSeconds; waited += Clock::FrameTime()) {
        CorvexCore::Log("Waiting for Ad to load. Time remaining: " + ToText(waited));
        AWAIT(NextFrame);
    }
    // The loop ends on success and on timeout alike, so availability is tested again. A timeout
    // calls only error(), while a refused advert has raised ErrorOccured as well.
    if (!IsAdZoneAvailable(placement) || !ShowRewardedVideo(placement)) {
        error();
        co_return;
    }
    adDisplayed();
    // Waits for the end of the advert, whether or not it was rewarded; the reward is announced
    // separately by IncentivePerformed.
    AWAIT(Until([] { return !IsShowingAd(); }));
    complete();
}

bool CorvexAds::HideBanner() {
    return m_adProvider->HideAd(AdType::k_banner);
}

// ---- Loading

void CorvexAds::TryCacheAd(AdType adType) {
    // Loading goes by type, so a request for one zone also serves the others of that type.
    m_adProvider->CacheAd(adType);
}

void CorvexAds::CacheAd(int adZoneIndex) {
    if (const AdZone* zone = ValidZoneAt(adZoneIndex)) {
        TryCacheAd(zone->m_adType);
    }
}

void CorvexAds::CachePlacement(const std::string& placement) {
    // GetAdInfo has already logged a missing or invalid zone, so nothing more is reported here.
    if (const AdZone* zone = GetAdInfo(placement); zone && zone->IsValid()) {
        TryCacheAd(zone->m_adType);
    }
}

bool CorvexAds::IsAdTypeAvailable(AdType adType) const {
    return m_adProvider->IsAdTypeAvailable(adType);
}

bool CorvexAds::IsAdZoneAvailable(const std::string& placementName) const {
    return m_adProvider->IsAdZoneAvailable(placementName);
}

std::vector<std::string> CorvexAds::DebugLines() const {
    std::vector<std::string> lines;
    for (const AdZone& zone : m_adZones) {
        // Asks by placement, unlike IsAdCached, which asks by the zone's type. Invalid zones get a
        // line too.
        lines.push_back(Format("Zone {0}, {1}, available: {2}", zone.m_name, zone.m_adType, IsAdZoneAvailable(zone)));
    }
    return lines;
}

bool CorvexAds::IsAdCached(int adZoneIndex) const {
    const AdZone* zone = ValidZoneAt(adZoneIndex);
    return zone && IsAdTypeAvailable(zone->m_adType);
}

}  // namespace gridlane
