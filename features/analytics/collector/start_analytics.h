// Reports how a run of the game goes, how far a new player gets, and when a player comes back on another day.
#pragma once

#include "contracts/onboarding/i_tutorial_manager.h"
#include "features/analytics/collector/analytics_handlers.h"

namespace gridlane {

class StartAnalytics : public AnalyticsHandlers {
    DESCRIBE(StartAnalytics, AnalyticsHandlers, m_tutorialManager)
protected:
    void OnCreated() override;

private:
    void OnGameFinishedLoading();
    void OnBootSplashScreenReady();
    void OnLastSession(const Param& requestsPerSecond);
    void OnContentDownloadComplete(const Param& download);
    void OnSocialLoginTriggered(EnumValue code, const Param& source);
    void OnNotificationToggled(const Param& toggled);

    void OnFTUEFlowEvent(EnumValue code, const Param& parameter);
    void OnFTUEFlowEventRequirements();
    void OnFTUEFlowHandRQTooHigh(const Param& story);
    void OnEngaged(const Param& eventName);
    void OnRQLevelChanged();

    void TrySendDailyUpdateAnalytic();
    Routine SendDailyUpdateLogWhenReady();
    void OnDailyRewardClaim(const Param& claimed);

    Use<ITutorialManager> m_tutorialManager;
};

}  // namespace gridlane
