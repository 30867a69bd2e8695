// What the game modes give to the player: prizes, and the boards from which the player picks them.
#pragma once

#include "network/records/root_responses.h"

namespace gridlane {

struct CardRecordDto;

/// One prize. Its kind and value are in one of two pairs of members; the code that reads the prize knows which pair its
/// answer uses.
struct PrizeDto : Record {
    std::optional<int32_t> type;
    std::optional<int32_t> prizeType;  // MatchPrizeData::PrizeType, like `type`
    OptionalText value;
    OptionalText prizeValue;  // an amount, or the identifier of the prize
    std::optional<int32_t> prizeAmount;
    std::optional<bool> claimed;

    RECORD(PrizeDto, Record, type, prizeType, value, prizeValue, prizeAmount, claimed)
};

struct EventPrizeDto : PrizeDto {
    std::optional<int32_t> numCardRecordIdsRequired;
    OptionalList<OptionalText> cardRecordIds;

    RECORD(EventPrizeDto, PrizeDto, numCardRecordIdsRequired, cardRecordIds)
};

struct FestivalPrizeDto : PrizeDto {
    std::shared_ptr<FestivalPrizeDto> prize;
    std::shared_ptr<CardRecordDto> newCard;
    OptionalRecords<CardRecordDto> cardPackCards;

    RECORD(FestivalPrizeDto, PrizeDto, prize, newCard, cardPackCards)
};

struct LadderPrizeDto : PrizeDto {
    std::optional<int32_t> prizeMaxClaims;

    RECORD(LadderPrizeDto, PrizeDto, prizeMaxClaims)
};

/// The prizes of a match, face down, and how many of them the player may turn.
struct PrizeBoardDto : Record {
    OptionalText userId, locationId, matchId;
    OptionalRecords<PrizeDto> prizes;
    std::optional<int32_t> prizePicksAwarded;
    OptionalList<std::optional<int32_t>> starPoints;

    RECORD(PrizeBoardDto, Record, userId, locationId, matchId, prizes, prizePicksAwarded, starPoints)
};

/// Answer of "api/game/claimprize".
struct ClaimPrizeResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<CardRecordDto> newCard;
    std::shared_ptr<PrizeDto> prize;
    std::shared_ptr<PrizeBoardDto> newPrizeBoard;

    RECORD(ClaimPrizeResponseDto, RootGridlaneNetworkResponseDto, newCard, prize, newPrizeBoard)
};

}  // namespace gridlane
