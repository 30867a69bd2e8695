// The player's cards, and the answers to what the player does with them.
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/guid.h"
#include "network/records/root_responses.h"

namespace gridlane {

struct VirtualItemDto;

/// One card of the player with its whole state. A record without a `state` only tells the card's upgrades.
struct CardRecordDto : Record {
    OptionalText cardRecordId, cardId;
    std::optional<bool> locked;
    std::optional<int32_t> engineMajor;  // upgrade stages count from 1; 0 is none
    std::optional<int32_t> engineMinor, weightMajor, weightMinor, chassisMajor, chassisMinor;
    std::optional<int32_t> state;  // CardRecord::CardServerState
    OptionalText dateStateChanged;
    std::optional<int32_t> racesTilService;
    OptionalText serviceCompletesAt;  // the service time of the card's tier comes on top
    OptionalText holdExpiresAt, fuseCompletesAt;
    OptionalText fusing;  // the part being fused, in lower case
    std::optional<int32_t> gearingMajor, gearingMinor, cardWins, cardLosses, cardDraws;
    OptionalText lastRetunedAt;
    std::optional<bool> isRetuningDone;
    OptionalText dateTimeAdded;
    OptionalText blueprint;  // this and the next three are for dual-licence cards
    OptionalText availableAt;
    std::optional<bool> retuned;
    std::optional<int32_t> tuneState;
    std::optional<int32_t> legacyTier;  // the car's own tier if the card has no other
    OptionalList<int32_t> legacyState;
    OptionalText tunedAt;

    RECORD(CardRecordDto, Record, cardRecordId, cardId, locked, engineMajor, engineMinor, weightMajor, weightMinor,
           chassisMajor, chassisMinor, state, dateStateChanged, racesTilService, serviceCompletesAt, holdExpiresAt,
           fuseCompletesAt, fusing, gearingMajor, gearingMinor, cardWins, cardLosses, cardDraws, lastRetunedAt,
           isRetuningDone, dateTimeAdded, blueprint, availableAt, retuned, tuneState, legacyTier, legacyState, tunedAt)
};

/// A card as the client stores it between two runs, and as it enters the hash of the deck.
struct CardRecordDeckHashDto : CardRecordDto {
    OptionalText blueprintComponentId, tuneCompletesAt;

    RECORD(CardRecordDeckHashDto, CardRecordDto, blueprintComponentId, tuneCompletesAt)
};

/// An opponent's card: only the car and its upgrades.
struct StrippedCardRecordDto : Record {
    OptionalText cardRecordId, cardId;
    std::optional<int32_t> engineMajor, engineMinor, weightMajor, weightMinor, chassisMajor, chassisMinor, gearingMajor,
        gearingMinor;

    RECORD(StrippedCardRecordDto, Record, cardRecordId, cardId, engineMajor, engineMinor, weightMajor, weightMinor,
           chassisMajor, chassisMinor, gearingMajor, gearingMinor)
};

/// The older form of a card.
struct CardRecordDTO : Record {
    GUID cardRecordId, cardId;
    std::optional<bool> locked;
    int32_t engineMajor = 0, engineMinor = 0, weightMajor = 0, weightMinor = 0, chassisMajor = 0, chassisMinor = 0;
    std::optional<int32_t> state;
    std::optional<DateTime> dateStateChanged;
    std::optional<int32_t> racesTilService;
    std::optional<DateTime> serviceCompletesAt, holdExpiresAt, fuseCompletesAt;
    OptionalText fusing;
    int32_t gearingMajor = 0, gearingMinor = 0, cardWins = 0, cardLosses = 0, cardDraws = 0;
    std::optional<int32_t> legacyTier;
    std::optional<DateTime> lastRetunedAt;
    std::optional<bool> isRetuningDone;
    std::optional<DateTime> dateTimeAdded;

    RECORD(CardRecordDTO, Record, cardRecordId, cardId, locked, engineMajor, engineMinor, weightMajor, weightMinor,
           chassisMajor, chassisMinor, state, dateStateChanged, racesTilService, serviceCompletesAt, holdExpiresAt,
           fuseCompletesAt, fusing, gearingMajor, gearingMinor, cardWins, cardLosses, cardDraws, legacyTier,
           lastRetunedAt, isRetuningDone, dateTimeAdded)
};

struct PrizeCarsResponseDTO : Record {
    OptionalRecords<CardRecordDTO> prizeCards;

    RECORD(PrizeCarsResponseDTO, Record, prizeCards)
};

struct WishlistDto : Record {
    OptionalText userId, wishlistId, name;
    OptionalList<OptionalText> cards;

    RECORD(WishlistDto, Record, userId, wishlistId, name, cards)
};

struct WishlistedCardsResponseDto : RootNetworkResponseDto {
    std::shared_ptr<WishlistDto> wishlist;

    RECORD(WishlistedCardsResponseDto, RootNetworkResponseDto, wishlist)
};

/// Answer of "api/game/keepcard".
struct KeepCardResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<CardRecordDto> cardRecord;

    RECORD(KeepCardResponseDto, RootGridlaneNetworkResponseDto, cardRecord)
};

/// Answer of "api/game/keepandlockcard".
struct KeepAndLockedResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<CardRecordDto> cardRecord;

    RECORD(KeepAndLockedResponseDto, RootGridlaneNetworkResponseDto, cardRecord)
};

/// Answer of "api/game/lockcard".
struct LockCardResponseDto : RootNetworkResponseDto {
    std::shared_ptr<CardRecordDto> lockedCard;

    RECORD(LockCardResponseDto, RootNetworkResponseDto, lockedCard)
};

/// Answer of "api/game/unlockcard".
struct UnlockCardResponseDto : RootNetworkResponseDto {
    std::shared_ptr<CardRecordDto> unlockedCard;

    RECORD(UnlockCardResponseDto, RootNetworkResponseDto, unlockedCard)
};

/// Answer of "api/game/sellcard".
struct SellCardResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<CardRecordDto> cardRecord;

    RECORD(SellCardResponseDto, RootGridlaneNetworkResponseDto, cardRecord)
};

/// Answer of "api/game/sellcards", "api/game/keepcards" and "api/game/keepandlockcards".
struct SellCardsResponseDto : RootGridlaneNetworkResponseDto {
    OptionalRecords<CardRecordDto> cardRecords;

    RECORD(SellCardsResponseDto, RootGridlaneNetworkResponseDto, cardRecords)
};

/// Answer of "api/game/upgradecard".
struct UpgradeCardResposeDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<CardRecordDto> upgradedCard;

    RECORD(UpgradeCardResposeDto, RootGridlaneNetworkResponseDto, upgradedCard)
};

/// Answer of "api/game/fusecardwithtoken" and "api/game/upgradecardwithtoken".
struct FuseOrUpgradeTokenUseResponseDto : UpgradeCardResposeDto {
    OptionalRecords<VirtualItemDto> inventory;

    RECORD(FuseOrUpgradeTokenUseResponseDto, UpgradeCardResposeDto, inventory)
};

/// Answer of "api/game/fusecard_v3".
struct FuseCardResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<CardRecordDto> upgradedCard;
    OptionalRecords<CardRecordDto> fusedCards;

    RECORD(FuseCardResponseDto, RootGridlaneNetworkResponseDto, upgradedCard, fusedCards)
};

/// Answer of "api/game/skipfuse_v2".
struct SkipFuseResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<CardRecordDto> cardRecord;

    RECORD(SkipFuseResponseDto, RootGridlaneNetworkResponseDto, cardRecord)
};

/// Answer of "api/game/servicecard_v2".
struct ServiceCardResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<CardRecordDto> cardRecord;

    RECORD(ServiceCardResponseDto, RootGridlaneNetworkResponseDto, cardRecord)
};

/// Answer of "api/game/retunecard".
struct RetuneCardResponseDto : RootNetworkResponseDto {
    std::shared_ptr<CardRecordDto> upgradedCard;

    RECORD(RetuneCardResponseDto, RootNetworkResponseDto, upgradedCard)
};

/// The game reads this card untyped, and then looks for its blueprint under another key.
struct TunedCardDto : CardRecordDto {
    OptionalText blueprintId;

    RECORD(TunedCardDto, CardRecordDto, blueprintId)
};

/// Answer of "api/game/completetunercomponent" and "api/game/completetune".
struct TunedCardResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<TunedCardDto> tunedCard;

    RECORD(TunedCardResponseDto, RootGridlaneNetworkResponseDto, tunedCard)
};

/// Answer of "api/game/turboupgradecard".
struct TurboUpgradeResponseDto : RootNetworkResponseDto {
    std::shared_ptr<CardRecordDto> playerCard;
    OptionalRecords<VirtualItemDto> inventory;

    RECORD(TurboUpgradeResponseDto, RootNetworkResponseDto, playerCard, inventory)
};

/// Answer of "api/user/purchasegarageslots".
struct PurchaseGarageSlotsResponseDto : RootGridlaneNetworkResponseDto {
    RECORD(PurchaseGarageSlotsResponseDto, RootGridlaneNetworkResponseDto)
};

/// Answer of "api/playerdeck/correctcards".
struct CardCorrectionsDto : RootGridlaneNetworkResponseDto {
    OptionalRecords<CardRecordDto> playerCards;
    OptionalRecords<VirtualItemDto> inventory;

    RECORD(CardCorrectionsDto, RootGridlaneNetworkResponseDto, playerCards, inventory)
};

/// What the player gets back for one tier when their cards were corrected.
struct TierCorrectionDataDto : Record {
    int32_t tier = 0, fuseTokenCount = 0, upgradeTokenCount = 0, carsAffectedTotal = 0;

    RECORD(TierCorrectionDataDto, Record, tier, fuseTokenCount, upgradeTokenCount, carsAffectedTotal)
};

/// Answer of "api/playerdeck/correctionsummary".
struct CardCorrectionsSummaryResponseDto : RootGridlaneNetworkResponseDto {
    OptionalRecords<TierCorrectionDataDto> corrections;

    RECORD(CardCorrectionsSummaryResponseDto, RootGridlaneNetworkResponseDto, corrections)
};

}  // namespace gridlane
