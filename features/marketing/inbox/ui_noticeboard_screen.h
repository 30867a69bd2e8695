// The noticeboard, with a tab each for the daily gift, the messages and the community.
#pragma once

#include "contracts/analytics/i_analytics_service.h"
#include "contracts/ui/i_back_button_service.h"
#include "features/marketing/inbox/ui_inbox_message.h"
#include "ui/framework/screen_base.h"
#include "ui/lists/tabs/ui_tabbed_menu.h"

namespace gridlane {

/// Its parameter is a CampaignsInboxController, which fills the messages.
class UINoticeboardScreen : public ScreenBase, public IClosesFirst {
    DESCRIBE(UINoticeboardScreen, ScreenBase, m_uiTabbedMenu, m_inboxMessage, m_inboxMessageTilesParent,
             m_communityPageParent, m_analyticsService)
public:
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionOut() override;
    bool CloseBeforeGoingBack() override;
    /// False while the player reads one, or looks at another tab.
    bool ShowsMessages() const { return m_inboxMessageTilesParent->IsActiveSelf() && !m_inboxMessage->IsOpen(); }

private:
    enum Tab { kDailyReward, kInbox, kCommunity };

    void AddTabs();
    void OnTabEntered(int tabIndex);

    Ref<UITabbedMenu> m_uiTabbedMenu;
    Ref<UIInboxMessage> m_inboxMessage;
    Ref<SceneObject> m_inboxMessageTilesParent;
    Ref<SceneObject> m_communityPageParent;
    Use<IAnalyticsService> m_analyticsService;
};

}  // namespace gridlane
