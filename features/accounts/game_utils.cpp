/*
 * Supplies start-up checks, waiting messages and support texts from the stored settings, the
 * backend and the social services. The functions keep no state except the new-player flag, which
 * is worked out once from the number of stored settings and read later. The support id is
 * assembled from one fragment per provider, and a reset asks the game mode to exit before it
 * starts the boot sync and shows the splash.
 */
#include "features/accounts/game_utils.h"

#include "contracts/accounts/i_login_service.h"
#include "contracts/accounts/i_social_service.h"
#include "contracts/consent/i_targeted_ads_helper.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/player/i_player_service.h"
#include "contracts/ui/splash.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "features/accounts/social/corvex_social.h"
#include "foundation/events/event_router.h"
#include "network/corvex_backend.h"
#include "platform/corvex_player_prefs.h"
#include "platform/device_facts.h"
#include "platform/languages/localisation.h"

namespace gridlane {

void GameUtils::DecideWhetherNewPlayer() {
    s_isNewPlayer = CorvexPlayerPrefs::LocalPrefs().Count() == 0;
}

bool GameUtils::HasPlayerMadeTargetedAdsDecision(const ITargetedAdsHelper& targetedAdsHelper) {
    return targetedAdsHelper.Consent() != TargetedAdsConsent::None;
}

// The full disk is checked first and doesn't depend on the time. Otherwise, with `since` at 100,
// the result is empty up to and including 110 and the "still trying" text after that.
std::string GameUtils::WhyToWait(double since) {
    if (std::string folder = CorvexBackend::Get()->FullFolder(); !folder.empty()) {
        return Localisation::LocaliseFormat("LONG_WAIT_DISK_FULL", folder);
    }
    constexpr double kPatience = 10;
    return Clock::RealTime() > since + kPatience ? Localisation::Localise("LONG_WAIT_STILL_TRYING") : "";
}

std::string GameUtils::GetVersionText() {
    std::string version = DeviceFacts::GetBundleVersion();
    HostType host = CorvexBackend::CurrentHostType();
    return host == HostType::Prod ? version : fmt::format("{} ({})", version, ToText(host));
}

std::string GameUtils::GetUserIdString(const ILoginService& loginService) {
    Ref<CorvexBackend> backend = CorvexBackend::Get();
    std::string userId = backend->UserId();
    // Each provider's fragment brings its own leading space, so one that comes back empty leaves
    // no gap.
    return fmt::format("{} ({}){}{}{}", userId.empty() ? "N/A" : userId, backend->Host(),
                       GetSocialProviderString(ESocialProvider::k_eFacebook, "FB", loginService),
                       GetSocialProviderString(ESocialProvider::k_eGooglePlayGameServices, "GP", loginService),
                       GetSocialProviderString(ESocialProvider::k_eApple, "ASI", loginService));
}

// There are three outcomes for tag "FB": not linked and not signed in gives "", signed in only
// gives " (FB*: N/A)", and linked gives " (FB: 123)".
std::string GameUtils::GetSocialProviderString(ESocialProvider provider, const std::string& tag,
                                               const ILoginService& loginService) {
    std::string socialId;
    Ref<CorvexSocial> social = CorvexSocial::Get();
    if (!loginService.IsAssociated(provider, socialId)) {
        return social->IsLoggedIn(provider) ? fmt::format(" ({}*: N/A)", tag) : "";
    }
    // Only Play Games shows the id that IsAssociated took from the user token. For the others it
    // is replaced by the id in the local social profile, so a linked account reads "N/A" if that
    // profile has none.
    if (provider != ESocialProvider::k_eGooglePlayGameServices) {
        socialId = social->PlayerUser()->SocialId(provider);
    }
    return fmt::format(" ({}: {})", tag, socialId.empty() ? "N/A" : socialId);
}

std::string GameUtils::GetUserDisplayName(const ISocialService& socialService, const IPlayerService& playerService) {
    std::string name = socialService.PlayerName();
    return name.empty() ? playerService.DisplayName() : name;
}

void GameUtils::ResetGame(INetworkSyncService& networkSync, IScreenManager& screenManager) {
    Route(UIEventCode::GameMode_RequestExit);
    networkSync.StartBootSync();
    ShowSplash(screenManager);
}

}  // namespace gridlane
