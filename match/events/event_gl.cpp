/*
 * Keeps the state of the current match inside an event: the opponents on offer, the one selected
 * among them and the set of races. The selection is an index, so it has a meaning only together
 * with the list it was made from.
 */
#include "match/events/event_gl.h"

#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "match/races/challenge_set_list.h"
#include "network/records/match_records.h"

namespace gridlane {

void EventGL::OnNetworkRefreshOpponentData(const RecordList<OpponentDto>& opponents) {
    m_opponents.clear();
    // The old index would point at a different opponent in the new list.
    m_selectedOpponentIndex = k_InvalidOpponentIndex;
    for (const std::shared_ptr<OpponentDto>& record : opponents) {
        EventOpponentData opponent;
        opponent.OnNetworkRefresh(*Ref<OpponentDto>(record));
        m_opponents.push_back(std::move(opponent));
    }
}

const EventOpponentData* EventGL::OpponentData() const {
    // The cast turns -1 into the largest size_t, so one comparison rejects both a missing
    // selection and an index past the end. The pointer leads into m_opponents and must not be kept
    // once that list changes.
    auto index = static_cast<size_t>(m_selectedOpponentIndex);
    return index < m_opponents.size() ? &m_opponents[index] : nullptr;
}

const ChallengeSetData* EventGL::ChallengeSet() const {
    const ChallengeSetData* set = DesignTable<ChallengeSetList>()->GetEntryByGuid(m_challengeSetGuid);
    if (!set && m_challengeSetGuid.IsValid()) {
        DebugUtils::LogError(this, "ChallengeSetData GUID " + m_challengeSetGuid.ToString() + " does not exist!");
    }
    return set;
}

void EventGL::CopyFromServer(const EventGL& other) {
    m_eventData = other.m_eventData;
    if (other.m_leaderboardData.IsValid()) {
        m_leaderboardData = other.m_leaderboardData;
    }
    if (!other.m_opponents.empty()) {
        m_opponents = other.m_opponents;
    }
    if (other.m_selectedOpponentIndex != k_InvalidOpponentIndex) {
        m_selectedOpponentIndex = other.m_selectedOpponentIndex;
    }
    if (other.m_challengeSetGuid.IsValid()) {
        m_challengeSetGuid = other.m_challengeSetGuid;
    }
    // The two notification flags are left alone, so what this object has recorded as sent stays
    // recorded.
    m_isClubEvent = other.m_isClubEvent;
}

}  // namespace gridlane
