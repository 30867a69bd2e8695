// What the game does until its modes exist: all are locked and nothing runs in them.
#include "contracts/events/i_event_mode_manager.h"
#include "contracts/game/module_table.h"
#include "contracts/ladders/i_ladder_mode_manager.h"

namespace gridlane {
namespace {

class QuietLadderManager final : public Object, public ILadderModeManager {
public:
    std::shared_ptr<LadderGL> CurrentLadder() const override { return nullptr; }
    int SelectedRoundNumber() const override { return 0; }
    std::shared_ptr<LadderGL> NextLadder() const override { return nullptr; }
    std::shared_ptr<LadderGL> GetLadder(const GUID&) const override { return nullptr; }
    std::shared_ptr<LadderCategoryData> GetCategoryData(const LadderGL&) const override { return nullptr; }
    bool LadderHasStarted(const LadderData&) const override { return false; }
    bool LadderHasFinished(const LadderData&) const override { return true; }
    bool IsEligibleForLadder(const GUID&) const override { return false; }
    bool NetworkLadderSyncAllRequested() const override { return false; }
    std::vector<std::shared_ptr<LadderGL>> Ladders() const override { return {}; }
    DateTime NextAttemptsRefreshDateTime() const override { return {}; }
};

class QuietEventManager final : public Object, public IEventModeManager {
public:
    int GetNumTickets(const GUID&) const override { return 0; }
    std::shared_ptr<TieredEventPrizeData> GetTieredEventPrizeData(const GUID&) const override { return nullptr; }
    bool HasUnlockedEvents() const override { return false; }
    bool HasPlayerData(const GUID&) const override { return false; }
    int GetTierNumber(const GUID&, int) const override { return 0; }
    std::shared_ptr<EventPlayerData> GetEventPlayerData(const GUID&) const override { return nullptr; }
    TimeSpan GetTimeUntilNextTicket(const GUID&) const override { return {}; }
    std::vector<std::shared_ptr<TieredEventPrizeData>> Prizes() const override { return {}; }
    std::vector<std::shared_ptr<EventGL>> Events() const override { return {}; }
    int NumberPlayableEvents() const override { return 0; }
    bool NetworkEventsSyncRequested() const override { return false; }
    bool NetworkEventsSyncReceived() const override { return false; }
};

const bool s_registered = ModuleTable::StandIn<QuietLadderManager>() && ModuleTable::StandIn<QuietEventManager>();

}  // namespace
}  // namespace gridlane
