/*
 * Fills the leaderboard lines of a battle from a network record or from JSON, and picks out the
 * lines of one faction. ClubEvent counts points and players from such a filtered list.
 */
#include "features/clubs/records/club_event_leaderboard_entry_data.h"

#include "foundation/guid_json.h"
#include "network/records/match_records.h"

namespace gridlane {

void ClubEventLeaderboardEntryData::OnNetworkRefresh(const PlayerLeaderboardEntryDto& entry) {
    EventLeaderboardEntryData::OnNetworkRefresh(entry);
    // Casting to a reference throws std::bad_cast if the record is of another kind; the base class
    // has already taken its part by then.
    const auto& clubEntry = dynamic_cast<const ClubEventPlayerLeaderboardEntryDto&>(entry);
    m_factionId = GUID(*clubEntry.factionId);
    m_factionPoints = clubEntry.factionPoints.value();
    m_numMatches = clubEntry.numMatches.value();
}

void ClubEventLeaderboardEntryData::OnNetworkRefresh(const Json& entry) {
    EventLeaderboardEntryData::OnNetworkRefresh(entry);
    entry.at("factionId").get_to(m_factionId);
    entry.at("factionPoints").get_to(m_factionPoints);
    entry.at("numMatches").get_to(m_numMatches);
}

EventLeaderboardEntries ClubEventLeaderboardFactionFilter::Filter(const EventLeaderboardEntries& entries) const {
    EventLeaderboardEntries side = entries;
    // Erases from the copy, so the leaderboard itself keeps both sides.
    std::erase_if(side, [this](const auto& entry) { return entry->FactionId() != m_factionGuid; });
    return side;
}

}  // namespace gridlane
