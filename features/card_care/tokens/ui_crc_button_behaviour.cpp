/*
 * Shows a button and a dot according to what the token service reports. Both are set when their
 * element transitions in, and again whenever the bottom bar appears or a screen comes or goes. A
 * missing service or a disabled feature hides them.
 */
#include "features/card_care/tokens/ui_crc_button_behaviour.h"

#include "contracts/player/i_fuse_and_upgrade_tokens_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/home/popups/ui_dot_notifications_element.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

DESCRIBED(UICRCButtonBehaviour)
DESCRIBED(CRCRedDotBehaviour)

void UICRCButtonBehaviour::OnWillTransitionIn() {
    m_isPressing = false;  // a change of screens closes the summary without a callback
    Listen({UIEventCode::BottomBar_Show, UIEventCode::Screen_WillTransitionIn, UIEventCode::Screen_WillTransitionOut},
           &UICRCButtonBehaviour::SetButtonState);
    SetButtonState();
}

void UICRCButtonBehaviour::SetButtonState() {
    m_buttonObject->SetActive(FeatureSetManager::FuseAndUpgradeTokens() && m_tokensService &&
                              m_tokensService->HasTokens());
}

void UICRCButtonBehaviour::OnClick() {
    // Reads and sets the flag in one step: the first tap finds false and goes on, a second finds
    // true and is ignored.
    if (!std::exchange(m_isPressing, true)) {
        std::function<void()> done = WhileAlive(this, &UICRCButtonBehaviour::PostPressCallback);
        // Needs no test of the service, since the button is active only if there is one. Whichever
        // of the two callbacks is called, the button works again.
        m_tokensService->RequestCRCSummaryFlow(done, done);
    }
}

void CRCRedDotBehaviour::OnWillTransitionIn() {
    Listen({UIEventCode::BottomBar_Show, UIEventCode::Screen_WillTransitionIn, UIEventCode::Screen_WillTransitionOut},
           &CRCRedDotBehaviour::SetRedDotState);
    SetRedDotState();
}

void CRCRedDotBehaviour::SetRedDotState() {
    m_notificationDot->SetActiveStatus(FeatureSetManager::FuseAndUpgradeTokens() && m_tokensService &&
                                       m_tokensService->RequiresCRCRedDot());
    m_notificationDot->SetValue("!");
}

}  // namespace gridlane
