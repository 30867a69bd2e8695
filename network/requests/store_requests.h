// Buying packs and products. No request names a price or an amount: the server knows them all.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "contracts/network/request.h"
#include "engine/core/guid.h"
#include "network/records/ftue_records.h"
#include "network/records/store_records.h"

namespace gridlane {

struct PurchasePackRequest {
    GUID cardPackId{};
    std::string currencyType{};  // as GetCurrencyServerName says

    POST_REQUEST(PurchasePackRequest, "api/game/purchasepack", PurchasePackResponseDto, cardPackId, currencyType)
};

struct ClaimStarterPackRequest {
    POST_REQUEST(ClaimStarterPackRequest, "api/game/ftue/claimstarterpack", FtueClaimStarterPackResponseDto)
};

struct ClaimSecondMatchPackRequest {
    POST_REQUEST(ClaimSecondMatchPackRequest, "api/game/ftue/claimsecondmatchpack", FtueClaimSecondMatchPackResponseDto)
};

/// Tells of a sale of the platform's shop. It may be sent any number of times.
struct CompletePurchaseRequest {
    std::string productId{};
    std::string transactionId{};

    POST_REQUEST(CompletePurchaseRequest, "api/game/completepurchase", ClaimOfferResponseDto, productId, transactionId)
};

/// What the game has already, it names by its hash, and the server leaves it out.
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
    std::optional<std::string> currencyType{};  // none for a box
    GUID offerId{};

    POST_REQUEST(ClaimOfferRequest, "api/game/claimoffer", ClaimOfferResponseDto, currencyType, offerId)
};

struct ClaimLikeRewardRequest {
    POST_REQUEST(ClaimLikeRewardRequest, "api/user/claimfacebooklikereward", RootGridlaneNetworkResponseDto)
};

/// The deliveries of the web shop with these times have reached the game.
struct OpenPurchasedPacksRequest {
    std::vector<std::string> receivedAt{};

    POST_REQUEST(OpenPurchasedPacksRequest, "api/playerdeck/openpurchasedpacks", RootNetworkResponseDto, receivedAt)
};

}  // namespace gridlane
