// What the game does until rewards exist: there are none to claim.
#include "contracts/game/module_table.h"
#include "contracts/progression/i_achievements_service.h"
#include "contracts/progression/i_daily_reward_service.h"

namespace gridlane {
namespace {

class QuietDailyReward final : public Object, public IDailyRewardService {
public:
    bool IsGiftAvailable() const override { return false; }
    std::shared_ptr<LadderPrize> CurrentReward() const override { return nullptr; }
};

class QuietAchievements final : public Object, public IAchievementsService {
public:
    int GetOverallClaimablePrizesCount() const override { return 0; }
    bool HasAchievementTracks() const override { return false; }
    bool HasOnboardingTrackFinished() const override { return true; }
};

const bool s_registered = ModuleTable::StandIn<QuietDailyReward>() && ModuleTable::StandIn<QuietAchievements>();

}  // namespace
}  // namespace gridlane
