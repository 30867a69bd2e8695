/*
 * Fills one row of the objective list and handles its button. A refresh of the row goes to
 * RefreshUI of the controller that the row holds as its data object. The controller decides
 * whether the row gets a button, and calls Show with the objective and a callback. Show draws
 * everything and stores the callback; a tap runs it, which leads back into the controller.
 */
#include "features/progression/milestones/ui_milestone_objective_grid.h"

#include "engine/core/while_alive.h"
#include "features/progression/objectives/objective_analytics.h"
#include "features/progression/objectives/objective_navigation_helper.h"
#include "foundation/text/local_text.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIMilestoneObjectiveGridEntry)
DESCRIBED(UIMilestoneObjectiveGrid)
DESCRIBED(MilestoneObjectiveGridEntryController)

namespace {

/// The objective's text, with the target in a colour of its own. The target is left out where no words follow it.
std::string Describe(const MilestoneObjectivePanelData& objective,
                     const UIMilestoneObjectiveGridEntry::Colours& colours) {
    auto inColour = [](const Color& colour, const std::string& text) {
        return "<color=" + ToHex(colour.ToBytes()) + ">" + text + "</color>";
    };
    std::string text = Localisation::Localise(objective.TextKey());
    // Only the first placeholder counts: "Win {0} races" becomes "Win ", the target and " races",
    // each in its own colour tags.
    size_t open = text.find('{');
    // Without a '{' the search starts at npos and finds nothing, so the whole text is kept in the
    // base colour.
    size_t close = text.find('}', open);
    std::string described = inColour(colours.m_baseText, text.substr(0, open));
    if (close != std::string::npos && close + 1 < text.size()) {
        described += inColour(colours.m_quantifierText, LocalText::Number(objective.Target())) +
                     inColour(colours.m_baseText, text.substr(close + 1));
    }
    return described;
}

}  // namespace

void UIMilestoneObjectiveGridEntry::Show(const MilestoneObjectivePanelData& objective,
                                         std::function<void()> buttonCallback) {
    const Colours& colours = objective.IsComplete() ? m_completedLook : m_inProgressLook;
    m_completePanel->SetActive(objective.IsComplete());
    m_description->SetText(Describe(objective, colours));
    m_pointsValue->SetText(LocalText::Number(objective.PointsValue()));
    m_progressText->SetText(LocalText::Format("{0}/{1}", objective.Progress(), objective.Target()));
    // A progress of 3 out of 4 fills 0.75 of the bar. Negative progress counts as 0, and a target
    // below 1 counts as 1, which rules out a division by zero.
    m_fillBarImage->SetFillAmount(objective.IsComplete() ? 1
                                                         : static_cast<float>(std::max(objective.Progress(), 0)) /
                                                               static_cast<float>(std::max(objective.Target(), 1)));
    m_fillBarImage->SetColor(colours.m_bar);
    // This test has to come before the move, after which buttonCallback can no longer be relied
    // on.
    m_buttonRoot->SetActive(buttonCallback != nullptr);
    m_buttonCallback = std::move(buttonCallback);
}

void UIMilestoneObjectiveGridEntry::OnRefreshContent(const Param& parameter) {
    UIGridEntry::OnRefreshContent(parameter);
    IsOnscreenCallback();
}

void UIMilestoneObjectiveGridEntry::IsOnscreenCallback() {
    if (auto* controller = m_dataObject.As<IUIElementController<UIMilestoneObjectiveGridEntry>>()) {
        controller->RefreshUI(*this);
    }
}

void UIMilestoneObjectiveGridEntry::OnButtonClick() {
    // The call runs on a copy, so the function stays alive even if it leads to a refresh in which
    // Show replaces m_buttonCallback.
    if (std::function<void()> callback = m_buttonCallback) {
        callback();
    }
}

void MilestoneObjectiveGridEntryController::RefreshUI(UIMilestoneObjectiveGridEntry& entry) {
    std::function<void()> go;
    // If one of these conditions fails, `go` stays empty and Show hides the button.
    if (FeatureSetManager::BannerNotifications() && !m_objective->IsComplete() &&
        m_objectiveNavigationHelper->HasNavigationMethodFor(m_objective->ObjectiveType())) {
        go = WhileAlive(this, &MilestoneObjectiveGridEntryController::OnPanelButtonClick);
    }
    entry.Show(*m_objective, std::move(go));
}

void MilestoneObjectiveGridEntryController::OnPanelButtonClick() {
    // The press is reported after the attempt to navigate, whatever its outcome.
    m_objectiveNavigationHelper->TryNavigateTo(m_objective->ObjectiveType());
    ObjectiveLinkPressedAnalytic analytic(m_objective->Description(), m_objective->Target(), m_objective->Progress(),
                                          "DailyObjective");
    m_analyticsService->SendAnalytic(analytic);
}

}  // namespace gridlane
