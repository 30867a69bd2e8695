// Opens the noticeboard when its button is pressed, keeps its messages and their number on that button up to date, and
// cleans up when the player leaves.
#pragma once

#include <memory>
#include <vector>

#include "contracts/analytics/i_analytics_service.h"
#include "contracts/game/i_game_part.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/scene/component.h"
#include "features/marketing/inbox/campaigns_inbox_controller.h"
#include "foundation/events/event_router.h"

namespace gridlane {

class NoticeboardContext : public Component, public IGamePart {
    DESCRIBE(NoticeboardContext, Component, m_campaignsService, m_screenManager, m_analyticsService, m_tutorialManager)
public:
    /// Ends the wait for the last player's messages, which won't come any more.
    void ForgetPlayer() override;

protected:
    void OnCreated() override;
    void OnPause(bool paused) override;
    void OnQuit() override { OnPause(true); }

private:
    void OnSeenMessagesCountChanged();
    void OnNoticeboardClicked();
    Routine OpenNoticeboard();
    void OnMessagesChanged();
    Routine RenewNoticeboard();
    void OnScreenOut(ScreenBase& screen);

    Use<ICorvexCampaignsService> m_campaignsService;
    Use<IScreenManager> m_screenManager;
    Use<IAnalyticsService> m_analyticsService;
    Use<ITutorialManager> m_tutorialManager;

    std::shared_ptr<CampaignsInboxController> m_inboxController;  // null unless the noticeboard is open
    Started m_opening, m_renewing;
    bool m_waitingForInboxController = false;
    Subscriptions m_eventSubscriptions;
};

}  // namespace gridlane
