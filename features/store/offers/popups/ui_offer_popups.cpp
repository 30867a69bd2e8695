/*
 * Runs the popups that present one offer, from choosing the popup to closing it. OnRefreshContent
 * stores the offer and its pack, fills the common labels and then hands over to the subclass
 * through ShowOffer. From then on UpdateCallback either refreshes the countdown or closes the
 * popup. Events and purchase callbacks don't close it themselves: they set a flag that
 * UpdateCallback acts on once the popup has come in.
 */
#include "features/store/offers/popups/ui_offer_popups.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/store/offers/player_offers.h"
#include "features/store/products_utils.h"
#include "features/store/purchase/store_item.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIOfferPopupBase)
DESCRIBED(UILockedBoxPopup)
DESCRIBED(UISpecialOfferPopup)

static std::string WhyThereIsNoPack(const OfferData* offer) {
    // The offer has to be tested first, since the later steps read its GUID.
    if (!offer) {
        return "UIOfferPopupBase:OnRefreshContent - expected to receive a PlayeOffers.OfferData!";
    }
    if (!offer->CardPackGuid.IsValid()) {
        return "UIOfferPopupBase:OnRefreshContent - the offer card pack GUID is invalid!";
    }
    return "UIOfferPopupBase:OnRefreshContent - did not find offer card pack data for GUID " +
           offer->CardPackGuid.ToString();
}

void UIOfferPopupBase::Open(const std::shared_ptr<OfferData>& offer) {
    // Both names are worked out, but the offer's type picks one: a tutorial offer that is not a
    // LockBox opens TutorialSpecialOfferPopup.
    const char* box = offer->IsTutorialLockBox() ? kTutorialLockedBoxPopupName : kGenericLockedBoxPopupName;
    const char* special = offer->IsTutorialOffer() ? kTutorialSpecialOfferPopupName : kGenericSpecialOfferPopupName;
    Game::Find<IScreenManager>()->OpenPopup(offer->OfferType == OfferData::Type::LockBox ? box : special, offer);
}

void UIOfferPopupBase::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_offerData = parameter.Share<OfferData>();
    m_cardPackData = m_offerData ? m_offerData->Pack() : nullptr;
    // This one test covers a missing offer as well as a missing pack. Returning here means that
    // ShowOffer runs only when both are set, and subclasses rely on that.
    if (!m_cardPackData) {
        DebugUtils::LogError(this, WhyThereIsNoPack(m_offerData.get()));
        CloseOnce();
        return;
    }
    m_cardPack->Setup(m_cardPackData);
    m_nameLabel->SetText(m_offerData->Name());
    UIUtils::SetText(m_descriptionLabel, m_cardPackData->Description());
    // Set before ShowOffer, so that a subclass can put its own text into this label.
    UIUtils::SetText(m_numClaimsRemainingLabel,
                     m_offerData->IsPermanentOffer() ? "" : OfferTexts::ClaimsLeft(*m_offerData));
    if (m_guarantees) {
        m_guarantees->Owner().Parent()->SetActive(m_guarantees->ShowGuarantees(*m_cardPackData));
    }
    if (m_rewards) {
        m_rewards->Owner().Parent()->SetActive(m_rewards->ShowRewards(*m_cardPackData, m_offerData.get()));
    }
    ShowOffer();
    // Called here as well, so that the label is handled at once and not only at the next
    // UpdateCallback.
    UpdateCountdownLabel();
}

void UIOfferPopupBase::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    Listen({GameEventCode::Products_StorePurchaseDeferred}, &UIOfferPopupBase::OnDeferred);
}

void UIOfferPopupBase::OnDeferred(std::string product) {
    // The event carries just a product, which may belong to another offer, so it is compared with
    // this one first.
    if (ProductsUtils::IsObjectThisOfferIAPString(m_offerData.get(), product)) {
        CloseOnce();
    }
}

void UIOfferPopupBase::UpdateCallback() {
    PopupBase::UpdateCallback();
    // The pack is tested before ShouldClosePopup, which reads the offer without a null check. The
    // flag is never reset, so a request made during the transition is met by a later update.
    if (m_isToClose || (m_cardPackData && ShouldClosePopup())) {
        if (HasTransitionedIn()) {
            ClosePopup();
        }
    } else if (m_cardPackData) {
        UpdateCountdownLabel();
    }
}

bool UIOfferPopupBase::ShouldClosePopup() const {
    return Game::Find<PlayerOffers>()->HasOfferExpired(*m_offerData);
}

void UIOfferPopupBase::UpdateCountdownLabel() {
    // The label is rewritten only when Follow returns true; otherwise it keeps its last text.
    if (OfferTexts::IsCountedDown(m_offerData.get()) && m_countdown.Follow(*m_offerData)) {
        m_countdownLabel->SetText(Localisation::LocaliseFormat(m_countdownLabelFormatKey, m_countdown.Text()));
    }
}

void UIOfferPopupBase::Buy(CurrencyType currency, const std::string& source,
                           std::function<void(const std::string&)> failed) {
    // The item gets an empty source, while the caller's source goes into the request. IsIAPOffer
    // tells the receiver whether this is a real-money purchase, whatever currency is passed.
    Route(GameEventCode::Store_StoreItemPurchaseAttempt,
          std::make_shared<PurchaseRequestPackage>(std::make_shared<StoreSingleItem>(m_cardPackData, m_offerData, ""),
                                                   currency, m_offerData->IsIAPOffer(), source,
                                                   WhileAlive(this, &UIOfferPopupBase::CloseOnce), std::move(failed)));
}

// ---- A box

void UILockedBoxPopup::ShowOffer() {
    Route(AnalyticsEventCode::Offer_Viewed, m_offerData);
}

// Replaces the base's expiry test: a box with one claim left stays open even after its expiry, and
// at zero it closes.
bool UILockedBoxPopup::ShouldClosePopup() const {
    return m_offerData->ClaimsLeft(*m_playerOffers) <= 0;
}

void UILockedBoxPopup::UpdateCountdownLabel() {
    // Once true, this stays true and CanOfferBeClaimed is no longer asked, so the open button
    // can't turn back into the wait button.
    m_isReadyToOpen = m_isReadyToOpen || m_playerOffers->CanOfferBeClaimed(*m_offerData);
    m_waitButton->SetActive(!m_isReadyToOpen);
    m_openButton->SetActive(m_isReadyToOpen);
    if (m_isReadyToOpen) {
        m_countdownLabel->SetText(Localisation::Localise("LOCKED_BOX_POPUP_AVAILABLE_NOW"));
    } else {
        UIOfferPopupBase::UpdateCountdownLabel();
    }
}

void UILockedBoxPopup::OnOKButtonClicked() {
    // Before the box is ready, a click just closes the popup and no purchase is requested.
    if (m_isReadyToOpen) {
        Buy(CurrencyType::Free, "HomeScreen");
    } else {
        ClosePopup();
    }
}

// ---- A special offer

void UISpecialOfferPopup::ShowOffer() {
    Route(AnalyticsEventCode::Offer_Viewed, m_offerData);
    m_purchaseButtons->Sell(std::make_shared<StoreSingleItem>(m_cardPackData, m_offerData, ""),
                            {.source = "HomeScreen", .paid = WhileAlive(this, &UISpecialOfferPopup::CloseOnce)});
}

}  // namespace gridlane
