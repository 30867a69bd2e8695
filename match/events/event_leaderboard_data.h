// The players who share an event's leaderboard, the best first, and how the last match has changed it.
#pragma once

#include <optional>

#include "match/events/event_leaderboard_entry_data.h"

namespace gridlane {

class EventLeaderboardData {
public:
    using Entry = EventLeaderboardEntryData;
    using Factory = std::shared_ptr<const IEventLeaderboardEntryDataFactory>;

    explicit EventLeaderboardData(Factory factory) : m_factory(std::move(factory)) {}

    // The lines are always sorted by score, then by wins, then by fewer losses. These replace all lines.
    void OnNetworkRefresh(const std::vector<std::shared_ptr<PlayerLeaderboardEntryDto>>& records);
    void OnSocketRefresh(EventLeaderboardEntries entries);

    // These replace or add the lines of some players.
    void OnSocketRefreshEntries(const EventLeaderboardEntries& entries);
    std::shared_ptr<Entry> OnNetworkRefreshEntry(const PlayerLeaderboardEntryDto& record);
    std::shared_ptr<Entry> OnNetworkRefreshEntry(const Json& entry);
    /// Call it after a match. `scoreDelta` is used if the record doesn't say how many points were gained.
    void OnNetworkRefreshEntryPlayer(const PlayerLeaderboardEntryDto& record, std::optional<int> scoreDelta = {});
    void OnNetworkRefreshEntryPlayer(const Json& entry, std::optional<int> scoreDelta = {});
    void OnNetworkRefreshEntryOpponent(const PlayerLeaderboardEntryDto& record, std::optional<int> scoreDelta = {});
    /// Forgets what the last match has changed.
    void OnNetworkUpdate();

    /// False until the server has sent the leaderboard, even an empty one, or a line of it.
    bool IsValid() const { return m_isValid; }
    int Count() const { return static_cast<int>(m_entries.size()); }
    const EventLeaderboardEntries& Entries() const { return m_entries; }
    /// Null for a player who isn't on the leaderboard.
    std::shared_ptr<Entry> EntryOf(const GUID& userId) const;

    bool IsOpponent(const Entry& entry) const { return &entry == m_opponentEntry.get(); }
    std::optional<int> GetPreviousPlayerScoreDelta() const { return m_eventScoreDelta; }
    std::optional<int> GetPreviousOpponentScoreDelta() const { return m_opponentEventScoreDelta; }

private:
    template <class Source>
    std::shared_ptr<Entry> Read(const Source& source) const;
    void Rank();

    Factory m_factory;
    EventLeaderboardEntries m_entries;
    bool m_isValid = false;
    std::optional<int> m_eventScoreDelta;
    std::optional<int> m_opponentEventScoreDelta;
    std::shared_ptr<Entry> m_opponentEntry;
};

}  // namespace gridlane
