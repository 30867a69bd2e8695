// What the game does until achievements exist: there are none.
#include "contracts/game/module_table.h"
#include "contracts/progression/i_achievements_service.h"

namespace gridlane {
namespace {

class QuietAchievements final : public Object, public IAchievementsService {
public:
    int GetOverallClaimablePrizesCount() const override { return 0; }
    bool HasAchievementTracks() const override { return false; }
    bool HasOnboardingTrackFinished() const override { return true; }
};

const bool s_registered = ModuleTable::StandIn<QuietAchievements>();

}  // namespace
}  // namespace gridlane
