// What those requests to the analytics carry that say more than one thing.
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
    std::shared_ptr<CardPackData> cardPack;  // that held the card; null when it came alone
    std::string source;                      // says where from when there is no pack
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
    std::string currency;  // or "Upgrade", whose amount is its price
    struct Upgrade {
        std::string carType, carTier, upgradeType, upgradeLevel;
    };
    std::optional<Upgrade> upgrade{};
};

/// EventMatch_TicketPromptViewed
struct EventMatchTicketPromptViewedData {
    std::shared_ptr<EventGL> event;
    bool purchaseStarted = false;  // otherwise the player waits
};

/// CardPack_Offer_Get
struct CardPackOfferGetData {
    std::shared_ptr<CardPackData> cardPack;
    std::string source;
    std::shared_ptr<OfferData> offer;
    CurrencyType currency = CurrencyType::Free;
};

}  // namespace gridlane
