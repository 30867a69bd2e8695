// The places beside a track from which its races are seen.
#pragma once

#include <vector>

#include "engine/core/describe.h"

namespace gridlane {

/// An asset in data/assets/tracks, written by make_tracks.py.
class CameraPlan : public Object {
    DESCRIBE(CameraPlan, Object, places)
public:
    /// In metres: along the road from the start line, from the road's edge (negative on the left), and above the road.
    struct Place {
        float along = 0;
        float beside = 0;
        float above = 0;
        MEMBERS(Place, along, beside, above)
    };
    std::vector<Place> places;
};

}  // namespace gridlane
