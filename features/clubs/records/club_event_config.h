// The rules of the club war that the server sends to the game.
#pragma once

#include "features/clubs/records/club_event_win_condition.h"

namespace gridlane {

struct FactionConfigDto;

/// The server sends them in two ways, and each swaps the two sides in another place: the faction sync swaps the holding
/// times, the socket the thresholds. That belongs to their formats.
struct ClubEventConfig {
    using ScoreThresholds = std::vector<ScoreThreshold>;

    /// Throws if a figure is missing.
    static ClubEventConfig From(const FactionConfigDto& record);

    int WinConditionHoldDurationAttackerSecs() const {
        return static_cast<int>(WinConditionHoldDurationAttackerMs / 1000);
    }
    int WinConditionHoldDurationDefenderSecs() const {
        return static_cast<int>(WinConditionHoldDurationDefenderMs / 1000);
    }
    /// Whether the clubs are open to a player with this level and these trophies.
    bool Admits(int level, int trophies) const {
        return level >= ClubEventUnlockMinRQ && trophies >= ClubEventUnlockMinTrophyScore;
    }

    float ClubRewardMultiplierDurationMins = 0;
    int ClubRewardMultiplierHardCurrencyCost = 0;
    float ClubRewardMultiplierForSoftCurrency = 0;
    float ClubRewardMultiplierForClubXP = 0;
    int ClubEventDurationMS = 0;  // the longest that a battle can last
    int64_t WinConditionHoldDurationAttackerMs = 0;
    int64_t WinConditionHoldDurationDefenderMs = 0;
    int ClubEventUnlockMinTrophyScore = 0;
    int ClubEventUnlockMinRQ = 0;
    int ClubEventsDailyFactionPointsCap = 0;
    ScoreThresholds DefenderScoreThresholds{};
    ScoreThresholds AttackerScoreThresholds{};

    /// The names that the socket uses.
    static void Members(auto&& member) {
        using Self = ClubEventConfig;
        member("clubRewardMultiplierDurationMins", &Self::ClubRewardMultiplierDurationMins);
        member("clubRewardMultiplierGoldCost", &Self::ClubRewardMultiplierHardCurrencyCost);
        member("clubRewardMultiplierForSoftCurrency1", &Self::ClubRewardMultiplierForSoftCurrency);
        member("clubRewardMultiplierForClubXP", &Self::ClubRewardMultiplierForClubXP);
        member("clubEventDurationMs", &Self::ClubEventDurationMS);
        member("winConditionHoldDurationAttackerMs", &Self::WinConditionHoldDurationAttackerMs);
        member("winConditionHoldDurationDefenderMs", &Self::WinConditionHoldDurationDefenderMs);
        member("clubEventUnlockMinTrophyScore", &Self::ClubEventUnlockMinTrophyScore);
        member("clubEventUnlockMinRQ", &Self::ClubEventUnlockMinRQ);
        member("clubEventsDailyFactionPointsCap", &Self::ClubEventsDailyFactionPointsCap);
        member("attackerScoreThresholds", &Self::DefenderScoreThresholds);
        member("defenderScoreThresholds", &Self::AttackerScoreThresholds);
    }
};

}  // namespace gridlane
