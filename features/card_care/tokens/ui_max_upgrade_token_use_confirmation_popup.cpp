/*
 * Shows the question with its token counts, and holds the caller's callback until the player
 * confirms.
 */
#include "features/card_care/tokens/ui_max_upgrade_token_use_confirmation_popup.h"

#include "features/card_care/tokens/ui_token_count.h"

namespace gridlane {

DESCRIBED(UIMaxUpgradeTokenUseConfirmationPopup)

void UIMaxUpgradeTokenUseConfirmationPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    // With any other parameter, the texts and the callback stay as they were.
    if (const auto* question = parameter.As<MaxUpgradeQuestion>()) {
        m_mainMessageText->SetText(question->text);
        m_upgradeTokens->Setup(CardTokenKind::Upgrade, question->tier, question->tokens.upgradeTokens);
        m_fuseTokens->Setup(CardTokenKind::Fuse, question->tier, question->tokens.fuseTokens);
        m_confirmButtonCallback = question->onConfirmed;
    }
}

void UIMaxUpgradeTokenUseConfirmationPopup::OnConfirmButtonClicked() {
    // The callback is taken out before it is called, so a second tap during closing can't confirm
    // twice. The popup closes even if there was none.
    if (auto confirmed = std::exchange(m_confirmButtonCallback, nullptr)) {
        confirmed();
    }
    ClosePopup();
}

}  // namespace gridlane
