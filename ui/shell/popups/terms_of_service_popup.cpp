/*
 * Each refresh writes the two link strings onto their buttons, and a click passes the same string
 * to Desktop::Open, so label and target come from one field.
 */
#include "ui/shell/popups/terms_of_service_popup.h"

#include "engine/program/desktop.h"

namespace gridlane {

DESCRIBED(UITermsOfServicePopup)

void UITermsOfServicePopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_buttonTosText->SetText(m_corvexToSLink);
    m_buttonPrivacyText->SetText(m_corvexPrivacyLink);
}

void UITermsOfServicePopup::OnToSLinkClick() {
    Desktop::Open(m_corvexToSLink);
}

void UITermsOfServicePopup::OnPrivacyLinkClick() {
    Desktop::Open(m_corvexPrivacyLink);
}

}  // namespace gridlane
