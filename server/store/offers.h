// Sells the offers, and keeps each player's receipts for them.
#pragma once

#include <string>

#include "network/records/store_records.h"

namespace gridlane {

struct Call;
struct CompletePurchaseRequest;

/// Gives the player an offer that they have paid for with real money, even if it has ended or run out meanwhile. The
/// caller makes sure that this happens once for each sale. Refuses a product code that no offer has.
void GrantOfferOfProduct(Call& call, const CompletePurchaseRequest& sale, ClaimOfferResponseDto& answer);
/// For a sale that was granted already: answers the same as long as the player hasn't opened the pack.
void ShowGrantedOfferAgain(Call& call, const std::string& transactionId, ClaimOfferResponseDto& answer);

}  // namespace gridlane
