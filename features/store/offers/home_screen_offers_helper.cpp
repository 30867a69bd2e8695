/*
 * Keeps the list of offers whose popup the player has already seen, so that an offer doesn't come
 * up again. Callers must ask IsDue first, since ShowOffer itself checks nothing. Changes are made
 * to the list held in memory, which is then written to the prefs as a whole.
 */
#include "features/store/offers/home_screen_offers_helper.h"

#include <algorithm>
#include <utility>

#include "contracts/analytics/i_analytics_service.h"
#include "contracts/game/game.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/store/offers/offer_analytics.h"
#include "features/store/offers/popups/ui_home_screen_offer_popup.h"
#include "player/prefs_of_player.h"

namespace gridlane {

bool HomeScreenOffersHelper::IsDue(const OfferData& offer) {
    return offer.ShowOnHomeScreen && offer.OfferType != OfferData::Type::LockBox && offer.Pack() &&
           std::ranges::count(Seen(), offer.Guid) == 0;
}

void HomeScreenOffersHelper::ShowOffer(IScreenManager& screenManager, const std::shared_ptr<OfferData>& offer) {
    screenManager.Open<UIHomeScreenOfferPopup>(offer);
    Seen().push_back(offer->Guid);
    WriteSeenHomeScreenOffersToPrefs();
    OfferViewedAnalytic viewed(*offer, OfferViewedAnalytic::kOfferViewLocation_HomeScreenOfferPopup,
                               offer->StoreLocation.TabID);
    Game::Find<IAnalyticsService>()->SendAnalytic(viewed);
}

void HomeScreenOffersHelper::Sanitise(const OfferList& offers) {
    auto isGone = [&](const GUID& offer) { return !FirstOffer(offers, offer, &OfferData::Guid); };
    // The flag is set before anything is compared, so later calls don't even load the list. The
    // first call must already have the server's offers: an empty list would forget every seen
    // offer.
    if (!std::exchange(m_hasSanitisedThisSession, true) && std::erase_if(Seen(), isGone) > 0) {
        WriteSeenHomeScreenOffersToPrefs();
    }
}

void HomeScreenOffersHelper::RemoveSeenHomeScreenOfferFromPrefs(const GUID& offer) {
    if (std::erase(Seen(), offer) > 0) {
        WriteSeenHomeScreenOffersToPrefs();
    }
}

std::vector<GUID>& HomeScreenOffersHelper::Seen() {
    // The optional tells a list that isn't loaded yet from one that is loaded but empty, which
    // isn't read again.
    if (!m_seenHomeScreenOfferGUIDs) {
        m_seenHomeScreenOfferGUIDs = PrefsOfPlayer::GetGuids(kSeenHomeScreenOfferGuidsKey);
    }
    return *m_seenHomeScreenOfferGUIDs;
}

void HomeScreenOffersHelper::WriteSeenHomeScreenOffersToPrefs() {
    PrefsOfPlayer::SetGuids(kSeenHomeScreenOfferGuidsKey, Seen());
}

}  // namespace gridlane
