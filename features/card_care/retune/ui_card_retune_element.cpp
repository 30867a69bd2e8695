/*
 * Shows one part of the working copy and passes the two buttons on to the controller. The events
 * only trigger a refresh; the levels and permitted moves come from the controller, which answers
 * by calling Show.
 */
#include "features/card_care/retune/ui_card_retune_element.h"

#include "cards/card_record.h"
#include "contracts/ui/ui_event_code.h"

namespace gridlane {

DESCRIBED(UICardRetuneElement)

void UICardRetuneElement::OnRefreshContent(const Param& parameter) {
    m_controller = parameter.Share<IUICardRetuneElementController>();
    Refresh();
}

void UICardRetuneElement::OnWillTransitionIn() {
    UIPartRow::OnWillTransitionIn();
    using enum UIEventCode;
    // A move in one row can free or use up a point for the others, so each row listens to all
    // moves.
    Listen({Retuning_SpendUpgradePoint, Retuning_RefundUpgradePoint, Retuning_Reset}, &UICardRetuneElement::Refresh);
}

void UICardRetuneElement::Refresh() {
    if (m_controller) {
        m_controller->RefreshUI(*this);
    }
}

void UICardRetuneElement::Show(const CardRecord& workingCard, Moves moves) {
    ShowPart(workingCard);
    m_refundPointButton->SetInteractable(moves.canRefund);
    m_spendPointButton->SetInteractable(moves.canSpend);
}

}  // namespace gridlane
