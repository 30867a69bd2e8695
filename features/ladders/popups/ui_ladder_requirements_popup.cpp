/*
 * Fills the popup with one row for each unlock requirement, and with the items still unpaid for
 * the chosen round. The popup passes itself to its controller, which asks it for the right number
 * of fresh rows and sets up each one. A tap on a row closes the popup and then follows that
 * requirement.
 */
#include "features/ladders/popups/ui_ladder_requirements_popup.h"

#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UILadderRequirementElement)
DESCRIBED(UILadderRequirementsPopup)

void UILadderRequirementElement::Setup(const LadderRequirementData& requirement, std::function<void()> onGo) {
    m_requirementText->SetText(Localisation::LocaliseFormat("LADDER_NEED_TO_COMPLETE_ROUND", requirement.TargetRung(),
                                                            requirement.LadderName()));
    std::shared_ptr<LadderGL> ladder = requirement.RequiredLadder();
    m_completedTickObject->SetActive(requirement.IsRequirementMet());
    // The button takes the place of the tick, so a row shows one or the other.
    m_button->Owner().SetActive(!requirement.IsRequirementMet());
    // The button stays visible but dead if the required ladder is missing or not yet revealed.
    m_button->SetInteractable(ladder && ladder->IsRevealed());
    m_clickCallback = std::move(onGo);
}

void UILadderRequirementsPopup::OnRefreshContent(const Param& parameter) {
    UINeededItemsPopup::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<UILadderRequirementsPopupController>()) {
        controller->RefreshUI(*this);
    }
}

const std::vector<Ref<UILadderRequirementElement>>& UILadderRequirementsPopup::InitialiseElements(size_t count) {
    // The exchange empties the member before the old rows are destroyed, so the loop below counts
    // from 0 and the result holds new rows alone.
    for (const Ref<UILadderRequirementElement>& row : std::exchange(m_requirementElements, {})) {
        row->Owner().Destroy();
    }
    m_layout->SetActive(count > 0);
    while (m_requirementElements.size() < count) {
        m_requirementElements.push_back(
            m_elementTemplate->Instantiate(m_layout.Get()).Find<UILadderRequirementElement>());
        m_requirementElements.back()->LocaliseTextComponents();
    }
    return m_requirementElements;
}

void UILadderRequirementsPopupController::RefreshUI(UILadderRequirementsPopup& popup) {
    const auto& locks = m_ladderGl->m_ladderData.m_ladderRequirementCollection;
    // A ladder without requirements gives an empty list, for which InitialiseElements hides the
    // layout.
    LadderRequirements requirements = locks ? locks->UnlockRequirements() : LadderRequirements();
    popup.SetupTopLabel(Localisation::Localise("LADDER_UNLOCK_REQUIREMENTS"));
    for (size_t index = 0; const auto& row : popup.InitialiseElements(requirements.size())) {
        std::shared_ptr<LadderRequirementData> requirement = requirements[index++];
        // Captures the callback and the requirement themselves, not this controller, so the row
        // doesn't depend on the controller's lifetime.
        row->Setup(*requirement, [follow = m_clickCallback, requirement, popup = Ref(popup)] {
            popup->ClosePopup();
            follow(*requirement);
        });
        // `index` already points to the next requirement. With 3 of them the rows see 1, 2 and 3,
        // so the last one can't show an "or" with nothing after it.
        row->SetOrPanelActive(index < requirements.size() &&
                              requirement->Condition() == LadderRequirementCondition::Or);
    }
    std::vector<InventoryRequirementData> items = m_ladderGl->UnpaidItems(m_highlightedRoundIndex);
    popup.InventoryDisplay().Owner().SetActive(!items.empty());
    popup.SetupRequirements(items, UIInventoryRequirementDisplay::TextDisplayMethod::Fraction);
}

}  // namespace gridlane
