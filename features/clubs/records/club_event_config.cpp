/*
 * Turns the faction sync's record into a ClubEventConfig, whose thresholds and holding times
 * ClubEvent::CreateWinConditions later hands to the two sides.
 */
#include "features/clubs/records/club_event_config.h"

#include "network/records/club_records.h"

namespace gridlane {

namespace {

ClubEventConfig::ScoreThresholds CreateScoreThresholds(const RecordList<FactionScoreThresholdDto>& records) {
    ClubEventConfig::ScoreThresholds thresholds;
    for (Ref<FactionScoreThresholdDto> record : records) {
        // The figure is stored without conversion and is used as milliseconds lost per second. The
        // records keep their order, as FindScoreThreshold needs no sorting.
        thresholds.push_back({record->score.value(), record->timeSkipPerMs.value()});
    }
    return thresholds;
}

}  // namespace

ClubEventConfig ClubEventConfig::From(const FactionConfigDto& record) {
    // The holding times cross over here while the thresholds go straight: a
    // winConditionHoldDurationDefenderMs of 60000 ends up as the attacker's 60000. Members does
    // the reverse, so neither mapping can be copied to the other. Designated initializers must
    // also follow the order in which the fields are declared.
    return {
        .ClubRewardMultiplierDurationMins = static_cast<float>(record.clubRewardMultiplierDurationMins.value()),
        .ClubRewardMultiplierHardCurrencyCost = record.clubRewardMultiplierGoldCost.value(),
        .ClubRewardMultiplierForSoftCurrency = static_cast<float>(record.clubRewardMultiplierForSoftCurrency1.value()),
        .ClubRewardMultiplierForClubXP = static_cast<float>(record.clubRewardMultiplierForClubXP.value()),
        .ClubEventDurationMS = record.clubEventDurationMs.value(),
        .WinConditionHoldDurationAttackerMs = record.winConditionHoldDurationDefenderMs.value(),
        .WinConditionHoldDurationDefenderMs = record.winConditionHoldDurationAttackerMs.value(),
        .ClubEventUnlockMinTrophyScore = record.clubEventUnlockMinTrophyScore.value(),
        .ClubEventUnlockMinRQ = record.clubEventUnlockMinRQ.value(),
        .ClubEventsDailyFactionPointsCap = record.clubEventsDailyFactionPointsCap.value(),
        .DefenderScoreThresholds = CreateScoreThresholds(*record.defenderScoreThresholds),
        .AttackerScoreThresholds = CreateScoreThresholds(*record.attackerScoreThresholds),
    };
}

}  // namespace gridlane
