// The scripted player in the timed events.
#pragma once

#include "tools/play/journey.h"

namespace gridlane {

class EventGL;

/// The running event of a lane of the sheet "Events", as the game knows it.
std::shared_ptr<EventGL> RunningEvent(const std::string& lane);

/// From home or the list of events to the page of that event. Any garage has a hand for the lane "Open".
void OpenEvent(Journey& journey, const std::string& lane = "Open");
/// From the event's page, with the first cars of the garage, to the choice of an opponent.
void SpendTicket(Journey& journey);
/// From the choice of an opponent, against the one who is shown, to the leaderboard.
void RaceOpponent(Journey& journey);
/// From the leaderboard back to the event's page, past the prize picks.
void LeaveLeaderboard(Journey& journey);

namespace gifts {
Gift Trophies(int trophies);
}

}  // namespace gridlane
