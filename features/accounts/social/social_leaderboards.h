// The player's best scores beside those of their friends.
#pragma once

#include <list>

#include "engine/core/signal.h"
#include "features/accounts/social/social_leaderboard.h"
#include "features/accounts/social/social_user.h"

namespace gridlane {

/// The player's best is kept with the settings and posted to a board's providers. Facebook serves one board only, and
/// knows no days or weeks: for such a board the player's scores are kept for each day, and a friend's is dropped once
/// it hasn't changed for that long.
class SocialLeaderboards : public Object {
public:
    static constexpr int m_nDefaultScoreToIndex = 100;

    static inline Signal<ESocialProvider> NewLeaderboardData;

    explicit SocialLeaderboards(CorvexSocial& social);

    /// One that is known only gains the providers. False without a name.
    bool AddLeaderboard(SocialLeaderboard board);
    /// Null for one that wasn't added. Its expiry date and score type may be set.
    SocialLeaderboard* Find(const std::string& name);

    /// Only a new best counts.
    void ReportScore(const std::string& name, int64_t score, ESocialProvider providers);
    /// Puts the stored best on the board and posts it again.
    void SyncScore(const std::string& name, ESocialProvider providers);
    /// Friends' scores come later, with NewLeaderboardData.
    void RequestScores(ESocialProvider providers);
    void ShowNativeLeaderboardUI(const std::string& name, ESocialProvider providers);

    // For a board or a place that doesn't exist these give 0, -1, an empty text, none and -1.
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
    /// A user has one score on a board. A worse value gives the old one.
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
