// What the game does until its modes exist: all are locked and nothing runs in them.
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

const bool s_registered = ModuleTable::StandIn<QuietLadderManager>();

}  // namespace
}  // namespace gridlane
