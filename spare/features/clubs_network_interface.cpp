/*
 * Carries out the operations of club events and reads their data. Each interface method packs its
 * name, end point and any body into an Operation and hands it to Carry, which the REST class sends
 * to the server and the mock class imitates. The result isn't returned: it is written into the
 * shared Response, which callers read when the routine has ended. A failed REST request leaves
 * errorCode and errorMessage there. The functions at the end turn server data into structs.
 */
#include "spare/features/clubs_network_interface.h"

#include "contracts/game/game.h"
#include "contracts/network/i_network_request_handler.h"
#include "engine/program/random.h"
#include "foundation/guid_json.h"
#include "foundation/log/debug_utils.h"
#include "platform/time/date_time_json.h"

namespace gridlane {

namespace {

using Clubs = IClubsNetworkInterface;

// One text for each row and one digit for each sector, which is the owner's number. Rows differ in
// length: the first has 6 sectors and the sixth has 11.
constexpr std::string_view kSectorOwnership[] = {"111111",     "1111112",     "11111122",   "111111222",
                                                 "1111112222", "33333022222", "3333322222", "333332222",
                                                 "33333222",   "3333322",     "333332"};
// These must equal the names of the interface methods, as Carry compares them with the `__func__`
// that each method passes. A renamed method would just lose its longer delay.
constexpr std::string_view kSlowMockOperations[] = {
    "sync",       "joinFaction",      "debugChangeFaction",  "debugChangeFactionPoints",
    "joinSeason", "claimSeasonPrize", "claimEndOfEventPrize"};

Json Location(size_t x, size_t y) {
    return {{"x", x}, {"y", y}};
}

void AddMockMap(Json& response) {
    for (auto [x, y] : {std::pair(3, 4), {4, 6}, {5, 9}, {6, 5}}) {
        // Each event gets a new GUID as its key, so the ids differ from one sync to the next. The
        // position is an array such as [3,4], unlike the x and y objects used for sectors.
        response["events"][GUID::Generate().ToString()] = {x, y};
    }
    for (size_t y = 0; y < std::size(kSectorOwnership); ++y) {
        for (size_t x = 0; x < kSectorOwnership[y].size(); ++x) {
            // Subtracting '0' turns the digit into its number: '3' becomes 3.
            response["sectors"].push_back({{"loc", Location(x, y)}, {"owner", kSectorOwnership[y][x] - '0'}});
        }
    }
    int club = 0;
    for (const Json& location : {Location(0, 0), Location(10, 5), Location(0, 10)}) {
        // The number is raised before use, so the clubs are 1, 2 and 3.
        response["hqLocation"].push_back({{"clubId", ++club}, {"sectorId", 666}, {"loc", location}});
    }
}

void NoteFailure(Json& response, int statusCode, const std::string& message) {
    response["errorCode"] = statusCode;
    response["errorMessage"] = message;
}

// Covers a value that is present but not a number, such as null. A missing key has already thrown
// in the caller's `at`.
float GetMultiplierValue(const Json& value, float defaultValue) {
    return value.is_number() ? value.get<float>() : defaultValue;
}

}  // namespace

Routine Clubs::sync(Response response) {
    return Carry({__func__, "api/game/clubevents/sync"}, response);
}
Routine Clubs::joinFaction(const ClubEventFaction& faction, Response response) {
    return Carry({__func__, "api/game/factions/join", {{"factionId", faction.m_guid}}}, response);
}
Routine Clubs::debugChangeFaction(const ClubEventFaction& faction, Response response) {
    return Carry({__func__, "debug/api/game/factions/change", {{"factionId", faction.m_guid}}}, response);
}
Routine Clubs::debugChangeFactionPoints(int points, Response response) {
    // The points travel as text: 250 is sent as "250".
    return Carry({__func__, "debug/api/game/factions/updatescore", {{"factionPoints", std::to_string(points)}}},
                 response);
}
Routine Clubs::joinSeason(Response response) {
    return Carry({__func__, "api/game/factionseason/join", Json::object()}, response);
}
Routine Clubs::claimSeasonPrize(const GUID& seasonId, Response response) {
    return Carry({__func__, "api/game/factionseason/claimprize", {{"factionSeasonId", seasonId}}}, response);
}
Routine Clubs::claimEndOfEventPrize(const GUID& eventId, Response response) {
    return Carry({__func__, "api/game/claimclubeventprize", {{"eventId", eventId}}}, response);
}
Routine Clubs::eventLeaderboardData(const GUID& eventId, bool quiet, Response response) {
    return Carry({__func__, "api/game/clubevents/leaderboard", {{"eventId", eventId}}, quiet}, response);
}
Routine Clubs::startMatch(const GUID& eventId, const CardIds& cards, Response response) {
    return Carry({__func__, "api/game/clubevents/registration", {{"eventId", eventId}, {"cardRecordIds", cards}}},
                 response);
}
Routine Clubs::matchmakeForMatch(const GUID& eventId, const GUID& bucketId, const CardIds& cards, Response response) {
    Json body{{"eventId", eventId}, {"bucketId", bucketId}, {"cardRecordIds", cards}};
    return Carry({__func__, "api/game/clubevents/matchmake", body}, response);
}
Routine Clubs::resolveMatch(const GUID& eventId, const GUID& bucketId, const GUID& challengeSetId, const CardIds& cards,
                            int opponentIndex, int eventScore, Response response) {
    Json body{{"eventId", eventId},     {"bucketId", bucketId},           {"challengeSetId", challengeSetId},
              {"cardRecordIds", cards}, {"opponentIndex", opponentIndex}, {"eventScore", eventScore}};
    return Carry({__func__, "api/game/resolveclubeventmatch", body}, response);
}
Routine Clubs::quitMatch(int opponentIndex, bool quiet, Response response) {
    Json body = Json::object();
    // The index is left out of a quiet request, and -1 stands for no opponent. Index 2 gives
    // {"opponentIndex":2} when not quiet, and {} when quiet.
    if (!quiet && opponentIndex != -1) {
        body["opponentIndex"] = opponentIndex;
    }
    return Carry({__func__, "api/game/clubevents/quiteventmatch", body, quiet}, response);
}
Routine Clubs::requestEventRewardAmounts(Response response) {
    return Carry({__func__, "api/clubevents/clubeventrewards"}, response);
}

// Takes its arguments by value, because the routine lives on over several frames while the
// Operation it was called with is a temporary.
Routine RestClubsNetworkInterface::Carry(Operation operation, Response response) {
    // Shared with both callbacks, so the flag still exists if an answer comes after the routine
    // has been dropped.
    auto submitting = std::make_shared<bool>(true);
    auto onAnswer = [=](const Json& answer) {
        *submitting = false;
        // Merges the answer into the response: equal keys are overwritten and others stay. The
        // answer must be a JSON object, or update throws.
        response->update(answer);
    };
    auto onFailed = [=, name = operation.name](int statusCode, const std::string& message) {
        *submitting = false;
        // Logged before NoteFailure, so the text shows the response as it was without the error
        // fields.
        DebugUtils::LogErrorFromStatic(fmt::format("Error syncing to server {}: {}", statusCode, response->dump()),
                                       name);
        NoteFailure(*response, statusCode, message);
    };
    Game::Find<IKeyedNetworkRequestHandler>()->NetworkRequest(operation.endPoint, operation.body, onAnswer, onFailed,
                                                              operation.quiet, false);
    // Looks once a frame, and ends only when one of the two callbacks has run.
    while (*submitting) {
        AWAIT(NextFrame);
    }
    // Even an answer that came during NetworkRequest takes a frame, so callers don't continue in
    // the frame in which they asked.
    AWAIT(NextFrame);
}

Json MockClubsNetworkInterface::FakeTeamInfo(bool isDefender) {
    return {{"name", isDefender ? "Team Foo" : "Team Bar"},
            {"points", Random::Range(1000, 10000)},
            {"rq", Random::Range(1000, 5000)},
            {"players", Random::Range(1, 50)},
            {"players_max", 50},
            {"is_defender", isDefender}};
}

// Only "sync" puts data into the response. The other operations just wait, and leave it as the
// caller passed it.
Routine MockClubsNetworkInterface::Carry(Operation operation, Response response) {
    if (std::ranges::count(kSlowMockOperations, operation.name) > 0) {
        AWAIT(RealSeconds(1));
    } else {
        AWAIT(NextFrame);
    }
    if (operation.name == "sync") {
        AddMockMap(*response);
    }
}

// Doesn't pass on read errors, but logs them. Fields are read in order and m_isValid is set last,
// so after a failure the earlier fields may be filled while the flag was never set: check it
// before using the rest.
ClubEventPlayerFaction CreateFromServerData(const Json& data) {
    ClubEventPlayerFaction faction;
    try {
        // A factionId that isn't a string, such as null, leaves the GUID at its default and the
        // result can still be valid. A missing key is an error.
        if (const Json& id = data.at("factionId"); id.is_string()) {
            faction.m_factionGuid = GUID(id.get<std::string>());
        }
        data.at("factionPoints").get_to(faction.m_factionPoints);
        data.at("dailyFactionPoints").get_to(faction.m_dailyFactionPoints);
        data.at("lastDailyFactionPointsReset").get_to(faction.m_lastDailyFactionPointsReset);
        data.at("multiplierExpiryDateTime").get_to(faction.m_clubRewardMultiplierExpiryDateTime);
        // -1 stands for a multiplier that the server sent without a number.
        faction.m_clubRewardMultiplierForSoftCurrency =
            GetMultiplierValue(data.at("clubRewardMultiplierForSoftCurrency1"), -1);
        faction.m_clubRewardMultiplierForClubXP = GetMultiplierValue(data.at("clubRewardMultiplierForClubXP"), -1);
        faction.m_isValid = true;
    } catch (const std::exception& error) {
        DebugUtils::LogErrorFromStatic(std::string("[ClubEventPlayerFaction]::CreateFromServerData - There was a "
                                                   "problem getting a variable from the server data. Error message: ") +
                                       error.what());
    }
    return faction;
}

// Catches nothing, unlike CreateFromServerData: a missing key or a wrong type throws to the
// caller.
ClubEventDetailTeamInfo ClubEventDetailTeamInfo::FromJson(const Json& team) {
    return {.m_clubId = team.at("clubId").get<GUID>(),
            .m_points = team.at("points"),
            .m_total_rq = team.at("rq"),
            .m_players = team.at("players"),
            .m_players_max = team.at("maxPlayers"),
            .m_is_defender = team.at("isDefender")};
}

}  // namespace gridlane
