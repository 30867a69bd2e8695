#include "features/home/popups/terms_of_service_popup.h"

#include "engine/program/clock.h"
#include "engine/program/desktop.h"
#include "features/consent/unattended_answers.h"

namespace gridlane {

DESCRIBED(UITermsOfServicePopup)

void UITermsOfServicePopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_buttonTosText->SetText(m_corvexToSLink);
    m_buttonPrivacyText->SetText(m_corvexPrivacyLink);
}

void UITermsOfServicePopup::OnHasTransitionedIn() {
    PopupBase::OnHasTransitionedIn();
    m_askedAt = Clock::RealTime();
}

void UITermsOfServicePopup::UpdateCallback() {
    PopupBase::UpdateCallback();
    if (HasTransitionedIn() && UnattendedAnswers::AreDue(m_askedAt)) {
        OnAgreeClick();
    }
}

void UITermsOfServicePopup::OnToSLinkClick() {
    Desktop::Open(m_corvexToSLink);
}

void UITermsOfServicePopup::OnPrivacyLinkClick() {
    Desktop::Open(m_corvexPrivacyLink);
}

}  // namespace gridlane
