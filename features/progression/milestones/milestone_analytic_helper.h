// What analytics is told of the milestones. The manager decides when.
#pragma once

#include "contracts/analytics/plain_analytic.h"
#include "engine/core/describe.h"
#include "features/progression/milestones/milestone_data.h"

namespace gridlane {

class CardList;
class CardPackList;

class MilestoneAnalyticHelper : public Object {
    DESCRIBE(MilestoneAnalyticHelper, Object, m_cardPackList, m_cardList, m_analyticsService)
public:
    void SendScreenOpenAnalytic(const MilestoneData& data);
    void SendObjectiveCompleteAnalytic(const Goal& goal, const MilestoneData& data);
    void SendObjectiveSummaryAnalytics(const MilestoneData& data);
    /// Call it before a claim: afterwards it is too late to see which tiers were claimed.
    void PrepareMilestoneClaimedAnalytics(const MilestoneData& data);
    void SendMilestoneClaimedAnalytics();
    /// Reports the tiers that were earned since the last call. The first call reports nothing.
    void TrySendMilestoneCompleteAnalytic(const MilestoneData& data);

private:
    void SendObjectiveAnalytic(std::string eventName, const MilestoneObjectivePanelData& objective,
                               AnalyticsPayload::Entry detail, const MilestoneData& data);
    void SendMilestoneCompleteAnalytic(const MilestoneData& data, const MilestonePrizeTierData& tier);
    std::string GetRewardNameString(const MilestonePrizeTierData& tier) const;
    void Send(PlainAnalytic analytic) { m_analyticsService->SendAnalytic(analytic); }

    Use<CardPackList> m_cardPackList;
    Use<CardList> m_cardList;
    Use<IAnalyticsService> m_analyticsService;

    std::vector<PlainAnalytic> m_pendingRewardClaimAnalytics;
    std::optional<int> m_lastTierComplete;  // -1 when no tier has been earned
};

}  // namespace gridlane
