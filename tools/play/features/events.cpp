/*
 * Plays one match of a timed event through the screens: the list of events, the event's page, the
 * choice of an opponent, the match and the leaderboard. The functions hand over from screen to
 * screen, and most of them end by waiting for the next one, so they must be called in this order.
 * The race and the way out of the leaderboard don't depend on how the event was entered.
 */
#include "tools/play/features/events.h"

#include "contracts/game/game.h"
#include "features/events/event_manager.h"
#include "features/events/leaderboard/ui_event_leaderboard_screen.h"
#include "foundation/text/letter_case.h"
#include "server/players.h"
#include "tools/play/features/match.h"
#include "tools/play/script.h"

namespace gridlane {

namespace {

void PlayEvent(Journey& journey, const Arguments&) {
    OpenEvent(journey);
    SpendTicket(journey);
    RaceOpponent(journey);
    LeaveLeaderboard(journey);
}

const ScriptStep s_playEvent("play event", "", "from home: one match of the event that is open to all", &PlayEvent);

}  // namespace

std::shared_ptr<EventGL> RunningEvent(const std::string& lane) {
    for (const std::shared_ptr<EventGL>& event : Game::EventManager()->Events()) {
        // The lane alone isn't enough, since an event with the same tag may not be running. The
        // first one that fits both conditions is returned.
        if (event->m_eventData.m_tag == lane && event->IsRunning(Game::ServerTime())) {
            return event;
        }
    }
    throw std::invalid_argument("No event runs in the lane " + lane);
}

void OpenEvent(Journey& journey, const std::string& lane) {
    if (journey.Shows("HomeScreen")) {
        journey.Tap("Modes/Events");
    }
    journey.See("PickEventMatchScreen");
    // The tile is found by its text, which has the event's name in capitals.
    std::string name = ToUpper(RunningEvent(lane)->m_eventData.m_name);
    journey.ScrollTo(name);
    journey.Tap(name);
    journey.See("EventMatchScreen");
}

void SpendTicket(Journey& journey) {
    journey.Tap("EventMatchScreen/PlayButton");
    FillHand(journey);
    journey.Tap("GoButton");
    journey.See("EventOpponentSkipScreen");
}

void RaceOpponent(Journey& journey) {
    journey.Tap("EventOpponentSkipScreen/PlayButton");
    PlaceCards(journey);
    SkipMatch(journey);
    journey.Tap("@0.5,0.05");
    journey.See("EventLeaderboardScreen");
}

void LeaveLeaderboard(Journey& journey) {
    // This is asked before the tap, while the event of this leaderboard is still the selected one.
    // The answer decides whether prize picks have to be passed afterwards.
    bool hasPicks = UIEventLeaderboardScreen::IsPrizePickAllowed(*Game::Find<IMatchEngine>()->SelectedEvent());
    journey.Tap("EventLeaderboardScreen/Continue");
    if (hasPicks) {
        PickPrizes(journey);
    }
}

Gift gifts::Trophies(int trophies) {
    // Sets the score to this value and doesn't add to it.
    return [trophies](ServerPlayer& player, GameServer&) { player.Change<UserDto>().eloScore = trophies; };
}

}  // namespace gridlane
