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

/// Replaced as a whole by later news; only its position changes in place. UIEventLeaderboardGridEntry shows it.
class EventLeaderboardEntryData : public Object {
public:
    virtual void OnNetworkRefresh(const PlayerLeaderboardEntryDto& entry);
    /// From a socket's message: what that leaves out stays as it is.
    virtual void OnNetworkRefresh(const Json& entry);
    static GUID PeekUserId(const Json& entry);
    /// Only the lines of a club's event have one; their rows show its marks.
    virtual GUID FactionId() const { return GUID::Invalid; }

    /// Computer drivers have no id, and are told apart by their names.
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
    int m_position = 0;  // from 1; the leaderboard numbers its lines
    int m_numTicketsUsed = 0;
};

using EventLeaderboardEntries = std::vector<std::shared_ptr<EventLeaderboardEntryData>>;

/// Clubs have lines of their own kind.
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

/// Narrows down the rows that are shown; routed, as an Object, with Events_LeaderboardFilter.
class IEventLeaderboardFilter {
public:
    virtual ~IEventLeaderboardFilter() = default;
    virtual EventLeaderboardEntries Filter(const EventLeaderboardEntries& entries) const = 0;
};

}  // namespace gridlane
