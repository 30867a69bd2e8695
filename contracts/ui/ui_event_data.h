// The parameters of those interface events that carry more than one value.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "contracts/analytics/request_analytics_context.h"
#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/player/currency_type.h"
#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace engine {
class Transform;
}  // namespace engine

namespace gridlane {

class ChallengeData;
class OfferData;
class PrizeEntryRecord;
class TrackData;

/// Card_FuseDelivered
struct CardFuseDeliveredData {
    std::shared_ptr<CardRecord> cardRecord;
    CardUpgradeType part{};
    std::string deliveryMethod;  // "Waited", "Offline" or "Expedited"
    int cost = 0;
};

/// Card_FuseCards
struct CardFuseCardsData {
    std::shared_ptr<CardRecord> cardRecord;
    CardRecordList cardsToFuse;  // one for each slot, null where it is empty
    CardUpgradeType part{};
    int numCardsRequired = 0;
};

/// Card_BeginDrag
struct CardBeginDragData {
    std::shared_ptr<CardRecord> cardRecord;
    int pointerId = -1;
    Ref<Transform> dragTarget;
};

/// Card_EndDrag
struct CardEndDragData {
    std::shared_ptr<CardRecord> cardRecord;
    int pointerId = -1;
};

/// CardGridEntry_SetPicked
struct CardGridEntrySetPickedData {
    std::shared_ptr<CardRecord> cardRecord;
    bool isPicked = false;
};

/// CardPack_Get: a pack was bought or won.
struct CardPackGetData {
    std::shared_ptr<CardPackData> cardPack;
    CurrencyType currency = CurrencyType::Free;
    std::string source;
};

/// Hand_SetWithCard
struct HandSetWithCardData {
    std::shared_ptr<CardRecord> cardRecord;  // null empties the slot
    int slot = 0;                            // 0..4
    bool notifyDropped = true;
    bool notifyCleared = true;
    std::optional<bool> isDisabled;           // not set: an empty slot keeps its state
    std::optional<bool> showDisabledContent;  // only for an empty slot
};

/// Hand_NameChanged
struct HandNameChangedData {
    std::string oldName;
    std::string newName;
};

/// Offer_Claim. A claim that succeeds is announced by PlayerOffers_OfferClaimed.
struct OfferClaimData {
    std::shared_ptr<OfferData> offer;
    CurrencyType currency = CurrencyType::Free;
    std::optional<RequestAnalyticsContext> context{};
    std::function<void(const std::string& why)> failed{};
};

/// PrizeEntry_Claimed
struct PrizeEntryClaimedData {
    std::shared_ptr<PrizeEntryRecord> entry;
    GUID match;  // or event; invalid for a ladder
};

/// Track_Load_Info
struct LoadTrackInfoData {
    std::shared_ptr<ChallengeData> challengeData;
    Ref<TrackData> trackData;  // set for a track that is already in the scene
};

/// OnHandNextButtonEnable
struct HandNextButtonEnableData {
    bool isInteractable = false;
    bool isHandRatingAllowed = false;
};

}  // namespace gridlane
