// How far one part of a card is upgraded.
#pragma once

#include <string>

namespace gridlane {

class CardTierData;
struct UpgradeStage;

/// A part has three stages of three steps each. A fuse leads from the last step of a stage to the start of the next. It
/// makes the part no stronger, so the levels before and after it count the same.
struct UpgradeData {
    static constexpr int kMaxStages = 3;
    static constexpr int kMaxNumSubStages = 3;

    int m_stageIndex = 0;     // 0..2
    int m_subStageIndex = 0;  // 0..3

    /// The level as one number from 0 to 9, and back. 3, 6 and 9 are read back as the end of a stage, before its fuse.
    int GetUpgradeLookupIndex() const { return m_stageIndex * kMaxNumSubStages + m_subStageIndex; }
    static int GetStageIndex(int lookupIndex) { return lookupIndex <= 0 ? 0 : (lookupIndex - 1) / kMaxNumSubStages; }
    static int GetSubStageIndex(int lookupIndex) {
        return lookupIndex <= 0 ? 0 : (lookupIndex - 1) % kMaxNumSubStages + 1;
    }

    void SetUpgradeIndices(int stage, int subStage);
    void NextSubStage();
    void NextStage();
    void PreviousSubStage();
    void PreviousStage();

    /// Whether a step or a fuse is left in the part's stage.
    bool CanUpgrade(const CardTierData& tier) const;
    bool IsStageMaxed() const { return m_stageIndex == kMaxStages - 1 && m_subStageIndex == kMaxNumSubStages; }
    bool IsStageZeroed() const { return m_stageIndex == 0 && m_subStageIndex == 0; }

    /// The level after one more step or fuse; the same level when there is none.
    UpgradeData GetNextUpgradeData(const CardTierData& tier) const;
    UpgradeData GetPreviousUpgradeData() const;

    /// The costs of the part's stage. If the tier has no such stage, the result is one without steps.
    const UpgradeStage& Stage(const CardTierData& tier) const;

    /// "2.1", or "2" at the start of a stage.
    std::string DisplayString() const;
    /// The same, but always with both numbers.
    std::string AnalyticsString() const;

    friend bool operator==(const UpgradeData&, const UpgradeData&) = default;
};

}  // namespace gridlane
