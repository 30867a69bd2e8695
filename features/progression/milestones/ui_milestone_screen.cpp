/*
 * Passes the events of the screen on to its controller, and offers the setters with which the
 * controller fills the screen. The controller arrives as the parameter of a refresh and is kept
 * from then on. Before that, transitions and updates only reach the base class, and a tap on the
 * claim button does nothing.
 */
#include "features/progression/milestones/ui_milestone_screen.h"

#include "platform/time/time_utils.h"

namespace gridlane {

DESCRIBED(UIMilestoneScreen)

void UIMilestoneScreen::OnRefreshContent(const Param& parameter) {
    // A refresh with some other parameter keeps the present controller, but doesn't call its
    // RefreshUI.
    if (auto* controller = parameter.As<IUIMilestoneScreenController>()) {
        m_controller = controller;
        // The controller fills the screen before the base class handles the refresh. The other
        // overrides call the base class first.
        controller->RefreshUI(*this);
    }
    ScreenBase::OnRefreshContent(parameter);
}

void UIMilestoneScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    if (m_controller) {
        m_controller->OnWillTransitionIn();
    }
}

void UIMilestoneScreen::OnHasTransitionedOut() {
    ScreenBase::OnHasTransitionedOut();
    if (m_controller) {
        m_controller->OnHasTransitionedOut();
    }
}

void UIMilestoneScreen::UpdateCallback() {
    ScreenBase::UpdateCallback();
    if (m_controller) {
        m_controller->UpdateCallback(*this);
    }
}

void UIMilestoneScreen::OnClaimAllButtonClicked() {
    if (m_controller) {
        m_controller->OnClaimButtonClicked();
    }
}

void UIMilestoneScreen::SetTimesLeft(TimeSpan ofObjectives, TimeSpan ofSeason) {
    for (auto [label, time] : {std::pair(m_objectiveRefreshTimer, ofObjectives), std::pair(m_seasonTimer, ofSeason)}) {
        std::string text;
        TimeUtils::BuildDynamicLocalisedTimeText(text, time);
        label->SetText(std::move(text));
    }
}

void UIMilestoneScreen::SetClaimButtonIsInteractable(bool isInteractable) {
    m_claimButton->SetInteractable(isInteractable);
    m_claimButtonGlintObject->SetActive(isInteractable);
}

}  // namespace gridlane
