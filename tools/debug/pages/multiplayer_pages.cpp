// The debug pages of the timed events and the club war.
#include "contracts/game/game_event_code.h"
#include "features/clubs/clubs_manager.h"
#include "features/events/event_manager.h"
#include "foundation/events/event_router.h"
#include "match/events/event_gl.h"
#include "match/events/event_player_data.h"
#include "network/requests/club_requests.h"
#include "platform/languages/localisation.h"
#include "tools/debug/debug_page.h"

namespace gridlane {

namespace {

// ---- Events

void DrawEvent(const EventData& event, const EventPlayerData* player) {
    DebugLine("Guid: {0}", event.m_eventId);
    DebugFacts({Format("Start: {0}", DebugTime(event.m_startDateTime)),
                Format("End: {0}", DebugTime(event.m_endDateTime)),
                Format("RQ: {0} to {1}", event.m_minRQ, event.m_maxRQ), Format("Hand RQ: {0}", event.m_maxHandRQ),
                Format("Bucket size: {0}", event.m_bucketSize), Format("Prizes awarded: {0}", event.m_prizesAwarded)});
    // Without player data the page ends here, as everything below reads from it.
    if (!player) {
        return DebugHint("The player hasn't entered it.");
    }
    DebugHeading("The player");
    DebugFacts({Format("Tickets: {0}", player->NumTickets()), Format("Score: {0}", player->m_currentScore),
                Format("Position: {0}", player->m_position),
                Format("Challenge sets registered: {0}", player->m_challengeSetsRegistered),
                Format("Prizes awarded: {0}", player->m_prizesAwarded)});
}

void DrawEvents(EventManager& events) {
    // The button is held back while a sync is already requested, so presses don't pile up.
    if (ImmediateGui::Button("Sync events", !events.NetworkEventsSyncRequested())) {
        Route(GameEventCode::Events_RequestEventsSync, true);
    }
    DebugRow folds;
    for (const std::shared_ptr<EventGL>& event : events.Events()) {
        ImmediateGui::Group run(event->Id().ToString());  // because several runs may have the same name
        // The shared pointer behind get() is a temporary that lives until DrawEvent returns, so
        // the raw pointer is good for that call and mustn't be stored.
        DebugPanel::Foldable(folds, event->m_eventData.AnalyticsName(),
                             [&] { DrawEvent(event->m_eventData, events.GetEventPlayerData(event->Id()).get()); });
    }
}
const DebugPage s_events("Events", DebugPage::Progress, &DrawEvents);

// ---- Clubs

template <Request R>
void ChangeStanding(const R& request) {
    // Both requests that use this get the same kind of answer, so they share one receiver. The
    // request's own path goes into the log prefix and tells them apart there.
    DebugPages::Send(request, Format("ClubsManager: {0} - ", R::kPath), [](DebugFactionChangeResponseDto& answer) {
        // The manager is looked up when the answer comes, because the draw that sent the request
        // is over by then.
        Game::ClubsManager()->ChangeWar().ReceiveFactionPlayerData(answer.factionPlayerData.get());
    });
}

void DrawFactions(const ClubsManager& clubs) {
    DebugRow factions("Faction");
    factions.Text("Faction", DebugRow::kWide);
    for (const ClubEventFaction& faction : clubs.AllJoinableClubEventFactions()) {
        // The choice comes before CanSend, so it is drawn even when nothing can be sent; the other
        // way round, the factions would vanish at such times. A click doesn't move the mark by
        // itself: it follows PlayerFactionId.
        if (factions.Choice(Localisation::Localise(faction.m_name), faction.m_guid == clubs.PlayerFactionId()) &&
            DebugPages::CanSend()) {
            ChangeStanding(DebugChangeFactionRequest{faction.m_guid});
        }
    }
}

void DrawClubs(ClubsManager& clubs) {
    // A negative value stands for no measurement: -1 gives "not measured", while 0 gives "0 ms".
    auto ping = [](int milliseconds) { return milliseconds < 0 ? "not measured" : Format("{0} ms", milliseconds); };
    DebugLine("War map ping: {0}", ping(clubs.m_currentWarMapPingMS));
    DebugLine("Leaderboard ping: {0}", ping(clubs.m_currentLeaderboardPingMS));
    // This must come before the points below, which use the player's faction without a null check.
    if (!clubs.War().HasJoinedFaction()) {
        return DebugHint("The player has joined no faction.");
    }
    DrawFactions(clubs);
    constexpr int kMostPoints = 10'000'000;
    // The controls change a local copy. The manager's value stays as it is until an answer brings
    // a new one, and the next draw starts from that value again.
    if (int points = clubs.GetClubEventPlayerFaction()->m_factionPoints;
        DebugPanel::DebugIntControls("Faction points", points, 0, kMostPoints, 1000) && DebugPages::CanSend()) {
        ChangeStanding(DebugSetFactionPointsRequest{std::to_string(points)});
    }
}
const DebugPage s_clubs("Clubs", DebugPage::Progress, &DrawClubs);

}  // namespace

}  // namespace gridlane
