// Leads the player from the home screen to the events and the clubs.
#pragma once

#include "contracts/game/i_game_part.h"
#include "engine/scene/component.h"
#include "foundation/events/event_router.h"
#include "platform/variables/game_mode_enum.h"

namespace gridlane {

class IAnalyticsService;
class IEventModeManager;
class IScreenManager;
class ScreenBase;
class ScreenTransitionTimeAnalyticHandler;

/// On MultiPlayerMode_RequestShowModeSelectScreen it syncs the events. Then it shows their list, or enters the clubs or
/// the event that was asked for.
class MultiPlayerModeManager : public Component, public IGamePart {
    DESCRIBE(MultiPlayerModeManager, Component, m_eventModeManager, m_analyticsService, m_screenManager)
public:
    /// The parameter of MultiPlayerMode_RequestShowModeSelectScreenFail.
    NAMED_ENUM_IN_CLASS(RequestShowModeSelectScreenFailReason, int, SYNC_FAILED, RQ_NOT_HIGH_ENOUGH)

    MultiPlayerModeManager();

    void ForgetPlayer() override { m_initialSync = false; }

protected:
    void OnCreated() override;

private:
    void OnRequestShowModeSelectScreen();
    Routine SyncAndShow();
    void Land();
    void Fail(RequestShowModeSelectScreenFailReason reason);
    void OnFactionSyncComplete(bool hasSucceeded);
    void OnScreenHasTransitionedIn(ScreenBase& shown);
    void StopTimer();

    std::shared_ptr<GameModeEnum> m_clubsGameModeEnum;
    std::shared_ptr<GameModeEnum> m_eventsGameModeEnum;
    Use<IEventModeManager> m_eventModeManager;
    Use<IAnalyticsService> m_analyticsService;
    Use<IScreenManager> m_screenManager;

    Subscriptions m_eventSubs;
    bool m_initialSync = false;  // the player's faction has been requested in this run, and that hasn't failed
    Started m_showing;
    // Both are set while it measures how long the player waits for the list of events.
    std::shared_ptr<ScreenTransitionTimeAnalyticHandler> m_screenTransitionTimeAnalyticHandler;
    RouterSubscription m_screenTransitionedInSubscription;
};

}  // namespace gridlane
