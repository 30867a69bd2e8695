// One line on the leaderboard of a battle, which lists both sides together.
#pragma once

#include "match/events/event_leaderboard_entry_data.h"

namespace gridlane {

/// Its row shows the marks of the driver's faction, but no colour for a prize tier.
class ClubEventLeaderboardEntryData final : public EventLeaderboardEntryData {
public:
    /// Both throw if the faction or one of its figures is missing.
    void OnNetworkRefresh(const PlayerLeaderboardEntryDto& entry) override;
    void OnNetworkRefresh(const Json& entry) override;
    GUID FactionId() const override { return m_factionId; }

    GUID m_factionId;
    int m_factionPoints = 0;
    int m_numMatches = 0;
};

class ClubEventLeaderboardEntryDataFactory final : public IEventLeaderboardEntryDataFactory {
public:
    std::shared_ptr<EventLeaderboardEntryData> Construct() const override {
        return std::make_shared<ClubEventLeaderboardEntryData>();
    }
};

/// Keeps only the lines of one side.
class ClubEventLeaderboardFactionFilter final : public Object, public IEventLeaderboardFilter {
public:
    explicit ClubEventLeaderboardFactionFilter(const GUID& factionGuid) : m_factionGuid(factionGuid) {}
    EventLeaderboardEntries Filter(const EventLeaderboardEntries& entries) const override;

private:
    GUID m_factionGuid;
};

}  // namespace gridlane
