/*
 * Turns goals of the battle pass into panel data and derives the tier name that analytics gets
 * from the prize statuses.
 */
#include "features/progression/milestone_data.h"

#include "contracts/progression/objective_type.h"
#include "network/records/battle_pass_records.h"

namespace gridlane {

MilestoneObjectivePanelData::MilestoneObjectivePanelData(const Goal& goal)
    : m_objectiveType(goal.type),
      m_battlePassIndex(goal.goalIndex),
      m_description(TypeOf<gridlane::ObjectiveType>().NameOf(goal.type)),
      m_target(goal.targetAmount),
      m_pointsValue(goal.pointsWorth) {}

MilestoneObjectivePanelData::MilestoneObjectivePanelData(const Goal& goal, int progress)
    : MilestoneObjectivePanelData(goal) {
    // The delegated constructor has already stored the type's name; the goal's own text replaces
    // it, so goalString must be set.
    m_description = *goal.goalString;
    m_playerProgress = progress;
}

std::string MilestoneData::CurrentAnalyticTierString() const {
    // Searches from the top for the last earned tier. With five tiers of which two are earned, it
    // stops at 2 and returns "3".
    for (size_t earned = m_prizeTierData.size(); earned > 0; --earned) {
        if (m_prizeTierData[earned - 1]->Status() != PrizeStatus::NotEarnt) {
            return earned == m_prizeTierData.size() ? "Complete" : std::to_string(earned + 1);
        }
    }
    return "1";
}

}  // namespace gridlane
