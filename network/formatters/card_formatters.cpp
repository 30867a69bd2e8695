/*
 * Applies FORMATTERS to the records of cards, the inventory and prizes, in one list for each of
 * these three groups.
 */
#include "network/formatters/member_formats.h"
#include "network/records/card_records.h"
#include "network/records/inventory_records.h"
#include "network/records/prize_records.h"

namespace gridlane {

// CardRecordDto and CardRecordDTO differ only in case, but to C++ they are two names, so neither
// entry stands for the other. UpgradeCardResposeDto likewise has to keep its spelling.
FORMATTERS(CardRecordDto, CardRecordDeckHashDto, StrippedCardRecordDto, CardRecordDTO, PrizeCarsResponseDTO,
           WishlistDto, WishlistedCardsResponseDto, KeepCardResponseDto, KeepAndLockedResponseDto, LockCardResponseDto,
           UnlockCardResponseDto, SellCardResponseDto, SellCardsResponseDto, UpgradeCardResposeDto,
           FuseOrUpgradeTokenUseResponseDto, FuseCardResponseDto, SkipFuseResponseDto, ServiceCardResponseDto,
           RetuneCardResponseDto, TunedCardDto, TunedCardResponseDto, TurboUpgradeResponseDto,
           PurchaseGarageSlotsResponseDto, CardCorrectionsDto, TierCorrectionDataDto, CardCorrectionsSummaryResponseDto)
FORMATTERS(VirtualItemDto, InventoryItemDto, BlueprintInventoryItemDto, ComponentInventoryItemDto, InventoryDto,
           UserInventoryResponseDto)
FORMATTERS(PrizeDto, EventPrizeDto, FestivalPrizeDto, LadderPrizeDto, PrizeBoardDto, ClaimPrizeResponseDto)

}  // namespace gridlane
