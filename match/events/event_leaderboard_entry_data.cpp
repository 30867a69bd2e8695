/*
 * Fills one leaderboard line from either of two sources, a typed record or a JSON message. In
 * both, a number that wasn't sent keeps its old value, so a new object shows 0 for it. Neither
 * reader sets m_position.
 */
#include "match/events/event_leaderboard_entry_data.h"

#include "engine/core/json.h"
#include "network/records/match_records.h"

namespace gridlane {

namespace {

template <class T>
void Take(T& field, const Json& entry, const char* key) {
    auto sent = entry.find(key);
    // A key sent as null counts as one left out: the field keeps what it had.
    if (sent == entry.end() || sent->is_null()) {
        return;
    }
    if constexpr (std::same_as<T, GUID>) {
        field = GUID(sent->get<std::string>());
    } else {
        sent->get_to(field);
    }
}

}  // namespace

void EventLeaderboardEntryData::OnNetworkRefresh(const PlayerLeaderboardEntryDto& entry) {
    m_bucketId = GUID(*entry.bucketId);
    m_userId = GUID(*entry.corvexId);
    m_socialId = *entry.socialId;
    m_socialDisplayName = *entry.socialName;
    m_eloScore = entry.eloScore.value_or(m_eloScore);
    m_eventScore = entry.eventScore.value_or(m_eventScore);
    m_numWins = entry.numWins.value_or(m_numWins);
    m_numLosses = entry.numLosses.value_or(m_numLosses);
    // Only a record updates this count; a line read from JSON keeps the one it had.
    m_numTicketsUsed = entry.numMatches.value_or(m_numTicketsUsed);
}

void EventLeaderboardEntryData::OnNetworkRefresh(const Json& entry) {
    Take(m_bucketId, entry, "bucketId");
    Take(m_userId, entry, "corvexId");
    Take(m_socialId, entry, "socialId");
    Take(m_socialDisplayName, entry, "socialName");
    Take(m_eloScore, entry, "eloScore");
    Take(m_eventScore, entry, "eventScore");
    Take(m_numWins, entry, "numWins");
    Take(m_numLosses, entry, "numLosses");
}

// Reads the id without building an entry. A message without "corvexId" gives a default GUID.
GUID EventLeaderboardEntryData::PeekUserId(const Json& entry) {
    GUID id;
    Take(id, entry, "corvexId");
    return id;
}

}  // namespace gridlane
