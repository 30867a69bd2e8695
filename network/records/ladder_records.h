// Ladders: rungs grouped into zones, and how far the player has climbed.
#pragma once

#include "network/records/root_responses.h"

namespace gridlane {

// Carries ladder definitions and the player's progress on them from the server's answers into the
// game. A full sync brings ladders, player states and categories as separate lists, and a state
// points to its ladder through `ladderId`. The other answers bring one player state, with or
// without its ladder. Rules sit at several levels: the whole ladder, a zone, a rung. Prize, card
// and inventory records are only declared here and held through shared pointers, so code that
// looks inside them must include their own headers.
struct FlexibleCardPackDto;
struct InventoryDto;
struct LadderPrizeDto;
struct StrippedCardRecordDto;

struct LadderCategoryDto : Record {
    OptionalText id, name, imageName;
    std::optional<int64_t> priority;
    OptionalText description, analyticsName;

    RECORD(LadderCategoryDto, Record, id, name, imageName, priority, description, analyticsName)
};

/// The rules for a hand in one zone.
struct LadderZoneEligibilityDto : Record {
    // No value is different from 0 here, unlike `LadderDto::rqMin`, which reads 0 in both cases.
    std::optional<int32_t> targetRQ;
    OptionalText eligibilityCardGroupId;
    std::optional<int32_t> eligibilityCardsRequired;

    RECORD(LadderZoneEligibilityDto, Record, targetRQ, eligibilityCardGroupId, eligibilityCardsRequired)
};

/// What entering one rung costs.
struct LadderRungEligibilityDto : Record {
    OptionalText inventoryItemRequirement;
    std::optional<int32_t> inventoryItemAmount;
    // Used as a condition, an optional bool tells whether it was sent, not what it says: `if
    // (inventoryItemConsumed)` also passes for a sent false. Compare with true or read the value.
    std::optional<bool> inventoryItemConsumed;

    RECORD(LadderRungEligibilityDto, Record, inventoryItemRequirement, inventoryItemAmount, inventoryItemConsumed)
};

// One entry of the list in LadderZoneFlexibleCriterionDto. The plural name belongs to the single
// entry, and the singular one to the record that groups them.
struct LadderZoneFlexibleCriteriaDto : Record {
    OptionalText flexibleCriteriaId;
    std::optional<int32_t> criteriaRequired;
    OptionalText filteringQueryString, flexibleCriteriaZoneAnalyticsName;
    // Plain numbers, so an entry can't be empty, unlike those of `MatchResultDto::roundScores`.
    OptionalList<int32_t> flexibleCriteriaRequired;

    RECORD(LadderZoneFlexibleCriteriaDto, Record, flexibleCriteriaId, criteriaRequired, filteringQueryString,
           flexibleCriteriaZoneAnalyticsName, flexibleCriteriaRequired)
};

/// The rules for the cards in one zone.
struct LadderZoneFlexibleCriterionDto : Record {
    OptionalText flexibleCriteriaId;
    // The spelling is the key in the answer, so a corrected name would no longer find the list.
    OptionalRecords<LadderZoneFlexibleCriteriaDto> flexibleCriterias;
    OptionalText filteringQueryString, flexibleCriteriaZoneAnalyticsName;
    OptionalList<int32_t> flexibleCriteriaRequired;

    RECORD(LadderZoneFlexibleCriterionDto, Record, flexibleCriteriaId, flexibleCriterias, filteringQueryString,
           flexibleCriteriaZoneAnalyticsName, flexibleCriteriaRequired)
};

/// A condition that locks or hides a ladder.
struct LadderRequirementDto : Record {
    OptionalText ladderId;
    // Index 2 is the third rung. An index that was left out reads as 0 and can't be told from the
    // first rung.
    int32_t rungIndex = 0;  // counted from 0
    int32_t condition = 0;
    bool conditionMet = false;
    OptionalText ladderName;

    RECORD(LadderRequirementDto, Record, ladderId, rungIndex, condition, conditionMet, ladderName)
};

/// One ladder. Its number of zones is the length of `zoneFlexibleCriteria`, or else of `zoneEligibility`.
struct LadderDto : Record {
    OptionalText id, name;
    int32_t rqMin = 0, rqMax = 0;
    OptionalText characterImage, startDateTime, prizeCardEntryRequirement;
    std::optional<bool> requirePrizeCard;
    OptionalText endDateTime;
    std::optional<int32_t> priority;
    OptionalText category;
    std::optional<int32_t> zoneSize;
    OptionalRecords<LadderZoneEligibilityDto> zoneEligibility;
    // These three are the cost of the ladder as a whole, while `rungEligibility` holds the costs
    // of single rungs. LadderPlayerDataDto records the payments apart too, in `entryCostPaid` and
    // `rungEntryCostPaid`.
    OptionalText inventoryItemRequirement;
    std::optional<int32_t> inventoryItemAmount;
    std::optional<bool> inventoryItemConsumed;
    OptionalRecords<LadderRungEligibilityDto> rungEligibility;
    // A sent 0 has a value, so `value_or(5)` still gives 0 for it. The zero needs its own test
    // before the number is used as a limit.
    std::optional<int32_t> maxTickets;  // 0 means 5
    std::optional<bool> ticketAttemptsBased;
    std::optional<int32_t> ticketRefreshTime;
    OptionalRecords<LadderPrizeDto> prizes;  // one per rung
    // With 3 entries here and 4 in `zoneEligibility`, the ladder has 3 zones. A null entry still
    // counts and keeps the later zones in their places, so don't drop it.
    OptionalRecords<LadderZoneFlexibleCriterionDto> zoneFlexibleCriteria;
    // On a ladder of 10 rungs, 10 entries replace `prizes`, while 9 leave `prizes` in force. Each
    // entry is itself a list, so one rung can give several prizes.
    OptionalList<OptionalRecords<LadderPrizeDto>>
        rungPrizes;  // takes the place of `prizes` when it has an entry for each rung
    std::optional<bool> hideOnCompletion;
    OptionalText analyticsName, bossStartQuote, bossEndQuote, bonusPointRequirement;
    // In whole numbers, multiply before dividing: 30 * 150 / 100 is 45, but 30 * (150 / 100) is
    // 30, because 150 / 100 is cut to 1.
    std::optional<int32_t> bonusPointMultiplier;       // percent
    OptionalRecords<StrippedCardRecordDto> opponents;  // the boss's cards
    OptionalList<OptionalText> challengeSetIds;
    OptionalText packId, requiredAccessKey;
    OptionalRecords<LadderRequirementDto> challengeUnlockRequirements, challengeHideRequirements;
    OptionalText bossQuoteImage, tag;

    RECORD(LadderDto, Record, id, name, rqMin, rqMax, characterImage, startDateTime, prizeCardEntryRequirement,
           requirePrizeCard, endDateTime, priority, category, zoneSize, zoneEligibility, inventoryItemRequirement,
           inventoryItemAmount, inventoryItemConsumed, rungEligibility, maxTickets, ticketAttemptsBased,
           ticketRefreshTime, prizes, zoneFlexibleCriteria, rungPrizes, hideOnCompletion, analyticsName, bossStartQuote,
           bossEndQuote, bonusPointRequirement, bonusPointMultiplier, opponents, challengeSetIds, packId,
           requiredAccessKey, challengeUnlockRequirements, challengeHideRequirements, bossQuoteImage, tag)
};

/// The player's state on one rung.
struct LadderRungDto : Record {
    std::optional<int32_t> numWins;
    std::optional<bool> entryCostPaid;
    std::optional<int32_t> starsWon;

    RECORD(LadderRungDto, Record, numWins, entryCostPaid, starsWon)
};

/// The player's state on one ladder.
struct LadderPlayerDataDto : Record {
    OptionalText userId, ladderId;
    std::optional<int32_t> numTickets;
    OptionalText lastTicketRegen;
    std::optional<int32_t> currentRung, starsWon;
    std::optional<bool> entryCostPaid, rungEntryCostPaid;
    // `Edit()` copies a shared list before a change, but only its pointers. The rung records
    // behind them stay shared, so changing a field of one shows in the other copies of the list
    // too.
    OptionalRecords<LadderRungDto> rungs;

    RECORD(LadderPlayerDataDto, Record, userId, ladderId, numTickets, lastTicketRegen, currentRung, starsWon,
           entryCostPaid, rungEntryCostPaid, rungs)
};

/// Answer of "api/ladder/sync".
struct LadderSyncAllResponseDto : RootNetworkResponseDto {
    OptionalRecords<LadderDto> ladders;
    OptionalRecords<LadderPlayerDataDto> ladderPlayerData;
    OptionalRecords<LadderCategoryDto> ladderCategories;
    // This is the full inventory record, with both the player's items and the catalogue, not a
    // bare list of items.
    std::shared_ptr<InventoryDto> inventoryItems;

    RECORD(LadderSyncAllResponseDto, RootNetworkResponseDto, ladders, ladderPlayerData, ladderCategories,
           inventoryItems)
};

/// Answer of "api/game/laddersync_v2/".
struct LadderSyncResponseDto : RootNetworkResponseDto {
    std::shared_ptr<LadderPlayerDataDto> ladderPlayerData;
    std::shared_ptr<LadderDto> ladder;
    OptionalRecords<FlexibleCardPackDto> flexibleCardPacks;

    RECORD(LadderSyncResponseDto, RootNetworkResponseDto, ladderPlayerData, ladder, flexibleCardPacks)
};

/// Answer of "api/game/resetladdertickets".
struct ResetLadderTicketsResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<LadderPlayerDataDto> ladderPlayerData;

    RECORD(ResetLadderTicketsResponseDto, RootGridlaneNetworkResponseDto, ladderPlayerData)
};

}  // namespace gridlane
