// The milestones. Each day has a few objectives, whose points earn the prizes of a season, tier by tier.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "features/progression/battle_pass/gridlane_battle_pass_manager.h"
#include "features/progression/milestones/milestone_analytic_helper.h"
#include "features/progression/milestones/milestone_end_point_collection.h"
#include "features/progression/objectives/objective_navigation_helper.h"
#include "foundation/events/event_router.h"

namespace gridlane {

class IDependencyInjector;
class MilestoneController;
struct BattlePassGoalCompleted;

/// Connects the battle pass of one player with the rest of the game; the next player gets a new manager. It keeps the
/// MilestoneData, the dot on the button and the open screen up to date, opens the screen on
/// Milestones_RequestMilestoneScreen, and claims prizes.
class MilestoneManager : public Object {
    DESCRIBE(MilestoneManager, Object, m_networkRequestHandler, m_screenManager, m_dependencyInjector,
             m_analyticsService, m_bannerService)
public:
    static constexpr int kMilestonePrizesRequiredForBannerNotification = 2;

    /// Call it once, after injection. The routine of the battle pass runs on `host`.
    void Initialise(Component& host);
    GridlaneBattlePassManager& BattlePass() const { return *m_milestoneDataProvider; }
    bool IsActiveEndPoint(const std::string& endPoint) const { return m_endPointCollection.IsActiveEndPoint(endPoint); }

    bool HasClaimablePrizes() const { return CountClaimablePrizes() > 0; }
    /// Claims everything that the player has earned. The registered controller gets the prizes.
    void ClaimPrizes();

    /// A controller is registered only while its screen is shown.
    void RegisterMilestoneController(MilestoneController& controller);
    void DeregisterMilestoneController(MilestoneController& controller);

private:
    const std::shared_ptr<MilestoneData>& Data() const { return BattlePass().GetMilestoneData(); }
    void GenerateData();
    void SyncData();
    void OnGoalComplete(const BattlePassGoalCompleted& completed);
    void OnMilestoneScreenRequest();
    bool IsUpToDate() const;
    void OpenScreen();
    void OnClaimPrizesResponse(const EventPrizes& prizes, const RecordList<CardRecordDto>& cards);

    int CountClaimablePrizes() const;
    void UpdateBlueDot(int claimablePrizes);
    void BannerOpenMilestonesCallback();
    void ShowData();

    Use<INetworkRequestHandler> m_networkRequestHandler;
    Use<IScreenManager> m_screenManager;
    Use<IDependencyInjector> m_dependencyInjector;
    Use<IAnalyticsService> m_analyticsService;
    Use<IBannerNotificationService> m_bannerService;

    std::shared_ptr<GridlaneBattlePassManager> m_milestoneDataProvider;
    std::shared_ptr<ObjectiveNavigationHelper> m_objectiveNavigationHelper =
        std::make_shared<ObjectiveNavigationHelper>();
    MilestoneEndPointCollection m_endPointCollection;
    MilestoneAnalyticHelper m_analyticHelper;
    Subscriptions m_eventSubscriptions;
    Ref<MilestoneController> m_milestoneController;
    std::optional<int> m_claimablePrizesCount;
    bool m_claimInProgress = false;
    bool m_isPerSessionObjectiveAnalyticSent = false;
};

}  // namespace gridlane
