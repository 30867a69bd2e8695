/*
 * Reports the prizes of a win to analytics, shows them in popups and puts the won cards into the
 * deck. The constructor splits the win into single prizes and at most one pack. Present then
 * chains its steps through callbacks: the popup for the single prizes, their cards into the deck,
 * and PresentPack, which does the same for the pack and ends with finish. A step with nothing to
 * show calls the next one directly, so the chain doesn't stop there.
 */
#include "features/ladders/ladder_prize_presenter.h"

#include "cards/packs/card_pack_list.h"
#include "contracts/analytics/analytics_event_data.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/game/game.h"
#include "contracts/game/same_player.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/ui/popup_until_gone.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "features/card_care/awards/card_award_popup_controller.h"
#include "features/ladders/ladder_analytics.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "features/store/purchase/pack_purchase.h"
#include "match/prizes/event_prize_data_sort_helper.h"
#include "player/inventory/inventory_analytics.h"

namespace gridlane {

DESCRIBED(LadderPrizePresenter)

LadderPrizePresenter::LadderPrizePresenter(std::shared_ptr<LadderGL> ladder, LadderManager::PendingPrizes won)
    : m_ladder(std::move(ladder)),
      m_singlePrizes(EventPrizeDataSortHelper::StripCardPacksFromPrizes(won.prizes)),
      m_packPrize(EventPrizeDataSortHelper::TryFindPackPrize(won.prizes)) {
    // Without a pack, all won cards belong to the single prizes. With one, the single cards must
    // be picked before the move, which takes the list out of won.cards.
    if (m_packPrize) {
        m_singleCards = EventPrizeDataSortHelper::GetSingularPrizeRecordsFromList(m_singlePrizes, won.cards);
        m_pack = Game::CardPackList()->GetCardPackByGuid(m_packPrize->Guid());
        m_packCards = std::move(won.cards);
    } else {
        m_singleCards = std::move(won.cards);
    }
}

void LadderPrizePresenter::Present(std::function<void()> finish) {
    SendPrizeAnalytics();
    SendPackAnalytics();
    // Captures a copy of the presenter, so that its cards and pointers are still there when the
    // popup closes, even if the original is gone.
    auto goOn = ForThisPlayer([self = *this, finish] {
        PackPurchase::AddToDeck(self.m_singleCards);
        self.PresentPack(finish);
    });
    if (m_singlePrizes.empty()) {
        goOn();
    } else if (m_singlePrizes.size() == 1 && m_singleCards.size() == 1) {  // the card may also come from a group
        auto award = std::make_shared<CardAwardPopupController>(*m_wishlistService, m_singlePrizes[0]->Type(), nullptr,
                                                                m_singleCards[0], -1);
        OpenPopupUntilGone(TemplateNameOf<UICardAwardPopup>(), award, goOn);
    } else {
        auto award = std::make_shared<CardAwardPopupController>(*m_wishlistService, m_singlePrizes, m_singleCards);
        OpenPopupUntilGone(TemplateNameOf<UICardAwardPopup>(), award, goOn);
    }
}

void LadderPrizePresenter::PresentPack(const std::function<void()>& finish) const {
    auto ended = ForThisPlayer([cards = m_packCards, finish] {
        PackPurchase::AddToDeck(cards);
        finish();
    });
    // Without a known pack or without cards there is no popup, but ended() still adds whatever
    // cards came and calls finish.
    if (!m_pack || m_packCards.empty()) {
        ended();
        return;
    }
    // Construct fills in the name of the popup, so it has to run before OpenPopupUntilGone reads
    // it.
    std::string popup;
    auto opening = CardPackPopupPurchaseControllerFactory::Construct(m_pack, nullptr, kLadderPrizeSource, {}, popup,
                                                                     m_packCards, Origin());
    OpenPopupUntilGone(popup, opening, ended);
}

// Cards are matched to prizes by order alone, and the iterator moves on only for a single-card
// prize. With the prizes card, items, card and two records, the third prize gets the second
// record. Once the records run out, a card prize is reported without a name.
void LadderPrizePresenter::SendPrizeAnalytics() const {
    auto card = m_singleCards.begin();
    for (const std::shared_ptr<LadderPrize>& prize : m_singlePrizes) {
        if (prize->IsSingleCardType() && card != m_singleCards.end()) {
            const CardData& car = (*card++)->CardData();
            LadderAnalyticHelper::SendLadderClaimPrizeAnalytic(*m_ladder, *prize, car.Name());
            Route(AnalyticsEventCode::Card_Get,
                  CardGetData{nullptr, m_ladder->GetCategoryAndLadderAnalyticNameString(), &car, "LadderPrizeCard"});
        } else if (prize->Type() == PrizeType::InventoryItems) {
            Route(AnalyticsEventCode::Generic_Event,
                  std::make_shared<InventoryGainAnalytic>(*m_inventoryService,
                                                          ItemHandle{prize->Guid(), prize->IntValue()},
                                                          kLadderPrizeSource, "", Origin()));
        } else {
            LadderAnalyticHelper::SendLadderClaimPrizeAnalytic(*m_ladder, *prize);
        }
    }
}

void LadderPrizePresenter::SendPackAnalytics() const {
    // m_pack is set only if there is an m_packPrize, so this check covers both. A pack that the
    // game doesn't know isn't reported.
    if (m_pack) {
        LadderAnalyticHelper::SendLadderClaimPrizeAnalytic(*m_ladder, *m_packPrize, m_pack->AnalyticsName());
        InventoryUtils::TrySendInventoryGainAnalytics(m_pack.get(), {}, kLadderPrizeSource, *m_inventoryService,
                                                      Origin());
        Route(UIEventCode::CardPack_Get, CardPackGetData{m_pack, CurrencyType::Free, kLadderPrizeSource});
    }
}

}  // namespace gridlane
