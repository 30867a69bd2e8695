/*
 * Fills an offer's tile, keeps its countdown going and decides what a tap does. SetupUI sets
 * m_isTimed, on which the later updates and the claims label depend. Lock boxes differ throughout:
 * they count down to their opening instead of their expiry, and a tap may claim them directly.
 */
#include "features/store/offers/home/player_offer_controller.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/store/offers/offer_analytics.h"
#include "features/store/offers/popups/ui_offer_popups.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "features/store/purchase/store_item.h"
#include "foundation/events/event_router.h"
#include "foundation/text/letter_case.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"

namespace gridlane {

void PlayerOfferController::SetupUI(UIOffer& tile) {
    std::shared_ptr<CardPackData> pack = m_offerData->Pack();
    // Must come before HandleOnOfferClaimed below, which reads it. A box counts as timed even if
    // its offer is permanent.
    m_isTimed = IsBox() || !m_offerData->IsPermanentOffer();
    tile.SetOfferNameLabel(ToUpper(m_offerData->Name()));
    tile.SetOfferColour(Color(IsBox() ? UIOffer::kLockedBoxColour : UIOffer::kSpecialOfferColour));
    tile.SetOfferIcon(IsBox() ? UIOffer::Icon::Padlock : UIOffer::Icon::Clock);
    tile.SetOfferCountdownTitle(
        m_isTimed ? Localisation::Localise(IsBox() ? "OFFER_BUTTON_OPENS_IN_TITLE" : "OFFER_BUTTON_EXPIRES_IN_TITLE")
                  : "");
    tile.SetOfferOpenLabelActive(false);
    HandleOnOfferClaimed(tile);
    if (pack) {
        tile.SetupOfferImage(*pack, IsBox() ? "OfferGeneric2PackPanel" : "OfferGeneric1PackPanel");
    }
}

void PlayerOfferController::OnUpdate(UIOffer& tile) {
    // Permanent offers have nothing to update, and a box that is ready has already had its last
    // change.
    if (!m_isTimed || m_lockedBoxReadyToOpen) {
        return;
    }
    if (IsBox() && Game::Find<IPlayerOfferService>()->CanOfferBeClaimed(*m_offerData)) {
        // From here on OnUpdate returns early, so the tile is switched to the present only once.
        // The empty title also hides the countdown layout.
        m_lockedBoxReadyToOpen = true;
        tile.SetOfferCountdownTitle("");
        tile.SetOfferIcon(UIOffer::Icon::Present);
        tile.SetOfferOpenLabelActive(true);
    } else if (tile.HasShortOfferCountdownLabel()) {
        tile.SetOfferCountdownLabel(TimeUtils::BuildShortTimeString(OfferTexts::TimeLeft(*m_offerData)));
    } else if (m_countdown.Follow(*m_offerData)) {
        // The longer label is written only when Follow returns true, while the short one above is
        // rewritten on each call.
        tile.SetOfferCountdownLabel(m_countdown.Text());
    }
}

void PlayerOfferController::HandleOnOfferClaimed(UIOffer& tile) {
    tile.SetNumClaimsRemainingLabelText(m_isTimed && !IsBox() ? OfferTexts::ClaimsLeft(*m_offerData) : "");
}

void PlayerOfferController::HandleOnButtonClicked() {
    // Sent before the pack is checked, so a tap on an offer without a pack is still counted.
    Route(AnalyticsEventCode::Generic_Event,
          std::make_shared<OfferViewedAnalytic>(*m_offerData, OfferViewedAnalytic::kOfferViewLocation_HomeScreen));
    std::shared_ptr<CardPackData> pack = m_offerData->Pack();
    bool isStarter = m_offerData->IsTutorialOffer();
    if (!pack) {
        return;
    }
    // The order matters: a box is handled as a box even if it is a tutorial offer. A tutorial
    // offer never takes the updated store's path; it opens the sale if it is sold for real money,
    // and the offer popup if not. Other offers raise the store event when the updated store is on;
    // without it, a flexible pack opens the sale and the rest open the offer popup.
    if (IsBox()) {
        SelectBox();
    } else if (!isStarter && FeatureSetManager::UpdatedStore()) {
        auto item = std::make_shared<StoreSingleItem>(pack, m_offerData, "HomeScreen");
        item->CanTryRebuy = true;
        Route(GameEventCode::Store_RequestOfferOrUpsellPopup, item);
    } else if (isStarter ? m_offerData->IsIAPOffer() : pack->IsFlexiblePack()) {
        CardPackPopupPurchaseControllerFactory::OpenSale(pack, m_offerData, isStarter ? "Store" : "");
    } else {
        UIOfferPopupBase::Open(m_offerData);
    }
}

void PlayerOfferController::SelectBox() const {
    // Asks the service again instead of relying on m_lockedBoxReadyToOpen, which changes only in
    // OnUpdate. A box that can be claimed is bought at once as Free, without a popup; one that is
    // still locked shows its offer.
    if (Game::Find<IPlayerOfferService>()->CanOfferBeClaimed(*m_offerData)) {
        Route(GameEventCode::Store_StoreItemPurchaseAttempt,
              std::make_shared<PurchaseRequestPackage>(
                  std::make_shared<StoreSingleItem>(m_offerData->Pack(), m_offerData, ""), CurrencyType::Free, false,
                  "HomeScreen"));
    } else {
        UIOfferPopupBase::Open(m_offerData);
    }
}

}  // namespace gridlane
