// The parameters of those analytics events that carry more than one value.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "contracts/cards/card_fwd.h"
#include "contracts/player/currency_type.h"

namespace gridlane {

class EventGL;
class LadderPrize;
class OfferData;

/// Card_Get
struct CardGetData {
    std::shared_ptr<CardPackData> cardPack;  // the pack that held the card; null when it came alone
    std::string source;                      // where the card came from if there was no pack
    const CardData* card = nullptr;
    std::string sourceType;
};

/// DailyReward_Claim
struct DailyRewardClaimData {
    std::shared_ptr<LadderPrize> reward;
    int totalGiftsClaimed = 0;
};

/// Card_FuseStart
struct CardFuseStartData {
    int numCardsAvailable = 0;
    int cashCost = 0;
    std::shared_ptr<CardRecord> cardRecord;
};

/// ContentDownload_Complete
struct ContentDownloadCompleteData {
    std::string bundleName;
    float seconds = 0;
};

/// WatchedAd
struct WatchedAdData {
    int totalAdsWatched = 0;
    int amountAwarded = 0;
    std::string currency;  // or "Upgrade"; then the amount is the upgrade's price
    struct Upgrade {
        std::string carType, carTier, upgradeType, upgradeLevel;
    };
    std::optional<Upgrade> upgrade{};
};

/// EventMatch_TicketPromptViewed
struct EventMatchTicketPromptViewedData {
    std::shared_ptr<EventGL> event;
    bool purchaseStarted = false;  // false: the player chose to wait for tickets
};

/// CardPack_Offer_Get
struct CardPackOfferGetData {
    std::shared_ptr<CardPackData> cardPack;
    std::string source;
    std::shared_ptr<OfferData> offer;
    CurrencyType currency = CurrencyType::Free;
};

}  // namespace gridlane
