// Sells the offers, and keeps each player's receipts for them.
#pragma once

#include <string>

#include "engine/core/date_time.h"
#include "network/records/store_records.h"

namespace gridlane {

struct Call;

/// What the platform's shop has sold.
struct OfferSale {
    std::string productId{};
    std::string transactionId{};
    DateTime paidAt{};
};

/// Gives the player an offer that they have paid for with real money, even if it has ended or run out meanwhile. The
/// caller makes sure that this happens once for each sale. Refuses a product code that no offer has.
void GrantOfferOfProduct(Call& call, const OfferSale& sale, ClaimOfferResponseDto& answer);
/// For a sale that was granted already: answers the same as long as the player hasn't opened the pack.
void ShowGrantedOfferAgain(Call& call, const std::string& transactionId, ClaimOfferResponseDto& answer);

}  // namespace gridlane
