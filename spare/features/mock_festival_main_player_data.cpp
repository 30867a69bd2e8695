/*
 * Finds a match in the festival progress of the base class and writes that progress out as JSON.
 * Both walk from festivals to areas to matches, and the lookup hands out references, so a change
 * made through them shows in the next Serialise.
 */
#include "spare/features/mock_festival_main_player_data.h"

#include "engine/core/format.h"

namespace gridlane {

namespace {

Json SerialiseFestivalAreaPlayerData(const FestivalAreaPlayerData& area, const std::string& userId) {
    Json dictionary{{"userId", userId},
                    {"locationId", area.Guid().ToString()},
                    {"matchUnlocked", std::max(area.m_matchesUnlocked - 1, 0)}};
    for (const FestivalMatchPlayerData& match : area.m_festivalMatchesPlayerData) {
        // The key takes the match's own index, so index 2 gives "match2StarsWon".
        dictionary[Format("match{0}StarsWon", match.m_index)] = match.m_starsWon;
        dictionary[Format("match{0}Attempts", match.m_index)] = match.m_attempts;
        dictionary[Format("match{0}Wins", match.m_index)] = match.m_wins;
    }
    return dictionary;
}

}  // namespace

std::optional<MockFestivalMainPlayerData::Place> MockFestivalMainPlayerData::FetchPlayerData(const GUID& match) {
    for (FestivalPlayerData& festival : m_festivalsPlayerData) {
        for (FestivalAreaPlayerData& area : festival.m_festivalAreasPlayerData) {
            if (const FestivalMatchPlayerData* found = area.GetMatchPlayerData(match)) {
                // The pointer found is const, so its index is used to reach the changeable
                // element; m_index must therefore equal the position in the vector.
                return Place{festival, area, area.m_festivalMatchesPlayerData[static_cast<size_t>(found->m_index)]};
            }
        }
    }
    return std::nullopt;
}

Json MockFestivalMainPlayerData::Serialise(const std::string& userId) const {
    Json festivals = Json::array();
    for (const FestivalPlayerData& festival : m_festivalsPlayerData) {
        Json areas = Json::array();
        for (const FestivalAreaPlayerData& area : festival.m_festivalAreasPlayerData) {
            areas.push_back(SerialiseFestivalAreaPlayerData(area, userId));
        }
        festivals.push_back({{"festivalId", festival.Guid().ToString()}, {"locations", areas}});
    }
    return festivals;
}

}  // namespace gridlane
