// The stand-in for Play Games on this machine: its accounts are the people of a settings file, and a file keeps their
// achievements and scores.
#pragma once

#include <map>

#include "features/accounts/social/local_accounts.h"
#include "features/accounts/social/play_games_sdk.h"

namespace gridlane {

class LocalPlayGames : public IPlayGamesSdk {
public:
    void Activate(const std::vector<std::string>&) override {}
    void Authenticate(bool silent, std::function<void(bool)> answered) override;
    bool IsAuthenticated() const override { return m_localUser != nullptr; }
    std::shared_ptr<PlayGamesProfile> LocalUser() const override { return m_localUser; }
    std::string ServerAuthCode() const override { return m_authCode; }
    void SignOut() override;
    void LoadUsers(const std::vector<std::string>& ids,
                   std::function<void(const std::vector<std::shared_ptr<PlayGamesProfile>>&)> loaded) override;
    void ReportScore(int64_t score, const std::string& leaderboardId) override;
    void ReportProgress(const std::string& achievementId, float percent) override;
    void ShowAchievements() override;
    void ShowLeaderboard(const std::string& leaderboardId) override;

private:
    /// The content of play_games.json in the data folder.
    struct Reached {
        std::map<std::string, float> achievements{};  // in percent
        std::map<std::string, int64_t> scores{};
        MEMBERS(Reached, achievements, scores)
    };

    static const LocalAccounts::Provider& Accounts() { return LocalAccounts::Current().playGames; }
    void SignInAsFirst();
    static Reached Read();
    static void Change(const std::function<void(Reached&)>& change);

    std::shared_ptr<PlayGamesProfile> m_localUser;
    std::string m_authCode;
};

}  // namespace gridlane
