#include "features/card_care/tokens/ui_token_upgrade_button_panel.h"

#include "engine/program/clock.h"
#include "engine/program/input.h"
#include "features/card_care/price_text.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UITokenUpgradeButtonPanel)

void UITokenUpgradeButtonPanel::Show(StepOffer offer) {
    bool wasSelected = m_offer.payWithToken || m_offer.payWithCash;
    bool tookFuseToken = m_offer.TakesFuseToken();
    m_offer = std::move(offer);
    bool takesToken = m_offer.payWithToken != nullptr;
    bool takesCash = m_offer.payWithCash != nullptr;
    bool hasBeenSelected = !wasSelected && (takesToken || takesCash) && !Input::Touches().empty();
    if (hasBeenSelected || (m_offer.TakesFuseToken() && !tookFuseToken)) {
        m_lastTouch = Clock::UnscaledTime();
        m_buttons->SetInteractable(false);
    }
    m_partButton->SetActive(!takesToken && !takesCash);

    m_topButtonRoot->SetActive(takesToken);
    m_topActionText->SetText(m_offer.actionText);
    m_topToken->Setup(m_offer.tokenKind, m_offer.tier, 1);
    m_discountPriceText->SetText(
        takesToken && !takesCash ? Localisation::LocaliseFormat("TOKENS_SAVES", m_offer.price.ToString()) : "");

    m_bottomButtonRoot->SetActive(takesCash);
    m_bottomActionText->SetText(m_offer.actionText);
    m_bottomCurrencyCostText->SetText(PriceText(m_offer.price));
}

void UITokenUpgradeButtonPanel::UpdateCallback() {
    constexpr double kPause = 1;
    if (m_buttons->IsInteractable()) {
        return;
    }
    if (!Input::Touches().empty()) {
        m_lastTouch = Clock::UnscaledTime();
    }
    m_buttons->SetInteractable(Clock::UnscaledTime() > m_lastTouch + kPause);
}

// Both actions are copied before the call, because they may replace the offer while they run.

void UITokenUpgradeButtonPanel::OnTopButtonClicked() {
    std::function(m_offer.payWithToken)();
}

void UITokenUpgradeButtonPanel::OnBottomButtonClicked() {
    std::function(m_offer.payWithCash)();
}

}  // namespace gridlane
