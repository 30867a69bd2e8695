// Turns whatever the player has won into the row of prizes that the award popup presents.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "contracts/match/prize_type.h"
#include "features/card_care/awards/ui_card_award_popup.h"
#include "match/prizes/event_prize_data.h"
#include "match/prizes/match_prize_record.h"

namespace gridlane {

class CardData;
class CardRecord;
class EventRewardData;
class ICarWishlistService;

///     m_screenManager->Open<UICardAwardPopup>(std::make_shared<CardAwardPopupController>(*m_wishlists, *entry),
///     nullptr, onClosed);
///
/// Whether a car was wished for is noted at once, because winning it takes it off the wish list.
class CardAwardPopupController : public Object, public ICardAwardPopupController {
public:
    /// One card; without a record, a new one of the car.
    CardAwardPopupController(const ICarWishlistService& wishlists, const CardData* car,
                             std::shared_ptr<CardRecord> card, const GUID& source);
    /// One prize of any kind: the card if there is one, else the amount.
    CardAwardPopupController(const ICarWishlistService& wishlists, PrizeType prizeType, const CardData* car,
                             std::shared_ptr<CardRecord> card, int amount);
    CardAwardPopupController(const ICarWishlistService& wishlists, const MatchPrizeRecord::PrizeEntryRecord& entry);
    /// The prizes of an event, a ladder or milestones, with one card for each card prize, in their order. Packs are
    /// passed over: they have an opening of their own.
    template <std::derived_from<EventPrizeData> Prize>
    CardAwardPopupController(const ICarWishlistService& wishlists, const std::vector<std::shared_ptr<Prize>>& prizes,
                             const CardRecordList& cards) {
        AddList(wishlists, {prizes.begin(), prizes.end()}, cards,
                std::same_as<Prize, EventPrizeData> ? Source::Prize : Source::None);
    }
    /// The prizes of an event, with the single cards that its claim has brought.
    CardAwardPopupController(const ICarWishlistService& wishlists,
                             const std::vector<std::shared_ptr<EventPrizeData>>& prizes, const EventRewardData& reward);
    CardAwardPopupController(const GUID& item, int count);

    void RefreshUI(UICardAwardPopup& popup) override;
    void FullScreenClick(UICardAwardPopup& popup) override;

private:
    /// What a card of a list says where it came from.
    enum class Source { None, Prize };
    struct Award {
        PrizeType prizeType = PrizeType::NULL_;
        int amount = 0;
        GUID guid{};  // the item, or the source of a card
        std::shared_ptr<CardRecord> card{};
        bool wasWishlisted = false;
    };

    void AddCard(const ICarWishlistService& wishlists, const CardData* car, std::shared_ptr<CardRecord> card,
                 const GUID& source);
    void AddList(const ICarWishlistService& wishlists, const std::vector<std::shared_ptr<EventPrizeData>>& prizes,
                 const CardRecordList& cards, Source source);

    std::vector<Award> m_awards;
    size_t m_prizeIndex = 0;
};

}  // namespace gridlane
