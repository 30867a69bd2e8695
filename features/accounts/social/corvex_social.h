// The game's access to all social providers: it signs the player in, and knows who they and their friends are.
#pragma once

#include "features/accounts/social/facebook_provider.h"
#include "features/accounts/social/play_games_provider.h"
#include "features/accounts/social/social_leaderboards.h"
#include "features/accounts/social/social_posting.h"
#include "features/accounts/social/social_users.h"
#include "features/consent/ccpa_consent.h"
#include "platform/corvex_singleton.h"

namespace gridlane {

/// Providers are bits, so that a call can name several. A call for a provider that isn't active does nothing,
/// and returns false or an empty value. The settings are in data/templates/CorvexSocial.json.
class CorvexSocial : public CorvexSingleton<CorvexSocial> {
    DESCRIBE(CorvexSocial, CorvexSingleton<CorvexSocial>, m_bFacebookActive, m_bGooglePlayGameServicesActive,
             m_bShareActive, m_bLeaderboardLogging, m_facebookSettings, m_playGamesSettings, m_defaultProfilePicture,
             m_storePage, m_sPostAppURL)
public:
    using ESocialProvider = gridlane::ESocialProvider;
    using User = SocialUser;

    /// If a provider stays silent for longer than this at a sign-in, the sign-in counts as failed, so that nothing
    /// waits for ever. The time in which the provider asks the player doesn't count.
    static constexpr double kLogInPatience = 30;  // seconds

    static inline Signal<ESocialProvider> NetworkLogInSuccess;
    /// Also raised when the player has cancelled the sign-in.
    static inline Signal<ESocialProvider> NetworkLogInFail;
    static inline Signal<ESocialProvider> NetworkLogOut;
    /// These providers have told something new about people.
    static inline Signal<ESocialProvider> NewUserData;
    static inline Signal<std::shared_ptr<User>> ProfilePictureLoaded;

    /// For the leaderboards: they fetch the provider's scores, or drop them. Of a removed user nothing may be kept.
    Signal<ESocialProvider> ScoresWanted;
    Signal<ESocialProvider> ScoresUnwanted;
    Signal<std::shared_ptr<User>> UserRemoved;

    /// Whether all of these providers are active.
    bool IsAvailable(ESocialProvider eProviders) const { return !HasAny(eProviders, ~m_eProvidersActive); }
    /// Those of the wanted providers that are active.
    ESocialProvider Active(ESocialProvider wanted) const { return wanted & m_eProvidersActive; }
    /// Whether the player is signed in to all of these providers.
    bool IsLoggedIn(ESocialProvider eProviders) const;
    /// Each provider answers by NetworkLogInSuccess or NetworkLogInFail; at once when the player is signed in already.
    void LogIn(ESocialProvider eProviders, bool bSilentLogInOnly);
    /// The player stays who they are, and keeps their name.
    void LogOut(ESocialProvider eProviders);
    /// Signs the player out everywhere, and forgets who they were.
    void ForgetPlayer();
    /// The secret by which the game server makes sure who the player is. If several providers are asked for, it is
    /// Facebook's.
    std::string AccessToken(ESocialProvider eProviders) const;

    const std::shared_ptr<User>& PlayerUser() const { return m_users.PlayerUser(); }
    /// The player's name when they last signed in.
    std::string PlayerAlias() const { return m_sPlayerAlias.empty() ? "Player" : m_sPlayerAlias; }
    std::string GetUserSocialId(const std::shared_ptr<User>& user, ESocialProvider eProviders) const {
        return user ? user->SocialId(Active(eProviders)) : "";
    }
    SocialUsers& Users() { return m_users; }
    /// The number of Facebook friends who play too; -1 while it isn't known.
    int NumFriends(ESocialProvider eProviders) const;
    void RequestUserData(const std::vector<std::string>& ids, ESocialProvider eProviders);
    /// Shown for people without a picture of their own.
    const std::shared_ptr<Texture>& DefaultProfilePicture() const { return m_defaultProfilePicture; }

    /// Does nothing unless the progress is higher than the last reported. The highest is kept on the device, whoever
    /// plays there.
    void ReportAchievement(const std::string& name, float percent);
    void ShowNativeAchievementsUI(ESocialProvider eProviders);
    /// Does nothing but log: ReportAchievement has told the providers all they need.
    void SyncAchievement(const std::string& name) const;
    bool SupportsAchievementEnumeration() const { return IsAvailable(ESocialProvider::k_eGooglePlayGameServices); }
    /// The names of the achievements that a provider knows.
    std::vector<std::string> GetAchievementNames() const;
    /// Forgets the progress that was reported, so that it can be reported again.
    void WipeLocalAchievementCache();

    /// Opens the game's page in the platform's store.
    void OpenReviewPage();

    bool IsLeaderboardLogging() const { return m_bLeaderboardLogging; }
    SocialLeaderboards& Leaderboards() const { return *m_leaderboards; }
    SocialPosting& Posting() const { return *m_posting; }
    FacebookProvider& Facebook() const { return *m_facebook; }
    PlayGamesProvider& PlayGames() const { return *m_playGames; }

    /// For tests: replaces this machine's stand-ins for the providers. Call it before CorvexSocial is created.
    static void UseSdks(std::shared_ptr<IFacebookSdk> facebook, std::shared_ptr<IPlayGamesSdk> playGames);

    /// Called by the providers when a sign-in has ended.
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
    bool m_bLeaderboardLogging = false;  // logs each score on its way to the boards and the providers
    FacebookProvider::Settings m_facebookSettings;
    PlayGamesProvider::Settings m_playGamesSettings;
    std::shared_ptr<Texture> m_defaultProfilePicture;
    std::string m_storePage;
    std::string m_sPostAppURL;  // the link that is added to posts

    ESocialProvider m_eProvidersActive = ESocialProvider::k_eNone;
    SocialUsers m_users;
    std::string m_sPlayerAlias;
    std::shared_ptr<FacebookProvider> m_facebook;
    std::shared_ptr<PlayGamesProvider> m_playGames;
    std::shared_ptr<SocialLeaderboards> m_leaderboards;
    std::shared_ptr<SocialPosting> m_posting;
    std::map<ESocialProvider, double> m_logInsRunning;  // when each sign-in counts as failed, in real time
};

}  // namespace gridlane
