// What the game does until banners exist: no banner comes.
#include "contracts/game/module_table.h"
#include "contracts/home/i_banner_notification_service.h"

namespace gridlane {
namespace {

class QuietBanners final : public Object, public IBannerNotificationService {
public:
    void EnqueueBannerNotification(BannerNotificationConfig) override {}
};

const bool s_registered = ModuleTable::StandIn<QuietBanners>();

}  // namespace
}  // namespace gridlane
