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
    /// Maps the game's name of an achievement or a leaderboard to its id at Play Games.
    struct GooglePlayGamesItem {
        std::string m_sTitle{};
        std::string m_nUniqueId{};
        MEMBERS(GooglePlayGamesItem, m_sTitle, m_nUniqueId)
    };
    struct Settings {
        std::string m_sGPGServicesID{};  // the game's id; without it no achievements are listed
        std::vector<std::string> m_sGPGSAuthScopes{};
        std::vector<GooglePlayGamesItem> m_GPGAchievementIds{};
        std::vector<GooglePlayGamesItem> m_GPGLeaderboardIds{};
        bool m_bGPGSDownloadProfilePictures = true;
        bool m_bGPGSLogging = true;  // logs each picture
        MEMBERS(Settings, m_sGPGServicesID, m_sGPGSAuthScopes, m_GPGAchievementIds, m_GPGLeaderboardIds,
                m_bGPGSDownloadProfilePictures, m_bGPGSLogging)
    };

    PlayGamesProvider(CorvexSocial& social, Settings settings, std::shared_ptr<IPlayGamesSdk> sdk);
    /// Must be called before achievements and leaderboards can be used.
    void Activate();

    bool IsLoggedIn_GPGS() const { return m_sdk->IsAuthenticated(); }
    /// Reports success at once when the player is signed in already.
    void LogIn_GPGS(bool bSilentLogInOnly);
    void LogOut_GPGS();
    /// The secret by which the game server makes sure who the player is. It is kept when the player signs out.
    const std::string& GPGSAuthCode() const { return m_sGPGSAuthCode; }

    void RequestUserData_GPGS(const std::vector<std::string>& ids);

    /// The game's own names of the achievements; empty while nobody is signed in.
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
