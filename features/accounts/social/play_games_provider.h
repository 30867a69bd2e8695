// Google Play Games, as the social layer uses it: who the player is there, achievements and scores.
#pragma once

#include <map>

#include "contracts/accounts/social_provider.h"
#include "engine/core/members.h"
#include "features/accounts/social/play_games_sdk.h"

namespace gridlane {

class CorvexSocial;

/// How a leaderboard's scores are counted.
NAMED_ENUM(EScoreFormatType, int, k_eInteger, k_eFixedPoint1DP, k_eFixedPoint2DP, k_eFixedPoint3DP, k_eElapsedTimeMin,
           k_eElapsedTimeSec, k_eElapsedTimeHun, k_eMoneyWhole, k_eMoney2DP)

class PlayGamesProvider : public Object {
public:
    /// What the game calls an achievement or a leaderboard, and what Play Games does.
    struct GooglePlayGamesItem {
        std::string m_sTitle{};
        std::string m_nUniqueId{};
        MEMBERS(GooglePlayGamesItem, m_sTitle, m_nUniqueId)
    };
    struct Settings {
        std::string m_sGPGServicesID{};  // of the game; without it no achievements are listed
        std::vector<std::string> m_sGPGSAuthScopes{};
        std::vector<GooglePlayGamesItem> m_GPGAchievementIds{};
        std::vector<GooglePlayGamesItem> m_GPGLeaderboardIds{};
        bool m_bGPGSDownloadProfilePictures = true;
        bool m_bGPGSLogging = true;  // tells of each picture
        MEMBERS(Settings, m_sGPGServicesID, m_sGPGSAuthScopes, m_GPGAchievementIds, m_GPGLeaderboardIds,
                m_bGPGSDownloadProfilePictures, m_bGPGSLogging)
    };

    PlayGamesProvider(CorvexSocial& social, Settings settings, std::shared_ptr<IPlayGamesSdk> sdk);
    /// Without it there are no achievements and no leaderboards.
    void Activate();

    bool IsLoggedIn_GPGS() const { return m_sdk->IsAuthenticated(); }
    /// Answers at once when the player is signed in already.
    void LogIn_GPGS(bool bSilentLogInOnly);
    void LogOut_GPGS();
    /// With it the game server can make sure who the player is. A secret, kept when the player signs out.
    const std::string& GPGSAuthCode() const { return m_sGPGSAuthCode; }

    void RequestUserData_GPGS(const std::vector<std::string>& ids);

    /// The game's own names for them; none while nobody is signed in.
    std::vector<std::string> GetAchievementIds_GPGS() const;
    void ReportAchievement_GPGS(const std::string& name, float percent);
    void ShowNativeAchievementsUI_GPGS() { m_sdk->ShowAchievements(); }

    /// Whether Play Games serves a leaderboard of that name.
    bool HasLeaderboard(const std::string& name) const { return m_GPGLeaderboardMap.contains(name); }
    void PostScore_GPGS(const std::string& name, int64_t score, EScoreFormatType format);
    void ShowNativeLeaderboardUI_GPGS(const std::string& name) { m_sdk->ShowLeaderboard(name); }

private:
    using IdsByTitle = std::map<std::string, std::string>;

    static IdsByTitle ReadItems(const std::vector<GooglePlayGamesItem>& items, std::string_view kind);
    void OnAuthenticate_GPGS(bool isLoggedIn);
    void SetupUser(const std::shared_ptr<class SocialUser>& user,
                   const std::shared_ptr<PlayGamesProfile>& profile) const;

    Ref<CorvexSocial> m_social;
    Settings m_settings;
    std::shared_ptr<IPlayGamesSdk> m_sdk;
    IdsByTitle m_GPGAchievementsMap;
    IdsByTitle m_GPGLeaderboardMap;
    std::string m_sGPGSAuthCode;
};

}  // namespace gridlane
