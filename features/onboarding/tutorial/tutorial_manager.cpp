/*
 * Keeps the state of each tutorial story, merges it with what the server reports, and has overlays
 * shown or destroyed to match. Events start and complete stories: the local state changes at once
 * and a request follows in the background, except for conditional starts, which stay local and can
 * be taken back. Server answers go through one merge that never lowers a state. The queries for
 * None, Started and Completed all go through StateOf, so they agree on stories that lessons have
 * replaced.
 */
#include "features/onboarding/tutorial/tutorial_manager.h"

#include "contracts/game/game_event_code.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/game/module_table.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/onboarding/replaced_stories.h"
#include "contracts/ui/ui_event_code.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/onboarding/tutorial/tutorial_overlay_base.h"
#include "foundation/log/debug_utils.h"
#include "network/records/story_flags.h"
#include "network/requests/story_requests.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

DESCRIBED(TutorialManager)

namespace {

using State = TutorialStoryState;

const bool s_registered = ModuleTable::Register<TutorialManager>();

}  // namespace

void TutorialManager::OnCreated() {
    // Made first, because the event handlers registered below use m_overlays without testing it.
    m_overlays = Owner().AddComponent<TutorialOverlays>();
    using enum UIEventCode;
    m_eventSubscriptions.Listen(this,
                                {Tutorial_StartStoryConditional, Tutorial_StartStoryConditionalImmediate,
                                 Tutorial_StartStoryMandatory, Tutorial_StartStoryMandatoryImmediate},
                                &TutorialManager::OnStartStory);
    m_eventSubscriptions.Listen(this, {Tutorial_CompleteStory}, &TutorialManager::OnCompleteStory);
    m_eventSubscriptions.Listen(this, {Screen_WillTransitionOut}, &TutorialManager::OnScreenWillTransitionOut);
    m_eventSubscriptions.Listen(this, {Tutorial_ForceReshowCompletedStory},
                                &TutorialManager::OnForceReshowCompletedStory);
    m_eventSubscriptions.Listen(this, {Tutorial_CompleteReshownStory}, &TutorialManager::OnCompleteReshownStory);
    m_eventSubscriptions.Listen(this, {GameEventCode::Network_ReceivedTutorialProgress},
                                &TutorialManager::OnNetworkReceivedTutorialProgress);
}

// ---- How it stands

TutorialStoryState TutorialManager::StateOf(TutorialStory story) const {
    // A story that lessons have replaced counts as completed whatever the map holds, so a start
    // event can't set it to Started.
    if (IsReplacedByLessons(story) && FeatureSetManager::NewFTUE() && m_ftueManager &&
        m_ftueManager->IsUsingNewFtue()) {
        return State::Completed;
    }
    auto state = m_storyStates.find(story);
    return state == m_storyStates.end() ? State::None : state->second;
}

bool TutorialManager::IsAndroidBackButtonAvailable() const {
    if (m_storyStates.empty()) {  // until the sync is done there are no stories, and error messages must be closable
        return true;
    }
    if (IsOverlayComing()) {
        return false;
    }
    Ref<PopupBase> popup = m_screenManager->TopPopup();
    // With a popup on top, its overlay is the one that counts, even if it has none. The overlay of
    // the screen below isn't asked then.
    Ref<TutorialOverlayBase> leading = popup ? ActivePopupTutorialOverlay() : ActiveScreenTutorialOverlay();
    if (popup.As<UICardInfoPopup>() && (!leading || leading->IsStandingBack())) {
        return true;  // the player has opened this card themselves
    }
    // A story that is begun but told elsewhere holds nobody here.
    return IsStoryCompleted(TutorialStory::SecondMatch) && !(leading && IsStoryStarted(leading->ActiveStory()));
}

Ref<TutorialOverlayBase> TutorialManager::ActiveScreenTutorialOverlay() const {
    return m_overlays ? m_overlays->ShownFor(m_screenManager->TopScreen()) : nullptr;
}

Ref<TutorialOverlayBase> TutorialManager::ActivePopupTutorialOverlay() const {
    return m_overlays ? m_overlays->ShownFor(m_screenManager->TopPopup()) : nullptr;
}

Ref<PopupBase> TutorialManager::ActiveParentPopup() const {
    return ActivePopupTutorialOverlay() ? m_screenManager->TopPopup() : nullptr;
}

// ---- Beginning and ending

void TutorialManager::OnStartStory(EnumValue code, TutorialStory story) {
    using enum UIEventCode;
    // A repeated start changes no state, though the immediate codes below still show the story.
    // The state is set before the server answers, so queries see the start at once.
    if (IsStoryNone(story)) {
        m_storyStates[story] = State::Started;
        if (code == Tutorial_StartStoryMandatory || code == Tutorial_StartStoryMandatoryImmediate) {
            StartRoutine(NetworkSetTutorialStoryState(story, State::Started));
        } else {
            m_conditionalStories.insert(story);
        }
    }
    // The two plain codes show nothing here. The conditional code goes by the focused screen,
    // which may be a popup, and the mandatory one by the top screen.
    if (code == Tutorial_StartStoryConditionalImmediate) {
        m_overlays->ShowStartedStory(m_screenManager->FocusedScreen());
    } else if (code == Tutorial_StartStoryMandatoryImmediate) {
        m_overlays->ShowStartedStory(m_screenManager->TopScreen());
    }
}

void TutorialManager::OnCompleteStory(TutorialStory story) {
    if (!IsStoryCompleted(story)) {
        m_storyStates[story] = State::Completed;
        StartRoutine(NetworkSetTutorialStoryState(story, State::Completed));
    }
    m_overlays->DestroyThoseOf(story);  // also when a server's answer has completed the story already
}

void TutorialManager::TakeBack(TutorialStory story) {
    // The erase comes first, so the story leaves the set even if it has been completed meanwhile.
    // Its state then stays Completed, and there is nothing to undo.
    if (m_conditionalStories.erase(story) > 0 && IsStoryStarted(story)) {
        m_storyStates[story] = State::None;
        m_overlays->DestroyThoseOf(story);
    }
}

/// A story that has yet to be told is meant for the next screen.
void TutorialManager::OnScreenWillTransitionOut(ScreenBase& screen) {
    // A copy is walked, since TakeBack erases from the set and would invalidate the iterator in
    // use. A popup that closes takes nothing back, as the screen under it remains.
    for (TutorialStory story : std::set(m_conditionalStories)) {
        if (!screen.As<PopupBase>() && m_overlays->HasShown(story)) {
            TakeBack(story);
        }
    }
}

void TutorialManager::OnForceReshowCompletedStory(TutorialStory story) {
    if (IsStoryCompleted(story)) {
        // The state stays Completed and the server isn't told. Tutorial_CompleteReshownStory takes
        // the overlay away again.
        m_overlays->Show(m_screenManager->FocusedScreen(), story);
    }
}

void TutorialManager::OnCompleteReshownStory(TutorialStory story) {
    if (IsStoryCompleted(story)) {
        m_overlays->DestroyThoseOf(story);
    }
}

void TutorialManager::ClearAllCachedStories() {
    // An empty map also makes the back button available. m_hasReceivedDataFromServer keeps its
    // value.
    m_storyStates.clear();
    m_conditionalStories.clear();
    if (m_overlays) {
        m_overlays->DestroyAll();
    }
}

// ---- The server

template <class R>
Routine TutorialManager::Report(R request, std::string method) {
    Reply reply = m_genericNetworkRequestHandler->Ask(request, {.quiet = true});
    AWAIT(reply);
    // A good answer is merged for all stories, not just for those in the request. After a failure,
    // a state that was set locally before the request stays.
    if (reply) {
        ReceiveNetworkTutorialProgress(reply->ftueProgress.get());
    } else {
        DebugUtils::LogError(this,
                             fmt::format("TutorialManager:{} - Status Code: {} - Error Message: {}", method,
                                         reply.StatusCode(), reply.Message()),
                             method);
    }
}

Routine TutorialManager::NetworkSetTutorialStoryState(TutorialStory story, TutorialStoryState state) {
    SetStoryStateRequest request{ToText(story), ToText(state)};
    AWAIT(Report(request, "NetworkSetTutorialStoryState"));
}

Routine TutorialManager::CompleteStory(TutorialStory story) {
    // Unlike OnCompleteStory, this sets no local state ahead of the server. If the story is still
    // None after the first request, as when that request failed, the second isn't sent.
    AWAIT(NetworkSetTutorialStoryState(story, State::Started));
    if (!IsStoryNone(story)) {
        AWAIT(NetworkSetTutorialStoryState(story, State::Completed));
    }
    if (IsStoryCompleted(story)) {
        m_overlays->DestroyThoseOf(story);
    }
}

Routine TutorialManager::DebugCompleteTutorialAll() {
    SetStoryStatesRequest request;
    for (TutorialStory story : AllStories()) {
        // The two lists run in parallel: a story and its state share an index.
        request.ftueStory.push_back(ToText(story));
        request.ftueState.push_back(ToText(State::Completed));
    }
    AWAIT(Report(request, "DebugNetworkSetTutorialStoryStates"));
    m_overlays->DestroyAll();
}

void TutorialManager::OnNetworkReceivedTutorialProgress(const FtueProgressDto& progress) {
    // When skipping, the progress just received is dropped. The answer to the debug request is
    // merged instead and sets m_hasReceivedDataFromServer, so later progress outside a boot sync
    // takes the other branch.
    if (SkipTutorialOnLaunch && (!m_hasReceivedDataFromServer || m_networkSyncService->IsRunningBootSync())) {
        StartRoutine(DebugCompleteTutorialAll());
    } else {
        // During a boot sync another player may have logged in. The stories aren't cleared earlier, when the splash
        // screen appears, because the sync can be quicker than that.
        if (m_networkSyncService->IsRunningBootSync()) {
            // Clearing must come before the merge, which keeps the higher state: a Completed left
            // by the previous player would otherwise beat the new player's None.
            ClearAllCachedStories();
        }
        ReceiveNetworkTutorialProgress(&progress);
    }
}

void TutorialManager::ReceiveNetworkTutorialProgress(const FtueProgressDto* progress) {
    if (!progress) {
        DebugUtils::LogError(this,
                             "TutorialManager:ReceiveNetworkTutorialProgress - no story states received! Is it an old "
                             "save game? Reset it via the debug menu!");
        return;
    }
    // The merge relies on the states rising from None through Started to Completed: Completed here
    // and Started in the answer give Completed. Each story gets an entry, so the map isn't empty
    // afterwards.
    for (TutorialStory story : AllStories()) {
        // The answer may be older than what the player has done since the request.
        m_storyStates[story] = std::max(m_storyStates[story], StateIn(*progress, story));
    }
    m_hasReceivedDataFromServer = true;
}

}  // namespace gridlane
