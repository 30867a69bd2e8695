/*
 * Keeps an event's leaderboard sorted while whole lists and single entries come in, as records or
 * as JSON. A whole list replaces the entries and forgets the score changes; single entries are
 * merged by player. Both ways end in Rank, which sorts the list and numbers the positions anew.
 */
#include "match/events/event_leaderboard_data.h"

#include <algorithm>

#include "engine/core/json.h"
#include "network/records/match_records.h"

namespace gridlane {

template <class Source>
std::shared_ptr<EventLeaderboardEntryData> EventLeaderboardData::Read(const Source& source) const {
    std::shared_ptr<Entry> entry = m_factory->Construct();
    entry->OnNetworkRefresh(source);
    return entry;
}

void EventLeaderboardData::OnNetworkRefresh(const RecordList<PlayerLeaderboardEntryDto>& records) {
    EventLeaderboardEntries entries;
    for (const std::shared_ptr<PlayerLeaderboardEntryDto>& record : records) {
        if (record) {
            entries.push_back(Read(*record));
        }
    }
    OnSocketRefresh(std::move(entries));
}

// An empty list still goes through Rank and so counts as a valid leaderboard, whereas
// OnSocketRefreshEntries returns early on one and changes nothing.
void EventLeaderboardData::OnSocketRefresh(EventLeaderboardEntries entries) {
    OnNetworkUpdate();
    m_entries = std::move(entries);
    Rank();
}

void EventLeaderboardData::OnSocketRefreshEntries(const EventLeaderboardEntries& entries) {
    if (entries.empty()) {
        return;
    }
    for (const std::shared_ptr<Entry>& entry : entries) {
        // A known player's entry is swapped for the new object, and an unknown player gets a new
        // place at the end until Rank sorts it in. If a player comes twice, the later entry wins.
        // Neither list may hold null, since both are dereferenced here.
        auto old = std::ranges::find_if(m_entries, [&](const auto& one) { return one->IsSamePlayerAs(*entry); });
        (old == m_entries.end() ? m_entries.emplace_back() : *old) = entry;
    }
    Rank();
}

std::shared_ptr<EventLeaderboardEntryData> EventLeaderboardData::OnNetworkRefreshEntry(
    const PlayerLeaderboardEntryDto& record) {
    std::shared_ptr<Entry> entry = Read(record);
    // The list shares this entry with the caller, so its position is already set when it is
    // returned.
    OnSocketRefreshEntries({entry});
    return entry;
}

std::shared_ptr<EventLeaderboardEntryData> EventLeaderboardData::OnNetworkRefreshEntry(const Json& entry) {
    std::shared_ptr<Entry> read = Read(entry);
    OnSocketRefreshEntries({read});
    return read;
}

void EventLeaderboardData::OnNetworkRefreshEntryPlayer(const PlayerLeaderboardEntryDto& record,
                                                       std::optional<int> scoreDelta) {
    // A change of score in the record goes before the one that the caller passes.
    m_eventScoreDelta = record.eventScoreDelta ? record.eventScoreDelta : scoreDelta;
    OnNetworkRefreshEntry(record);
}

void EventLeaderboardData::OnNetworkRefreshEntryPlayer(const Json& entry, std::optional<int> scoreDelta) {
    m_eventScoreDelta = scoreDelta;
    OnNetworkRefreshEntry(entry);
}

void EventLeaderboardData::OnNetworkRefreshEntryOpponent(const PlayerLeaderboardEntryDto& record,
                                                         std::optional<int> scoreDelta) {
    m_opponentEventScoreDelta = record.eventScoreDelta ? record.eventScoreDelta : scoreDelta;
    // Shares the object in the list, so its position follows later rankings until a newer entry
    // replaces it there.
    m_opponentEntry = OnNetworkRefreshEntry(record);
}

void EventLeaderboardData::OnNetworkUpdate() {
    m_eventScoreDelta = m_opponentEventScoreDelta = std::nullopt;
    m_opponentEntry = nullptr;
}

std::shared_ptr<EventLeaderboardEntryData> EventLeaderboardData::EntryOf(const GUID& userId) const {
    auto found = std::ranges::find(m_entries, userId, &Entry::m_userId);
    // Without the check for a valid id, an invalid one could match an entry that has no proper id
    // either.
    return userId.IsValid() && found != m_entries.end() ? *found : nullptr;
}

void EventLeaderboardData::Rank() {
    // Sorts by score, then wins, then fewer losses. The losses are negated because the order is
    // descending: at equal score and wins, 2 losses count as -2 and come before 4 as -4. Complete
    // ties keep their previous order but still get different positions.
    std::ranges::stable_sort(m_entries, std::greater(), [](const std::shared_ptr<Entry>& entry) {
        return std::tuple(entry->m_eventScore, entry->m_numWins, -entry->m_numLosses);
    });
    for (int position = 1; const std::shared_ptr<Entry>& entry : m_entries) {
        entry->m_position = position++;
    }
    m_isValid = true;
}

}  // namespace gridlane
