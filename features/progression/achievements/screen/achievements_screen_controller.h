// One visit to the achievements. This controller fills all parts of the screen.
#pragma once

#include "features/progression/achievements/achievements_manager.h"
#include "features/progression/achievements/screen/achievements_grid_controller.h"
#include "features/progression/achievements/screen/achievements_tab_menu_controllers.h"
#include "features/progression/achievements/screen/achievements_timeline_controller.h"
#include "features/progression/achievements/screen/ui_achievements_screen.h"

namespace gridlane {

class ObjectiveNavigationHelper;

/// It shows the first week as long as that lasts. Then a message, seen once by each player, leads to the other tracks.
class AchievementsScreenController : public Object,
                                     public IUIScreenControllerUpdatable<UIAchievementsScreen>,
                                     public IUIElementControllerTransition<UIAchievementsTimeline>,
                                     public IUIElementControllerTransition<UIDynamicTabbedMenu>,
                                     public IUIGenericGridController<UIAchievementsTile> {
public:
    AchievementsScreenController(std::shared_ptr<AchievementsManager> manager, IDependencyInjector& injector,
                                 std::shared_ptr<ObjectiveNavigationHelper> navigation);
    /// Stops following the tracks, until the player returns to the screen from a place to which a goal has led them.
    void Dispose();

    void RefreshUI(UIAchievementsScreen& screen) override;
    void Update(UIAchievementsScreen& screen) override;
    void RefreshUI(UIAchievementsTimeline& timeline) override { m_timelineController.RefreshUI(timeline); }
    void HasTransitionedOut(UIAchievementsTimeline& timeline) override {
        m_timelineController.HasTransitionedOut(timeline);
    }
    void RefreshUI(UIDynamicTabbedMenu& menu) override { m_tabMenuController->RefreshUI(menu); }
    void HasTransitionedOut(UIDynamicTabbedMenu& menu) override { m_tabMenuController->HasTransitionedOut(menu); }
    const TileControllers<UIAchievementsTile>& ElementControllers(TilesOf<UIAchievementsTile>) const override {
        return m_gridController.ElementControllers();
    }
    TileController<UIAchievementsTile> FocusedElement(TilesOf<UIAchievementsTile>) const override {
        return m_gridController.FocusedElement();
    }

    // ---- For the controllers of its parts
    AchievementsManager& Manager() const { return *m_achievementsManager; }
    ObjectiveNavigationHelper& Navigation() const { return *m_objectiveNavigationHelper; }
    AchievementsGridController& GridController() { return m_gridController; }
    void RefreshScreen();
    /// Call it when the goals on the screen have changed.
    void RebuildAndRefresh();
    /// The same when the news come by themselves: the end of the first week is told before anything changes.
    void ShowNews();
    void AwardPrizes(AchievementsTrackType trackType, const AchievementsClaimRewardResponseDto& answer,
                     const EventPrizes& prizes, std::function<void()> finish) const;
    void TryDisplayCompleteAllOnboardingObjectives();

private:
    void FollowTracks();
    bool IsOnTop() const;
    void LeaveEndedTrack();
    void OnTrackEnded(const Param& ended);
    void OnRepeatingTrackReset(AchievementsTrack) { ShowNews(); }

    bool CanChangeToDailyObjectivesMode() const;
    bool IsEndOfWeekUntold() const;
    void TellEndOfWeek(const std::string& key);
    void ChangeToDailyObjectivesMode();
    void ChooseTabMenuController();

    std::shared_ptr<AchievementsManager> m_achievementsManager;
    std::shared_ptr<ObjectiveNavigationHelper> m_objectiveNavigationHelper;
    Use<IDependencyInjector> m_dependencyInjector;
    Use<IScreenManager> m_screenManager;

    AchievementsGridController m_gridController;
    AchievementsTimelineController m_timelineController{*this};
    std::shared_ptr<AchievementsTabMenuController> m_tabMenuController;
    std::optional<RouterSubscription> m_onAchievementTrackEndSubscription;  // set while it follows the tracks
    bool m_isTellingEndOfWeek = false;  // until the player closes that message, the week stays on the screen
};

}  // namespace gridlane
