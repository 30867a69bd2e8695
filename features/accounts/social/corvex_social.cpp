/*
 * Builds one object for Facebook and one for Play Games, passes each request to those that are
 * both named in the call and switched on, and tells the game through signals how it went. LogIn
 * notes a deadline for each provider; the provider's answer ends the sign-in through ReportLogIn,
 * and OnFrame ends it when no answer comes. OnCreated has to run before any signing in or out,
 * since it creates the provider objects, and UseSdks only has an effect before that.
 */
#include "features/accounts/social/corvex_social.h"

#include "engine/program/clock.h"
#include "engine/program/desktop.h"
#include "features/accounts/social/local_facebook.h"
#include "features/accounts/social/local_play_games.h"
#include "platform/corvex_core.h"
#include "platform/corvex_player_prefs.h"
#include "platform/system_dialog.h"

namespace gridlane {

DESCRIBED(CorvexSocial)

namespace {

constexpr ESocialProvider kFacebook = ESocialProvider::k_eFacebook;
constexpr ESocialProvider kPlayGames = ESocialProvider::k_eGooglePlayGameServices;
constexpr ESocialProvider kNone = ESocialProvider::k_eNone;

// Null unless UseSdks has been called; OnCreated then falls back to the local implementations.
std::shared_ptr<IFacebookSdk> s_facebookSdk;
std::shared_ptr<IPlayGamesSdk> s_playGamesSdk;

}  // namespace

void CorvexSocial::UseSdks(std::shared_ptr<IFacebookSdk> facebook, std::shared_ptr<IPlayGamesSdk> playGames) {
    s_facebookSdk = std::move(facebook);
    s_playGamesSdk = std::move(playGames);
}

void CorvexSocial::OnCreated() {
    CorvexCore::Log("CorvexSocial: Init");
    // Active() cuts each request down to this mask, so the switches have no effect on it if they
    // change after this point.
    m_eProvidersActive = (m_bFacebookActive ? kFacebook : kNone) |
                         (m_bShareActive ? ESocialProvider::k_eShare : kNone) |
                         (m_bGooglePlayGameServicesActive ? kPlayGames : kNone);
    CorvexCore::Log(fmt::format("CorvexSocial: providers active = {}", static_cast<int>(m_eProvidersActive)));
    // Created even when its switch is off, because OnCCPADecision and the accessors dereference it
    // without a check.
    m_facebook = std::make_shared<FacebookProvider>(*this, m_facebookSettings,
                                                    s_facebookSdk ? s_facebookSdk : std::make_shared<LocalFacebook>());
    m_playGames = std::make_shared<PlayGamesProvider>(
        *this, m_playGamesSettings, s_playGamesSdk ? s_playGamesSdk : std::make_shared<LocalPlayGames>());
    m_leaderboards = std::make_shared<SocialLeaderboards>(*this);
    m_posting = std::make_shared<SocialPosting>(*this, m_sPostAppURL);
    if (m_bGooglePlayGameServicesActive) {
        m_playGames->Activate();
    }
    if (m_bFacebookActive) {
        m_facebook->TryInitialiseFacebook();
    }
    Owner().AddComponent<CCPAConsent>().CCPAConsentUpdated.Add(this, &CorvexSocial::OnCCPADecision);
    // The signal only brings later decisions; one that was made before is applied here.
    if (CCPAConsent::HasCCPADecision()) {
        OnCCPADecision(CCPAConsent::UserCCPADecision());
    }
}

void CorvexSocial::OnCCPADecision(CCPAConsent::CCPADecision decision) {
    m_facebook->EnableLDU(decision == CCPAConsent::CCPADecision::LimitedDataUse);
}

void CorvexSocial::OnPause(bool paused) {
    if (!paused) {
        m_facebook->OnResumed();
    }
}

// ---- Signing in and out

bool CorvexSocial::IsLoggedIn(ESocialProvider eProviders) const {
    ESocialProvider asked = Active(eProviders);
    ESocialProvider loggedIn = (HasAny(asked, kFacebook) && m_facebook->FBIsLoggedIn() ? kFacebook : kNone) |
                               (HasAny(asked, kPlayGames) && m_playGames->IsLoggedIn_GPGS() ? kPlayGames : kNone);
    // A provider counts only if its SDK has a session and the player's record carries its bit. The
    // comparison is with eProviders, not with asked, so naming an inactive provider gives false.
    // Asked for both with only Facebook signed in, the left side is Facebook alone, and the result
    // is false.
    return (loggedIn & PlayerUser()->m_eProvider) == eProviders;
}

void CorvexSocial::LogIn(ESocialProvider eProviders, bool bSilentLogInOnly) {
    ESocialProvider asked = Active(eProviders);
    for (ESocialProvider provider : {kFacebook, kPlayGames}) {
        if (HasAny(asked, provider)) {
            // Noted before the providers are called, because Facebook can answer within FBLogIn.
            // Set afterwards, the deadline would outlive that answer and report a failure 30
            // seconds later.
            m_logInsRunning[provider] = Clock::RealTime() + kLogInPatience;
        }
    }
    if (HasAny(asked, kFacebook)) {
        m_facebook->FBLogIn();
    }
    if (HasAny(asked, kPlayGames)) {
        m_playGames->LogIn_GPGS(bSilentLogInOnly);
    }
}

void CorvexSocial::ReportLogIn(ESocialProvider provider, bool hasSucceeded) {
    // Erased before the signals, so that a listener who starts a new sign-in at once keeps its new
    // deadline.
    m_logInsRunning.erase(provider);
    if (hasSucceeded) {
        m_sPlayerAlias = PlayerUser()->m_sName;
    }
    (hasSucceeded ? NetworkLogInSuccess : NetworkLogInFail).Raise(provider);
}

void CorvexSocial::LogOut(ESocialProvider eProviders) {
    ESocialProvider asked = Active(eProviders);
    // Scores and users go first, while the provider's session still exists; the provider's own
    // sign-out follows.
    ScoresUnwanted.Raise(asked);
    RemoveUsers(asked);
    if (HasAny(asked, kFacebook)) {
        m_facebook->FBLogOut();
    }
    if (HasAny(asked, kPlayGames)) {
        m_playGames->LogOut_GPGS();
    }
}

void CorvexSocial::ForgetPlayer() {
    LogOut(ESocialProvider::k_eAll);
    m_users.ForgetPlayer();
    // From here on PlayerAlias() gives "Player" again.
    m_sPlayerAlias.clear();
}

std::string CorvexSocial::AccessToken(ESocialProvider eProviders) const {
    ESocialProvider asked = Active(eProviders);
    // If Facebook is asked for and active, its token is returned even when empty; there is no
    // falling back to Play Games.
    if (HasAny(asked, kFacebook)) {
        return m_facebook->FBAccessToken();
    }
    return HasAny(asked, kPlayGames) ? m_playGames->GPGSAuthCode() : "";
}

// ---- People

int CorvexSocial::NumFriends(ESocialProvider eProviders) const {
    return HasAny(Active(eProviders), kFacebook) ? m_facebook->FBNumFriends() : -1;
}

void CorvexSocial::RequestUserData(const std::vector<std::string>& ids, ESocialProvider eProviders) {
    if (HasAny(Active(eProviders), kPlayGames)) {
        m_playGames->RequestUserData_GPGS(ids);
    }
}

void CorvexSocial::RemoveUsers(ESocialProvider providers) {
    std::vector<std::shared_ptr<User>> removed = m_users.RemoveUsers(providers);
    for (const std::shared_ptr<User>& user : removed) {
        UserRemoved.Raise(user);
    }
    CorvexCore::Log(fmt::format("CorvexSocial: Removed {} users.", removed.size()));
    // Raised once after all the removals, and also when nobody was removed.
    NewUserData.Raise(providers);
}

void CorvexSocial::OnFrame() {
    if (SystemDialog::IsOpen()) {
        // Moves each deadline along while a dialog is open, so the full patience starts when it
        // closes. A sign-in begun at 0 with a dialog open from 10 to 50 fails after 80, not after
        // 30.
        for (double& end : std::views::values(m_logInsRunning)) {
            end = Clock::RealTime() + kLogInPatience;
        }
    }
    // Iterates over a copy, because ReportLogIn erases from m_logInsRunning.
    for (auto [provider, end] : std::map(m_logInsRunning)) {
        if (Clock::RealTime() > end) {
            CorvexCore::LogWarning("CorvexSocial: no answer from " + ToText(provider));
            ReportLogIn(provider, false);
        }
    }
    // Play Games loads pictures when they are first asked for, and doesn't say when it is done.
    bool hasNewPictures = false;
    // A copy again, so that listeners of ProfilePictureLoaded can add or remove users without
    // breaking the loop.
    for (const std::shared_ptr<User>& user : std::vector(m_users.All())) {
        if (user->m_bGPGSIsWaitingForImage && user->m_gusUserProfile->Image()) {
            user->m_bGPGSIsWaitingForImage = false;
            hasNewPictures = true;
            ProfilePictureLoaded.Raise(user);
        }
    }
    if (hasNewPictures) {
        NewUserData.Raise(kPlayGames);
    }
}

// ---- Achievements

void CorvexSocial::ReportAchievement(const std::string& name, float percent) {
    // Written as a negation so that NaN is turned away too. Without a stored value the progress
    // must be above 0.
    if (!(percent > static_cast<float>(CorvexPlayerPrefs::GetInt(name, 0)))) {
        return;
    }
    CorvexPlayerPrefs::SetInt(name, static_cast<int>(percent));
    CorvexCore::DebugLog("CorvexSocial[ReportAchievement] - " + name);
    if (HasAny(m_eProvidersActive, kPlayGames)) {
        m_playGames->ReportAchievement_GPGS(name, percent);
    }
}

void CorvexSocial::SyncAchievement(const std::string& name) const {
    if (CorvexPlayerPrefs::GetInt(name, 0) > 0) {
        CorvexCore::DebugLog("CorvexSocial[SyncAchievement] - " + name);
    }
}

void CorvexSocial::ShowNativeAchievementsUI(ESocialProvider eProviders) {
    CorvexCore::Log("CorvexSocial: Show Native Achievements UI");
    if (HasAny(Active(eProviders), kPlayGames)) {
        m_playGames->ShowNativeAchievementsUI_GPGS();
    }
}

std::vector<std::string> CorvexSocial::GetAchievementNames() const {
    return SupportsAchievementEnumeration() ? m_playGames->GetAchievementIds_GPGS() : std::vector<std::string>();
}

void CorvexSocial::WipeLocalAchievementCache() {
    // Only names that Play Games lists are deleted. When it is inactive the list is empty, and the
    // stored progress stays.
    for (const std::string& name : GetAchievementNames()) {
        CorvexPlayerPrefs::DeleteKey(name);
    }
}

void CorvexSocial::OpenReviewPage() {
    Desktop::Open(m_storePage);
}

}  // namespace gridlane
