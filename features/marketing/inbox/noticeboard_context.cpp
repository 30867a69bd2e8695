/*
 * Connects the noticeboard to the events around it. A click starts OpenNoticeboard, which sets up
 * a controller behind the loading screen and then shows the screen with it. Changed message ids
 * start RenewNoticeboard, which swaps in a fresh controller, and the screen's departure disposes
 * of the controller and saves. m_inboxController is the shared state: it is set just before the
 * screen is shown and cleared in OnScreenOut, and both renewing and saving on pause depend on it.
 */
#include "features/marketing/inbox/noticeboard_context.h"

#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/ui/ui_event_code.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/marketing/inbox/ui_noticeboard_screen.h"

namespace gridlane {

DESCRIBED(NoticeboardContext)

namespace {

// Registration is a side effect of initialising this constant.
const bool s_registered = ModuleTable::Register<NoticeboardContext>();

}  // namespace

void NoticeboardContext::OnCreated() {
    m_eventSubscriptions.Listen(this, {GameEventCode::CampaignMessages_SeenMessagesCountChanged},
                                &NoticeboardContext::OnSeenMessagesCountChanged);
    // The bar of a new screen may not know the number yet.
    m_eventSubscriptions.Listen(this, {UIEventCode::Screen_HasTransitionedIn},
                                &NoticeboardContext::OnSeenMessagesCountChanged);
    m_eventSubscriptions.Listen(this, {GameEventCode::CampaignMessages_MessageIdsChanged},
                                &NoticeboardContext::OnMessagesChanged);
    m_eventSubscriptions.Listen(this, {UIEventCode::BottomBar_NoticeboardClicked},
                                &NoticeboardContext::OnNoticeboardClicked);
    m_eventSubscriptions.Listen(this, {UIEventCode::Screen_HasTransitionedOut}, &NoticeboardContext::OnScreenOut);
    m_eventSubscriptions.Listen(this, {GameEventCode::SaveGameDeleted}, &NoticeboardContext::ForgetPlayer);
}

void NoticeboardContext::ForgetPlayer() {
    // The stopped routine can no longer hide the loading screen itself, so that happens here. When
    // nothing is being opened, the loading screen is left alone.
    if (std::exchange(m_waitingForInboxController, false)) {
        StopRoutine(m_opening);
        Route(UIEventCode::LoadingScreen_Hide);
    }
}

void NoticeboardContext::OnPause(bool paused) {
    if (paused && m_inboxController) {
        m_campaignsService->SaveCampaignsState();
    }
}

void NoticeboardContext::OnSeenMessagesCountChanged() {
    Route(UIEventCode::Inbox_SetNotificationCount, m_campaignsService->NumberOfUnseenInboxCampaigns());
}

void NoticeboardContext::OnNoticeboardClicked() {
    // The flag refuses a second click during Setup, when the noticeboard isn't the top screen yet.
    if (!m_waitingForInboxController && !m_screenManager->TopScreen().As<UINoticeboardScreen>() &&
        m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch)) {
        m_opening = StartRoutine(OpenNoticeboard());
    }
}

Routine NoticeboardContext::OpenNoticeboard() {
    m_waitingForInboxController = true;
    Route(UIEventCode::LoadingScreen_Show);
    auto inbox = std::make_shared<CampaignsInboxController>(m_campaignsService.Get(), this);
    AWAIT(inbox->Setup());
    inbox->MarkAsSeen();
    m_analyticsService->SendAnalytic("MailboxButton.Clicked");
    // Set after Setup has finished, so an opening that is cut short leaves no controller behind.
    m_inboxController = inbox;
    m_screenManager->Show<UINoticeboardScreen>(inbox);
    m_waitingForInboxController = false;
    Route(UIEventCode::LoadingScreen_Hide);
}

void NoticeboardContext::OnMessagesChanged() {
    if (m_inboxController) {
        // A further change restarts the wait: two changes while a message is being read lead to
        // one renewal.
        StopRoutine(m_renewing);
        m_renewing = StartRoutine(RenewNoticeboard());
    }
}

/// Whoever reads a message finds the new ones when they come back to the row.
Routine NoticeboardContext::RenewNoticeboard() {
    auto isInView = [this] {
        const auto* noticeboard = m_screenManager->TopScreen().As<UINoticeboardScreen>();
        return noticeboard && noticeboard->ShowsMessages();
    };
    AWAIT(Until(isInView));
    auto inbox = std::make_shared<CampaignsInboxController>(m_campaignsService.Get(), this);
    AWAIT(inbox->Setup());
    // During Setup the player may have opened a message or changed tabs, so the view is checked
    // again before its content is replaced.
    AWAIT(Until(isInView));
    if (inbox->HasOtherMessages(*m_inboxController)) {
        Route(UIEventCode::Screen_RefreshContent, inbox);
        inbox->MarkAsSeen();
        std::exchange(m_inboxController, inbox)->Dispose();
    }
}

void NoticeboardContext::OnScreenOut(ScreenBase& screen) {
    if (!screen.As<UINoticeboardScreen>() || !m_inboxController) {
        return;
    }
    // The noticeboard loses its messages now, so no screen may lead back to it.
    if (Ref<ScreenBase> home = m_screenManager->Get<UIHomeScreen>(); m_screenManager->TopScreen() != home) {
        m_screenManager->TopScreen()->SetPrevScreen(home);
    }
    // RenewNoticeboard dereferences m_inboxController, so it must be stopped before the pointer is
    // cleared.
    StopRoutine(m_renewing);
    std::exchange(m_inboxController, nullptr)->Dispose();
    m_campaignsService->SaveCampaignsState();
}

}  // namespace gridlane
