/*
 * Turns a server record into a board and moves its state forward as time passes.
 */
#include "features/progression/item_leaderboards/item_leaderboard_data.h"

#include "network/records/progression_records.h"
#include "platform/time/time_utils.h"

namespace gridlane {

// The fields are dereferenced without a check, so the record must have them set. The state is
// computed from the parsed dates, which therefore have to stay declared before m_runState.
ItemLeaderboardData::ItemLeaderboardData(const ItemLeaderboardDto& record, DateTime now)
    : m_id(*record.id),
      m_localisedName(*record.name),
      m_analyticsName(*record.analyticsName),
      m_startDate(TimeUtils::ParseJavaScriptISODateTimeString(*record.startDate)),
      m_finishDate(TimeUtils::ParseJavaScriptISODateTimeString(*record.endDate)),
      m_itemID(*record.itemId),
      m_leaderboardType(*record.leaderboardType),
      m_runState(now < m_startDate     ? RunState::Pending
                 : now <= m_finishDate ? RunState::Running
                                       : RunState::Finished) {}

bool ItemLeaderboardData::CheckForRunStateChange(DateTime now) {
    RunState before = m_runState;
    // Two separate checks let a board pass both limits in one call: pending from 10:00 to 11:00
    // and checked at 11:30, it ends up Finished, and the caller is told of one change.
    if (m_runState == RunState::Pending && now >= m_startDate) {
        m_runState = RunState::Running;
    }
    if (m_runState == RunState::Running && now >= m_finishDate) {
        m_runState = RunState::Finished;
    }
    return m_runState != before;
}

}  // namespace gridlane
