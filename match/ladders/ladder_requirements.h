// What locks or hides a ladder: rungs of other ladders that must be beaten first.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "contracts/ladders/i_ladder_mode_manager.h"
#include "contracts/ladders/ladder_requirement_condition.h"
#include "foundation/maths/math_expression.h"
#include "network/records/record.h"

namespace gridlane {

struct LadderRequirementDto;

/// "Win round 3 of First Gear". Once met it stays met, also when that ladder has gone.
class LadderRequirementData : public LogicNode {
public:
    LadderRequirementData(const LadderRequirementDto& record, Ref<ILadderModeManager> ladders);

    bool Evaluate() const override;
    bool IsRequirementMet() const { return Evaluate(); }

    const GUID& LadderGUID() const { return m_ladderGuid; }
    /// So many rungs must be beaten.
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

/// Makes one answer of a list of requirements. An empty list asks for nothing.
class IAccessEvaluator {
public:
    virtual ~IAccessEvaluator() = default;
    virtual bool Evaluate() const = 0;
};

/// Any one or all of them, as the first says.
class SingleConditionTypeListEvaluator final : public IAccessEvaluator {
public:
    explicit SingleConditionTypeListEvaluator(LadderRequirements list) : m_list(std::move(list)) {}
    bool Evaluate() const override;
    const LadderRequirements& List() const { return m_list; }

private:
    LadderRequirements m_list;
};

/// Each says how it joins the next, and "and" binds tighter than "or".
class ListListEvaluator final : public IAccessEvaluator {
public:
    explicit ListListEvaluator(const LadderRequirements& list);
    bool Evaluate() const override;

private:
    std::vector<LadderRequirements> m_list;
};

/// Both lists of one ladder. The server asks the same of the records that it sends.
class LadderRequirementCollection {
public:
    /// Without a manager only what the records say is met counts.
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
