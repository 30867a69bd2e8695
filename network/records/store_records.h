// The store: its layout, the offers on sale, card packs, and packs from the web shop.
#pragma once

#include "network/records/root_responses.h"

namespace gridlane {

struct CardRecordDto;
struct VirtualItemDto;

struct StoreTabDto : Record {
    OptionalText id, name;
    int32_t priority = 0;
    OptionalList<OptionalText> groups;

    RECORD(StoreTabDto, Record, id, name, priority, groups)
};

struct StoreGroupingDto : Record {
    OptionalText id, name;
    int32_t priority = 0;

    RECORD(StoreGroupingDto, Record, id, name, priority)
};

struct StoreMultipackDto : Record {
    OptionalText id, name, description, tabId, groupingId;
    int32_t priority = 0;
    OptionalText flagText;

    RECORD(StoreMultipackDto, Record, id, name, description, tabId, groupingId, priority, flagText)
};

struct StoreConfigDto : Record {
    OptionalRecords<StoreTabDto> tabs;
    OptionalRecords<StoreGroupingDto> groupings;
    OptionalRecords<StoreMultipackDto> multiPacks;

    RECORD(StoreConfigDto, Record, tabs, groupings, multiPacks)
};

struct OfferBonusItemsDto : Record {
    int32_t softCurrency1 = 0, hardCurrency1 = 0, xp = 0, garageSlots = 0;
    OptionalList<OptionalText> inventoryItems;

    RECORD(OfferBonusItemsDto, Record, softCurrency1, hardCurrency1, xp, garageSlots, inventoryItems)
};

struct OfferLocationDto : Record {
    OptionalText multiPackId, tabId, groupingId;
    std::optional<int32_t> storePriority, homeScreenPriority;
    OptionalText flagText;

    RECORD(OfferLocationDto, Record, multiPackId, tabId, groupingId, storePriority, homeScreenPriority, flagText)
};

/// One offer. The client also keeps offers between two runs.
struct OfferDto : Record {
    OptionalText id;
    int32_t version = 0, minDataVersion = 0;
    OptionalText name, description;
    int32_t type = 0, maxClaims = 0;
    int32_t softCurrency1Cost = 0;  // cash
    int32_t hardCurrency1Cost = 0;  // gold
    int32_t hardCurrency2Cost = 0, duration = 0;
    OptionalText startDate, expiryDate;
    int32_t priority = 0;
    std::optional<bool> isKilled;
    OptionalText iap;          // the product in the platform's store; empty for an offer that costs no real money
    OptionalText expieryDate;  // the date by which the game ends the offer
    OptionalText cardPackId;
    int32_t minTriggerRQ = 0, maxTriggerRQ = 0, minTriggerGold = 0, maxTriggerGold = 0, packType = 0, packCount = 0;
    OptionalText inventoryItemCost;
    int32_t inventoryItemCostRequired = 0;
    std::shared_ptr<OfferBonusItemsDto> bonusItems;
    OptionalList<OptionalText> featuredCars;
    std::shared_ptr<OfferLocationDto> offerLocation;
    OptionalText cohortId, analyticsName;
    std::optional<bool> showOnHomeScreen;
    OptionalText showOnScreen, tag;

    RECORD(OfferDto, Record, id, version, minDataVersion, name, description, type, maxClaims, softCurrency1Cost,
           hardCurrency1Cost, hardCurrency2Cost, duration, startDate, expiryDate, priority, isKilled, iap, expieryDate,
           cardPackId, minTriggerRQ, maxTriggerRQ, minTriggerGold, maxTriggerGold, packType, packCount,
           inventoryItemCost, inventoryItemCostRequired, bonusItems, featuredCars, offerLocation, cohortId,
           analyticsName, showOnHomeScreen, showOnScreen, tag)
};

/// What the server has stored about the player and one offer.
struct OfferReceiptDto : Record {
    OptionalText offerId, triggeredDate;
    std::optional<int32_t> numTimesClaimed;
    std::optional<bool> rejected;

    RECORD(OfferReceiptDto, Record, offerId, triggeredDate, numTimesClaimed, rejected)
};

/// One currency reward of a pack: "softCurrency1", "hardCurrency1", "xp" or "garageSlots".
struct CurrencyDto : Record {
    OptionalText name;
    int32_t value = 0;

    RECORD(CurrencyDto, Record, name, value)
};

/// One slot of a pack.
struct FlexibleCardPackSlotDto : Record {
    OptionalList<std::optional<float>> cardGroupTierPercents;  // the chance of each tier

    RECORD(FlexibleCardPackSlotDto, Record, cardGroupTierPercents)
};

/// How a pack looks.
struct FlexibleCardPackUIElementsDto : Record {
    OptionalText backgroundTex, backgroundColorTint, backgroundTex2, backgroundColorTint2, text, collection, logo, car,
        frontStrip, frontStripColor, packMask;

    RECORD(FlexibleCardPackUIElementsDto, Record, backgroundTex, backgroundColorTint, backgroundTex2,
           backgroundColorTint2, text, collection, logo, car, frontStrip, frontStripColor, packMask)
};

/// A card pack that the server defines.
struct FlexibleCardPackDto : Record {
    OptionalText id, name;
    int32_t cardPackType = 0;
    OptionalText flexibleCriteriaId;
    int32_t available = 0;  // only 1 means yes
    int32_t multiplier = 0, softCurrency1Cost = 0, hardCurrency1Cost = 0;
    bool keepCards = false;
    OptionalText imageName, description;
    OptionalRecords<FlexibleCardPackSlotDto> cardPackSlots;
    OptionalRecords<CurrencyDto> currency;
    bool isVisibleInStore = false;
    std::optional<int32_t> rarityId;
    OptionalText filteringQueryString;  // a JSON array of card filters
    OptionalList<OptionalText> inventoryItems;
    int32_t cardsCount = 0;
    std::shared_ptr<FlexibleCardPackUIElementsDto> uiElements;
    OptionalText inventoryItemCost;
    int32_t inventoryItemCostRequired = 0;
    OptionalRecords<FlexibleCardPackSlotDto> displayCardPackSlots;  // shown to the player instead of `cardPackSlots`
    OptionalText analyticsName, tag;

    RECORD(FlexibleCardPackDto, Record, id, name, cardPackType, flexibleCriteriaId, available, multiplier,
           softCurrency1Cost, hardCurrency1Cost, keepCards, imageName, description, cardPackSlots, currency,
           isVisibleInStore, rarityId, filteringQueryString, inventoryItems, cardsCount, uiElements, inventoryItemCost,
           inventoryItemCostRequired, displayCardPackSlots, analyticsName, tag)
};

struct WebshopCurrencyDto : Record {
    std::optional<int32_t> xp, softCurrency1, hardCurrency1, hardCurrency2, garageSlots;

    RECORD(WebshopCurrencyDto, Record, xp, softCurrency1, hardCurrency1, hardCurrency2, garageSlots)
};

/// A pack bought outside the game that waits to be opened.
struct WebshopPackDto : Record {
    OptionalText receivedAt, packId;
    OptionalList<OptionalText> cards;
    std::shared_ptr<WebshopCurrencyDto> currency;
    OptionalText source, name, analyticsName, imageName, description;
    std::shared_ptr<FlexibleCardPackUIElementsDto> uiElements;
    OptionalRecords<VirtualItemDto> inventoryItems;

    RECORD(WebshopPackDto, Record, receivedAt, packId, cards, currency, source, name, analyticsName, imageName,
           description, uiElements, inventoryItems)
};

/// A product of the shop that comes with a gift for a while.
struct PeriodicIapDto : Record {
    OptionalText productId;
    int32_t prizeType = 0;
    OptionalText prizeGuid;
    int32_t intValue = 0;
    OptionalText name, startDate, expiryDate;

    RECORD(PeriodicIapDto, Record, productId, prizeType, prizeGuid, intValue, name, startDate, expiryDate)
};

/// Answer of "api/user/activeoffers".
struct ActiveOffersResponseDto : RootNetworkResponseDto {
    std::shared_ptr<StoreConfigDto> storeConfig;
    OptionalRecords<OfferDto> offers;
    OptionalText offersChecksum;
    OptionalRecords<FlexibleCardPackDto> flexibleCardPacks;
    OptionalText flexibleCardPacksChecksum;
    OptionalRecords<PeriodicIapDto> periodicIaps;

    RECORD(ActiveOffersResponseDto, RootNetworkResponseDto, storeConfig, offers, offersChecksum, flexibleCardPacks,
           flexibleCardPacksChecksum, periodicIaps)
};

/// Answer of "api/game/claimoffer", and of "api/game/completepurchase" for an offer.
struct ClaimOfferResponseDto : RootGridlaneNetworkResponseDto {
    OptionalRecords<CardRecordDto> newCards;
    OptionalRecords<VirtualItemDto> offerInventory;
    OptionalList<OptionalText> offerInventoryItems;
    OptionalRecords<VirtualItemDto> packInventory;
    OptionalList<OptionalText> packInventoryItems;
    std::shared_ptr<OfferReceiptDto> offerReceipt;
    std::shared_ptr<OfferDto> offer;  // what a payment has bought, because the game may not know it

    RECORD(ClaimOfferResponseDto, RootGridlaneNetworkResponseDto, newCards, offerInventory, offerInventoryItems,
           packInventory, packInventoryItems, offerReceipt, offer)
};

/// Answer of "api/user/offerreceipts".
struct OfferReceiptResponseDto : RootNetworkResponseDto {
    OptionalRecords<OfferReceiptDto> offerReceipts;

    RECORD(OfferReceiptResponseDto, RootNetworkResponseDto, offerReceipts)
};

/// Answer of "api/user/triggeroffer".
struct TriggerOfferResponseDto : RootNetworkResponseDto {
    std::shared_ptr<OfferReceiptDto> offerReceipt;

    RECORD(TriggerOfferResponseDto, RootNetworkResponseDto, offerReceipt)
};

/// Answer of "api/game/purchasepack".
struct PurchasePackResponseDto : RootGridlaneNetworkResponseDto {
    OptionalRecords<CardRecordDto> newCards;
    OptionalRecords<VirtualItemDto> inventory;
    OptionalList<OptionalText> inventoryItems;

    RECORD(PurchasePackResponseDto, RootGridlaneNetworkResponseDto, newCards, inventory, inventoryItems)
};

}  // namespace gridlane
