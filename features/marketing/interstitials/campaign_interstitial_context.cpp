/*
 * Shows campaign messages one after another as popups over the home screen. Once the first lessons
 * are done, arriving there starts DisplayPass, which gets the messages and their textures, waits
 * until the screen is free and the popups of higher priority are settled, and then opens one popup
 * at a time. m_activeDisplayedInterstitial ties the pass to its popups: DisplayNext sets it,
 * OnPopupClosed clears it, and the pass waits for that. The queue and the request flags sit in
 * m_player and outlast a pass, while the texture helper is renewed for each.
 */
#include "features/marketing/interstitials/campaign_interstitial_context.h"

#include <algorithm>

#include "contracts/game/game.h"
#include "contracts/game/module_table.h"
#include "contracts/onboarding/ftue_utils.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/marketing/interstitials/campaign_interstitial_popup_controller.h"
#include "features/marketing/links/deep_link_target_screen_command.h"

namespace gridlane {

DESCRIBED(CampaignInterstitialContext)

namespace {

const bool s_registered = ModuleTable::Register<CampaignInterstitialContext>();

constexpr double kPollSeconds = 0.1;

/// The popups that come before the messages. Those in the state WaitingToDisplay hold them up until the home screen or
/// its offers report what has become of them.
const PopupStateReport kHigherPriorityPopups[] = {{"DailyRewardClaimPopup", PopupState::WaitingToDisplay},
                                                  {"DailyRewardInfoPopup", PopupState::WontDisplay},
                                                  {"StarterOfferPopup", PopupState::WaitingToDisplay},
                                                  {"CardPackPurchasePopup", PopupState::WontDisplay},
                                                  {"PurchaseFlowPopup", PopupState::WontDisplay},
                                                  {"TutorialLockedBoxPopup", PopupState::WaitingToDisplay},
                                                  {"TutorialSpecialOfferPopup", PopupState::WaitingToDisplay}};

}  // namespace

void CampaignInterstitialContext::OnCreated() {
    m_popupTracker = std::make_shared<CampaignInterstitialPopupTracker>();
    for (const auto& [name, state] : kHigherPriorityPopups) {
        m_popupTracker->TrackPopup(name, state);
    }
    m_eventSubscriptions.Listen(this, {UIEventCode::Screen_HasTransitionedIn},
                                &CampaignInterstitialContext::OnScreenIn);
    m_eventSubscriptions.Listen(this, {UIEventCode::Screen_HasTransitionedOut},
                                &CampaignInterstitialContext::OnScreenOut);
    m_eventSubscriptions.Listen(this, {UIEventCode::Popup_Closed}, &CampaignInterstitialContext::OnPopupClosed);
}

/// Another player gets their messages anew, since some are meant for one player only. A beginner's offers must wait for
/// their lessons again.
void CampaignInterstitialContext::ForgetPlayer() {
    StopAllRoutines();
    CleanUp();
    // With the flags reset, the next pass sends a new request.
    m_player = {};
}

void CampaignInterstitialContext::OnPause(bool paused) {
    if (paused && !m_player.interstitialsToDisplayQueue.empty()) {
        m_campaignsService->SaveCampaignsState();
    }
}

bool CampaignInterstitialContext::IsPastFirstLessons() const {
    if (m_ftueManager && m_ftueManager->IsUsingNewFtue()) {
        return m_ftueManager->IsTutorialFlagLessonComplete(IFtueManager::LessonIdUnlockingInterstitials);
    }
    return m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch);
}

void CampaignInterstitialContext::OnScreenIn(ScreenBase& screen) {
    if (screen.As<UIHomeScreen>() && IsPastFirstLessons()) {
        // Restarting keeps a single pass running; two would compete for the same queue and popup.
        StopAllRoutines();
        StartRoutine(DisplayPass());
    }
}

void CampaignInterstitialContext::OnScreenOut(ScreenBase& screen) {
    if (!screen.As<UIHomeScreen>()) {
        return;
    }
    // The pass is stopped below and couldn't follow this popup any longer, so the popup goes with
    // the screen.
    if (Ref<PopupBase> top = m_screenManager->TopPopup(); top.As<UIInterstitialPopup>()) {
        m_screenManager->ClosePopup(top);
    }
    StopAllRoutines();
    CleanUp();
}

void CampaignInterstitialContext::OnPopupClosed(PopupBase& popup) {
    if (popup.As<UIInterstitialPopup>()) {
        // Clearing the member does two things: it hands over the message to be marked, and it ends
        // the wait in DisplayPass, which then goes on to the next one.
        m_campaignsService->MarkCampaignAsSeen(std::exchange(m_activeDisplayedInterstitial, nullptr));
        m_campaignsService->SaveCampaignsState();
    }
}

// ---- A pass

Routine CampaignInterstitialContext::DisplayPass() {
    m_campaignsTextureHelper = std::make_shared<CorvexCampaignsTextureHelper>(m_campaignsService.Get());
    // The flag may still be true from an earlier pass, whose helper is gone.
    m_areAllCampaignTexturesLoaded = false;
    // There are three cases. Messages received earlier need just their textures; the first pass
    // sends the request; a pass that starts while the answer is outstanding does neither, since
    // OnInterstitials will load the textures for it.
    if (m_player.hasReceivedInterstitials) {
        LoadTextures();
    } else if (!std::exchange(m_player.hasRequestedInterstitials, true)) {
        m_campaignsService->RequestAllInterstitialCampaigns(
            WhileAlive(this, &CampaignInterstitialContext::OnInterstitials));
    }
    AWAIT(Until([this] { return m_areAllCampaignTexturesLoaded; }));
    // Both conditions are checked together every 0.1 seconds, so a lesson that starts during the
    // wait holds the messages up again.
    while (!IsHomeScreenFree() || !m_popupTracker->HaveAllPopupsBeenDisplayed(*m_screenManager)) {
        AWAIT(Seconds(kPollSeconds));
    }
    // Used up by the first call of DisplayNext: a delay of 3 is passed on as 3 once, and as 0 from
    // then on.
    float closeDelay = m_timeToWaitUntilUserCanCloseFirstInterstitial;
    // Locked messages don't keep the loop going. They stay in the queue, where a later pass can
    // pick them up if they have been unlocked.
    while (NextMessage() != m_player.interstitialsToDisplayQueue.end()) {
        AWAIT(Until([this] { return IsHomeScreenFree(); }));
        DisplayNext(std::exchange(closeDelay, 0));
        AWAIT(Until([this] { return !m_activeDisplayedInterstitial; }));
    }
    m_player.haveDisplayedInterstitials = true;
    CleanUp();
}

void CampaignInterstitialContext::OnInterstitials(CampaignMessages messages, bool /*success*/) {
    m_player.hasReceivedInterstitials = true;
    std::erase_if(messages,
                  [this](const auto& message) { return m_campaignsService->HasCampaignBeenSeen(message->ID); });
    // Oldest activation first; messages activated at the same time keep the order in which they
    // came.
    std::ranges::stable_sort(messages, {}, &CorvexCampaignDetails::TimeActivated);
    m_player.interstitialsToDisplayQueue = std::move(messages);
    // Without a helper no pass is waiting, as after leaving the home screen. The queue is kept,
    // and the next pass loads the textures itself.
    if (m_campaignsTextureHelper) {
        LoadTextures();
    }
}

void CampaignInterstitialContext::LoadTextures() {
    m_campaignsTextureHelper->LoadCampaignTextures(m_player.interstitialsToDisplayQueue,
                                                   [this] { m_areAllCampaignTexturesLoaded = true; });
}

bool CampaignInterstitialContext::IsHomeScreenFree() const {
    return m_screenManager->TopScreen().As<UIHomeScreen>() &&
           Game::Find<IInterruptions>()->MayInterrupt(Interruption::Popup) &&
           !FtueUtils::AreAnyFTUELessonsRunning(m_ftueManager.Get(), *m_tutorialManager);
}

/// What is still locked isn't advertised yet.
CampaignMessages::iterator CampaignInterstitialContext::NextMessage() {
    // Takes the first unlocked message in the queue's order: if just the first of three is locked,
    // that is the second, and if all are locked, it is end().
    return std::ranges::find_if_not(m_player.interstitialsToDisplayQueue, [](const CampaignMessage& message) {
        return DeepLinkTargetScreenCommand::LeadsToLock(message->CallToActionString);
    });
}

void CampaignInterstitialContext::DisplayNext(float closeDelay) {
    auto next = NextMessage();
    if (next == m_player.interstitialsToDisplayQueue.end()) {
        return;  // what it leads to was locked while the home screen wasn't free
    }
    // Copied out before erase, which invalidates the iterator and drops the queue's own pointer.
    // DisplayPass waits for this member to become null again, so it is set before the popup opens.
    m_activeDisplayedInterstitial = *next;
    m_player.interstitialsToDisplayQueue.erase(next);
    auto image = m_campaignsTextureHelper->GetTextureForObject(m_activeDisplayedInterstitial);
    m_screenManager->Open<UIInterstitialPopup>(std::make_shared<CampaignInterstitialPopupController>(
        m_activeDisplayedInterstitial, image ? image->Texture() : nullptr, closeDelay));
}

void CampaignInterstitialContext::CleanUp() {
    // OnInterstitials takes the null as a sign that it needn't load textures.
    m_campaignsTextureHelper = nullptr;
}

}  // namespace gridlane
