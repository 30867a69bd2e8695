/*
 * Lets event handlers treat a view and a bare card alike: CarOf tries the card first and then the
 * view, CardOf the view first, and both give null when neither fits.
 */
#include "cards/i_card_view.h"

#include "cards/card_record.h"

namespace gridlane {

const CardData* ICardView::CarOf(const Param& viewOrCard) {
    if (const auto* card = viewOrCard.As<CardRecord>()) {
        return &card->CardData();
    }
    const auto* view = viewOrCard.As<ICardView>();
    return view ? view->ShownCar() : nullptr;
}

std::shared_ptr<CardRecord> ICardView::CardOf(const Param& viewOrCard) {
    const auto* view = viewOrCard.As<ICardView>();
    return view ? view->ShownCard() : viewOrCard.Share<CardRecord>();
}

}  // namespace gridlane
