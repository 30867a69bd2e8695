// What the game does until there are pictures of friends: it goes without.
#include "contracts/game/module_table.h"
#include "contracts/player/i_facebook_social_service.h"
#include "engine/program/main_thread.h"

namespace gridlane {
namespace {

class QuietProfilePictures final : public Object, public IFacebookSocialService {
public:
    void FetchFacebookProfilePicture(const std::string&, std::function<void(std::shared_ptr<Texture>)> completedAction,
                                     bool) override {
        MainThread::Post([completedAction] { completedAction(nullptr); });
    }
    void ClearFacebookProfilePicCache() override {}
};

const bool s_registered = ModuleTable::StandIn<QuietProfilePictures>();

}  // namespace
}  // namespace gridlane
