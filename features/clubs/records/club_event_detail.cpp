/*
 * Reads the figures of one team in a battle from JSON.
 */
#include "features/clubs/records/club_event_detail.h"

#include "foundation/guid_json.h"

namespace gridlane {

// at() throws if a key is absent, so a team is never returned half filled.
ClubEventDetailTeamInfo ClubEventDetailTeamInfo::FromJson(const Json& team) {
    return {.m_clubId = team.at("clubId").get<GUID>(),
            .m_points = team.at("points"),
            .m_total_rq = team.at("rq"),
            .m_players = team.at("players"),
            .m_players_max = team.at("maxPlayers"),
            .m_is_defender = team.at("isDefender")};
}

}  // namespace gridlane
