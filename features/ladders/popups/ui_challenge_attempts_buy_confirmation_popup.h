// Shown when the player has used up all attempts on a ladder. They can wait for the next day, or buy new ones.
#pragma once

#include "engine/ui/label.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class UIChallengeAttemptsBuyConfirmationPopup;

class IUIChallengeAttemptsBuyConfirmationPopupController {
public:
    using Popup = UIChallengeAttemptsBuyConfirmationPopup;
    virtual ~IUIChallengeAttemptsBuyConfirmationPopupController() = default;
    virtual void OnRefreshContent(Popup& popup) = 0;
    virtual void UpdateCallback(Popup& popup) = 0;
    virtual void OnWaitButtonClicked(Popup& popup) = 0;
    virtual void OnBuyButtonClicked(Popup& popup) = 0;
};

/// It closes by itself when the attempts come back.
class UIChallengeAttemptsBuyConfirmationPopup : public PopupBase {
    DESCRIBE(UIChallengeAttemptsBuyConfirmationPopup, PopupBase, m_nextOneLabel, m_buyButtonLabel, OnWaitButtonClicked,
             OnBuyButtonClicked)
public:
    void SetGoldPriceBuyText(const std::string& text) { m_buyButtonLabel->SetText(text); }
    void SetNextOneLabelText(const std::string& text) { m_nextOneLabel->SetText(text); }

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

protected:
    void UpdateCallback() override;

private:
    void OnWaitButtonClicked() { m_controller->OnWaitButtonClicked(*this); }
    void OnBuyButtonClicked() { m_controller->OnBuyButtonClicked(*this); }
    void OnAttemptsRefreshed() { ClosePopup(); }

    Ref<Label> m_nextOneLabel, m_buyButtonLabel;
    Use<IUIChallengeAttemptsBuyConfirmationPopupController> m_controller;
};

}  // namespace gridlane
