// Turns anything that the player has won into the list of prizes that the award popup presents.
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
/// It notes at once whether a car was on a wish list, because winning the car removes it from there.
class CardAwardPopupController : public Object, public ICardAwardPopupController {
public:
    /// Presents one card. Without a record it makes a new one for the car.
    CardAwardPopupController(const ICarWishlistService& wishlists, const CardData* car,
                             std::shared_ptr<CardRecord> card, const GUID& source);
    /// Presents one prize of any kind: the card if there is one, or else the amount.
    CardAwardPopupController(const ICarWishlistService& wishlists, PrizeType prizeType, const CardData* car,
                             std::shared_ptr<CardRecord> card, int amount);
    CardAwardPopupController(const ICarWishlistService& wishlists, const MatchPrizeRecord::PrizeEntryRecord& entry);
    /// Presents the prizes of an event, a ladder or milestones. `cards` holds one card for each card prize, in the same
    /// order. Packs are skipped, because they are opened elsewhere.
    template <std::derived_from<EventPrizeData> Prize>
    CardAwardPopupController(const ICarWishlistService& wishlists, const std::vector<std::shared_ptr<Prize>>& prizes,
                             const CardRecordList& cards) {
        AddList(wishlists, {prizes.begin(), prizes.end()}, cards,
                std::same_as<Prize, EventPrizeData> ? Source::Prize : Source::None);
    }
    /// Presents the prizes of an event, with the single cards that the player got for claiming them.
    CardAwardPopupController(const ICarWishlistService& wishlists,
                             const std::vector<std::shared_ptr<EventPrizeData>>& prizes, const EventRewardData& reward);
    CardAwardPopupController(const GUID& item, int count);

    void RefreshUI(UICardAwardPopup& popup) override;
    void FullScreenClick(UICardAwardPopup& popup) override;

private:
    /// What a card of a list is marked with as its source.
    enum class Source { None, Prize };
    struct Award {
        PrizeType prizeType = PrizeType::NULL_;
        int amount = 0;
        GUID guid{};  // the item; for a card its source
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
