// What the game does until banners and card queries exist: no banner comes, and every card matches.
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/game/module_table.h"
#include "contracts/home/i_banner_notification_service.h"

namespace gridlane {
namespace {

class QuietBanners final : public Object, public IBannerNotificationService {
public:
    void EnqueueBannerNotification(BannerNotificationConfig) override {}
};

class QuietCardFiltering final : public Object, public ICardFilteringManager {
public:
    std::optional<CardRecordList> ApplyQueryCardRecordList(const QueryData&, const CardRecordList& cards) override {
        return cards;
    }
    std::optional<CardRecordList> ApplyQueryCardRecordList(const std::string&, const CardRecordList& cards) override {
        return cards;
    }
    std::string GetLocalisedTokenString(const std::string&) override { return ""; }
    std::shared_ptr<FilterGroupTreeNode> GetLocalisedFilterGroups(const std::string&) override { return nullptr; }
};

const bool s_registered = ModuleTable::StandIn<QuietBanners>() && ModuleTable::StandIn<QuietCardFiltering>();

}  // namespace
}  // namespace gridlane
