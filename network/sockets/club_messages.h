// The messages on the real-time connections of the club events. Parts that are records of the club events themselves
// stay JSON here, because those classes read their own keys.
#pragma once

#include <string>
#include <vector>

#include "engine/core/member_json.h"
#include "foundation/guid_json.h"

namespace gridlane {

/// The messages that the game sends on the war-map connection.
NAMED_ENUM(ClientWebSocketMessageTypes, int, CorvexKeepAlive, TextMessage, ReplayMessage = 10000, FactionSeasonJoined,
           ClubEventJoined)

NAMED_ENUM(WarMapWebSocketMessageType, int, CorvexKeepAlive, TextMessage, BadClientRequestMessage, EventSpawned = 1000,
           EventStarted, EventEnded, EventResultsAvailable, SeasonResultsAvailable, BalanceOfPowerUpdate, FullSync,
           CurrentFactionSeasonChanged)

NAMED_ENUM(ClubEventLeaderboardWebSocketMessageType, int, CorvexKeepAlive, TextMessage, BadClientRequestMessage,
           FullLeaderboard = 1000, DeltaLeaderboard, NoChangeLeaderboard)

/// The envelope of every message. Messages from the server also have a LastControlMessageId if they belong to the chain
/// of messages of which none may be missed.
template <NamedEnum Type, class Body>
struct CorvexWebSocketMessage {
    int64_t MessageId = 0;
    Type MessageType{};
    Body Message{};

    MEMBERS(CorvexWebSocketMessage, MessageId, MessageType, Message)
};

// From the game

struct ReplayMissedMessage {
    int64_t Id = 0;  // the message that was missed

    MEMBERS(ReplayMissedMessage, Id)
};

struct FactionSeasonJoinedMessage {
    GUID factionSeasonId{};

    MEMBERS(FactionSeasonJoinedMessage, factionSeasonId)
};

struct ClubEventJoinedMessage {
    GUID clubEventId{};

    MEMBERS(ClubEventJoinedMessage, clubEventId)
};

// From the server, on the war-map connection

/// EventSpawned and EventStarted
struct ClubEventStartedMessage {
    Json ClubEvent{};
    Json Sector{};

    MEMBERS(ClubEventStartedMessage, ClubEvent, Sector)
};

/// EventEnded
using ClubEventEndedMessage = ClubEventStartedMessage;

/// EventResultsAvailable and SeasonResultsAvailable
struct ResultsAvailableMessage {
    GUID Id{};  // the club event's or the faction season's

    MEMBERS(ResultsAvailableMessage, Id)
};

struct ClubEventBalanceOfPowerUpdateMessage {
    GUID Id{};  // the club event's
    // Each list has one entry for every side.
    std::vector<int> Scores{};
    std::vector<int64_t> Durations{};
    std::vector<int> NumPlayers{};

    MEMBERS(ClubEventBalanceOfPowerUpdateMessage, Id, Scores, Durations, NumPlayers)
};

struct BadClientRequestMessage {
    std::string Message{};
    int64_t ClientMessageId = 0;  // the message that was refused

    MEMBERS(BadClientRequestMessage, Message, ClientMessageId)
};

/// The whole war map. Without a season, a map or the list of events it can't be read.
struct FullSyncMessage {
    std::string serverDateTime{};
    Json config{};
    Json currentSeason{};
    Json nextSeason{};
    Json joinedSeasonsData{};
    Json joinedClubEventData{};
    Json map{};
    Json currentSeasonClubEvents{};
    std::vector<ClubEventBalanceOfPowerUpdateMessage> balanceOfPower{};

    /// In the message, some of them have other names.
    static void Members(auto&& member) {
        using Self = FullSyncMessage;
        member("serverDateTime", &Self::serverDateTime);
        member("config", &Self::config);
        member("season", &Self::currentSeason);
        member("nextSeason", &Self::nextSeason);
        member("factionSeasonPlayerData", &Self::joinedSeasonsData);
        member("eventPlayerData", &Self::joinedClubEventData);
        member("map", &Self::map);
        member("clubEvents", &Self::currentSeasonClubEvents);
        member("balanceOfPower", &Self::balanceOfPower);
    }

    /// Raises FormatError for a message that can't be read.
    static FullSyncMessage Read(const Json& body);
    bool HasEvents() const { return !currentSeasonClubEvents.empty(); }
};

/// The season ends when this message comes; its content isn't used.
struct CurrentSeasonChangedMessage {
    Json config{};
    Json season{};
    Json map{};
    Json clubEvents{};

    MEMBERS(CurrentSeasonChangedMessage, config, season, map, clubEvents)
};

// From the server, on the leaderboard connection

struct BaseLeaderboardMessage {
    int64_t MessageId = 0;
    GUID EventId{};
    GUID BucketId{};  // the player's group on the leaderboard

    MEMBERS(BaseLeaderboardMessage, MessageId, EventId, BucketId)
};

using NoChangeLeaderboardMessage = BaseLeaderboardMessage;

/// The entries that have changed, by player id.
struct DeltaLeaderboardMessage {
    int64_t MessageId = 0;
    GUID EventId{};
    GUID BucketId{};
    Json Leaderboard{};

    MEMBERS(DeltaLeaderboardMessage, MessageId, EventId, BucketId, Leaderboard)
};

/// All entries, by player id. Here the message's number has another key.
struct FullLeaderboardMessage {
    int64_t lbMessageId = 0;
    GUID EventId{};
    GUID BucketId{};
    Json Leaderboard{};

    MEMBERS(FullLeaderboardMessage, lbMessageId, EventId, BucketId, Leaderboard)
};

}  // namespace gridlane
