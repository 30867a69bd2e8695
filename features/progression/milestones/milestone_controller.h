// Fills the milestone screen, and acts on its buttons.
#pragma once

#include "features/progression/milestones/ui_milestone_objective_grid.h"
#include "features/progression/milestones/ui_milestone_screen.h"
#include "match/prizes/prize_utils.h"

namespace gridlane {

class IDependencyInjector;
class IServerDateTimeService;
class MilestoneManager;
class ObjectiveNavigationHelper;

/// A new controller is created for each visit. When the day's objectives end, it closes the screen.
class MilestoneController : public Object,
                            public IUIMilestoneScreenController,
                            public IUIGenericGridController<UIMilestoneObjectiveGridEntry> {
    DESCRIBE(MilestoneController, Object, m_serverDateTimeService, m_screenManager, m_dependencyInjector)
public:
    MilestoneController(MilestoneManager& manager, std::shared_ptr<MilestoneData> data,
                        std::shared_ptr<ObjectiveNavigationHelper> navigation);

    void RefreshData(std::shared_ptr<MilestoneData> data) { m_milestoneData = std::move(data); }
    void OnPrizesReceived(const EventPrizes& prizes, const CardRecordList& cards);

    void RefreshUI(UIMilestoneScreen& screen) override;
    void UpdateCallback(UIMilestoneScreen& screen) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedOut() override;
    void OnClaimButtonClicked() override;

    const TileControllers<UIMilestoneObjectiveGridEntry>& ElementControllers(
        TilesOf<UIMilestoneObjectiveGridEntry>) const override {
        return m_objectiveGridEntries;
    }

private:
    void BuildObjectivesGridEntryControllers();
    /// Shows the details of a car, a pack or an item.
    void OnPanelClick(const EventPrizeData& prize);

    Use<IServerDateTimeService> m_serverDateTimeService;
    Use<IScreenManager> m_screenManager;
    Use<IDependencyInjector> m_dependencyInjector;

    Ref<MilestoneManager> m_milestoneManager;
    std::shared_ptr<MilestoneData> m_milestoneData;
    std::shared_ptr<ObjectiveNavigationHelper> m_objectiveNavigationHelper;
    TileControllers<UIMilestoneObjectiveGridEntry> m_objectiveGridEntries;
    bool m_isKickoutInProgress = false;
};

}  // namespace gridlane
