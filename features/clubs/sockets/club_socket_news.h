// The messages of the club sockets as the game's own records. They are read on the sockets' thread. All functions that
// read throw if the data is wrong.
#pragma once

#include "features/clubs/map/clubs_war_map.h"
#include "features/clubs/records/club_event_player_data.h"
#include "features/clubs/records/club_season.h"
#include "network/sockets/club_messages.h"

namespace gridlane {

/// One message with its number.
template <NamedEnum SocketMessageType>
struct MessagingContainer {
    static constexpr int64_t NULL_MESSAGE_ID = -1;

    static MessagingContainer CreateMessagingContainer(const std::string& text) {
        Json frame = Json::parse(text);
        return {frame.at("MessageId"), frame.value("LastControlMessageId", NULL_MESSAGE_ID),
                static_cast<SocketMessageType>(frame.at("MessageType").get<int>()), std::move(frame["Message"])};
    }
    /// Control messages must not be missed. Each names the number of the one before it, and the first names 0.
    bool IsControlMessage() const { return lastControlMessageId >= 0; }

    int64_t messageId = 0;
    int64_t lastControlMessageId = NULL_MESSAGE_ID;
    SocketMessageType messageType{};
    Json messageJToken{};
};

/// The state of the whole war, which the map's socket sends first.
struct FullSync {
    static std::shared_ptr<FullSync> Read(const Json& body);

    /// The server's time in the message, plus the time since it arrived. It may have waited behind other commands, or
    /// while the game was minimised.
    std::string ServerDateTimeNow() const;
    bool HasEvents() const { return !currentSeasonClubEvents.empty(); }
    bool IsMapForCurrentSeason() const { return map && map->IsMapForSeason(currentSeason.m_factionSeasonId); }

    std::string serverDateTime{};
    DateTime receivedAt{};  // by the device's clock
    std::optional<ClubEventConfig> config{};
    ClubSeason currentSeason{};
    std::optional<ClubSeason> nextSeason{};
    std::vector<ClubFactionPlayerSeason> joinedSeasonsData{};
    std::vector<ClubEventPlayerData> joinedClubEventData{};
    std::shared_ptr<ClubsWarMap> map{};
    std::vector<std::shared_ptr<ClubEvent>> currentSeasonClubEvents{};
    std::vector<ClubEventBalanceOfPowerUpdateMessage> balanceOfPower{};
};

/// An event has appeared, started or ended. Both objects are the server's copies, not those of the game's map.
struct SectorNews {
    static SectorNews Read(const Json& body);

    std::shared_ptr<ClubEvent> clubEvent;
    ClubsWarMapSector sector;
};

/// All lines of a leaderboard, or only those that have changed.
struct LeaderboardNews {
    static LeaderboardNews Read(const Json& body);

    GUID eventId;
    EventLeaderboardEntries lines;
};

}  // namespace gridlane
