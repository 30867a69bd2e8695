// Tells the player that their account is gone, and what they can do now.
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

    /// There is no account to go back to.
    bool MayBeLeft() const override { return false; }
    void OnRefreshContent(const Param& parameter) override;

protected:
    void AwakeCallback() override;

private:
    void OnRequestDataDeletionButtonClicked();
    void OnRebootGameButtonClicked();

    Ref<Button> m_requestDataDeletionButton;
    Ref<Button> m_rebootGameButton;
    std::string m_dataDeletionPage;  // a form for the data that other services hold
    std::function<void()> m_onRebootGameButtonClicked;
};

}  // namespace gridlane
