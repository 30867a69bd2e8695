/*
 * Moves an upgrade level, a pair of stage and step, up or down and writes it as text. The four
 * Next and Previous setters change the object and clamp at the ends. GetNextUpgradeData and
 * GetPreviousUpgradeData work on a copy and decide whether a step or a fuse comes next, so callers
 * can look ahead without changing the part.
 */
#include "cards/upgrade_data.h"

#include <algorithm>

#include "cards/tables/card_tier_list.h"

namespace gridlane {

void UpgradeData::SetUpgradeIndices(int stage, int subStage) {
    m_stageIndex = stage;
    m_subStageIndex = subStage;
}

void UpgradeData::NextSubStage() {
    m_subStageIndex = std::min(m_subStageIndex + 1, kMaxNumSubStages);
}

void UpgradeData::NextStage() {
    SetUpgradeIndices(std::min(m_stageIndex + 1, kMaxStages - 1), 0);
}

void UpgradeData::PreviousSubStage() {
    m_subStageIndex = std::max(m_subStageIndex - 1, 0);
}

void UpgradeData::PreviousStage() {
    // Goes to the end of the stage before, so {1, 0} becomes {0, 3}. At stage 0 this would rise to
    // {0, 3}, which is why GetPreviousUpgradeData checks the stage first.
    SetUpgradeIndices(std::max(m_stageIndex - 1, 0), kMaxNumSubStages);
}

const UpgradeStage& UpgradeData::Stage(const CardTierData& tier) const {
    // Static, because the function returns a reference to it. A negative stage also ends here,
    // since the cast makes it a huge index.
    static const UpgradeStage kNone;
    auto index = static_cast<size_t>(m_stageIndex);
    return index < tier.UpgradeStages().size() ? tier.UpgradeStages()[index] : kNone;
}

bool UpgradeData::CanUpgrade(const CardTierData& tier) const {
    return m_subStageIndex != kMaxNumSubStages || Stage(tier).HasFuseGateSet();
}

UpgradeData UpgradeData::GetNextUpgradeData(const CardTierData& tier) const {
    UpgradeData next = *this;
    // Without this check {2, 3} would go on to NextStage, whose clamp keeps stage 2 but sets the
    // step back to 0.
    if (IsStageMaxed()) {
        return next;
    }
    if (m_subStageIndex < Stage(tier).NumSubStages()) {
        next.NextSubStage();
    } else {
        next.NextStage();
    }
    return next;
}

UpgradeData UpgradeData::GetPreviousUpgradeData() const {
    UpgradeData previous = *this;
    if (m_subStageIndex > 0) {
        previous.PreviousSubStage();
    } else if (m_stageIndex > 0) {
        previous.PreviousStage();
    }
    return previous;
}

std::string UpgradeData::DisplayString() const {
    // {1, 0} gives "2" here and "2.0" in AnalyticsString; {1, 1} gives "2.1" in both.
    return m_subStageIndex == 0 ? std::to_string(m_stageIndex + 1) : AnalyticsString();
}

std::string UpgradeData::AnalyticsString() const {
    return std::to_string(m_stageIndex + 1) + "." + std::to_string(m_subStageIndex);
}

}  // namespace gridlane
