/*
 * Turns the parsed bodies of socket messages into the game's records. Each Read first takes the
 * body apart as a plain message and then converts its parts, throwing when a needed part has the
 * wrong form. A full sync also notes when it arrived, so that the server's time can be worked out
 * later.
 */
#include "features/clubs/sockets/club_socket_news.h"

#include "engine/program/clock.h"
#include "features/clubs/records/club_event_leaderboard_entry_data.h"
#include "network/records/match_records.h"
#include "platform/time/date_time_json.h"
#include "platform/time/time_utils.h"

namespace gridlane {

namespace {

template <class T>
void ReadUnlessNull(const Json& json, T& value) {
    // A null leaves the value at its default; converting it would throw for most types.
    if (!json.is_null()) {
        json.get_to(value);
    }
}

// Overload resolution prefers this version for optional members. They stay empty on null, so the
// reader can tell a missing value from a default one.
template <class T>
void ReadUnlessNull(const Json& json, std::optional<T>& value) {
    if (!json.is_null()) {
        json.get_to(value.emplace());
    }
}

}  // namespace

std::shared_ptr<FullSync> FullSync::Read(const Json& body) {
    FullSyncMessage message = FullSyncMessage::Read(body);
    auto sync = std::make_shared<FullSync>();
    sync->serverDateTime = std::move(message.serverDateTime);
    sync->receivedAt = Clock::UtcNow();
    ReadUnlessNull(message.config, sync->config);
    ReadUnlessNull(message.currentSeason, sync->currentSeason);
    ReadUnlessNull(message.nextSeason, sync->nextSeason);
    ReadUnlessNull(message.joinedSeasonsData, sync->joinedSeasonsData);
    ReadUnlessNull(message.joinedClubEventData, sync->joinedClubEventData);
    sync->map = ClubsWarMap::FromJson(message.map);
    for (const Json& event : message.currentSeasonClubEvents) {
        sync->currentSeasonClubEvents.push_back(ClubEvent::FromJson(event));
    }
    sync->balanceOfPower = std::move(message.balanceOfPower);
    return sync;
}

std::string FullSync::ServerDateTimeNow() const {
    DateTime sent = TimeUtils::ParseJavaScriptISODateTimeString(serverDateTime);
    if (sent == TimeUtils::INVALID_DATETIME) {
        return serverDateTime;  // the game's clock refuses such a time
    }
    // Only the difference between two readings of the device's clock is used, so a constant error
    // in it cancels out. If the server sent 12:00:00 and the device read 15:30:10 on arrival and
    // reads 15:30:25 now, the result is 12:00:15.
    return TimeUtils::BuildJavaScriptTimeString(sent + (Clock::UtcNow() - receivedAt));
}

SectorNews SectorNews::Read(const Json& body) {
    auto message = body.get<ClubEventStartedMessage>();
    if (!message.Sector.is_object()) {
        throw FormatError("The message names no sector");
    }
    return {ClubEvent::FromJson(message.ClubEvent), message.Sector.get<ClubsWarMapSector>()};
}

LeaderboardNews LeaderboardNews::Read(const Json& body) {
    auto message = body.get<DeltaLeaderboardMessage>();  // a full leaderboard has the same members
    if (!message.Leaderboard.is_object()) {
        throw FormatError("The message has no leaderboard");
    }
    LeaderboardNews news{message.EventId, {}};
    // The leaderboard is a JSON object, and this loop visits its values; the keys aren't kept. An
    // empty object gives news without lines, not an error.
    for (const Json& line : message.Leaderboard) {
        news.lines.emplace_back(std::make_shared<ClubEventLeaderboardEntryData>())->OnNetworkRefresh(line);
    }
    return news;
}

}  // namespace gridlane
