// For each set of tracks of an event, the card that somebody has driven there. No request brings this data.
#pragma once

#include <vector>

#include "engine/core/guid.h"
#include "engine/core/json_fwd.h"

namespace gridlane {

class EventGhostData {
public:
    /// The card with the upgrades of its parts: "major" is the stage, "minor" the step within it.
    struct Ghost {
        GUID cardId{};
        int engineMajor = 0, engineMinor = 0, chassisMajor = 0, chassisMinor = 0;
        int weightMajor = 0, weightMinor = 0, gearingMajor = 0, gearingMinor = 0;
    };

    /// `lists` has one list for each member of Ghost, with an entry for each set of tracks.
    void OnNetworkRefresh(const Json& lists);
    /// For an index beyond the last set it returns an empty one and logs an error.
    Ghost GetItem(size_t challengeSetIdx) const;

private:
    std::vector<Ghost> m_ghosts;
};

}  // namespace gridlane
