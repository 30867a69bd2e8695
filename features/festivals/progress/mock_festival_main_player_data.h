// Progress in the festivals that is made up without a server, for trying things out. The game never makes one.
#pragma once

#include "features/festivals/progress/festival_player_data.h"

namespace gridlane {

class MockFestivalMainPlayerData : public FestivalMainPlayerData {
public:
    /// A match with what it belongs to, to be changed at will.
    struct Place {
        FestivalPlayerData& festival;
        FestivalAreaPlayerData& area;
        FestivalMatchPlayerData& match;
    };

    std::optional<Place> FetchPlayerData(const GUID& match);
    /// A dictionary for each festival, as the server would send it to that player.
    Json Serialise(const std::string& userId) const;
};

}  // namespace gridlane
