// One player's line on the leaderboard of an event.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/guid.h"
#include "engine/core/json_fwd.h"
#include "engine/core/object.h"

namespace gridlane {

struct PlayerLeaderboardEntryDto;

/// A newer line replaces the old object; only the position is changed in place. UIEventLeaderboardGridEntry shows it.
class EventLeaderboardEntryData : public Object {
public:
    virtual void OnNetworkRefresh(const PlayerLeaderboardEntryDto& entry);
    /// Reads a socket's message. What the message leaves out stays as it is.
    virtual void OnNetworkRefresh(const Json& entry);
    static GUID PeekUserId(const Json& entry);
    /// Only lines of a club's event have a faction. Its badge is shown beside them.
    virtual GUID FactionId() const { return GUID::Invalid; }

    /// Computer drivers have no id, so they are compared by name.
    bool IsSamePlayerAs(const EventLeaderboardEntryData& other) const {
        return m_userId == other.m_userId && (m_userId.IsValid() || m_socialDisplayName == other.m_socialDisplayName);
    }

    GUID m_bucketId;
    GUID m_userId;
    std::string m_socialId;
    std::string m_socialDisplayName;
    int m_eloScore = 0;
    int m_eventScore = 0;
    int m_numWins = 0;
    int m_numLosses = 0;
    int m_position = 0;  // counts from 1; set by the leaderboard
    int m_numTicketsUsed = 0;
};

using EventLeaderboardEntries = std::vector<std::shared_ptr<EventLeaderboardEntryData>>;

/// Creates the lines of a leaderboard. Those of clubs have a class of their own.
class IEventLeaderboardEntryDataFactory {
public:
    virtual ~IEventLeaderboardEntryDataFactory() = default;
    virtual std::shared_ptr<EventLeaderboardEntryData> Construct() const = 0;
};

class NormalEventLeaderboardEntryDataFactory final : public IEventLeaderboardEntryDataFactory {
public:
    std::shared_ptr<EventLeaderboardEntryData> Construct() const override {
        return std::make_shared<EventLeaderboardEntryData>();
    }
};

/// Decides which lines are shown. It is sent as an Object with Events_LeaderboardFilter.
class IEventLeaderboardFilter {
public:
    virtual ~IEventLeaderboardFilter() = default;
    virtual EventLeaderboardEntries Filter(const EventLeaderboardEntries& entries) const = 0;
};

}  // namespace gridlane
