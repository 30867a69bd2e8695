// The steps in which a player deletes their account: a code that they have to type, the request, what comes after it.
#pragma once

#include "contracts/analytics/i_analytics_service.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/accounts/new_player.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class UIAccountDeletionConfirmationPopup;
class UIInputCodePopup;

/// Inject its services before you call anything.
class AccountDeletionFlowPopupController : public Object,
                                           public IUIGenericPopupController<UIInputCodePopup>,
                                           public IUIGenericPopupController<UIAccountDeletionConfirmationPopup> {
    DESCRIBE(AccountDeletionFlowPopupController, Object, m_screenManager, m_analyticsService, m_localisationService,
             m_newPlayer)
public:
    AccountDeletionFlowPopupController();

    void OpenVerificationPopup();
    void RefreshUI(UIInputCodePopup& popup) override;
    void RefreshUI(UIAccountDeletionConfirmationPopup& popup) override;

private:
    static constexpr int kCodeLength = 4;

    void OnConfirmClicked(UIInputCodePopup& popup);
    void DeleteAccount();
    void OnFailed(int statusCode);
    void OnAccountDeleted();

    Use<IScreenManager> m_screenManager;
    Use<IAnalyticsService> m_analyticsService;
    Use<ILocalisationService> m_localisationService;
    Use<NewPlayer> m_newPlayer;
    std::string m_code;  // stays the same when the player starts over
};

}  // namespace gridlane
