// The button with which a player deletes their account.
#pragma once

#include "contracts/analytics/i_analytics_service.h"
#include "engine/ui/control.h"
#include "features/accounts/account_deletion_flow_popup_controller.h"
#include "foundation/dependency_injector.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// Asks the player to confirm a warning before the deletion begins.
class UIAccountDeleteButtonBehaviour : public UIElement {
    DESCRIBE(UIAccountDeleteButtonBehaviour, UIElement, m_accountDeleteButton, m_screenManager, m_localisationService,
             m_analyticsService, m_dependencyInjector)
protected:
    void AwakeCallback() override;

private:
    void OnClicked();
    void OnWarningAnswered(bool doesDelete);

    Ref<Button> m_accountDeleteButton;
    Use<IScreenManager> m_screenManager;
    Use<ILocalisationService> m_localisationService;
    Use<IAnalyticsService> m_analyticsService;
    Use<IDependencyInjector> m_dependencyInjector;
    std::shared_ptr<AccountDeletionFlowPopupController> m_deletionFlowPopupController;  // null before the first yes
};

}  // namespace gridlane
