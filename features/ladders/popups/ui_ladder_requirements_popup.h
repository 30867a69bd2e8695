// Shows what the player needs for a rung: rounds of other ladders that they must win first, with a button to each, and
// the items that the rung costs.
#pragma once

#include "engine/ui/control.h"
#include "features/card_care/notices/ui_needed_items_popup.h"
#include "match/ladders/ladder_gl.h"
#include "match/ladders/ladder_requirements.h"

namespace gridlane {

/// A text like "Win round 3 of First Gear", with a tick, or with a button that leads there.
class UILadderRequirementElement : public UIElement {
    DESCRIBE(UILadderRequirementElement, UIElement, m_requirementText, m_completedTickObject, m_button, m_OrElement,
             OnClick)
public:
    void Setup(const LadderRequirementData& requirement, std::function<void()> onGo);
    /// The word "or" between this requirement and the next.
    void SetOrPanelActive(bool isActive) { m_OrElement->SetActive(isActive); }

private:
    void OnClick() { m_clickCallback(); }

    Ref<Label> m_requirementText;
    Ref<SceneObject> m_completedTickObject, m_OrElement;
    Ref<Button> m_button;
    std::function<void()> m_clickCallback;
};

/// Opened with a UILadderRequirementsPopupController.
class UILadderRequirementsPopup : public UINeededItemsPopup {
    DESCRIBE(UILadderRequirementsPopup, UINeededItemsPopup, m_elementTemplate, m_layout)
public:
    /// Replaces the elements that the popup had.
    const std::vector<Ref<UILadderRequirementElement>>& InitialiseElements(size_t count);

    void OnRefreshContent(const Param& parameter) override;

private:
    std::shared_ptr<ObjectTemplate> m_elementTemplate;
    Ref<SceneObject> m_layout;
    std::vector<Ref<UILadderRequirementElement>> m_requirementElements;
};

class UILadderRequirementsPopupController : public Object, public IUIGenericPopupController<UILadderRequirementsPopup> {
public:
    /// Called with the requirement that the player wants to follow. The popup closes.
    using Follow = std::function<void(const LadderRequirementData&)>;

    UILadderRequirementsPopupController(std::shared_ptr<LadderGL> ladder, int round, Follow follow)
        : m_ladderGl(std::move(ladder)), m_highlightedRoundIndex(round), m_clickCallback(std::move(follow)) {}

    void RefreshUI(UILadderRequirementsPopup& popup) override;

private:
    std::shared_ptr<LadderGL> m_ladderGl;
    int m_highlightedRoundIndex;
    Follow m_clickCallback;
};

}  // namespace gridlane
