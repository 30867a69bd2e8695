// What the game does until its modes exist: all are locked and nothing runs in them.
#include "contracts/events/i_event_mode_manager.h"
#include "contracts/game/module_table.h"

namespace gridlane {
namespace {

// Answers each query with zero, false, null or an empty list, whatever the event id, so callers
// must cope with a missing table or missing player data.
class QuietEventManager final : public Object, public IEventModeManager {
public:
    int GetNumTickets(const GUID&) const override { return 0; }
    std::shared_ptr<TieredEventPrizeData> GetTieredEventPrizeData(const GUID&) const override { return nullptr; }
    bool HasUnlockedEvents() const override { return false; }
    bool HasPlayerData(const GUID&) const override { return false; }
    // Zero lies below the first tier, so UIEventRewardPopup::TierText shows no range of places for
    // it.
    int GetTierNumber(const GUID&, int) const override { return 0; }
    std::shared_ptr<EventPlayerData> GetEventPlayerData(const GUID&) const override { return nullptr; }
    TimeSpan GetTimeUntilNextTicket(const GUID&) const override { return {}; }
    std::vector<std::shared_ptr<TieredEventPrizeData>> Prizes() const override { return {}; }
    std::vector<std::shared_ptr<EventGL>> Events() const override { return {}; }
    int NumberPlayableEvents() const override { return 0; }
    bool NetworkEventsSyncRequested() const override { return false; }
    bool NetworkEventsSyncReceived() const override { return false; }
};

// The initialiser makes the registration run during static initialisation, so no other code has to
// name this class, which the unnamed namespace hides.
const bool s_registered = ModuleTable::StandIn<QuietEventManager>();

}  // namespace
}  // namespace gridlane
