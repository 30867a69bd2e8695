// How far one part of a card is upgraded.
#pragma once

#include <string>

namespace gridlane {

class CardTierData;
struct UpgradeStage;

/// Three stages of three steps each. A fuse leads from the last step of a stage to the start of the next; it opens the
/// way but makes the part no stronger, so both have the same level.
struct UpgradeData {
    static constexpr int kMaxStages = 3;
    static constexpr int kMaxNumSubStages = 3;

    int m_stageIndex = 0;     // 0..2
    int m_subStageIndex = 0;  // 0..3

    /// From 0 to 9, and back; 3, 6 and 9 are read as the end of their stage.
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

    /// Whether there is a step or a fuse left in its stage.
    bool CanUpgrade(const CardTierData& tier) const;
    bool IsStageMaxed() const { return m_stageIndex == kMaxStages - 1 && m_subStageIndex == kMaxNumSubStages; }
    bool IsStageZeroed() const { return m_stageIndex == 0 && m_subStageIndex == 0; }

    /// One step or fuse further; the same at the end.
    UpgradeData GetNextUpgradeData(const CardTierData& tier) const;
    UpgradeData GetPreviousUpgradeData() const;

    /// The costs of its stage; one without steps when the tier has no such stage.
    const UpgradeStage& Stage(const CardTierData& tier) const;

    /// "2.1", or "2" at the start of a stage.
    std::string DisplayString() const;
    /// Always with both numbers.
    std::string AnalyticsString() const;

    friend bool operator==(const UpgradeData&, const UpgradeData&) = default;
};

}  // namespace gridlane
