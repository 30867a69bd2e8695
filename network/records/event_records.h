// Timed events, their prize tables, and the trophy seasons.
#pragma once

#include "network/records/root_responses.h"

namespace gridlane {

// Holds timed events, their prize tables and trophy seasons, along with the player's state in each
// and the answers that deliver them. The parts refer to one another by text ids instead of
// nesting: the player's `eventId` leads to an event, whose `tieredPrizeId` leads to a prize table
// with its tiers. Trophy progress is tied to its season by `seasonId` in the same way. The types
// declared ahead are used only as template arguments, so their full definitions are needed only
// where their fields are read.
struct CardRecordDto;
struct EventPrizeDto;
struct FlexibleCardPackDto;
struct InventoryDto;
struct OpponentDto;
struct PlayerLeaderboardEntryDto;
struct PrizeBoardDto;
struct VirtualItemDto;

/// One event.
struct EventDto : Record {
    OptionalText id;
    // EventPlayerDataDto has a flag of the same name. This one belongs to the event, the other to
    // one player's entry, so neither can replace the other.
    std::optional<bool> prizesAwarded;
    OptionalText eventBonusPointFlexibleCriteriaId, eventBonusPointRequirement;
    std::optional<int32_t> eventBonusPointMultiplier;
    OptionalList<OptionalText> eligibilityCardGroupIds;
    // Nothing in the types keeps the two lists equally long. With three group ids and two counts,
    // index 2 has no count, so check both sizes before using a shared index. An entry may also be
    // empty, which is not the same as 0.
    OptionalList<std::optional<int32_t>> eligibilityCardGroupCardsRequired;  // for each of `eligibilityCardGroupIds`
    OptionalList<OptionalText> flexibleCriteriaIds;
    std::optional<int32_t> maxHQ;
    std::optional<bool> noDuplicates;
    OptionalText prizeCardEntryRequirement;
    std::optional<bool> requirePrizeCard;
    OptionalText name;
    std::optional<int32_t> version;
    OptionalText quote;
    std::optional<int32_t> mpMatchType;
    OptionalText tieredPrizeId;
    std::optional<int32_t> bucketSize, ticketRegenerationTime;
    OptionalText image;
    // Each bound may be missing, and comparing with an empty optional gives lopsided results:
    // `minRQ <= rq` is true without a minimum, but `rq <= maxRQ` is false without a maximum. Test
    // for presence first, or an event with no upper bound would shut everyone out.
    std::optional<int32_t> minRQ, maxRQ, minEloScore, maxEloScore;
    OptionalText eventCardPackId, startDateTime, endDateTime;
    OptionalList<OptionalText> filteringQueryStrings;
    // Entries carry no criteria id, so only their position can link them to `flexibleCriteriaIds`.
    // Sorting or filtering one list alone breaks that link.
    OptionalList<std::optional<int32_t>> flexibleCriteriaRequired;
    OptionalList<OptionalText> flexibleCriteriaAnalyticsNames;
    OptionalText analyticsName, bonusPointFilteringQueryString, bonusPointFlexibleCriteriaAnalyticsName;
    OptionalList<OptionalText> challengeSetIds;
    OptionalText tag;

    RECORD(EventDto, Record, id, prizesAwarded, eventBonusPointFlexibleCriteriaId, eventBonusPointRequirement,
           eventBonusPointMultiplier, eligibilityCardGroupIds, eligibilityCardGroupCardsRequired, flexibleCriteriaIds,
           maxHQ, noDuplicates, prizeCardEntryRequirement, requirePrizeCard, name, version, quote, mpMatchType,
           tieredPrizeId, bucketSize, ticketRegenerationTime, image, minRQ, maxRQ, minEloScore, maxEloScore,
           eventCardPackId, startDateTime, endDateTime, filteringQueryStrings, flexibleCriteriaRequired,
           flexibleCriteriaAnalyticsNames, analyticsName, bonusPointFilteringQueryString,
           bonusPointFlexibleCriteriaAnalyticsName, challengeSetIds, tag)
};

/// The player's state in one event.
struct EventPlayerDataDto : Record {
    // Absent tickets and 0 tickets are different states; `value_or(0)` merges them, so use it only
    // where that is wanted.
    std::optional<int32_t> numTickets, numTicketPurchases;
    OptionalText lastTicketRefresh;
    std::optional<int32_t> challengeSetsRegistered;
    OptionalText eventName;
    std::optional<int32_t> currentScore;
    std::optional<bool> prizesAwarded;
    std::optional<int32_t> bucketDataVersion;
    // `eventId` refers to the event and `bucketId` to a group within the state; `eventName` above
    // is a separate text and no substitute for the id.
    OptionalText corvexId, eventId, bucketId, entryDateTime;
    std::optional<int32_t> position;

    RECORD(EventPlayerDataDto, Record, numTickets, numTicketPurchases, lastTicketRefresh, challengeSetsRegistered,
           eventName, currentScore, prizesAwarded, bucketDataVersion, corvexId, eventId, bucketId, entryDateTime,
           position)
};

/// One tier of a prize table.
struct TierDto : Record {
    // The size of a tier can be given as a whole count here or as a float in `percPeopleInTier`.
    // The tier does not say which one applies; `tierPlacementAsPercentage` is kept on the
    // enclosing TieredPrizeDto, so pass that along when handling a tier alone.
    std::optional<int32_t> numPeopleInTier;
    OptionalRecords<EventPrizeDto> prizes;
    std::optional<int32_t> eloPrize, minTicketsForTier;
    std::optional<float> percPeopleInTier;

    RECORD(TierDto, Record, numPeopleInTier, prizes, eloPrize, minTicketsForTier, percPeopleInTier)
};

/// A table of prizes by finishing position.
struct TieredPrizeDto : Record {
    OptionalText id, modificationTime, name;
    OptionalRecords<TierDto> tiers;
    std::optional<int32_t> defaultEloPrize;
    // These defaults sit beside the tiers and not inside one, so a loop over `tiers` does not
    // reach them.
    OptionalRecords<EventPrizeDto> defaultPrizes;
    std::optional<bool> usePrizeTierElo, tierPlacementAsPercentage;
    std::optional<float> tierPercentageStepSize;

    RECORD(TieredPrizeDto, Record, id, modificationTime, name, tiers, defaultEloPrize, defaultPrizes, usePrizeTierElo,
           tierPlacementAsPercentage, tierPercentageStepSize)
};

/// One trophy rank.
struct EventRankDto : Record {
    // A rank has no id or number of its own. Apart from its place in `ranks`, this threshold is
    // all that tells it from its neighbours.
    std::optional<int32_t> trophiesRequired;
    OptionalRecords<EventPrizeDto> prizes;

    RECORD(EventRankDto, Record, trophiesRequired, prizes)
};

/// A trophy season.
struct EventSeasonDto : Record {
    OptionalText seasonId, startDateTime, endDateTime, appId, name;
    OptionalRecords<EventRankDto> ranks;

    RECORD(EventSeasonDto, Record, seasonId, startDateTime, endDateTime, appId, name, ranks)
};

/// The player's state in one trophy season.
struct TrophyRankProgressDto : Record {
    OptionalText corvexId, seasonId;
    std::optional<int32_t> seasonScore, maxSeasonScore;
    // Entries hold only a flag, so a rank is known by its index alone and the order must be kept.
    // Each entry is itself optional: one that holds false still passes `if (entry)`, so compare
    // the value.
    OptionalList<std::optional<bool>> ranksClaimed;

    RECORD(TrophyRankProgressDto, Record, corvexId, seasonId, seasonScore, maxSeasonScore, ranksClaimed)
};

/// Answer of "api/game/eventssync_v3".
struct EventSyncV3ResponseDto : RootNetworkResponseDto {
    OptionalRecords<EventPlayerDataDto> eventPlayerData;
    OptionalRecords<EventDto> events;
    OptionalRecords<PrizeBoardDto> prizeBoards;
    OptionalRecords<TieredPrizeDto> tieredPrizes;
    OptionalText flexibleCardPacksChecksum;
    OptionalRecords<FlexibleCardPackDto> flexibleCardPacks;
    OptionalRecords<EventSeasonDto> activeSeasons;
    OptionalRecords<TrophyRankProgressDto> trophyRankProgress;
    // This is one InventoryDto, while `inventory` in ClaimEventPrizeV2ResponseDto is a list of
    // VirtualItemDto, so the two need separate handling.
    std::shared_ptr<InventoryDto> inventoryItems;

    RECORD(EventSyncV3ResponseDto, RootNetworkResponseDto, eventPlayerData, events, prizeBoards, tieredPrizes,
           flexibleCardPacksChecksum, flexibleCardPacks, activeSeasons, trophyRankProgress, inventoryItems)
};

/// Answer of "api/game/eventregistration_v3".
struct EventRegistrationResponseDto : RootGridlaneNetworkResponseDto {
    OptionalText challengeSetId;
    // Registration brings a single player record, where the sync answer has a list of them. To
    // merge it into a synced list, match on `eventId`.
    std::shared_ptr<EventPlayerDataDto> eventPlayerData;
    OptionalRecords<OpponentDto> opponents;
    std::shared_ptr<PrizeBoardDto> prizeBoard;

    RECORD(EventRegistrationResponseDto, RootGridlaneNetworkResponseDto, challengeSetId, eventPlayerData, opponents,
           prizeBoard)
};

/// Answer of "api/game/matchmake_v3".
struct EventMatchmakeResponseDto : RootNetworkResponseDto {
    OptionalText challengeSetId;
    std::shared_ptr<EventPlayerDataDto> eventPlayerData;
    OptionalRecords<OpponentDto> opponents;

    RECORD(EventMatchmakeResponseDto, RootNetworkResponseDto, challengeSetId, eventPlayerData, opponents)
};

/// Answer of "api/game/events/userdata/resetticket".
struct EventResetTicketResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<EventPlayerDataDto> eventPlayerDarta;

    RECORD(EventResetTicketResponseDto, RootGridlaneNetworkResponseDto, eventPlayerDarta)
};

/// Answer of "api/game/claimeventprize_v2".
struct ClaimEventPrizeV2ResponseDto : RootGridlaneNetworkResponseDto {
    OptionalText eventName, analyticsName;
    std::optional<int32_t> finalPosition, numEntrants;
    OptionalText tieredPrizeId;
    OptionalRecords<CardRecordDto> cardPackCards, individualCards;
    OptionalRecords<VirtualItemDto> inventory;
    OptionalList<OptionalText> inventoryPrizes;
    // Has three states. An empty flag says nothing about a rejection, so do not read it as false
    // without deciding to.
    std::optional<bool> rejectedFromTier;
    std::optional<int32_t> finalTier, numMatches;

    RECORD(ClaimEventPrizeV2ResponseDto, RootGridlaneNetworkResponseDto, eventName, analyticsName, finalPosition,
           numEntrants, tieredPrizeId, cardPackCards, individualCards, inventory, inventoryPrizes, rejectedFromTier,
           finalTier, numMatches)
};

/// The older form of the prize claim, which no request asks for.
struct ClaimEventPrizeResponseDto : RootGridlaneNetworkResponseDto {
    OptionalText eventName;
    std::optional<int32_t> finalPosition, numEntrants;
    OptionalText tieredPrizeId;
    // Cards are the only prizes here; inventory prizes and the final tier exist only in
    // ClaimEventPrizeV2ResponseDto.
    OptionalRecords<CardRecordDto> cardPackCards, individualCards;

    RECORD(ClaimEventPrizeResponseDto, RootGridlaneNetworkResponseDto, eventName, finalPosition, numEntrants,
           tieredPrizeId, cardPackCards, individualCards)
};

/// Answer of "api/game/leaderboard_v2".
struct LeaderboardV2ResponseDto : RootNetworkResponseDto {
    OptionalRecords<PlayerLeaderboardEntryDto> leaderboard;

    RECORD(LeaderboardV2ResponseDto, RootNetworkResponseDto, leaderboard)
};

}  // namespace gridlane
