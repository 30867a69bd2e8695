// What locks or hides a ladder: the player must first beat rungs of other ladders.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "contracts/ladders/i_ladder_mode_manager.h"
#include "contracts/ladders/ladder_requirement_condition.h"
#include "foundation/maths/logic_node.h"
#include "network/records/record.h"

namespace gridlane {

struct LadderRequirementDto;

/// A requirement such as "Win round 3 of First Gear". Once it is met it stays met, even when that ladder has ended.
class LadderRequirementData : public LogicNode {
public:
    LadderRequirementData(const LadderRequirementDto& record, Ref<ILadderModeManager> ladders);

    bool Evaluate() const override;
    bool IsRequirementMet() const { return Evaluate(); }

    const GUID& LadderGUID() const { return m_ladderGuid; }
    /// How many rungs of that ladder must be beaten.
    int TargetRung() const { return m_rungIndex; }
    const std::string& LadderName() const { return m_ladderName; }
    LadderRequirementCondition Condition() const { return m_condition; }
    /// Null when the player has no such ladder.
    std::shared_ptr<LadderGL> RequiredLadder() const;

private:
    Ref<ILadderModeManager> m_ladderModeManager;
    GUID m_ladderGuid;
    int m_rungIndex;
    LadderRequirementCondition m_condition;
    mutable bool m_isRequirementMet;
    std::string m_ladderName;
};

using LadderRequirements = std::vector<std::shared_ptr<LadderRequirementData>>;

/// Combines a list of requirements into one answer. An empty list is always met.
class IAccessEvaluator {
public:
    virtual ~IAccessEvaluator() = default;
    virtual bool Evaluate() const = 0;
};

/// Either any or all requirements must be met: the condition of the first one decides for the whole list.
class SingleConditionTypeListEvaluator final : public IAccessEvaluator {
public:
    explicit SingleConditionTypeListEvaluator(LadderRequirements list) : m_list(std::move(list)) {}
    bool Evaluate() const override;
    const LadderRequirements& List() const { return m_list; }

private:
    LadderRequirements m_list;
};

/// Each requirement says how it is joined to the next one. "And" binds more tightly than "or".
class ListListEvaluator final : public IAccessEvaluator {
public:
    explicit ListListEvaluator(const LadderRequirements& list);
    bool Evaluate() const override;

private:
    std::vector<LadderRequirements> m_list;
};

/// What unlocks a ladder and what reveals it. The server applies the same rules to the records that it sends.
class LadderRequirementCollection {
public:
    /// If `ladders` is null, only the requirements that the records mark as met count as met.
    void AddRequirements(const RecordList<LadderRequirementDto>& unlock, const RecordList<LadderRequirementDto>& hide,
                         Ref<ILadderModeManager> ladders);

    bool IsUnlocked() const { return m_unlockEvaluator.Evaluate(); }
    bool IsRevealed() const { return m_revealEvaluator.Evaluate(); }
    const LadderRequirements& UnlockRequirements() const { return m_unlockEvaluator.List(); }

private:
    SingleConditionTypeListEvaluator m_unlockEvaluator{{}};
    SingleConditionTypeListEvaluator m_revealEvaluator{{}};
};

}  // namespace gridlane
