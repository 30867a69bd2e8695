/*
 * Reads a full sync and throws FormatError if the season, the map or the list of club events is
 * null.
 */
#include "network/sockets/club_messages.h"

namespace gridlane {

FullSyncMessage FullSyncMessage::Read(const Json& body) {
    auto message = body.get<FullSyncMessage>();
    if (message.currentSeason.is_null() || message.map.is_null() || message.currentSeasonClubEvents.is_null()) {
        throw FormatError("A full sync needs a season, a map and the list of club events");
    }
    return message;
}

}  // namespace gridlane
