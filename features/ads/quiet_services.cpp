// What the game does until advertisements exist: it offers none.
#include "contracts/ads/i_ads_manager.h"
#include "contracts/ads/i_progressive_ads_service.h"
#include "contracts/ads/i_rewarded_ads_service.h"
#include "contracts/game/module_table.h"
#include "engine/program/main_thread.h"

namespace gridlane {
namespace {

class QuietAdsManager final : public Object, public IAdsManager {
public:
    // No callback is called: the false result alone tells the caller that nothing will be shown.
    bool ShowAd(AdZone, std::function<void()>, std::function<void(bool)>,
                std::function<void(int, const std::string&)>) override {
        return false;
    }
    bool IsAdCached(AdZone) const override { return false; }
};

class QuietRewardedAds final : public Object, public IRewardedAdsService {
public:
    void ShowAd(std::function<void(bool)>, std::function<void()>,
                std::function<void(int, const std::string&)> adErrorCallback) override {
        // Captures a copy of the callback, because the parameter is a reference that may be gone
        // when the posted lambda runs. The other two callbacks are not used, so this error is the
        // only answer.
        MainThread::Post([adErrorCallback] { adErrorCallback(0, "There are no advertisements yet"); });
    }
    int MaxRewardedAdUpgradeCost() const override { return 0; }
};

class QuietProgressiveAds final : public Object, public IProgressiveAdsService {
public:
    bool IsClaimInProgress() const override { return false; }
    CardUpgradeType ProgressiveAdsUpgradeType() const override { return CardUpgradeType::Engine; }
};

const bool s_registered = ModuleTable::StandIn<QuietAdsManager>() && ModuleTable::StandIn<QuietRewardedAds>() &&
                          ModuleTable::StandIn<QuietProgressiveAds>();

}  // namespace
}  // namespace gridlane
