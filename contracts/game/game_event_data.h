// The parameters of those game events that carry more than one value.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/i_single_player_match_data.h"
#include "contracts/match/match_fwd.h"
#include "contracts/player/currency_type.h"
#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace gridlane {

class EventRewardData;
class LadderPrize;
class OfferData;
class ReceiptData;

/// Match_Result, to the game and to the analytics: what was played and how it ended.
struct MatchResultData {
    std::shared_ptr<EventGL> event;
    std::shared_ptr<LadderGL> ladder;
    const LocationData* location = nullptr;
    Ref<const ISinglePlayerMatchData> match;
    Ref<MatchResolver> matchResolver;
};

/// Network_RequestStarted
struct NetworkRequestStartedData {
    std::string endPoint;
    bool isQuietRequest = false;
};

/// Network_RequestFailed
struct NetworkRequestFailedData {
    int statusCode = 0;
    std::string message;
    bool doQuietFail = false;  // show no message
};

/// Network_RequestRetried
struct NetworkRequestRetriedData {
    int attemptNumber = 0;  // number of the attempt that has failed
    int statusCode = 0;
    std::string url;
    std::string message;
    std::string nonce;
    bool clearNonce = false;  // the next attempt counts as a new request
};

/// DailyReward_ClaimFinished
struct DailyRewardClaimFinishedData {
    std::shared_ptr<LadderPrize> reward;
    CardRecordList cards;
};

/// Events_ClaimPrizesFinished
struct EventsClaimPrizesFinishedData {
    GUID eventId;
    std::shared_ptr<EventRewardData> rewardData;
    std::string shardId;  // the player's leaderboard group
};

/// PlayerOffers_OfferTriggered
struct OfferTriggeredData {
    std::shared_ptr<OfferData> offer;
    std::shared_ptr<ReceiptData> receipt;  // null for an offer that needs no trigger
};

/// PlayerOffers_OfferClaimed
struct OfferClaimedData {
    std::shared_ptr<OfferData> offer;
    CurrencyType currency = CurrencyType::Free;
    std::shared_ptr<ReceiptData> receipt;
    std::optional<CardRecordList> newCards;  // empty when the answer had no list of cards
};

/// Products_StorePurchaseValidateFailed
struct StorePurchaseValidateFailedData {
    std::string productId;
    std::string serverAnswer;
};

/// ClubEvent_RequestQuitMatch
struct ClubEventQuitMatchData {
    int opponentIndex = -1;
    bool isQuietRequest = false;
};

}  // namespace gridlane
