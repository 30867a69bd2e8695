#include "network/formatters/member_formats.h"
#include "network/records/card_records.h"
#include "network/records/inventory_records.h"
#include "network/records/saved_records.h"
#include "network/records/sold_pack_records.h"
#include "network/records/store_records.h"

namespace gridlane {

FORMATTER(OfferDto, "Offer")
FORMATTERS(StoreTabDto, StoreGroupingDto, StoreMultipackDto, StoreConfigDto, OfferBonusItemsDto, OfferLocationDto,
           OfferReceiptDto, CurrencyDto, FlexibleCardPackSlotDto, FlexibleCardPackUIElementsDto, FlexibleCardPackDto,
           WebshopCurrencyDto, WebshopPackDto, PeriodicIapDto, ActiveOffersResponseDto, ClaimOfferResponseDto,
           OfferReceiptResponseDto, TriggerOfferResponseDto, PurchasePackResponseDto, SoldPackDto)
FORMATTERS(FlexiblePackData, SaveDataHolder, OffersSaveData)

}  // namespace gridlane
