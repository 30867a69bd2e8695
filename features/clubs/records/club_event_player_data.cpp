/*
 * Converts the server's record of the player's place in a battle into the game's own types.
 */
#include "features/clubs/records/club_event_player_data.h"

#include "network/records/club_records.h"
#include "platform/time/time_utils.h"

namespace gridlane {

// Ids arrive as text and become GUIDs, and the entry time is parsed from an ISO string. The result
// is built in one expression, so a throw leaves no partly filled object behind.
ClubEventPlayerData ClubEventPlayerData::From(const ClubEventPlayerDataDto& record) {
    return {.m_corvexId = GUID(*record.corvexId),
            .m_eventId = GUID(*record.eventId),
            .m_bucketId = GUID(*record.bucketId),
            .m_entryDateTime = TimeUtils::ParseJavaScriptISODateTimeString(*record.entryDateTime),
            .m_position = record.position.value(),
            .m_challengeSets = record.challengeSetsRegistered.value(),
            .m_eventName = *record.eventName,
            .m_currentScore = record.currentScore.value(),
            .m_hasPrizesBeenAwarded = record.prizesAwarded.value(),
            .m_factionId = GUID(*record.factionId)};
}

}  // namespace gridlane
