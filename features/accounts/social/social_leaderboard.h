// One list of best scores among friends.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/json.h"
#include "features/accounts/social/play_games_provider.h"

namespace gridlane {

NAMED_ENUM(EScoreSortOrder, int, k_eLowToHigh, k_eHighToLow)
NAMED_ENUM(ELeaderboardUserScope, int, k_eGlobal, k_eFriendsOnly)
NAMED_ENUM(ELeaderboardTimeScope, int, k_eToday, k_eWeek, k_eAllTime)

struct SocialScore {
    ESocialProvider m_eProvider = ESocialProvider::k_eNone;  // who reported it; none for the score stored here
    int64_t m_nValue = 0;
    int m_nCorvexUserID = 0;
    Json m_fbScore{};
};

struct SocialLeaderboard {
    std::string name{};  // also the key of the player's best score among the settings
    ESocialProvider m_eProvider = ESocialProvider::k_eNone;
    EScoreFormatType m_eScoreFormat = EScoreFormatType::k_eInteger;
    EScoreSortOrder m_eScoreOrder = EScoreSortOrder::k_eHighToLow;
    ELeaderboardUserScope m_userScope = ELeaderboardUserScope::k_eFriendsOnly;
    ELeaderboardTimeScope m_timeScope = ELeaderboardTimeScope::k_eAllTime;
    int m_nFrom = 1;  // the first place to ask the providers for, and the number of places
    int m_nTo = 1;
    std::optional<DateTime> m_expiryDate{};  // in local time
    std::string m_sScoreType{};              // not used here, only kept for the callers
    std::vector<SocialScore> m_scores{};     // the best first
    Json m_fbLeaderboard{};                  // Facebook's last list; null without one

    bool HasExpired() const;
    bool IsBetter(int64_t value, int64_t other) const {
        return m_eScoreOrder == EScoreSortOrder::k_eHighToLow ? value > other : value < other;
    }
    /// The user's place on the board, from 0; -1 without a score.
    int IndexOf(int user) const;
    /// Inserts the score behind those that are equally good, and returns it. With `keepsOnlyBest` a user has only one
    /// score on the board: if the new value isn't better, the old score stays and is returned. The reference is valid
    /// until the list changes.
    SocialScore& Insert(int64_t value, int user, bool keepsOnlyBest);
    void Remove(int user);
    /// The value as the board's format shows it: "1,250", "1.05", "1.02.03".
    std::string Formatted(int64_t value) const;
};

}  // namespace gridlane
