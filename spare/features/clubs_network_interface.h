// The requests of the clubs for callers that want untyped answers. The game itself uses the typed requests of the
// manager. For sync and eventLeaderboardData the local server has no endpoint: it tells both over web sockets.
#pragma once

#include <vector>

#include "engine/core/json.h"
#include "engine/scene/routine.h"
#include "features/clubs/records/club_event_player_faction.h"

namespace gridlane {

/// Each routine ends when `response` holds the entries of the answer. An entry "errorCode" means that the request has
/// failed.
class IClubsNetworkInterface {
public:
    using Response = std::shared_ptr<Json>;
    using CardIds = std::vector<std::string>;

    virtual ~IClubsNetworkInterface() = default;

    Routine sync(Response response);
    Routine joinFaction(const ClubEventFaction& faction, Response response);
    Routine debugChangeFaction(const ClubEventFaction& faction, Response response);
    Routine debugChangeFactionPoints(int points, Response response);
    Routine joinSeason(Response response);
    Routine claimSeasonPrize(const GUID& seasonId, Response response);
    Routine claimEndOfEventPrize(const GUID& eventId, Response response);
    Routine eventLeaderboardData(const GUID& eventId, bool quiet, Response response);
    Routine startMatch(const GUID& eventId, const CardIds& cards, Response response);
    Routine matchmakeForMatch(const GUID& eventId, const GUID& bucketId, const CardIds& cards, Response response);
    Routine resolveMatch(const GUID& eventId, const GUID& bucketId, const GUID& challengeSetId, const CardIds& cards,
                         int opponentIndex, int eventScore, Response response);
    Routine quitMatch(int opponentIndex, bool quiet, Response response);
    Routine requestEventRewardAmounts(Response response);

protected:
    struct Operation {
        std::string name;
        std::string endPoint;
        Json body{};  // null if the request has no body
        bool quiet = false;
    };
    virtual Routine Carry(Operation operation, Response response) = 0;
};

class RestClubsNetworkInterface final : public IClubsNetworkInterface {
private:
    Routine Carry(Operation operation, Response response) override;
};

/// Answers without a server. Its sync describes a map on which nothing has happened yet; all other requests only take a
/// moment.
class MockClubsNetworkInterface final : public IClubsNetworkInterface {
public:
    /// One side of a battle, with random figures.
    static Json FakeTeamInfo(bool isDefender);

private:
    Routine Carry(Operation operation, Response response) override;
};

/// What an untyped answer says of the player's standing in their faction. If it can't be read, that is logged, and the
/// result isn't valid.
ClubEventPlayerFaction CreateFromServerData(const Json& data);

/// One side of a battle, read from untyped data.
struct ClubEventDetailTeamInfo {
    /// Throws if a key is missing.
    static ClubEventDetailTeamInfo FromJson(const Json& team);

    GUID m_clubId{};
    int m_points = 0;
    int m_total_rq = 0;
    int m_players = 0;
    int m_players_max = 0;
    bool m_is_defender = false;
};

}  // namespace gridlane
