// What analytics is told when banners and go buttons of objectives are used. Milestones and achievements share it.
#pragma once

#include "contracts/analytics/plain_analytic.h"

namespace gridlane {

// A value for the `source` argument of the events below, which tells the features that share them
// apart.
inline constexpr const char* kDailyObjectivesSource = "DailyObjectives";

// Two events share this type, and each factory supplies the name and the keys of its own. The
// inherited constructor is what make_shared calls with them. The values are text, so numbers pass
// through to_string.
class NotificationBannerViewedAnalytic : public PlainAnalytic {
public:
    using PlainAnalytic::PlainAnalytic;

    static auto ProgressViewed(const std::string& source, const std::string& objectiveType, int target) {
        return std::make_shared<NotificationBannerViewedAnalytic>(
            "ObjectiveProgress.BannerViewed",
            GenericAnalyticDataPackage{
                {"Source", source}, {"ObjectiveType", objectiveType}, {"ObjectiveTarget", std::to_string(target)}});
    }
    // Has the same two keys as ObjectivePrizesClickedAnalytic. Keep them equal, so that views and
    // presses of the banner can be compared.
    static auto PrizesViewed(const std::string& source, int claimablePrizes) {
        return std::make_shared<NotificationBannerViewedAnalytic>(
            "ObjectivePrizeBanner.Viewed",
            GenericAnalyticDataPackage{{"Source", source}, {"ClaimablePrizes", std::to_string(claimablePrizes)}});
    }
};

// Describes a press on the button of a single objective, with the progress at that moment.
class ObjectiveLinkPressedAnalytic : public PlainAnalytic {
public:
    // The target comes before the progress, and both are int: for 3 out of 5, pass 5 and then 3.
    ObjectiveLinkPressedAnalytic(const std::string& objectiveType, int target, int progress, const std::string& source)
        : PlainAnalytic("ObjectiveLink.Pressed", {{"ObjectiveType", objectiveType},
                                                  {"ObjectiveTarget", std::to_string(target)},
                                                  {"CurrentProgress", std::to_string(progress)},
                                                  {"Source", source}}) {}
};

// Carries the number of prizes that could be claimed at the press, as passed in by the caller.
class ObjectivePrizesClickedAnalytic : public PlainAnalytic {
public:
    ObjectivePrizesClickedAnalytic(const std::string& source, int claimablePrizes)
        : PlainAnalytic("ObjectivePrizeBanner.Pressed",
                        {{"Source", source}, {"ClaimablePrizes", std::to_string(claimablePrizes)}}) {}
};

}  // namespace gridlane
