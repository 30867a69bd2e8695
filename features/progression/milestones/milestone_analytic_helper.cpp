/*
 * Builds the analytics events about milestones and hands them to the analytics service. Screen and
 * objective events are sent at once. Claim events take two steps: they are built from the tiers
 * that are claimable before the request, then wait in m_pendingRewardClaimAnalytics until the
 * claim has been answered. Completion events come from comparing the last earned tier with the one
 * remembered in m_lastTierComplete.
 */
#include "features/progression/milestones/milestone_analytic_helper.h"

#include "cards/card_list.h"
#include "cards/packs/card_pack_list.h"
#include "network/records/battle_pass_records.h"

namespace gridlane {

DESCRIBED(MilestoneAnalyticHelper)

void MilestoneAnalyticHelper::SendScreenOpenAnalytic(const MilestoneData& data) {
    constexpr std::string_view kDatePattern = "M/d/yyyy h:mm:ss tt";
    Send({"MilestoneScreen.Opened",
          {{"MS_GUID", data.MilestoneIDString()},
           {"MS_TIERS", std::to_string(data.PrizeTierData().size())},
           {"MS_START_DATE", data.StartDate().ToText(kDatePattern)},
           {"MS_END_DATE", data.FinishDate().ToText(kDatePattern)}}});
}

void MilestoneAnalyticHelper::SendObjectiveCompleteAnalytic(const Goal& goal, const MilestoneData& data) {
    // This panel data is built without progress, so Progress() is -1 here. SendObjectiveAnalytic
    // doesn't read it.
    SendObjectiveAnalytic("Objective.Complete", MilestoneObjectivePanelData(goal),
                          {"MSO_POINTS", std::to_string(goal.pointsWorth)}, data);
}

void MilestoneAnalyticHelper::SendObjectiveSummaryAnalytics(const MilestoneData& data) {
    for (const std::shared_ptr<MilestoneObjectivePanelData>& objective : data.ObjectivesData()) {
        SendObjectiveAnalytic("Objective.Summary", *objective, {"MSO_PROGRESS", std::to_string(objective->Progress())},
                              data);
    }
}

// Both objective events share these fields. Only the name and `detail` differ: points for a
// completed objective, progress for a summary.
void MilestoneAnalyticHelper::SendObjectiveAnalytic(std::string eventName, const MilestoneObjectivePanelData& objective,
                                                    AnalyticsPayload::Entry detail, const MilestoneData& data) {
    Send({std::move(eventName),
          {{"MSO_NUMBER", std::to_string(objective.ObjectiveType())},
           {"MSO_NAME", objective.Description()},
           {"MSO_TARGET", std::to_string(objective.Target())},
           std::move(detail),
           {"MS_GUID", data.MilestoneIDString()},
           {"MS_CURRENT_POINTS", std::to_string(data.PlayerPoints())},
           {"MS_CURRENT_TIER", data.CurrentAnalyticTierString()}}});
}

void MilestoneAnalyticHelper::PrepareMilestoneClaimedAnalytics(const MilestoneData& data) {
    // Events of an earlier claim that was never answered with success are still here and must not
    // be sent with this one.
    m_pendingRewardClaimAnalytics.clear();
    for (const std::shared_ptr<MilestonePrizeTierData>& tier : data.PrizeTierData()) {
        if (tier->Status() == PrizeStatus::Claimable) {
            // Tiers count from 0 in the data but from 1 in analytics, so PrizeTier() 2 is sent as
            // "3".
            m_pendingRewardClaimAnalytics.push_back(
                {"Milestone.Claimed",
                 {{"MS_GUID", data.MilestoneIDString()}, {"MS_TIER_NUM", std::to_string(tier->PrizeTier() + 1)}}});
        }
    }
}

void MilestoneAnalyticHelper::SendMilestoneClaimedAnalytics() {
    // The exchange empties the member first, so a second call without a new preparation sends
    // nothing.
    for (PlainAnalytic& analytic : std::exchange(m_pendingRewardClaimAnalytics, {})) {
        m_analyticsService->SendAnalytic(analytic);
    }
}

void MilestoneAnalyticHelper::TrySendMilestoneCompleteAnalytic(const MilestoneData& data) {
    int last = data.LastEarnedTier();
    // If tier 1 was remembered and tier 3 is now the last earned, this reports tiers 2 and 3.
    // Without a remembered value the loop starts behind `last` and doesn't run.
    for (int tier = m_lastTierComplete.value_or(last) + 1; tier <= last; ++tier) {
        SendMilestoneCompleteAnalytic(data, *data.PrizeTierData()[static_cast<size_t>(tier)]);
    }
    // Stored even when it is lower than before, so that a pass with fewer earned tiers is counted
    // from its own state.
    m_lastTierComplete = last;
}

void MilestoneAnalyticHelper::SendMilestoneCompleteAnalytic(const MilestoneData& data,
                                                            const MilestonePrizeTierData& tier) {
    // An IntValue() of -1 is reported as an amount of 1.
    GenericAnalyticDataPackage entries{
        {"MS_GUID", data.MilestoneIDString()},
        {"MS_TIER_NUM", std::to_string(tier.PrizeTier() + 1)},
        {"MS_REWARD_AMOUNT", std::to_string(tier.IntValue() == -1 ? 1 : tier.IntValue())},
        {"MS_REWARD_TYPE", ToText(tier.Type())}};
    // The name is left out altogether when the prize is neither a known card nor a known pack.
    if (std::string name = GetRewardNameString(tier); !name.empty()) {
        entries.emplace_back("MS_REWARD_NAME", name);
    }
    Send({"Milestone.Complete", std::move(entries)});
}

std::string MilestoneAnalyticHelper::GetRewardNameString(const MilestonePrizeTierData& tier) const {
    if (tier.IsCardPackType()) {
        std::shared_ptr<CardPackData> pack = m_cardPackList->GetCardPackByGuid(tier.Guid());
        return pack ? pack->AnalyticsName() : "";
    }
    const CardData* car = tier.Type() == PrizeType::Card ? m_cardList->GetEntryByGuid(tier.Guid()) : nullptr;
    return car ? car->Name() : "";
}

}  // namespace gridlane
