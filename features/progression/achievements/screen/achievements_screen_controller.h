// One visit to the achievements. This controller fills all parts of the screen.
#pragma once

#include "features/progression/achievements/achievements_manager.h"
#include "features/progression/achievements/screen/achievements_grid_controller.h"
#include "features/progression/achievements/screen/achievements_tab_menu_controllers.h"
#include "features/progression/achievements/screen/achievements_timeline_controller.h"
#include "features/progression/achievements/screen/ui_achievements_screen.h"

namespace gridlane {

class AchievementsTrackData;
class ObjectiveNavigationHelper;

/// It shows the first week as long as that lasts. Then a message, seen once by each player, leads to the other tracks.
/// It stays when a goal leads the player elsewhere, for their way back.
class AchievementsScreenController : public Object,
                                     public IUIScreenControllerUpdatable<UIAchievementsScreen>,
                                     public IUIElementControllerTransition<UIAchievementsTimeline>,
                                     public IUIElementControllerTransition<UIDynamicTabbedMenu>,
                                     public IUIGenericGridController<UIAchievementsTile> {
public:
    AchievementsScreenController(std::shared_ptr<AchievementsManager> manager, IDependencyInjector& injector,
                                 std::shared_ptr<ObjectiveNavigationHelper> navigation);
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

    /// Leads to that goal (see AchievementsManager::SetNavigationData) when a banner asks for it on the open screen.
    void TurnTo(const Param& target);

    // ---- For the controllers of its parts
    AchievementsManager& Manager() const { return *m_achievementsManager; }
    ObjectiveNavigationHelper& Navigation() const { return *m_objectiveNavigationHelper; }
    AchievementsGridController& GridController() { return m_gridController; }
    /// Call it when the goals on the screen have changed.
    void RefreshScreen();
    /// The same when the news come by themselves: the end of the first week is told before anything changes.
    void ShowNews();
    void AwardPrizes(AchievementsTrackType trackType, const AchievementsClaimRewardResponseDto& answer,
                     const EventPrizes& prizes, std::function<void()> finish) const;
    void TryDisplayCompleteAllOnboardingObjectives();

private:
    /// What this screen makes of the first week. It only goes forward, and that it is over is stored.
    enum class FirstWeek {
        Shown,
        EndIsTold,  // until the player has closed that message, the week stays on the screen
        Over,
    };

    bool IsOnTop() const;
    /// For news that come by themselves: the list stays where the player has scrolled to.
    void RefreshInPlace();
    void LeaveEndedTrack();
    void OnTrackEnded(AchievementsTrackData& track);
    void OnRepeatingTrackReset(AchievementsTrack) { ShowNews(); }

    /// Whether the week has ended, and the screen still shows it.
    bool IsWeekToBeLeft() const;
    void TellEndOfWeek(const std::string& key);
    void Tell(const std::string& key, std::function<void()> closed);
    void ChangeToDailyObjectivesMode();
    void ChooseTabMenuController();

    std::shared_ptr<AchievementsManager> m_achievementsManager;
    std::shared_ptr<ObjectiveNavigationHelper> m_objectiveNavigationHelper;
    Use<IDependencyInjector> m_dependencyInjector;
    Use<IScreenManager> m_screenManager;

    AchievementsGridController m_gridController;
    AchievementsTimelineController m_timelineController{*this};
    std::shared_ptr<AchievementsTabMenuController> m_tabMenuController;
    RouterSubscription m_onAchievementTrackEndSubscription;
    FirstWeek m_firstWeek;
};

}  // namespace gridlane
