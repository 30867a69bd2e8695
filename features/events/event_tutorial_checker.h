// Starts the story of the events once they are unlocked, and spares it those who know them already.
#pragma once

#include "engine/scene/component.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

class EventManager;
class IPlayerLevelService;
class IScreenManager;
class ITutorialManager;

/// It looks whenever the player comes home or their level or trophies are set, and after a pack was opened in the
/// store. It waits for a quiet moment and leads home first. The first match of an event completes the story. It stays
/// after that, for the next player on this device.
class EventTutorialChecker : public Component {
    DESCRIBE(EventTutorialChecker, Component, m_tutorialManager, m_screenManager, m_playerLevelService, m_eventManager)
protected:
    void OnCreated() override;
    void OnEnabled() override { Look(); }

private:
    /// Unless it is looking already.
    void Look();
    Routine DelayedStart();
    bool IsTold() const;
    bool CanStartTutorial() const;
    bool IsInStore() const;
    bool IsPlayerBusy() const;

    void OnScreenShown(const Param& screen);
    void OnValueChanged();
    void OnCardPackOpening();
    void OnCardPackClosing() { m_isOpeningCardPackFromStore = false; }
    void OnMatchResult(const Param& result);

    Use<ITutorialManager> m_tutorialManager;
    Use<IScreenManager> m_screenManager;
    Use<IPlayerLevelService> m_playerLevelService;
    Use<EventManager> m_eventManager;

    std::vector<RouterSubscription> m_eventSubscriptions;
    Started m_delayedStart;
    bool m_isOpeningCardPackFromStore = false;
};

}  // namespace gridlane
