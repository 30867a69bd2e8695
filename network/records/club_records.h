// Factions and the club events that they fight.
#pragma once

#include "network/records/event_records.h"

namespace gridlane {

// Describes factions, faction seasons and club events as plain data records, together with the
// server answers that carry them. Settings, player state, prizes and rewards are records of their
// own, and the answer types nest them through `std::shared_ptr` and `OptionalRecords`. Each type
// passes its name, its base and its own fields to RECORD, so a new field has to be both declared
// and listed there. OpponentDto is named only as a template argument, so a forward declaration is
// enough; EventPlayerDataDto serves as a base class and therefore needs the include.
struct OpponentDto;

// Player records refer to a faction by the text `factionId`, not by pointer, so finding the
// player's own faction means searching the synced list for that id.
struct FactionDto : Record {
    OptionalText appId, factionId, factionName;
    // Empty, false and true are three cases. `if (isEnabled)` asks only whether a value is present
    // and passes for a stored false, so test the value itself.
    std::optional<bool> isEnabled;

    RECORD(FactionDto, Record, appId, factionId, factionName, isEnabled)
};

// An entry does not say which side it is for; only the list of FactionConfigDto that holds it
// does. Keep attacker and defender entries apart when copying them.
struct FactionScoreThresholdDto : Record {
    std::optional<int32_t> score;
    std::optional<int64_t> timeSkipPerMs;

    RECORD(FactionScoreThresholdDto, Record, score, timeSkipPerMs)
};

/// The rules of club events.
struct FactionConfigDto : Record {
    // The units differ within this declaration: the multiplier's duration is in minutes, the
    // event's in milliseconds. One hour is 60 in the first and 3,600,000 in the second. As an
    // int32_t, the event duration can reach 2,147,483,647 ms, a little under 25 days.
    std::optional<int32_t> clubRewardMultiplierDurationMins, clubRewardMultiplierGoldCost,
        clubRewardMultiplierForSoftCurrency1, clubRewardMultiplierForClubXP, clubEventDurationMs;
    // These are 64-bit, unlike `clubEventDurationMs`, so keep sums that mix them in int64_t to
    // avoid narrowing the result.
    std::optional<int64_t> winConditionHoldDurationAttackerMs, winConditionHoldDurationDefenderMs;
    std::optional<int32_t> winConditionAttackerPoints, clubEventStartScoreAttacker, clubEventStartScoreDefender,
        clubEventUnlockMinTrophyScore, clubEventUnlockMinRQ, clubEventsDailyFactionPointsCap;
    OptionalRecords<FactionScoreThresholdDto> attackerScoreThresholds, defenderScoreThresholds;

    RECORD(FactionConfigDto, Record, clubRewardMultiplierDurationMins, clubRewardMultiplierGoldCost,
           clubRewardMultiplierForSoftCurrency1, clubRewardMultiplierForClubXP, clubEventDurationMs,
           winConditionHoldDurationAttackerMs, winConditionHoldDurationDefenderMs, winConditionAttackerPoints,
           clubEventStartScoreAttacker, clubEventStartScoreDefender, clubEventUnlockMinTrophyScore,
           clubEventUnlockMinRQ, clubEventsDailyFactionPointsCap, attackerScoreThresholds, defenderScoreThresholds)
};

/// The player's state in their faction.
struct FactionPlayerDataDto : Record {
    OptionalText multiplierExpiryDateTime;
    // As floats these can hold a multiplier such as 1.5. FactionConfigDto and FactionPlayerDto use
    // the same two names for int32_t fields, where 1.5 would be cut to 1.
    std::optional<float> clubRewardMultiplierForSoftCurrency1, clubRewardMultiplierForClubXP;
    std::optional<int32_t> dailyFactionPoints;
    OptionalText lastDailyFactionPointsReset, corvexId, appId, factionId;
    std::optional<int32_t> factionPoints;

    RECORD(FactionPlayerDataDto, Record, multiplierExpiryDateTime, clubRewardMultiplierForSoftCurrency1,
           clubRewardMultiplierForClubXP, dailyFactionPoints, lastDailyFactionPointsReset, corvexId, appId, factionId,
           factionPoints)
};

/// The older form of FactionPlayerDataDto, with whole multipliers.
struct FactionPlayerDto : Record {
    OptionalText multiplierExpiryDateTime;
    std::optional<int32_t> clubRewardMultiplierForSoftCurrency1, clubRewardMultiplierForClubXP, dailyFactionPoints;
    OptionalText lastDailyFactionPointsReset, corvexId, appId, factionId;
    std::optional<int32_t> factionPoints;

    RECORD(FactionPlayerDto, Record, multiplierExpiryDateTime, clubRewardMultiplierForSoftCurrency1,
           clubRewardMultiplierForClubXP, dailyFactionPoints, lastDailyFactionPointsReset, corvexId, appId, factionId,
           factionPoints)
};

/// The player's state in a faction season.
struct FactionSeasonPlayerDataDto : Record {
    OptionalText corvexId, factionSeasonId, region, factionId;
    // Read this with a default, as in `value_or(false)`, because applying `*` to an empty optional
    // is undefined.
    std::optional<bool> rewardsReady;

    RECORD(FactionSeasonPlayerDataDto, Record, corvexId, factionSeasonId, region, factionId, rewardsReady)
};

/// The player's state in one club event.
struct ClubEventPlayerDataDto : EventPlayerDataDto {
    // The one field added to the inherited event state. A `std::shared_ptr` to this type converts
    // to one of EventPlayerDataDto, but copying the object itself into a plain EventPlayerDataDto
    // drops the faction.
    OptionalText factionId;

    // The second argument has to name the direct base, here EventPlayerDataDto and not Record, and
    // the inherited fields are not listed again.
    RECORD(ClubEventPlayerDataDto, EventPlayerDataDto, factionId)
};

// Two fields are plain integers that start at 0, so an unset `prizeType` or
// `numCardRecordIdsRequired` looks the same as a real 0. FactionPrizeDto has the same four fields
// but keeps that difference.
struct ClubEventPrizeDto : Record {
    int32_t prizeType = 0;
    OptionalText prizeValue;
    int32_t numCardRecordIdsRequired = 0;
    OptionalList<OptionalText> cardRecordIds;

    RECORD(ClubEventPrizeDto, Record, prizeType, prizeValue, numCardRecordIdsRequired, cardRecordIds)
};

/// The prizes of a finished club event or faction season.
struct ClubEventPrizesDto : Record {
    // Only the list that holds a prize tells what it was won for, since ClubEventPrizeDto carries
    // no such mark. Merging the lists loses that reason.
    OptionalRecords<ClubEventPrizeDto> resultPrizes, participationPrizes, positionPrizes, factionRankPrizes,
        performancePrizes;
    std::optional<int32_t> bonusModifierDollarApplied, bonusModifierXPApplied, outcome, participationLevel,
        performanceLevel, factionRankLevel;

    RECORD(ClubEventPrizesDto, Record, resultPrizes, participationPrizes, positionPrizes, factionRankPrizes,
           performancePrizes, bonusModifierDollarApplied, bonusModifierXPApplied, outcome, participationLevel,
           performanceLevel, factionRankLevel)
};

struct FactionPrizeDto : Record {
    std::optional<int32_t> prizeType;
    OptionalText prizeValue;
    std::optional<int32_t> numCardRecordIdsRequired;
    OptionalList<OptionalText> cardRecordIds;

    RECORD(FactionPrizeDto, Record, prizeType, prizeValue, numCardRecordIdsRequired, cardRecordIds)
};

// Unlike ClubEventPrizesDto, this has no `resultPrizes` and no bonus modifiers, and its lists hold
// FactionPrizeDto, so neither type can be passed where the other is expected.
struct CompletedFactionSeasonPrizesDto : Record {
    OptionalRecords<FactionPrizeDto> positionPrizes, participationPrizes, performancePrizes, factionRankPrizes;
    std::optional<int32_t> outcome, participationLevel, performanceLevel, factionRankLevel;

    RECORD(CompletedFactionSeasonPrizesDto, Record, positionPrizes, participationPrizes, performancePrizes,
           factionRankPrizes, outcome, participationLevel, performanceLevel, factionRankLevel)
};

// The four reward row types all end in `clubEventRewardType`, `softCurrency1` and `factionPoints`,
// but no common base declares these. A change to them has to be repeated in each of the four.
struct OutcomeRewardDto : Record {
    std::optional<int32_t> outcome, clubEventRewardType, softCurrency1, factionPoints;

    RECORD(OutcomeRewardDto, Record, outcome, clubEventRewardType, softCurrency1, factionPoints)
};

// Check that `minRaces` is present before comparing with it. An empty optional sorts below any
// number, so `races >= minRaces` is true when there is no bound at all.
struct ParticipationRewardDto : Record {
    std::optional<int32_t> participationLevel, minRaces, clubEventRewardType, softCurrency1, factionPoints;

    RECORD(ParticipationRewardDto, Record, participationLevel, minRaces, clubEventRewardType, softCurrency1,
           factionPoints)
};

struct PerformanceClubEventRewardDto : Record {
    std::optional<int32_t> performanceLevel, minLeaderboardPercentile, clubEventRewardType, softCurrency1,
        factionPoints;

    RECORD(PerformanceClubEventRewardDto, Record, performanceLevel, minLeaderboardPercentile, clubEventRewardType,
           softCurrency1, factionPoints)
};

struct RankRewardDto : Record {
    std::optional<int32_t> clubRankLevel, minLifetimeFactionPoints, clubEventRewardType, softCurrency1, factionPoints;

    RECORD(RankRewardDto, Record, clubRankLevel, minLifetimeFactionPoints, clubEventRewardType, softCurrency1,
           factionPoints)
};

/// The rewards that club events give, and for what.
struct ClubEventRewardsDto : Record {
    OptionalRecords<OutcomeRewardDto> outcomeRewards;
    OptionalRecords<ParticipationRewardDto> participationRewards;
    OptionalRecords<PerformanceClubEventRewardDto> performanceClubEventReward;
    OptionalRecords<RankRewardDto> rankRewards;

    RECORD(ClubEventRewardsDto, Record, outcomeRewards, participationRewards, performanceClubEventReward, rankRewards)
};

/// Answer of "api/game/factions/sync".
struct FactionSyncResponseDto : RootNetworkResponseDto {
    OptionalRecords<FactionDto> factions;
    // Null until it is set, so check it before use. Copies of the pointer share one player record,
    // and a change made through one copy shows in the others.
    std::shared_ptr<FactionPlayerDataDto> factionPlayerData;
    std::shared_ptr<FactionConfigDto> factionConfig;

    RECORD(FactionSyncResponseDto, RootNetworkResponseDto, factions, factionPlayerData, factionConfig)
};

/// Answer of "api/game/factions/join".
struct FactionJoinResponseDto : RootNetworkResponseDto {
    std::shared_ptr<FactionPlayerDataDto> factionPlayerData;

    RECORD(FactionJoinResponseDto, RootNetworkResponseDto, factionPlayerData)
};

/// Answer of "api/game/factionseason/join".
struct FactionSeasonJoinResponseDto : RootNetworkResponseDto {
    std::shared_ptr<FactionSeasonPlayerDataDto> factionSeasonPlayerData;

    RECORD(FactionSeasonJoinResponseDto, RootNetworkResponseDto, factionSeasonPlayerData)
};

/// Answer of "api/game/clubevents/registration".
struct ClubEventsRegistrationResponseDto : RootGridlaneNetworkResponseDto {
    OptionalText challengeSetId;
    std::shared_ptr<ClubEventPlayerDataDto> eventPlayerData;
    OptionalRecords<OpponentDto> opponents;
    std::optional<int32_t> result;

    RECORD(ClubEventsRegistrationResponseDto, RootGridlaneNetworkResponseDto, challengeSetId, eventPlayerData,
           opponents, result)
};

/// Answer of "api/game/clubevents/matchmake".
struct ClubEventsMatchmakeResponseDto : RootNetworkResponseDto {
    OptionalText challengeSetId;
    // No player state comes with these opponents, unlike in EventMatchmakeResponseDto, so this
    // answer alone cannot refresh a ClubEventPlayerDataDto.
    OptionalRecords<OpponentDto> opponents;

    RECORD(ClubEventsMatchmakeResponseDto, RootNetworkResponseDto, challengeSetId, opponents)
};

/// Answer of "api/game/clubevents/buy_multiplier".
struct ClubEventBuyMultiplierResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<FactionPlayerDataDto> factionPlayerData;

    RECORD(ClubEventBuyMultiplierResponseDto, RootGridlaneNetworkResponseDto, factionPlayerData)
};

/// Answer of "api/clubevents/clubeventrewards".
struct ClubEventRewardInfoResponseDto : RootNetworkResponseDto {
    std::shared_ptr<ClubEventRewardsDto> clubEventRewards;

    RECORD(ClubEventRewardInfoResponseDto, RootNetworkResponseDto, clubEventRewards)
};

/// Answer of "api/game/claimclubeventprize".
struct ClaimClubEventPrizeResponseDto : RootGridlaneNetworkResponseDto {
    std::optional<int32_t> finalPosition, numEntrants;
    OptionalText winningFactionId;
    std::optional<int32_t> participation;
    std::shared_ptr<ClubEventPrizesDto> prizes;
    std::shared_ptr<FactionPlayerDataDto> factionPlayerData;

    RECORD(ClaimClubEventPrizeResponseDto, RootGridlaneNetworkResponseDto, finalPosition, numEntrants, winningFactionId,
           participation, prizes, factionPlayerData)
};

/// Answer of "api/game/factionseason/claimprize".
struct ClaimFactionPrizeResponseDto : RootGridlaneNetworkResponseDto {
    std::optional<int32_t> factionPosition, finalScore, finalPosition, numEntrants, participation;
    std::shared_ptr<FactionPlayerDataDto> factionPlayerData;
    // The season claim reuses the club event prize type, while FactionSeasonClaimPrizeResponseDto
    // has a field of the same name with another type.
    std::shared_ptr<ClubEventPrizesDto> completedFactionSeasonPrizes;

    RECORD(ClaimFactionPrizeResponseDto, RootGridlaneNetworkResponseDto, factionPosition, finalScore, finalPosition,
           numEntrants, participation, factionPlayerData, completedFactionSeasonPrizes)
};

/// The older form of the season claim, which no request asks for.
struct FactionSeasonClaimPrizeResponseDto : RootGridlaneNetworkResponseDto {
    std::optional<int32_t> factionPosition, finalScore, finalPosition, numEntrants, participation;
    std::shared_ptr<FactionPlayerDto> factionPlayerData;
    std::shared_ptr<CompletedFactionSeasonPrizesDto> completedFactionSeasonPrizes;

    RECORD(FactionSeasonClaimPrizeResponseDto, RootGridlaneNetworkResponseDto, factionPosition, finalScore,
           finalPosition, numEntrants, participation, factionPlayerData, completedFactionSeasonPrizes)
};

}  // namespace gridlane
