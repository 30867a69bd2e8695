// The timed events, the player's tickets and place in them, and what they give.
#pragma once

#include <memory>
#include <vector>

#include "contracts/game/game_event_code.h"
#include "contracts/match/match_fwd.h"
#include "engine/core/date_time.h"
#include "engine/core/guid.h"
#include "engine/scene/routine.h"
#include "foundation/events/event_router.h"
#include "foundation/injectable.h"

namespace gridlane {

class EventPlayerData;
class TieredEventPrizeData;

class IEventModeManager : public IInjectable {
public:
    /// The number of tickets the player has; all of them for an event that the player hasn't entered.
    virtual int GetNumTickets(const GUID& event) const = 0;
    virtual std::shared_ptr<TieredEventPrizeData> GetTieredEventPrizeData(const GUID& prizeTable) const = 0;
    virtual bool HasUnlockedEvents() const = 0;
    virtual bool HasPlayerData(const GUID& event) const = 0;
    virtual int GetTierNumber(const GUID& prizeTable, int leaderboardPosition) const = 0;
    virtual std::shared_ptr<EventPlayerData> GetEventPlayerData(const GUID& event) const = 0;
    virtual TimeSpan GetTimeUntilNextTicket(const GUID& event) const = 0;
    virtual std::vector<std::shared_ptr<TieredEventPrizeData>> Prizes() const = 0;
    virtual std::vector<std::shared_ptr<EventGL>> Events() const = 0;
    virtual int NumberPlayableEvents() const = 0;
    /// Whether a sync of the events is under way, and whether the last one was answered.
    virtual bool NetworkEventsSyncRequested() const = 0;
    virtual bool NetworkEventsSyncReceived() const = 0;
    /// Asks the server for all events, and ends when NetworkEventsSyncReceived tells the outcome.
    Routine SyncEvents() {
        Route(GameEventCode::Events_RequestEventsSync);
        AWAIT(Until([this] { return !NetworkEventsSyncRequested(); }));
    }
};

}  // namespace gridlane
