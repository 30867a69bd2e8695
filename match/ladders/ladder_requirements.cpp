/*
 * Turns the records of what locks or hides a ladder into requirements and combines them into one
 * answer. Each requirement looks up the other ladder's progress through the manager until it is
 * met, then remembers that. The evaluators differ only in how they join the single answers.
 */
#include "match/ladders/ladder_requirements.h"

#include <algorithm>

#include "match/ladders/ladder_gl.h"
#include "network/records/ladder_records.h"

namespace gridlane {

namespace {

bool AreAllMet(const LadderRequirements& list) {
    return std::ranges::all_of(list, &LadderRequirementData::Evaluate);
}

}  // namespace

// The record counts rungs from 0, but progress is a number of beaten rungs: index 2 becomes 3,
// which is met once three rungs are beaten.
LadderRequirementData::LadderRequirementData(const LadderRequirementDto& record, Ref<ILadderModeManager> ladders)
    : m_ladderModeManager(ladders),
      m_ladderGuid(*record.ladderId),
      m_rungIndex(record.rungIndex + 1),
      m_condition(static_cast<LadderRequirementCondition>(record.condition)),
      m_isRequirementMet(record.conditionMet),
      m_ladderName(*record.ladderName) {}

// A ladder that can't be found leaves the requirement unmet, and the next call looks again.
bool LadderRequirementData::Evaluate() const {
    if (!m_isRequirementMet) {
        std::shared_ptr<LadderGL> ladder = RequiredLadder();
        m_isRequirementMet = ladder && ladder->m_playerData.m_numOpponentsBeaten >= m_rungIndex;
    }
    return m_isRequirementMet;
}

std::shared_ptr<LadderGL> LadderRequirementData::RequiredLadder() const {
    return m_ladderModeManager ? m_ladderModeManager->GetLadder(m_ladderGuid) : nullptr;
}

bool SingleConditionTypeListEvaluator::Evaluate() const {
    // The test for an empty list guards front() and leads to AreAllMet, which is true for no
    // requirements.
    bool isOrList = !m_list.empty() && m_list.front()->Condition() == LadderRequirementCondition::Or;
    return isOrList ? std::ranges::any_of(m_list, &LadderRequirementData::IsRequirementMet) : AreAllMet(m_list);
}

ListListEvaluator::ListListEvaluator(const LadderRequirements& list) {
    for (const std::shared_ptr<LadderRequirementData>& requirement : list) {
        // A group ends after a requirement marked Or: A And, B Or, C gives {A, B} and {C}. The
        // last one's condition joins nothing.
        if (m_list.empty() || m_list.back().back()->Condition() == LadderRequirementCondition::Or) {
            m_list.emplace_back();
        }
        m_list.back().push_back(requirement);
    }
}

bool ListListEvaluator::Evaluate() const {
    return m_list.empty() || std::ranges::any_of(m_list, &AreAllMet);
}

void LadderRequirementCollection::AddRequirements(const RecordList<LadderRequirementDto>& unlock,
                                                  const RecordList<LadderRequirementDto>& hide,
                                                  Ref<ILadderModeManager> ladders) {
    auto read = [&](const RecordList<LadderRequirementDto>& records) {
        LadderRequirements list;
        for (Ref<LadderRequirementDto> record : records) {
            list.push_back(std::make_shared<LadderRequirementData>(*record, ladders));
        }
        return SingleConditionTypeListEvaluator(std::move(list));
    };
    // Both lists are replaced, so remembered answers are dropped and the new records' marks count.
    m_unlockEvaluator = read(unlock);
    m_revealEvaluator = read(hide);
}

}  // namespace gridlane
