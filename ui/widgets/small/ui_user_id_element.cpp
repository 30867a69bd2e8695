/*
 * Shows placeholders until the login service reports a login, then splits its text into the id and
 * the linked accounts. Each transition stops the running routines first, so neither a wait for the
 * login nor a copy confirmation outlives the screen's visit.
 */
#include "ui/widgets/small/ui_user_id_element.h"

#include "engine/view/window.h"
#include "platform/haptics.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIUserIdElement)

void UIUserIdElement::OnWillTransitionIn() {
    UIElement::OnWillTransitionIn();
    StopAllRoutines();
    StartRoutine(DelayedPopulate());
}

void UIUserIdElement::OnHasTransitionedOut() {
    UIElement::OnHasTransitionedOut();
    StopAllRoutines();
    SetAsNotLoggedIn();
}

Routine UIUserIdElement::DelayedPopulate() {
    SetAsNotLoggedIn();
    // A service that isn't there yet is waited for like a login that isn't done.
    AWAIT(Until([this] { return m_loginService && m_loginService->IsLoggedIn(); }));
    SetTexts(m_loginService->GetDetailedUserId());
}

void UIUserIdElement::SetTexts(const std::string& detailedId) {
    // Without a space the whole text is the id. An empty id leaves the labels as they are.
    std::string id = detailedId.substr(0, detailedId.find(' '));
    if (!id.empty()) {
        m_iD = id;
        m_iDText->SetText(id);
        // In "ab12 (host) Foo" the match is at 10, so the accounts are read from 12: "Foo".
        size_t accounts = detailedId.find(") ");  // behind the server's address, which is for the help desk
        bool hasAccounts = accounts != std::string::npos;
        m_connectionDetailText->Owner().SetActive(hasAccounts);
        m_connectionDetailText->SetText(hasAccounts ? detailedId.substr(accounts + 2) : "");
        OfferCopy();
    }
}

void UIUserIdElement::SetAsNotLoggedIn() {
    m_iD.clear();
    m_iDText->SetText(m_notLoggedInString);
    m_connectionDetailText->SetText("");
    m_instructionsText->SetText("");
    m_button->SetInteractable(false);
}

void UIUserIdElement::OfferCopy() {
    m_instructionsText->SetText(Localisation::Localise("OPTIONS_TAP_TO_COPY"));
    m_button->SetInteractable(true);
}

void UIUserIdElement::OnClick() {
    if (!m_iD.empty()) {
        Window::SetClipboard(m_iD);
        Haptics::Play(HapticFeedback::LightImpact);
        StartRoutine(ConfirmCopy());
    }
}

Routine UIUserIdElement::ConfirmCopy() {
    // The button stays off until OfferCopy, so a second tap can't start another confirmation
    // meanwhile.
    m_button->SetInteractable(false);
    m_instructionsText->SetText(Localisation::Localise("OPTIONS_COPIED"));
    AWAIT(Seconds(m_confirmationTime));
    OfferCopy();
}

}  // namespace gridlane
