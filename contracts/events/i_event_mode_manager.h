// The timed events, the player's tickets and place in them, and what they give.
#pragma once

#include <memory>
#include <vector>

#include "contracts/match/match_fwd.h"
#include "contracts/network/reply.h"
#include "engine/core/date_time.h"
#include "engine/core/guid.h"
#include "foundation/injectable.h"

namespace gridlane {

class EventPlayerData;
class TieredEventPrizeData;
struct EventSyncV3ResponseDto;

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
    /// Fetches all events, as Events_RequestEventsSync does. The player can't tap until they are there, unless the sync
    /// is quiet.
    virtual Reply<EventSyncV3ResponseDto> SyncEvents(bool isQuiet = false) = 0;
};

}  // namespace gridlane
