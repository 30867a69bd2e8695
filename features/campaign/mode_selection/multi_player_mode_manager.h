// The way from home to the events and the clubs.
#pragma once

#include "engine/scene/component.h"
#include "foundation/events/router_subscription.h"
#include "platform/variables/game_mode_enum.h"

namespace gridlane {

class IAnalyticsService;
class IEventModeManager;
class IInputService;
class IScreenManager;
class ScreenTransitionTimeAnalyticHandler;

/// On MultiPlayerMode_RequestShowModeSelectScreen it has the events synced, with input off until they have answered.
/// Then it shows their list, or enters the clubs or the one event that was asked for. Syncs that others have asked for
/// are none of its business.
class MultiPlayerModeManager : public Component {
    DESCRIBE(MultiPlayerModeManager, Component, m_eventModeManager, m_analyticsService, m_inputService, m_screenManager)
public:
    /// What MultiPlayerMode_RequestShowModeSelectScreenFail carries.
    NAMED_ENUM_IN_CLASS(RequestShowModeSelectScreenFailReason, int, SYNC_FAILED, RQ_NOT_HIGH_ENOUGH)

    MultiPlayerModeManager();

protected:
    void OnCreated() override;

private:
    void OnRequestShowModeSelectScreen();
    /// False when no request of its own was waiting.
    bool EndWaiting();
    void OnEventSyncSuccess();
    void OnEventSyncFail();
    void OnFactionSyncComplete(const Param& hasSucceeded);
    void OnScreenHasTransitionedIn(const Param& screen);
    void StopTimer();

    std::shared_ptr<GameModeEnum> m_clubsGameModeEnum;
    std::shared_ptr<GameModeEnum> m_eventsGameModeEnum;
    Use<IEventModeManager> m_eventModeManager;
    Use<IAnalyticsService> m_analyticsService;
    Use<IInputService> m_inputService;
    Use<IScreenManager> m_screenManager;

    std::vector<RouterSubscription> m_eventSubs;
    bool m_initialSync = false;  // the player's faction has been asked for in this run, and that hasn't failed
    bool m_isWaitingForEvents = false;
    // Both while the wait for the list of events is being timed.
    std::shared_ptr<ScreenTransitionTimeAnalyticHandler> m_screenTransitionTimeAnalyticHandler;
    RouterSubscription m_screenTransitionedInSubscription;
};

}  // namespace gridlane
