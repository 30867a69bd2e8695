// Lets lower floors report achievements to the social providers.
#include "contracts/accounts/i_provider_achievements.h"
#include "contracts/game/module_table.h"
#include "features/accounts/social/corvex_social.h"

namespace gridlane {
namespace {

class ProviderAchievements final : public Object, public IProviderAchievements {
public:
    void ReportAchievement(const std::string& name, float percent) override {
        CorvexSocial::Get()->ReportAchievement(name, percent);
    }
};

const bool s_registered = ModuleTable::Register<ProviderAchievements>();

}  // namespace
}  // namespace gridlane
