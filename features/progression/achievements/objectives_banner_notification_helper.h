// The banner that shows the progress of a goal. For a finished goal it has a button that leads to the prize.
#pragma once

#include "contracts/progression/objective_type.h"
#include "engine/core/describe.h"
#include "platform/variables/game_mode_enum.h"

namespace gridlane {

class IAnalyticsService;
class IBannerNotificationService;

/// The screen of the achievements is entered as this game mode.
std::shared_ptr<GameModeEnum> AchievementsGameModeEnum();

class ObjectivesBannerNotificationHelper : public Object {
    DESCRIBE(ObjectivesBannerNotificationHelper, Object, m_bannerNotificationService, m_analyticsService)
public:
    struct Step {
        std::string analyticsSource{};
        ObjectiveType objectiveType = ObjectiveType::None;
        int oldProgress = 0, newProgress = 0, target = 0;
        std::string title{}, message{};
        Param navigationData{};  // where the screen opens
        int claimablePrizes = 0;
        std::function<int()> latestProgress{};
        std::function<bool()> isPrizeGone{};  // then the button leads nowhere
    };

    /// Shows a banner for the steps that CanSendBanner allows.
    void SendBannerNotification(const Step& step);

private:
    void OnButtonPressed(const Step& step);

    Use<IBannerNotificationService> m_bannerNotificationService;
    Use<IAnalyticsService> m_analyticsService;
};

}  // namespace gridlane
