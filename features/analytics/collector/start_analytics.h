// Reports how a run of the game goes, how far a new player gets, and when a player comes back on another day.
#pragma once

#include "contracts/onboarding/i_tutorial_manager.h"
#include "features/analytics/collector/analytics_handlers.h"

namespace gridlane {

struct ContentDownloadCompleteData;
struct DailyRewardClaimData;
struct NotificationAnalyticsData;

class StartAnalytics : public AnalyticsHandlers {
    DESCRIBE(StartAnalytics, AnalyticsHandlers, m_tutorialManager)
protected:
    void OnCreated() override;

private:
    void OnGameFinishedLoading();
    void OnBootSplashScreenReady();
    void OnLastSession(float rate);
    void OnContentDownloadComplete(const ContentDownloadCompleteData& bundle);
    void OnSocialLoginTriggered(EnumValue code, std::string source);
    void OnNotificationToggled(const NotificationAnalyticsData& reminder);

    void OnFTUEFlowEvent(EnumValue code, const Param& parameter);
    void OnFTUEFlowEventRequirements();
    void OnFTUEFlowHandRQTooHigh(TutorialStory story);
    void OnEngaged(std::string name);
    void OnRQLevelChanged();

    void TrySendDailyUpdateAnalytic();
    Routine SendDailyUpdateLogWhenReady();
    void OnDailyRewardClaim(const DailyRewardClaimData& gift);

    Use<ITutorialManager> m_tutorialManager;
};

}  // namespace gridlane
