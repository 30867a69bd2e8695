// The addresses of the real-time connections of the club events.
#pragma once

#include "engine/core/guid.h"
#include "network/host_type.h"
#include "network/sockets/game_socket.h"

namespace gridlane {

/// Both addresses contain the player's token, as it is when Url is called.
class BaseWarMapWebSocketServerDetails : public IWebsocketServerDetails {
public:
    // The host is fixed here for the life of the object, as no method sets it again.
    explicit BaseWarMapWebSocketServerDetails(HostType host) : m_host(host) {}
    std::string Url() const override;

private:
    HostType m_host;
};

// Call SetEventId before connecting: Url puts in the id that is stored when it is called, so
// choosing another event later doesn't change an address that was already built.
class BaseEventLeaderboardWebSocketServerDetails : public IWebsocketServerDetails {
public:
    explicit BaseEventLeaderboardWebSocketServerDetails(HostType host) : m_host(host) {}
    std::string Url() const override;
    /// Chooses the event. An invalid id returns false, and the old event stays.
    bool SetEventId(const GUID& eventId);

private:
    HostType m_host;
    // The last id that SetEventId accepted. Url writes it without a check of its own.
    GUID m_eventId;
};

// Binds a host to one of the classes above at compile time, so that each pair is a type with a
// default constructor and code can choose a server by naming a type. Details needs a constructor
// that takes a HostType. For example, DevWarMapWebSocketServerDetails passes HostType::Dev to the
// war-map class, whose Url then asks for the socket address of that host.
template <class Details, HostType kHost>
class ServerDetailsOf : public Details {
public:
    ServerDetailsOf() : Details(kHost) {}
};

using DevWarMapWebSocketServerDetails = ServerDetailsOf<BaseWarMapWebSocketServerDetails, HostType::Dev>;
using TestWarMapWebSocketServerDetails = ServerDetailsOf<BaseWarMapWebSocketServerDetails, HostType::Test>;
using LiveWarMapWebSockeServerDetails = ServerDetailsOf<BaseWarMapWebSocketServerDetails, HostType::Prod>;
using LocalWarMapWebSocketServerDetails = ServerDetailsOf<BaseWarMapWebSocketServerDetails, HostType::Local>;
using StagingWarMapWebSocketServerDetails = ServerDetailsOf<BaseWarMapWebSocketServerDetails, HostType::Staging>;

using DevEventLeaderboardWebSocketServerDetails =
    ServerDetailsOf<BaseEventLeaderboardWebSocketServerDetails, HostType::Dev>;
using TestEventLeaderboardWebSocketServerDetails =
    ServerDetailsOf<BaseEventLeaderboardWebSocketServerDetails, HostType::Test>;
using LiveEventLeaderboardsWebSockeServerDetails =
    ServerDetailsOf<BaseEventLeaderboardWebSocketServerDetails, HostType::Prod>;
using LocalEventLeaderboardWebSocketServerDetails =
    ServerDetailsOf<BaseEventLeaderboardWebSocketServerDetails, HostType::Local>;
using StagingEventLeaderboardWebSocketServerDetails =
    ServerDetailsOf<BaseEventLeaderboardWebSocketServerDetails, HostType::Staging>;

}  // namespace gridlane
