// Invented progress in the festivals, for trying things out without a server. The game itself never uses it.
#pragma once

#include "features/festivals/progress/festival_player_data.h"

namespace gridlane {

class MockFestivalMainPlayerData : public FestivalMainPlayerData {
public:
    /// A match, its area and its festival, all of which can be changed.
    struct Place {
        FestivalPlayerData& festival;
        FestivalAreaPlayerData& area;
        FestivalMatchPlayerData& match;
    };

    std::optional<Place> FetchPlayerData(const GUID& match);
    /// The progress as the server would send it to that player, with a dictionary for each festival.
    Json Serialise(const std::string& userId) const;
};

}  // namespace gridlane
