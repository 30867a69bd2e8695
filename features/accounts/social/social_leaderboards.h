// The player's best scores beside those of their friends.
#pragma once

#include <list>

#include "engine/core/signal.h"
#include "features/accounts/social/social_leaderboard.h"
#include "features/accounts/social/social_user.h"

namespace gridlane {

/// The player's best score is kept with the settings and posted to the providers of a board. Facebook serves one board
/// only, and knows no days or weeks. For a board that covers a day or a week, the game therefore keeps the player's
/// scores of each day, and drops a friend's score once it hasn't changed for that long.
class SocialLeaderboards : public Object {
public:
    static constexpr int m_nDefaultScoreToIndex = 100;

    static inline Signal<ESocialProvider> NewLeaderboardData;

    explicit SocialLeaderboards(CorvexSocial& social);

    /// If the board exists already, it only gains the new providers. Returns false for a board without a name.
    bool AddLeaderboard(SocialLeaderboard board);
    /// Null for a board that wasn't added. You may change its expiry date and score type.
    SocialLeaderboard* Find(const std::string& name);

    /// Does nothing unless the score is a new best.
    void ReportScore(const std::string& name, int64_t score, ESocialProvider providers);
    /// Puts the stored best on the board and posts it again.
    void SyncScore(const std::string& name, ESocialProvider providers);
    /// The scores of friends come later, announced by NewLeaderboardData.
    void RequestScores(ESocialProvider providers);
    void ShowNativeLeaderboardUI(const std::string& name, ESocialProvider providers);

    // If the board or the place doesn't exist, these return 0, -1, an empty text, null and -1.
    int GetNumScores(const std::string& name);
    int64_t GetScore(const std::string& name, int index);
    std::string GetFormattedScore(const std::string& name, int index);
    std::shared_ptr<SocialUser> GetScoreUser(const std::string& name, int index);
    int GetPlayerScoreIndex(const std::string& name);

private:
    const SocialScore* ScoreAt(const std::string& name, int index);
    int PlayerIndex() const;
    void LogDetail(const std::string& text) const;
    void KeepProvidersThatServe(SocialLeaderboard& board, ESocialProvider added);
    /// Keeps one score for each user: if the new value isn't better, the old score stays and is returned.
    SocialScore& InsertScore(SocialLeaderboard& board, int64_t value, int user);
    void PostScore(const SocialLeaderboard& board, int64_t score, ESocialProvider providers);

    void FBRetrieveScoresDidLoad(const std::string& error, const Json& answer);
    void MergeUserScores(ESocialProvider providers);
    void FBMergeUserScores(SocialLeaderboard& board);
    bool IsUserScoreOutOfDate(const SocialLeaderboard& board, const SocialUser& user, int64_t value) const;
    void RemoveScores(ESocialProvider providers);
    void RemoveScoresOf(std::shared_ptr<SocialUser> user);

    Ref<CorvexSocial> m_social;
    std::list<SocialLeaderboard> m_leaderboards;  // in the order in which they were added
};

}  // namespace gridlane
