/*
 * Builds the tile controllers for the goals of the chosen tab. Refresh goes from the active player
 * datum to the track's group and subgroup, sorts the goals found there and wraps each in an
 * injected tile controller.
 */
#include "features/progression/achievements/screen/achievements_grid_controller.h"

#include "features/progression/achievements/screen/achievements_screen_controller.h"
#include "features/progression/achievements/screen/achievements_tile_controller.h"
#include "foundation/dependency_injector.h"

namespace gridlane {

void AchievementsGridController::Refresh(AchievementsTabIndexes tab) {
    m_tab = tab;
    Refresh();
}

void AchievementsGridController::Refresh() {
    // Cleared before the lookups, so that a missing datum, group or subgroup leaves an empty grid
    // and not the tiles of the previous tab.
    m_achievementsTileControllers.clear();
    const AchievementsManager& manager = m_screenController.Manager();
    std::shared_ptr<AchievementsPlayerDatum> datum = manager.CurrentlyActivePlayerDatum();
    auto group = datum ? manager.CurrentlyActiveTrackData()->GetGoalGroup(m_tab.group) : nullptr;
    const AchievementsGoalSubGroupData* subGroup = group ? group->GetSubGroup(m_tab.subGroup) : nullptr;
    if (!subGroup) {
        return;
    }
    AchievementsGoals goals = subGroup->GetGoalDataForUI(datum.get());
    // False sorts before true: a claimable goal that isn't yet claimed gives (false, false), one
    // in progress or without progress data (true, false), and a claimed one (true, true). The
    // stable sort keeps the order from GetGoalDataForUI among equals.
    std::ranges::stable_sort(goals, {}, [&](const AchievementsGoal& goal) {
        const AchievementsGoalProgressData* progress = datum->GetGoalProgress(goal->Id);
        return std::pair(!progress || !progress->HasClaimablePrize(), progress && progress->HasClaimedPrize());
    });
    for (const AchievementsGoal& goal : goals) {
        auto tile = std::make_shared<AchievementsTileController>(m_screenController, goal, datum);
        m_dependencyInjector.Inject(*tile);
        m_achievementsTileControllers.push_back(tile);
    }
}

TileController<UIAchievementsTile> AchievementsGridController::FocusedElement() const {
    return m_achievementsTileControllers.empty() ? nullptr : m_achievementsTileControllers.front();
}

}  // namespace gridlane
