// The list of events. Here the player also learns which events have ended, and gets the prizes.
#pragma once

#include "engine/core/date_time.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class EventGL;
class EventManager;
class IInterruptions;
class IMatchEngine;
class UIEventMatchGrid;

/// Its parameter is empty, or an event that has just ended. When the screen is in, it opens the popups that are due one
/// after the other: that the event has ended, that prizes are still to be picked, the prizes, or that there are no
/// events. After that it syncs every ten minutes, and when an event ends, and then checks again.
class UIPickEventMatchScreen : public ScreenBase {
    DESCRIBE(UIPickEventMatchScreen, ScreenBase, m_eventMatchGrid, m_eventManager, m_matchEngine, m_interruptions)
public:
    static constexpr double kEventSyncInterval = 600;  // seconds
    static constexpr float kScrollSpeedSyncThreshold = 1;

    bool ReadyForTransitionIn() const override;
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;
    void OnWillTransitionOut() override;
    BackKeyAction OnBackKey() const override { return m_isClaiming ? BackKeyAction::Ignore : BackKeyAction::GoBack; }

private:
    Routine Attend();
    Routine ShowPendingPopups();
    /// The first event whose prize board has picks left; null if there is none.
    std::shared_ptr<EventGL> GetUnclaimedPrizePicks() const;
    Routine LeadToPrizePicks(std::shared_ptr<EventGL> event);
    Routine CheckForPrizes();
    Routine ShowReward();
    void SetClaiming(bool isClaiming);
    /// Ends when the popup has closed.
    Routine ShowPopup(std::string name, Param parameter);
    bool IsSyncDue() const;
    void OnEventFinished() { m_lastSync = DateTime::Min(); }
    void OnBackButtonClicked();

    Ref<UIEventMatchGrid> m_eventMatchGrid;
    Use<EventManager> m_eventManager;
    Use<IMatchEngine> m_matchEngine;
    Use<IInterruptions> m_interruptions;

    std::string m_pendingEventEndedMessage;
    DateTime m_lastSync;
    bool m_isClaiming = false;  // the top bar is locked then
};

}  // namespace gridlane
