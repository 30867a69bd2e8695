// Shows the player's id in the options. The help desk asks for it.
#pragma once

#include "contracts/accounts/i_login_service.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// A tap copies only the id, without the linked accounts that are written below it. Its template is PlayerId.
class UIUserIdElement : public UIElement {
    DESCRIBE(UIUserIdElement, UIElement, m_notLoggedInString, m_instructionsText, m_iDText, m_connectionDetailText,
             m_confirmationTime, m_button, m_loginService, OnClick)
public:
    void OnWillTransitionIn() override;
    void OnHasTransitionedOut() override;
    void OnClick();

    /// The id is the part of the text before the first space.
    void SetTexts(const std::string& detailedId);
    void SetAsNotLoggedIn();

private:
    Routine DelayedPopulate();
    Routine ConfirmCopy();
    void OfferCopy();

    std::string m_notLoggedInString = "----------------";
    Ref<Label> m_instructionsText;
    Ref<Label> m_iDText;
    Ref<Label> m_connectionDetailText;
    float m_confirmationTime = 2;  // seconds
    Ref<Button> m_button;
    Use<ILoginService> m_loginService;
    std::string m_iD;
};

}  // namespace gridlane
