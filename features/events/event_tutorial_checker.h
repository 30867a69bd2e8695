// Starts the tutorial for the events when they are unlocked, but not for players who know them already.
#pragma once

#include "engine/scene/component.h"
#include "foundation/events/event_router.h"

namespace gridlane {

class EventManager;
class IInterruptions;
class IPlayerLevelService;
class IScreenManager;
class ITutorialManager;
class ScreenBase;

/// It checks each time the player comes home, when their level or trophies are set, and after a pack was opened in the
/// store. It waits for a quiet moment, and leads the player home first. The first match in an event completes the
/// tutorial. The checker goes on running, because another player may log in on this device.
class EventTutorialChecker : public Component {
    DESCRIBE(EventTutorialChecker, Component, m_tutorialManager, m_screenManager, m_interruptions, m_playerLevelService,
             m_eventManager)
protected:
    void OnCreated() override;
    void OnEnabled() override { Look(); }

private:
    /// Does nothing while a check is running.
    void Look();
    Routine DelayedStart();
    bool IsTold() const;
    bool CanStartTutorial() const;
    bool IsInStore() const;

    void OnScreenShown(ScreenBase& screen);
    void OnValueChanged();
    void OnCardPackOpening();
    void OnMatchResult(const Param& result);

    Use<ITutorialManager> m_tutorialManager;
    Use<IScreenManager> m_screenManager;
    Use<IInterruptions> m_interruptions;
    Use<IPlayerLevelService> m_playerLevelService;
    Use<EventManager> m_eventManager;

    Subscriptions m_eventSubscriptions;
    Started m_delayedStart;
};

}  // namespace gridlane
