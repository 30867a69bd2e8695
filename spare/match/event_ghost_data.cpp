/*
 * Turns the parallel lists of an answer into one record for each set of tracks, and hands out
 * copies of them by index.
 */
#include "spare/match/event_ghost_data.h"

#include "engine/core/json.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

void EventGhostData::OnNetworkRefresh(const Json& lists) {
    m_ghosts.clear();
    for (const Json& card : lists.at("cardIds")) {
        // The number of ghosts so far is the index of this card, since push_back grows the vector
        // only after the levels are read: for the third card it is 2.
        auto level = [&](const char* key) { return lists.at(key).at(m_ghosts.size()).get<int>(); };
        m_ghosts.push_back({GUID(card.get<std::string>()), level("engineMajor"), level("engineMinor"),
                            level("chassisMajor"), level("chassisMinor"), level("weightMajor"), level("weightMinor"),
                            level("gearingMajor"), level("gearingMinor")});
    }
}

EventGhostData::Ghost EventGhostData::GetItem(size_t challengeSetIdx) const {
    if (challengeSetIdx >= m_ghosts.size()) {
        DebugUtils::LogError(this, "GetItem: Invalid challengeSetIdx: " + std::to_string(challengeSetIdx));
        return {};
    }
    return m_ghosts[challengeSetIdx];
}

}  // namespace gridlane
