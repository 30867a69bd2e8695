/*
 * Turns a StepOffer into buttons: the top one pays with a token, the bottom one with cash, and the
 * part's own button stands in when the offer has neither action. Show compares the new offer with
 * the last one and may disable the button that has just changed its meaning. UpdateCallback later
 * enables both again, with the help of m_lastTouch, which Show and new touches set.
 */
#include "features/card_care/tokens/ui_token_upgrade_button_panel.h"

#include "engine/program/clock.h"
#include "engine/program/input.h"
#include "engine/ui/canvas.h"
#include "features/card_care/price_text.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UITokenUpgradeButtonPanel)

void UITokenUpgradeButtonPanel::Show(StepOffer offer) {
    const StepOffer last = std::exchange(m_offer, std::move(offer));
    bool takesToken = m_offer.payWithToken != nullptr;
    bool takesCash = m_offer.payWithCash != nullptr;
    bool hasJustAppeared = !last.payWithToken && !last.payWithCash;
    // A token button that is new or changes its kind starts the wait again. From Upgrade to Fuse
    // it is disabled, but if the last offer had no action at all, even Fuse can be pressed at
    // once.
    if (takesToken && (!last.payWithToken || last.tokenKind != m_offer.tokenKind)) {
        m_lastTouch = Clock::UnscaledTime();
        m_topButton->SetInteractable(hasJustAppeared || m_offer.tokenKind != CardTokenKind::Fuse);
    } else if (takesCash && !takesToken && last.payWithToken) {
        m_lastTouch = Clock::UnscaledTime();
        m_bottomButton->SetInteractable(false);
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
    constexpr double kPause = 3;  // seconds
    if (m_topButton->IsInteractableSelf() && m_bottomButton->IsInteractableSelf()) {
        return;
    }
    if (!Input::Touches().empty()) {
        m_lastTouch = Clock::UnscaledTime();
    }
    // While the pointer stays on the panel, a touch at 10.0 keeps the button waiting until after
    // 13.0, and another at 12.0 moves that to 15.0.
    if (Clock::UnscaledTime() > m_lastTouch + kPause || !IsBeneathPointer()) {
        m_topButton->SetInteractable(true);
        m_bottomButton->SetInteractable(true);
    }
}

bool UITokenUpgradeButtonPanel::IsBeneathPointer() const {
    Canvas::LayOutNow();  // the panel may only just have appeared
    const RectTransform& area = *Owner().GetRect();
    return area.GetRect().Contains(Canvas::ScreenToLocal(Input::PointerPosition(), area));
}

// Both actions are copied before the call, because they may replace the offer while they run.

void UITokenUpgradeButtonPanel::OnTopButtonClicked() {
    std::function(m_offer.payWithToken)();
}

void UITokenUpgradeButtonPanel::OnBottomButtonClicked() {
    std::function(m_offer.payWithCash)();
}

}  // namespace gridlane
