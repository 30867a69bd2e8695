#include "features/marketing/inbox/ui_noticeboard_screen.h"

#include "contracts/ui/ui_event_code.h"
#include "features/home/bars/ui_top_bar.h"
#include "features/home/bars/ui_top_bar_screen.h"
#include "ui/lists/tabs/tab_menu_behaviours.h"

namespace gridlane {

DESCRIBED(UINoticeboardScreen)

void UINoticeboardScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    Route(UIEventCode::TopBar_ShowBackButton, true);
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Show, "BottomBarHomeButtons");
    SetPrevScreen(m_screenManager->GetScreen("HomeScreen"));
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
    if (tabIndex != kInbox) {
        m_analyticsService->SendAnalytic(tabIndex == kCommunity ? "CommunityTab.Viewed" : "DailyRewardTab.Viewed");
    }
}

void UINoticeboardScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    if (Ref<UITopBar> bar = UITopBarScreen::FindTopBar(*m_screenManager)) {
        bar->SetPreOnBackButtonPressedCallback(
            [screen = Ref(this)] { return screen && screen->OnTopBarBackButtonPressed(); });
    }
}

void UINoticeboardScreen::OnWillTransitionOut() {
    ScreenBase::OnWillTransitionOut();
    if (Ref<UITopBar> bar = UITopBarScreen::FindTopBar(*m_screenManager)) {
        bar->ClearPreOnBackButtonPressedCallback();
    }
    m_inboxMessage->Close();
}

bool UINoticeboardScreen::OnTopBarBackButtonPressed() {
    bool closesMessage = m_inboxMessage->IsOpen() && !m_screenManager->IsPopupOpen();
    if (closesMessage) {
        m_inboxMessage->Close();
    }
    return closesMessage;
}

}  // namespace gridlane
