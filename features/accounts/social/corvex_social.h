// The social providers behind one front: signing in, and who the player and their friends are.
#pragma once

#include "features/accounts/social/facebook_provider.h"
#include "features/accounts/social/play_games_provider.h"
#include "features/accounts/social/social_leaderboards.h"
#include "features/accounts/social/social_posting.h"
#include "features/accounts/social/social_users.h"
#include "features/consent/ccpa_consent.h"
#include "platform/corvex_singleton.h"

namespace gridlane {

/// Callers name providers as bits. What they ask of one that isn't active does nothing, and answers no. Its settings
/// stand in data/templates/CorvexSocial.json.
class CorvexSocial : public CorvexSingleton<CorvexSocial> {
    DESCRIBE(CorvexSocial, CorvexSingleton<CorvexSocial>, m_bFacebookActive, m_bGooglePlayGameServicesActive,
             m_bShareActive, m_bLeaderboardLogging, m_facebookSettings, m_playGamesSettings, m_defaultProfilePicture,
             m_storePage, m_sPostAppURL)
public:
    using ESocialProvider = gridlane::ESocialProvider;
    using User = SocialUser;

    /// How long a provider may be silent at a sign-in, the time not counted in which it asks the player. Then it counts
    /// as failed, so that nothing waits for ever.
    static constexpr double kLogInPatience = 30;  // seconds

    static inline Signal<ESocialProvider> NetworkLogInSuccess;
    /// Also for a sign-in that the player cancelled.
    static inline Signal<ESocialProvider> NetworkLogInFail;
    static inline Signal<ESocialProvider> NetworkLogOut;
    /// What these providers say of people has changed.
    static inline Signal<ESocialProvider> NewUserData;
    static inline Signal<std::shared_ptr<User>> ProfilePictureLoaded;

    /// Time to fetch the provider's scores, or to drop them. Of somebody who is removed nothing may be kept.
    Signal<ESocialProvider> ScoresWanted;
    Signal<ESocialProvider> ScoresUnwanted;
    Signal<std::shared_ptr<User>> UserRemoved;

    /// Whether all of these can be signed in to at all.
    bool IsAvailable(ESocialProvider eProviders) const { return !HasAny(eProviders, ~m_eProvidersActive); }
    /// Those of them that can.
    ESocialProvider Active(ESocialProvider wanted) const { return wanted & m_eProvidersActive; }
    /// All of them.
    bool IsLoggedIn(ESocialProvider eProviders) const;
    /// Each of them answers by NetworkLogInSuccess or NetworkLogInFail; at once when the player is signed in already.
    void LogIn(ESocialProvider eProviders, bool bSilentLogInOnly);
    void LogOut(ESocialProvider eProviders);
    /// What the game server needs to make sure who the player is. A secret. Facebook's when several are asked for.
    std::string AccessToken(ESocialProvider eProviders) const;

    const std::shared_ptr<User>& PlayerUser() const { return m_users.PlayerUser(); }
    /// The player's name when they last signed in.
    std::string PlayerAlias() const { return m_sPlayerAlias.empty() ? "Player" : m_sPlayerAlias; }
    std::string GetUserSocialId(const std::shared_ptr<User>& user, ESocialProvider eProviders) const {
        return user ? user->SocialId(Active(eProviders)) : "";
    }
    SocialUsers& Users() { return m_users; }
    /// Facebook friends who play too; -1 while that isn't known.
    int NumFriends(ESocialProvider eProviders) const;
    void RequestUserData(const std::vector<std::string>& ids, ESocialProvider eProviders);
    /// For people without a picture of their own.
    const std::shared_ptr<Texture>& DefaultProfilePicture() const { return m_defaultProfilePicture; }

    /// Only more than what was reported before counts. The best is kept with the player's settings.
    void ReportAchievement(const std::string& name, float percent);
    void ShowNativeAchievementsUI(ESocialProvider eProviders);
    /// No provider needs more than the report.
    void SyncAchievement(const std::string& name) const;
    bool SupportsAchievementEnumeration() const { return IsAvailable(ESocialProvider::k_eGooglePlayGameServices); }
    /// The names of those that a provider knows.
    std::vector<std::string> GetAchievementNames() const;
    /// What was reported before counts no longer.
    void WipeLocalAchievementCache();

    /// The game's page in the platform's store.
    void OpenReviewPage();

    bool IsLeaderboardLogging() const { return m_bLeaderboardLogging; }
    SocialLeaderboards& Leaderboards() const { return *m_leaderboards; }
    SocialPosting& Posting() const { return *m_posting; }
    FacebookProvider& Facebook() const { return *m_facebook; }
    PlayGamesProvider& PlayGames() const { return *m_playGames; }

    /// Before the service is made: others than those of this machine.
    static void UseSdks(std::shared_ptr<IFacebookSdk> facebook, std::shared_ptr<IPlayGamesSdk> playGames);

    /// For the providers.
    void ReportLogIn(ESocialProvider provider, bool hasSucceeded);

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnPause(bool paused) override;

private:
    void OnCCPADecision(CCPAConsent::CCPADecision decision);
    void RemoveUsers(ESocialProvider providers);

    bool m_bFacebookActive = true;
    bool m_bGooglePlayGameServicesActive = true;
    bool m_bShareActive = true;          // the platform's own way to share pictures and texts
    bool m_bLeaderboardLogging = false;  // each score's way to the boards and the providers
    FacebookProvider::Settings m_facebookSettings;
    PlayGamesProvider::Settings m_playGamesSettings;
    std::shared_ptr<Texture> m_defaultProfilePicture;
    std::string m_storePage;
    std::string m_sPostAppURL;  // the link in what is posted

    ESocialProvider m_eProvidersActive = ESocialProvider::k_eNone;
    SocialUsers m_users;
    std::string m_sPlayerAlias;
    std::shared_ptr<FacebookProvider> m_facebook;
    std::shared_ptr<PlayGamesProvider> m_playGames;
    std::shared_ptr<SocialLeaderboards> m_leaderboards;
    std::shared_ptr<SocialPosting> m_posting;
    std::map<ESocialProvider, double> m_logInsRunning;  // until when each may be silent, in real time
};

}  // namespace gridlane
