// The list of today's objectives. Each has a progress bar, its points, and a button that leads to it.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "features/progression/milestones/milestone_data.h"
#include "ui/lists/ui_generic_grid.h"

namespace gridlane {

class IAnalyticsService;
class ObjectiveNavigationHelper;

// A row knows nothing of navigation or analytics: it draws what Show is given and leaves the tap
// to the callback.
class UIMilestoneObjectiveGridEntry : public UIGridEntry {
    DESCRIBE(UIMilestoneObjectiveGridEntry, UIGridEntry, m_description, m_pointsValue, m_progressText, m_fillBarImage,
             m_completePanel, m_buttonRoot, m_inProgressLook, m_completedLook, OnButtonClick)
public:
    // One look for a whole row: the words, the target number among them, and the bar.
    struct Colours {
        Color m_baseText{};
        Color m_quantifierText{};
        Color m_bar{};
        MEMBERS(Colours, m_baseText, m_quantifierText, m_bar)
    };

    /// The button is hidden when there is no callback.
    void Show(const MilestoneObjectivePanelData& objective, std::function<void()> buttonCallback);

    void OnRefreshContent(const Param& parameter) override;
    void IsOnscreenCallback() override;

private:
    void OnButtonClick();

    Ref<Label> m_description, m_pointsValue, m_progressText;
    Ref<Image> m_fillBarImage;
    Ref<SceneObject> m_completePanel, m_buttonRoot;
    Colours m_inProgressLook, m_completedLook;
    // Empty while the button is hidden. Show replaces it each time, so a row that is used again
    // drops the action of its previous objective.
    std::function<void()> m_buttonCallback;
};

class UIMilestoneObjectiveGrid : public UIGenericGrid<UIMilestoneObjectiveGridEntry> {
    DESCRIBE(UIMilestoneObjectiveGrid, UIPooledScroller)
};

// Ties one objective to whichever row displays it. It keeps no reference to the row, because
// RefreshUI receives the row at each call.
class MilestoneObjectiveGridEntryController : public Object,
                                              public IUIElementController<UIMilestoneObjectiveGridEntry> {
    DESCRIBE(MilestoneObjectiveGridEntryController, Object, m_analyticsService)
public:
    MilestoneObjectiveGridEntryController(std::shared_ptr<MilestoneObjectivePanelData> objective,
                                          std::shared_ptr<ObjectiveNavigationHelper> navigation)
        : m_objective(std::move(objective)), m_objectiveNavigationHelper(std::move(navigation)) {}

    void RefreshUI(UIMilestoneObjectiveGridEntry& entry) override;

private:
    void OnPanelButtonClick();

    // Not set by the constructor, unlike the two pointers below. It must be in place before a tap.
    Use<IAnalyticsService> m_analyticsService;
    // Must not be null: both RefreshUI and the tap handler dereference it.
    std::shared_ptr<MilestoneObjectivePanelData> m_objective;
    std::shared_ptr<ObjectiveNavigationHelper> m_objectiveNavigationHelper;
};

}  // namespace gridlane
