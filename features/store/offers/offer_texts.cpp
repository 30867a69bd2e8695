/*
 * Turns an offer's remaining claims and remaining time into display text. Both come from the offer
 * itself, worked out with the player offer service, and the time is measured against the server's
 * clock. The countdown keeps the time behind its current text, so a caller can poll it and redraw
 * only when it returns true.
 */
#include "features/store/offers/offer_texts.h"

#include "contracts/game/game.h"
#include "contracts/store/i_player_offer_service.h"
#include "engine/core/format.h"
#include "features/store/offers/offer_data.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"

namespace gridlane {

std::string OfferTexts::Stock(const OfferData* offer) {
    if (!offer || offer->IsPermanentOffer()) {
        return "";
    }
    int left = offer->ClaimsLeft(*Game::Find<IPlayerOfferService>());
    std::string inStock = Localisation::Localise("STORE_IN_STOCK");
    // 98 gives "x98", while 99 and 150 both give "99+".
    return left < kLargestStockShown ? Format("x{0} {1}", left, inStock)
                                     : Format("{0}+ {1}", kLargestStockShown, inStock);
}

std::string OfferTexts::ClaimsLeft(const OfferData& offer) {
    return Localisation::LocaliseFormat("OFFERS_REMAINING",
                                        Format("{0}x", offer.ClaimsLeft(*Game::Find<IPlayerOfferService>())));
}

TimeSpan OfferTexts::TimeLeft(const OfferData& offer) {
    return offer.GetOfferExpiryOrWhenAvailableDateTime(*Game::Find<IPlayerOfferService>()) - Game::ServerTime();
}

bool OfferTexts::IsCountedDown(const OfferData* offer) {
    return offer && TimeLeft(*offer).Days() < TimeUtils::DAYS_IN_A_YEAR && TimeLeft(*offer) > TimeSpan();
}

bool OfferCountdown::Follow(const OfferData& offer) {
    TimeSpan left = OfferTexts::TimeLeft(offer);
    std::string text;
    if (!TimeUtils::RefreshDynamicLocalisedTimeText(text, left, m_shown)) {
        return false;
    }
    // Moves only together with the text, so it is always the time that the current text was made
    // from.
    m_shown = left;
    m_text = std::move(text);
    return true;
}

}  // namespace gridlane
