/*
 * Gathers awards from cards, amounts, items or whole prize lists, then leads the popup through
 * them one by one. The constructors only fill the list; whatever comes as a card passes through
 * AddCard, which also asks the wish lists. The popup is drawn from the award at the current index,
 * and each tap on the full screen moves the index on or closes the popup after the last award.
 * With an empty list nothing is drawn and the first tap closes it.
 */
#include "features/card_care/awards/card_award_popup_controller.h"

#include "cards/card_data.h"
#include "cards/card_record.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "foundation/log/debug_utils.h"
#include "match/prizes/event_reward_data.h"

namespace gridlane {

CardAwardPopupController::CardAwardPopupController(const ICarWishlistService& wishlists, const CardData* car,
                                                   std::shared_ptr<CardRecord> card, const GUID& source) {
    AddCard(wishlists, car, std::move(card), source);
}

CardAwardPopupController::CardAwardPopupController(const ICarWishlistService& wishlists, PrizeType prizeType,
                                                   const CardData* car, std::shared_ptr<CardRecord> card, int amount) {
    // A card takes precedence: the prize type and the amount are then ignored.
    if (car || card) {
        AddCard(wishlists, car, std::move(card), GUID::Invalid);
    } else if (prizeType != PrizeType::Card && prizeType != PrizeType::GroupCard && prizeType != PrizeType::NULL_) {
        // Card types don't get here, since without a card there would be only an amount to
        // present. An amount of 0 is still added.
        m_awards.push_back({.prizeType = prizeType, .amount = amount});
    }
}

// Passes no car, so an entry of a card type without a record adds no award.
CardAwardPopupController::CardAwardPopupController(const ICarWishlistService& wishlists,
                                                   const MatchPrizeRecord::PrizeEntryRecord& entry)
    : CardAwardPopupController(wishlists, entry.m_prizeType, nullptr, entry.m_prizeCardRecord, entry.m_prizeValue) {}

// Goes through the template with EventPrizeData itself, so each card is marked with the guid of
// its prize.
CardAwardPopupController::CardAwardPopupController(const ICarWishlistService& wishlists,
                                                   const std::vector<std::shared_ptr<EventPrizeData>>& prizes,
                                                   const EventRewardData& reward)
    : CardAwardPopupController(wishlists, prizes, reward.m_individualCards) {}

CardAwardPopupController::CardAwardPopupController(const GUID& item, int count) {
    // An invalid item or a count of 0 or less leaves the list empty.
    if (item.IsValid() && count > 0) {
        m_awards.push_back({.prizeType = PrizeType::InventoryItems, .amount = count, .guid = item});
    }
}

void CardAwardPopupController::AddCard(const ICarWishlistService& wishlists, const CardData* car,
                                       std::shared_ptr<CardRecord> card, const GUID& source) {
    // An existing record is kept even if a car is given too; the car only serves to make a missing
    // one.
    if (!card && car) {
        card = std::make_shared<CardRecord>(*car);
    }
    if (card) {
        m_awards.push_back({.prizeType = PrizeType::Card,
                            .guid = source,
                            .card = card,
                            .wasWishlisted = wishlists.IsCarInAWishlist(card->CardData().Guid())});
    }
}

void CardAwardPopupController::AddList(const ICarWishlistService& wishlists,
                                       const std::vector<std::shared_ptr<EventPrizeData>>& prizes,
                                       const CardRecordList& cards, Source source) {
    // Moves on only at single card prizes. For a card, an amount and another card, the first
    // record goes to the first prize and the second record to the third.
    auto nextCard = cards.begin();
    for (const std::shared_ptr<EventPrizeData>& prize : prizes) {
        // A pack takes no record from the list, so the cards after it still match their prizes.
        if (prize->IsCardPackType()) {
            continue;
        }
        if (!prize->IsSingleCardType()) {
            m_awards.push_back({.prizeType = prize->Type(), .amount = prize->IntValue(), .guid = prize->Guid()});
        } else if (nextCard != cards.end()) {
            // A null record uses up its place but adds no award, because AddCard gets no car to
            // make one from.
            AddCard(wishlists, nullptr, *nextCard++, source == Source::Prize ? prize->Guid() : GUID::Invalid);
        } else {
            // With too few cards only this prize is dropped; the loop goes on, so later amounts
            // are still presented. Surplus cards are ignored.
            DebugUtils::LogError(this,
                                 "Couldn't find card record data to match event prize data. This requires a "
                                 "List<CardRecord> or EventRewardData to be setup.",
                                 "SetupNextEventAward");
        }
    }
}

void CardAwardPopupController::RefreshUI(UICardAwardPopup& popup) {
    // Covers an empty list and a refresh after the last award, when the index equals the size.
    if (m_prizeIndex >= m_awards.size()) {
        return;
    }
    const Award& award = m_awards[m_prizeIndex];
    if (award.card) {
        popup.SetupCardAward(award.card, award.guid, award.wasWishlisted);
    } else if (award.prizeType == PrizeType::InventoryItems) {
        popup.ShowRewardCardInventoryItem(award.guid, award.amount);
    } else {
        popup.SetupValueAward(award.prizeType, award.amount);
    }
}

void CardAwardPopupController::FullScreenClick(UICardAwardPopup& popup) {
    // Runs while the index still points at the award on display.
    popup.ProcessCardAwards();
    // With two awards, the first tap moves the index to 1 and draws the second award; the next
    // moves it to 2 and closes the popup.
    if (++m_prizeIndex < m_awards.size()) {
        RefreshUI(popup);
    } else {
        popup.ClosePopup();
    }
}

}  // namespace gridlane
