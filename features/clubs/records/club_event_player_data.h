// The player's place in one battle.
#pragma once

#include <string>

#include "engine/core/date_time.h"
#include "engine/core/guid.h"

namespace gridlane {

// Declared here so that users of this header don't need the network records.
struct ClubEventPlayerDataDto;

// Can be filled in two ways: From converts a network record, while Members names the fields for a
// generic visitor. A new field has to be added to both, or it keeps its default on one of the two
// ways.
struct ClubEventPlayerData {
    /// Throws if a figure is missing.
    static ClubEventPlayerData From(const ClubEventPlayerDataDto& record);

    GUID m_corvexId{};
    GUID m_eventId{};
    GUID m_bucketId{};
    DateTime m_entryDateTime{};
    int m_position = 0;
    int m_challengeSets = 0;
    std::string m_eventName{};
    int m_currentScore = 0;
    bool m_hasPrizesBeenAwarded = false;  // the prizes wait to be claimed
    GUID m_factionId{};

    // Passes each key with a pointer to its field. The keys are names in the data, so renaming a
    // field must leave its key as it is.
    static void Members(auto&& member) {
        using Self = ClubEventPlayerData;
        member("corvexId", &Self::m_corvexId);
        member("eventId", &Self::m_eventId);
        member("bucketId", &Self::m_bucketId);
        member("entryDateTime", &Self::m_entryDateTime);
        member("position", &Self::m_position);
        member("challengeSetsRegistered", &Self::m_challengeSets);
        member("eventName", &Self::m_eventName);
        member("currentScore", &Self::m_currentScore);
        member("prizesAwarded", &Self::m_hasPrizesBeenAwarded);
        member("factionId", &Self::m_factionId);
    }
};

}  // namespace gridlane
