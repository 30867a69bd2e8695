/*
 * Labels the two link buttons, opens their pages, and closes the popup when the player agrees or
 * an unattended answer is due. Both of these end in OnAgreeClick.
 */
#include "features/home/popups/terms_of_service_popup.h"

#include "engine/program/clock.h"
#include "engine/program/desktop.h"
#include "features/consent/unattended_answers.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UITermsOfServicePopup)

void UITermsOfServicePopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    // A web address is shown as it is. For the game's own pages, their title is shown.
    auto caption = [](const std::string& link, const char* title) {
        // Only the beginning counts: "pages/terms" gives the localised title, while a link without
        // that prefix is shown unchanged.
        return link.starts_with("pages/") ? Localisation::Localise(title) : link;
    };
    m_buttonTosText->SetText(caption(m_corvexToSLink, "OPTIONS_TERMS"));
    m_buttonPrivacyText->SetText(caption(m_corvexPrivacyLink, "OPTIONS_PRIVACY_POLICY"));
}

void UITermsOfServicePopup::OnHasTransitionedIn() {
    PopupBase::OnHasTransitionedIn();
    m_askedAt = Clock::RealTime();
}

void UITermsOfServicePopup::UpdateCallback() {
    PopupBase::UpdateCallback();
    // The first check matters because m_askedAt is 0 before the first showing has fully begun,
    // which would count as a question asked long ago.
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
