// Tells players that their account is deleted, and what they can do next.
#pragma once

#include "engine/ui/control.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

/// Its parameter is a controller.
class UIAccountDeletionConfirmationPopup : public PopupBase {
    DESCRIBE(UIAccountDeletionConfirmationPopup, PopupBase, m_requestDataDeletionButton, m_rebootGameButton,
             m_dataDeletionPage)
public:
    static constexpr const char* kTemplateName = "AccountDeletedPopup";

    void SetOnRebootGameClickedCallback(std::function<void()> clicked) {
        m_onRebootGameButtonClicked = std::move(clicked);
    }

    /// The player can't go back, because the account is gone.
    bool MayBeLeft() const override { return false; }
    void OnRefreshContent(const Param& parameter) override;

protected:
    void AwakeCallback() override;

private:
    void OnRequestDataDeletionButtonClicked();
    void OnRebootGameButtonClicked();

    Ref<Button> m_requestDataDeletionButton;
    Ref<Button> m_rebootGameButton;
    std::string m_dataDeletionPage;  // a form for deleting the data that other services have
    std::function<void()> m_onRebootGameButtonClicked;
};

}  // namespace gridlane
