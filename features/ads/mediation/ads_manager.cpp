/*
 * Carries an advert request from a caller to CorvexAds and reports its end through the callbacks
 * given to ShowAd. The signals of CorvexAds lead to OnIncentivePerformed, OnAdClosed and
 * OnAdError, which empty the callback members as they call them, so that no outcome is told twice.
 * Zones are looked up with EntryOf, or with AllowedEntryOf where suppression counts. StartAds
 * creates CorvexAds and StopAds destroys it; while it doesn't exist, the lookups yield null and
 * nothing is shown.
 */
#include "features/ads/mediation/ads_manager.h"

#include <utility>

#include "contracts/audio/audio_event_code.h"
#include "contracts/game/module_table.h"
#include "engine/core/while_alive.h"
#include "engine/program/main_thread.h"
#include "foundation/events/event_router.h"
#include "platform/corvex_player_prefs.h"
#include "platform/device_facts.h"

namespace gridlane {

DESCRIBED(AdsManager)

static const bool s_registered = ModuleTable::Register<AdsManager>();

void AdsManager::StartAds() {
    CorvexAds::Create();
    CorvexAds::IncentivePerformed.Add(this, &AdsManager::OnIncentivePerformed);
    CorvexAds::AdClosed.Add(this, &AdsManager::OnAdClosed);
    CorvexAds::ErrorOccured.Add(this, &AdsManager::OnAdError);
}

void AdsManager::StopAds() {
    // The signals are static and outlive this object, so it must leave them. Leaving before
    // Destroy also keeps out whatever the shutdown might still raise.
    CorvexAds::IncentivePerformed.Remove(this);
    CorvexAds::AdClosed.Remove(this);
    CorvexAds::ErrorOccured.Remove(this);
    CorvexAds::Destroy();
}

// ---- Zones

std::string AdsManager::SuppressionKey(AdZone adZone) const {
    // Current is resolved first and None then falls back to Default, so while CurrentAdZone is
    // None, Current and Default share one stored key.
    AdZone meant = adZone == AdZone::Current ? CurrentAdZone : adZone;
    return k_sSuppressAdZoneKeyPrefix + ToText(meant == AdZone::None ? AdZone::Default : meant);
}

void AdsManager::SetAdZoneSuppressed(AdZone adZone, bool bIsSuppressed) {
    CorvexPlayerPrefs::SetInt(SuppressionKey(adZone), bIsSuppressed ? 1 : 0);
}

bool AdsManager::IsAdZoneSuppressed(AdZone adZone) const {
    return CorvexPlayerPrefs::GetInt(SuppressionKey(adZone), 0) == 1;
}

bool AdsManager::ShouldShowAds(AdZone adZone) const {
    // Forcing overrides a zone's suppression but not the television rule. Existence is part of the
    // test, so callers may use CorvexAds::Get() once this has returned true.
    return CorvexAds::Exists() && !DeviceFacts::IsDeviceTV() && (m_bForceShowAds || !IsAdZoneSuppressed(adZone));
}

const CorvexAds::AdZone* AdsManager::EntryOf(AdZone adZone) {
    if (!CorvexAds::Exists()) {
        return nullptr;
    }
    const std::vector<CorvexAds::AdZone>& zones = CorvexAds::Get()->AdZones();
    // A negative value would become a huge size_t here and fail the bounds test, just like a zone
    // past the end of the table.
    auto index = static_cast<size_t>(adZone);
    return index < zones.size() && zones[index].IsValid() ? &zones[index] : nullptr;
}

const CorvexAds::AdZone* AdsManager::AllowedEntryOf(AdZone adZone) const {
    return ShouldShowAds(adZone) ? EntryOf(adZone) : nullptr;
}

// ---- An advert with callbacks

bool AdsManager::IsAdCached(AdZone adZone) const {
    // Suppression plays no part here. Availability goes by type, so two zones of one type get the
    // same answer.
    const CorvexAds::AdZone* entry = EntryOf(adZone);
    return entry && CorvexAds::Get()->IsAdTypeAvailable(entry->m_adType);
}

bool AdsManager::CacheAd(AdZone adZone) {
    const CorvexAds::AdZone* entry = AllowedEntryOf(adZone);
    if (entry) {
        CorvexAds::Get()->TryCacheAd(entry->m_adType);
    }
    return entry != nullptr;
}

bool AdsManager::IsAdShowing() const {
    return !DeviceFacts::IsDeviceTV() && CorvexAds::IsShowingAd();
}

bool AdsManager::ShowAd(AdZone adZone, std::function<void()> onAdClosedCallback,
                        std::function<void(bool)> onIncentivePerformedCallback, AdErrorCallback adErrorCallback) {
    TellOutcome(false);  // of the last advert, if it has ended in this frame and may still have been rewarded
    // A check still queued by OnAdClosed compares this number with its own and then leaves the
    // callbacks set below alone.
    ++m_adsAskedFor;
    m_onAdClosedCallback = std::move(onAdClosedCallback);
    m_onIncentivePerformedCallback = std::move(onIncentivePerformedCallback);
    m_onAdError = std::move(adErrorCallback);
    const CorvexAds::AdZone* entry = AllowedEntryOf(adZone);
    // CorvexAds::ShowAd can raise ErrorOccured before it returns; OnAdError then tells the caller
    // and empties m_onAdError. A close signal within the call empties it too.
    bool isShowing = entry && IsAdCached(adZone) && CorvexAds::Get()->ShowAd(entry->m_adType, entry->m_placementName) &&
                     CorvexAds::IsShowingAd();
    if (!isShowing) {
        if (m_onAdError) {  // otherwise the caller has heard already how it ended
            // One code, 10002, covers the silent refusals: a television, a suppressed zone, no
            // valid entry or nothing loaded.
            constexpr auto kNone = CorvexAds::ShowAdResult::NoCachedAd;
            TellFailure(static_cast<int>(kNone), ToText(kNone));
        }
        return false;
    }
    m_musicIsDisabled = true;
    Route(AudioEventCode::Stop_Music, ToText(MusicClipName::FrontendMusic));
    return true;
}

void AdsManager::OnIncentivePerformed() {
    TellOutcome(true);
}

void AdsManager::TellOutcome(bool isRewarded) {
    // The first outcome wins: after a reward, the false that follows the close finds an empty
    // member and calls nothing.
    if (auto callback = std::exchange(m_onIncentivePerformedCallback, nullptr)) {
        callback(isRewarded);
    }
}

void AdsManager::OnAdClosed() {
    ResumeMusic();
    m_onAdError = nullptr;
    // Some networks send the reward right after the signal that the advert has closed.
    MainThread::Post(WhileAlive(this, [this, closedAd = m_adsAskedFor] {
        // Say advert 1 has closed and its close callback asked for another. The count is then 2
        // while closedAd is 1, so the new advert's reward callback stays untouched.
        if (closedAd == m_adsAskedFor) {
            TellOutcome(false);
        }
    }));
    // Comes after the number was captured above, because this callback may call ShowAd and raise
    // it.
    if (auto callback = std::exchange(m_onAdClosedCallback, nullptr)) {
        callback();
    }
}

void AdsManager::OnAdError(CorvexAds::ShowAdResult, CorvexAds::ErrorDescription error) {
    if (CorvexAds::IsShowingAd()) {
        return;  // the advert on the screen plays on: the error is about another one
    }
    ResumeMusic();
    TellFailure(error.ErrorCode, error.Description);
}

void AdsManager::TellFailure(int code, const std::string& message) {
    // Dropped before the error callback runs, so that a ShowAd made from inside it keeps the
    // callbacks it sets.
    m_onAdClosedCallback = nullptr;
    m_onIncentivePerformedCallback = nullptr;
    if (auto callback = std::exchange(m_onAdError, nullptr)) {
        callback(code, message);
    }
}

void AdsManager::ResumeMusic() {
    // Plays music only if ShowAd stopped it, and once per stop, so an advert that never appeared
    // doesn't restart it.
    if (std::exchange(m_musicIsDisabled, false)) {
        Route(AudioEventCode::Play_Music, ToText(MusicClipName::FrontendMusic));
    }
}

// ---- Banners, incentivised videos and offer walls

bool AdsManager::ShowBannerAdIfRequired(AdZone adZone) {
    const CorvexAds::AdZone* entry = AllowedEntryOf(adZone);
    return entry && CorvexAds::Get()->ShowBanner(entry->m_placementName);
}

bool AdsManager::HideBannerAdIfRequired() {
    // No zone rule applies, so a banner can be taken down after its zone was suppressed. The
    // result tells whether CorvexAds exists, not whether a banner was hidden.
    if (CorvexAds::Exists()) {
        CorvexAds::Get()->HideBanner();
    }
    return CorvexAds::Exists();
}

bool AdsManager::IsIncentivisedVideoAvailable(AdZone adZone) const {
    return ShouldShowAds(adZone) && CorvexAds::Get()->IsInterstitialAvailable();
}

bool AdsManager::GetIncentivisedVideoReward(std::string& sRewardCurrency, int& nRewardQuantity, AdZone adZone) const {
    const CorvexAds::AdZone* entry = AllowedEntryOf(adZone);
    // Both outputs are written even when the result is false, so old values don't survive in them.
    sRewardCurrency = entry ? entry->m_rewardCurrency : "";
    nRewardQuantity = -1;
    return entry != nullptr;
}

bool AdsManager::ShowIncentivisedVideo(AdZone adZone) {
    const CorvexAds::AdZone* entry = EntryOf(adZone);
    if (!entry || !IsIncentivisedVideoAvailable(adZone)) {
        return false;
    }
    // The result isn't passed back: true means that the request was handed on, and a refusal
    // arrives through ErrorOccured.
    CorvexAds::Get()->ShowInterstitial(entry->m_placementName);
    return true;
}

bool AdsManager::IsOfferWallAvailable(AdZone adZone) const {
    return ShouldShowAds(adZone) && CorvexAds::Get()->IsOfferWallAvailable();
}

bool AdsManager::ShowOfferWall(AdZone adZone) {
    const CorvexAds::AdZone* entry = EntryOf(adZone);
    if (!entry || !IsOfferWallAvailable(adZone)) {
        return false;
    }
    CorvexAds::Get()->ShowOfferWall(entry->m_placementName);
    return true;
}

}  // namespace gridlane
