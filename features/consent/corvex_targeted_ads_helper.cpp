/*
 * Loads the player's stored choice about personalised adverts when the game is created, and passes
 * a new choice on to the advertising networks and to the preferences. The value in memory decides
 * what an answer still has to do, so it is compared before it is replaced.
 */
#include "features/consent/corvex_targeted_ads_helper.h"

#include "contracts/game/game.h"
#include "features/ads/mediation/corvex_ads.h"
#include "features/consent/app_tracking_authorization.h"
#include "platform/corvex_player_prefs.h"

namespace gridlane {

DESCRIBED(CorvexTargetedAdsHelper)

static const bool s_registered = ModuleTable::Register<CorvexTargetedAdsHelper>();

/// Another key is used where the system itself asks the player, so that an older answer no longer counts.
std::string CorvexTargetedAdsHelper::PrefsKey() {
    std::string key = "TargetedAdsConsent";
    return AppTrackingAuthorization::IsAppTrackingPermissionRequired() ? key + "_ios14.4+" : key;
}

void CorvexTargetedAdsHelper::OnGameCreated() {
    // A test match doesn't read the stored answer. Otherwise text that matches no value ends up as
    // None, the same as no answer.
    m_consent = Game::IsTestMatchMode()
                    ? TargetedAdsConsent::LimitDataUse
                    : EnumFromText<TargetedAdsConsent>(CorvexPlayerPrefs::GetString(PrefsKey(), "None", false))
                          .value_or(TargetedAdsConsent::None);
}

void CorvexTargetedAdsHelper::Answer(TargetedAdsConsent answer) {
    Ref<CorvexAds> ads = CorvexAds::Create();
    // None means that nothing was answered yet, so the networks are initialised with the first
    // answer. Repeating the current answer neither informs them nor writes to the preferences.
    if (m_consent == TargetedAdsConsent::None) {
        ads->Initialize(true);
    }
    if (m_consent != answer) {
        ads->OptOutOfPersonalizedAds(answer == TargetedAdsConsent::LimitDataUse);
        m_consent = answer;
        CorvexPlayerPrefs::SetString(PrefsKey(), ToText(answer), false);
    }
}

}  // namespace gridlane
