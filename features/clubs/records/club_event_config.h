// The rules of the club war that the server tells the game.
#pragma once

#include "features/clubs/records/club_event_win_condition.h"

namespace gridlane {

struct FactionConfigDto;

/// Its two ways from the server cross the sides in different places: the faction sync the holding times, the socket
/// the thresholds. That is part of their format.
struct ClubEventConfig {
    using ScoreThresholds = std::vector<ScoreThreshold>;

    /// Throws when a figure is missing.
    static ClubEventConfig From(const FactionConfigDto& record);

    int WinConditionHoldDurationAttackerSecs() const {
        return static_cast<int>(WinConditionHoldDurationAttackerMs / 1000);
    }
    int WinConditionHoldDurationDefenderSecs() const {
        return static_cast<int>(WinConditionHoldDurationDefenderMs / 1000);
    }
    /// Whether the clubs are open to such a player.
    bool Admits(int level, int trophies) const {
        return level >= ClubEventUnlockMinRQ && trophies >= ClubEventUnlockMinTrophyScore;
    }

    float ClubRewardMultiplierDurationMins = 0;
    int ClubRewardMultiplierHardCurrencyCost = 0;
    float ClubRewardMultiplierForSoftCurrency = 0;
    float ClubRewardMultiplierForClubXP = 0;
    int ClubEventDurationMS = 0;  // of a battle, at most
    int64_t WinConditionHoldDurationAttackerMs = 0;
    int64_t WinConditionHoldDurationDefenderMs = 0;
    int ClubEventUnlockMinTrophyScore = 0;
    int ClubEventUnlockMinRQ = 0;
    int ClubEventsDailyFactionPointsCap = 0;
    ScoreThresholds DefenderScoreThresholds{};
    ScoreThresholds AttackerScoreThresholds{};

    /// As the socket has them.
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
