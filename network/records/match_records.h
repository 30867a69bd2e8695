// Opponents, and the results of matches as the server decided them.
#pragma once

#include "network/records/root_responses.h"

namespace gridlane {

// Describes opponents and brings back what the server decided about a finished or abandoned match.
// The answers to resolved matches share one core, a MatchResultDto with the scores and the races,
// and add what their mode changes: progress, prizes, leaderboard lines or items. Quitting has an
// answer of its own without a result. Parts that an answer lacks stay null or empty, so readers
// must test the pointers before they follow them. Cards, prizes and progress are only declared
// here, and their headers are needed to read them.
struct CardRecordDto;
struct FestivalPrizeDto;
struct FestivalProgressDto;
struct LadderPlayerDataDto;
struct LocationProgressDto;
struct PrizeBoardDto;
struct StrippedCardRecordDto;
struct VirtualItemDto;

/// An opponent that matchmaking offers.
struct OpponentDto : Record {
    // Identifiers are plain texts here, so a malformed one doesn't make the answer unreadable, as
    // a StrictGUID would. It shows only when the text is converted.
    OptionalText corvexId, socialId, socialName;
    std::optional<int32_t> eloScore;
    OptionalRecords<StrippedCardRecordDto> cards;

    RECORD(OpponentDto, Record, corvexId, socialId, socialName, eloScore, cards)
};

/// The result of one car in one race.
struct PlayerResultDto : Record {
    OptionalText id;
    OptionalText result;  // "DNF" when the car did not finish
    // Each measure may be missing on its own, and `value()` throws then. Test for it before
    // comparing two cars, also when `result` isn't "DNF".
    std::optional<float> time, distance, speed;

    RECORD(PlayerResultDto, Record, id, result, time, distance, speed)
};

// Both cars of one race. Either side may be null without the other.
struct RoundDatumDto : Record {
    std::shared_ptr<PlayerResultDto> playerData, opponentData;

    RECORD(RoundDatumDto, Record, playerData, opponentData)
};

/// A match as the server resolved it. `roundData` has the races in the order of play.
struct MatchResultDto : Record {
    std::optional<int32_t> playerScore, opponentScore;
    // Each score may be null by itself, so an entry needs a test even when the list is there.
    OptionalList<std::optional<int32_t>> roundScores;
    // Entry 0 is the first race. A race that couldn't be read remains as a null entry, so the
    // later ones keep their numbers; skipping nulls while counting would shift them.
    OptionalRecords<RoundDatumDto> roundData;

    RECORD(MatchResultDto, Record, playerScore, opponentScore, roundScores, roundData)
};

/// One player's line on an event's leaderboard.
struct PlayerLeaderboardEntryDto : Record {
    std::optional<int32_t> eloScore, numWins, numLosses, numMatches;
    OptionalText bucketId, corvexId, socialId, socialName;
    std::optional<int32_t> eventScore, eventScoreDelta;
    OptionalText region, scorePostedAt;

    RECORD(PlayerLeaderboardEntryDto, Record, eloScore, numWins, numLosses, numMatches, bucketId, corvexId, socialId,
           socialName, eventScore, eventScoreDelta, region, scorePostedAt)
};

// A line of a club event's leaderboard, which adds the faction to the common line. It can be
// passed wherever the common line is expected. When written, the two faction members come before
// the inherited ones.
struct ClubEventPlayerLeaderboardEntryDto : PlayerLeaderboardEntryDto {
    OptionalText factionId;
    std::optional<int32_t> factionPoints;

    RECORD(ClubEventPlayerLeaderboardEntryDto, PlayerLeaderboardEntryDto, factionId, factionPoints)
};

// The lines of both sides after a match.
struct LeaderboardEntriesDto : Record {
    std::shared_ptr<PlayerLeaderboardEntryDto> playerLeaderboardEntry, opponentLeaderboardEntry;

    RECORD(LeaderboardEntriesDto, Record, playerLeaderboardEntry, opponentLeaderboardEntry)
};

// Has the same two keys as LeaderboardEntriesDto but doesn't derive from it: a derived record
// would hold two pairs of members under the same names, and the inherited pair has no room for the
// faction.
struct ClubEventLeaderboardEntriesDto : Record {
    std::shared_ptr<ClubEventPlayerLeaderboardEntryDto> playerLeaderboardEntry, opponentLeaderboardEntry;

    RECORD(ClubEventLeaderboardEntriesDto, Record, playerLeaderboardEntry, opponentLeaderboardEntry)
};

/// Answer of "api/game/resolvecampaignmatch_v3".
struct ResolveCampaignMatchResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<MatchResultDto> resultData;
    std::shared_ptr<LocationProgressDto> campaignProgress;
    std::shared_ptr<PrizeBoardDto> prizeBoard;
    OptionalRecords<CardRecordDto> playerCards;
    // A single card beside the prize board, not one of the board's prizes. Null means that the
    // answer has no such card.
    std::shared_ptr<CardRecordDto> bossCardPrize;

    RECORD(ResolveCampaignMatchResponseDto, RootGridlaneNetworkResponseDto, resultData, campaignProgress, prizeBoard,
           playerCards, bossCardPrize)
};

/// Answer of "api/game/resolvefestivalmatch".
struct ResolveFestivalMatchResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<MatchResultDto> resultData;
    OptionalRecords<CardRecordDto> playerCards;
    std::shared_ptr<FestivalProgressDto> progress;
    // One prize takes the place of the board that campaign, event and ladder matches have. It may
    // carry its own new card, cards of a pack and a further nested prize.
    std::shared_ptr<FestivalPrizeDto> prize;

    RECORD(ResolveFestivalMatchResponseDto, RootGridlaneNetworkResponseDto, resultData, playerCards, progress, prize)
};

/// Answer of "api/game/resolveeventmatch_v3".
struct ResolveEventMatchResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<MatchResultDto> resultData;
    OptionalRecords<CardRecordDto> playerCards;
    std::shared_ptr<PrizeBoardDto> prizeBoard;
    std::shared_ptr<LeaderboardEntriesDto> leaderboardEntries;
    // The changes for both sides stand here directly, and each leaderboard line has an
    // `eventScoreDelta` of its own too. Adding both would count a change twice.
    std::optional<int32_t> eventScoreDelta, opponentScoreDelta;

    RECORD(ResolveEventMatchResponseDto, RootGridlaneNetworkResponseDto, resultData, playerCards, prizeBoard,
           leaderboardEntries, eventScoreDelta, opponentScoreDelta)
};

/// Answer of "api/game/resolveclubeventmatch".
struct ResolveClubEventMatchResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<MatchResultDto> resultData;
    OptionalRecords<CardRecordDto> playerCards;
    // The lines have the club type, so code written for the `leaderboardEntries` of
    // ResolveEventMatchResponseDto can't take this pointer, though it can take the single lines.
    std::shared_ptr<ClubEventLeaderboardEntriesDto> leaderboardEntries;
    std::optional<int32_t> eventScoreDelta, opponentScoreDelta;

    RECORD(ResolveClubEventMatchResponseDto, RootGridlaneNetworkResponseDto, resultData, playerCards,
           leaderboardEntries, eventScoreDelta, opponentScoreDelta)
};

/// Answer of "api/game/resolveladdermatch_v2" and "api/game/resolveladdermatch".
struct LadderResolveMatchResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<MatchResultDto> resultData;
    std::shared_ptr<LadderPlayerDataDto> ladderPlayerData;
    std::shared_ptr<PrizeBoardDto> prizeBoard;
    OptionalRecords<CardRecordDto> prizeCards, playerCards;
    // Pairs of item and count, without the catalogue that an InventoryDto brings. Names and icons
    // have to be looked up by `id` elsewhere.
    OptionalRecords<VirtualItemDto> inventory;

    RECORD(LadderResolveMatchResponseDto, RootGridlaneNetworkResponseDto, resultData, ladderPlayerData, prizeBoard,
           prizeCards, playerCards, inventory)
};

/// Answer of "api/game/quitcampaignmatch_v3" and "api/game/quiteventmatch_v3".
struct QuitMatchResponseDto : RootNetworkResponseDto {
    OptionalRecords<CardRecordDto> playerCards;
    // Campaign and event matches share this answer, so its presence depends on the answer and must
    // be tested. There is no delta for the opponent, unlike in ResolveEventMatchResponseDto.
    std::shared_ptr<LeaderboardEntriesDto> leaderboardEntries;
    std::optional<int32_t> eventScoreDelta;

    RECORD(QuitMatchResponseDto, RootNetworkResponseDto, playerCards, leaderboardEntries, eventScoreDelta)
};

}  // namespace gridlane
