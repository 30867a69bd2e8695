// The card that somebody drove on each set of tracks of an event. No request brings one.
#pragma once

#include <vector>

#include "engine/core/guid.h"
#include "engine/core/json_fwd.h"

namespace gridlane {

class EventGhostData {
public:
    /// Each part's stage and its step within that.
    struct Ghost {
        GUID cardId{};
        int engineMajor = 0, engineMinor = 0, chassisMajor = 0, chassisMinor = 0;
        int weightMajor = 0, weightMinor = 0, gearingMajor = 0, gearingMinor = 0;
    };

    /// A list for each member, with an entry for each set.
    void OnNetworkRefresh(const Json& lists);
    /// An empty one, with an error in the log, beyond the last set.
    Ghost GetItem(size_t challengeSetIdx) const;

private:
    std::vector<Ghost> m_ghosts;
};

}  // namespace gridlane
