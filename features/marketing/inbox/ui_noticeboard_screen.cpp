/*
 * Sets up the bars and the three tabs of the noticeboard, and reports visits to the tabs other
 * than the messages. Leaving the screen closes the reading view, as does going back from an open
 * message, and that also uncovers the tabs and the row.
 */
#include "features/marketing/inbox/ui_noticeboard_screen.h"

#include "contracts/ui/ui_event_code.h"
#include "features/home/screens/ui_home_screen.h"
#include "ui/lists/tabs/tab_menu_behaviours.h"

namespace gridlane {

DESCRIBED(UINoticeboardScreen)

void UINoticeboardScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    Route(UIEventCode::TopBar_ShowBackButton, true);
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Show, "BottomBarHomeButtons");
    SetPrevScreen(m_screenManager->Get<UIHomeScreen>());
    // A negative index means that no tab is active yet. A later refresh finds one and doesn't add
    // the tabs twice.
    if (m_uiTabbedMenu->CurrentActiveTabIndex() < 0) {
        AddTabs();
    }
    m_uiTabbedMenu->ReturnToDefaultTab();
}

void UINoticeboardScreen::AddTabs() {
    m_uiTabbedMenu->AddTab(kDailyReward,
                           std::make_shared<OpenPopupTabMenuBehaviour>(m_screenManager.Get(), "DailyRewardInfoPopup"));
    m_uiTabbedMenu->AddTab(kInbox, std::make_shared<ToggleUITabMenuBehaviour>(m_inboxMessageTilesParent));
    m_uiTabbedMenu->AddTab(kCommunity, std::make_shared<ToggleUITabMenuBehaviour>(m_communityPageParent));
    m_uiTabbedMenu->SubscribeOnTabEntered(this, &UINoticeboardScreen::OnTabEntered);
}

void UINoticeboardScreen::OnTabEntered(int tabIndex) {
    // The messages need no event here: NoticeboardContext sends one when the noticeboard is
    // opened.
    if (tabIndex != kInbox) {
        m_analyticsService->SendAnalytic(tabIndex == kCommunity ? "CommunityTab.Viewed" : "DailyRewardTab.Viewed");
    }
}

void UINoticeboardScreen::OnWillTransitionOut() {
    ScreenBase::OnWillTransitionOut();
    m_inboxMessage->Close();
}

bool UINoticeboardScreen::CloseBeforeGoingBack() {
    // Read before Close, which would make it false.
    bool isOpen = m_inboxMessage->IsOpen();
    if (isOpen) {
        m_inboxMessage->Close();
    }
    return isOpen;
}

}  // namespace gridlane
