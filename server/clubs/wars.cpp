/*
 * Keeps one war per season in the shared state, under the season's id, as saved text with a live
 * War beside it. Readers go through CaughtUp, which builds the live war when there is none and
 * advances it to the present. ChangeWar alters that live war and saves it at once. A season's
 * record is removed when the last person leaves it or nothing is owed any more.
 */
#include "server/clubs/wars.h"

#include "network/formatters/member_formats.h"
#include "server/clubs/club_member.h"
#include "server/features.h"
#include "server/game_server.h"

namespace gridlane {

struct StoredWar : Record {
    OptionalText saved;
    mutable std::shared_ptr<War> live;  // the war since it was saved; dropped when a change is taken back

    RECORD(StoredWar, Record, saved)
};
FORMATTERS(StoredWar)

namespace {

void LeaveWars(Call& call) {
    ClubMember member(*call.player, call.server.Now());
    for (const CalendarRun& season : member.SeasonsFoughtIn()) {
        ChangeWar(call.server, season, [&](War& war) { war.Forget(member.Id()); });
        // Asked only after the member is forgotten, so that the record goes together with the last
        // person in it.
        if (!WarOf(call.server, season).HasPeople()) {
            call.server.Shared().Remove<StoredWar>(season.id.ToString());
        }
    }
}
const FarewellPart s_wars(&LeaveWars);

War& CaughtUp(const StoredWar& stored, const CalendarRun& season, DateTime now) {
    if (!stored.live) {
        stored.live = std::make_shared<War>(season, *stored.saved);
    }
    // A war that is already live is advanced too, since time may have passed since it was last
    // asked for.
    stored.live->AdvanceTo(now);
    return *stored.live;
}

}  // namespace

const War& WarOf(GameServer& server, const CalendarRun& season) {
    return CaughtUp(server.Shared().Get<StoredWar>(season.id.ToString()), season, server.Now());
}

const War& CurrentWar(GameServer& server) {
    return WarOf(server, war_rules::Seasons().At(server.Now()));
}

void ChangeWar(GameServer& server, const CalendarRun& season, const std::function<void(War&)>& change) {
    StoredWar& stored = server.Shared().Change<StoredWar>(season.id.ToString());
    // The war isn't advanced a second time, so that the change applies to the state that the request has seen.
    War& war = stored.live ? *stored.live : CaughtUp(stored, season, server.Now());
    change(war);
    stored.saved = war.Save();
}

void ForgetSettledSeasons(GameServer& server, ClubMember& member) {
    for (const CalendarRun& season : member.SeasonsFoughtIn()) {
        const War& war = WarOf(server, season);
        // The member keeps a season while it runs, while they are found among its veterans or
        // while results of theirs remain.
        if (!war.IsOver() || war.FindVeteran(member.Id()) || !war.ResultsOf(member.Id()).empty()) {
            continue;
        }
        member.ForgetSeason(season);
        if (!war.OwesAnybody()) {
            server.Shared().Remove<StoredWar>(season.id.ToString());
        }
    }
}

}  // namespace gridlane
