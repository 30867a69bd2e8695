// Requests for buying packs and products. No request names a price or an amount: the server knows them all.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "contracts/network/request.h"
#include "engine/core/guid.h"
#include "network/records/card_records.h"
#include "network/records/ftue_records.h"
#include "network/records/store_records.h"

namespace gridlane {

struct PurchasePackRequest {
    GUID cardPackId{};
    std::string currencyType{};  // the name from GetCurrencyServerName

    POST_REQUEST(PurchasePackRequest, "api/game/purchasepack", PurchasePackResponseDto, cardPackId, currencyType)
};

struct ClaimStarterPackRequest {
    POST_REQUEST(ClaimStarterPackRequest, "api/game/ftue/claimstarterpack", FtueClaimStarterPackResponseDto)
};

struct ClaimSecondMatchPackRequest {
    POST_REQUEST(ClaimSecondMatchPackRequest, "api/game/ftue/claimsecondmatchpack", FtueClaimSecondMatchPackResponseDto)
};

/// Tells the server of a sale in the platform's shop. It may be sent any number of times.
struct CompletePurchaseRequest {
    std::string productId{};
    std::string transactionId{};
    std::string paidAt{};  // what the shop gives depends on the day, and the game may report the sale much later

    POST_REQUEST(CompletePurchaseRequest, "api/game/completepurchase", ClaimOfferResponseDto, productId, transactionId,
                 paidAt)
};

/// Says that the player has seen the cars of a pack that they have bought, by any of these cars. The time of the cars
/// begins then. It may be sent any number of times.
struct OpenSoldPackRequest {
    std::vector<GUID> cardRecordIds{};

    POST_REQUEST(OpenSoldPackRequest, "api/playerdeck/opensoldpack", SellCardsResponseDto, cardRecordIds)
};

/// Asks for the offers on sale. The hashes say what the game has already, and the server leaves that out.
struct ActiveOffersRequest {
    std::string packsHash{};
    std::string offersHash{};

    GET_REQUEST(ActiveOffersRequest, "api/user/activeoffers/{packsHash}/{offersHash}", ActiveOffersResponseDto,
                packsHash, offersHash)
};

struct OfferReceiptsRequest {
    GET_REQUEST(OfferReceiptsRequest, "api/user/offerreceipts", OfferReceiptResponseDto)
};

/// Starts the clock of a box or a timed offer.
struct TriggerOfferRequest {
    GUID offerId{};

    POST_REQUEST(TriggerOfferRequest, "api/user/triggeroffer", TriggerOfferResponseDto, offerId)
};

struct ClaimOfferRequest {
    std::optional<std::string> currencyType{};  // empty for a box
    GUID offerId{};

    POST_REQUEST(ClaimOfferRequest, "api/game/claimoffer", ClaimOfferResponseDto, currencyType, offerId)
};

struct ClaimLikeRewardRequest {
    POST_REQUEST(ClaimLikeRewardRequest, "api/user/claimfacebooklikereward", RootGridlaneNetworkResponseDto)
};

/// Tells the server which deliveries of the web shop have reached the game, by their times.
struct OpenPurchasedPacksRequest {
    std::vector<std::string> receivedAt{};

    POST_REQUEST(OpenPurchasedPacksRequest, "api/playerdeck/openpurchasedpacks", RootNetworkResponseDto, receivedAt)
};

}  // namespace gridlane
