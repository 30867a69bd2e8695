/*
 * Derives what screens and analytics need from the pass: objective texts, the last earned tier,
 * the grand prize and the next prize. The tier methods rely on the order of the tiers and on
 * statuses set elsewhere.
 */
#include "features/progression/milestones/milestone_data.h"

#include "contracts/progression/objective_type.h"
#include "foundation/text/letter_case.h"
#include "network/records/battle_pass_records.h"

namespace gridlane {

MilestoneObjectivePanelData::MilestoneObjectivePanelData(const Goal& goal)
    : m_objectiveType(goal.type),
      m_battlePassIndex(goal.goalIndex),
      m_description(ToText(static_cast<gridlane::ObjectiveType>(goal.type))),
      m_target(goal.targetAmount),
      m_pointsValue(goal.pointsWorth) {}

MilestoneObjectivePanelData::MilestoneObjectivePanelData(const Goal& goal, int progress)
    : MilestoneObjectivePanelData(goal) {
    // Replaces the type's name, which the delegated constructor has stored. The goal must have a
    // goalString.
    m_description = *goal.goalString;
    m_playerProgress = progress;
}

std::string MilestoneObjectivePanelData::TextKey() const {
    return "OBJECTIVE_" + ToUpper(m_description);
}

int MilestoneData::LastEarnedTier() const {
    size_t earned = m_prizeTierData.size();
    // Counts down from the top. Claimed, Claimable, NotEarnt leaves `earned` at 2, so the result
    // is index 1.
    while (earned > 0 && m_prizeTierData[earned - 1]->Status() == PrizeStatus::NotEarnt) {
        --earned;
    }
    return static_cast<int>(earned) - 1;
}

std::shared_ptr<MilestonePrizeTierData> MilestoneData::GetGrandPrizeTierData() const {
    return m_prizeTierData.size() < 2 ? nullptr : m_prizeTierData.end()[-2];
}

std::shared_ptr<MilestonePrizeTierData> MilestoneData::GetNextPrizeTierData() const {
    if (m_prizeTierData.empty()) {
        return nullptr;
    }
    // The search leaves out the last tier. If it finds nothing, it returns the iterator to that
    // tier, which can still be dereferenced: with four earned tiers the result is index 3.
    return *std::ranges::find(m_prizeTierData.begin(), m_prizeTierData.end() - 1, PrizeStatus::NotEarnt,
                              &MilestonePrizeTierData::Status);
}

std::string MilestoneData::CurrentAnalyticTierString() const {
    int earned = LastEarnedTier() + 1;
    // Without the first test, a pass with no tiers would count as "Complete" instead of "1".
    return earned > 0 && earned == std::ssize(m_prizeTierData) ? "Complete" : std::to_string(earned + 1);
}

}  // namespace gridlane
