/*
 * Starts one video and turns a refusal to start into an error report, so that the caller hears of
 * it through `failed`.
 */
#include "features/ads/rewards/reward_video.h"

#include "features/ads/mediation/corvex_ads.h"

namespace gridlane {

void ShowRewardVideo(IAdsManager& ads, std::function<void(bool)> ended, AdErrorCallback failed) {
    // Shared with the callbacks, which can outlive this call.
    auto wasTried = std::make_shared<bool>(false);
    bool isShowing = ads.ShowAd(
        AdZone::Default, [wasTried] { *wasTried = true; }, std::move(ended),
        [wasTried, failed](int code, const std::string& message) {
            *wasTried = true;
            failed(code, message);
        });
    // ShowAd may call the error callback and still return false; the flag then prevents a second
    // report.
    if (!isShowing && !*wasTried) {
        constexpr auto kNone = CorvexAds::ShowAdResult::NoCachedAd;
        failed(static_cast<int>(kNone), ToText(kNone));
    }
}

}  // namespace gridlane
