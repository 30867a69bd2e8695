/*
 * Turns one step of progress on a goal into a banner and queues it with the banner service. Once
 * the target is reached, the banner also gets a button, whose press is reported to analytics
 * before the game is asked to enter the achievements mode.
 */
#include "features/progression/achievements/objectives_banner_notification_helper.h"

#include "contracts/game/game_event_code.h"
#include "contracts/home/i_banner_notification_service.h"
#include "engine/assets/assets.h"
#include "engine/core/while_alive.h"
#include "features/progression/objectives/objective_analytics.h"
#include "features/progression/objectives/progress_banner.h"
#include "foundation/events/event_router.h"

namespace gridlane {

DESCRIBED(ObjectivesBannerNotificationHelper)

std::shared_ptr<GameModeEnum> AchievementsGameModeEnum() {
    return Assets::Get<GameModeEnum>("AchievementsMode");
}

void ObjectivesBannerNotificationHelper::SendBannerNotification(const Step& step) {
    if (!CanSendBanner(step.oldProgress, step.newProgress, step.target)) {
        return;
    }
    BannerNotificationConfig banner{.LocalisedSourceString = step.title,
                                    .Message = step.message,
                                    .ProgressStart = step.oldProgress,
                                    .ProgressFinish = step.newProgress,
                                    .Target = step.target,
                                    .LatestProgress = step.latestProgress};
    // With a target of 10, a step from 4 to 7 gets a plain banner, and one from 7 to 10 gets the
    // button.
    if (step.newProgress >= step.target) {
        // The step is captured by value, because the caller's object may be gone when the button
        // is pressed.
        banner.ButtonCallback = WhileAlive(this, [this, step] { OnButtonPressed(step); });
        banner.IsOutdated = step.isPrizeGone;
        banner.BannerViewedAnalytic = NotificationBannerViewedAnalytic::ProgressViewed(
            step.analyticsSource, ToText(step.objectiveType), step.target);
    }
    m_bannerNotificationService->EnqueueBannerNotification(std::move(banner));
}

void ObjectivesBannerNotificationHelper::OnButtonPressed(const Step& step) {
    ObjectivePrizesClickedAnalytic analytic(kDailyObjectivesSource, step.claimablePrizes);
    m_analyticsService->SendAnalytic(analytic);
    // The target has to be on the mode before the request is routed, since the request carries
    // just the mode.
    AchievementsGameModeEnum()->NavigationData = step.navigationData;
    Route(GameEventCode::GameMode_RequestEnterGameMode, AchievementsGameModeEnum());
}

}  // namespace gridlane
