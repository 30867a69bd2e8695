// The debug page of the tutorial stories. After a change the game ends, so that the next start begins with the new
// state.
#include "features/onboarding/tutorial/tutorial_manager.h"
#include "features/onboarding/tutorial/tutorial_overlay_base.h"
#include "network/records/story_flags.h"
#include "network/requests/story_requests.h"
#include "tools/debug/debug_page.h"

namespace gridlane {

namespace {

using State = TutorialStoryState;

// Set by the answer to a request and read whenever the rows are drawn. It holds a single story, so
// a later refusal replaces an earlier one.
TutorialStory s_spared = TutorialStory::None;  // the last story that couldn't be reset

// Waits until all stories are completed before quitting, as quitting first would cut that work
// short.
Routine CompleteAllAndQuit(TutorialManager& stories) {
    AWAIT(stories.DebugCompleteTutorialAll());
    Game::QuitGame();
}

void DebugNetworkSetTutorialStoryState(TutorialStory story, State state) {
    constexpr const char* kFailure = "TutorialManager:DebugNetworkSetTutorialStoryState - ";
    auto receive = [story, state](SetFtueFlagResponseDto& answer) {
        // The answer carries the progress as it stands after the request. Only if the story really
        // has the wanted state does the game quit; otherwise the story is remembered and its row
        // explains why.
        if (StateIn(*answer.ftueProgress, story) == state) {
            Game::QuitGame();
        } else {
            s_spared = story;
        }
    };
    if (state == State::None) {
        // This request names the state to take away, not the one to reach. A completed story is
        // reset by unsetting Started too, and the answer must then show None.
        DebugPages::Send(DebugUnsetStoryStateRequest{ToText(story), ToText(State::Started)}, kFailure, receive);
    } else {
        DebugPages::Send(SetStoryStateRequest{ToText(story), ToText(state)}, kFailure, receive);
    }
}

void DrawStory(TutorialStory story, const TutorialManager& stories) {
    // Completed is tested first, so a story that counts as both completed and started is shown as
    // completed.
    State state = stories.IsStoryCompleted(story) ? State::Completed
                  : stories.IsStoryStarted(story) ? State::Started
                                                  : State::None;
    DebugRow row(ToText(story));
    row.Text(ToText(story), DebugRow::kWide).Text(ToText(state), 6);
    for (auto [label, wanted] :
         {std::pair("Start", State::Started), {"Complete", State::Completed}, {"Reset", State::None}}) {
        // Relies on the order None, Started, Completed. For a started story, "Start" is off, while
        // "Complete" and "Reset" are on.
        bool isPossible = wanted == State::None ? state != State::None : wanted > state;
        if (row.Button(label, isPossible && DebugPages::CanSend())) {
            DebugNetworkSetTutorialStoryState(story, wanted);
        }
    }
    if (story == s_spared) {
        row.Text("<color=careful>The opening with which this player began spares them this story.</color>");
    }
}

void DrawStories(TutorialManager& stories) {
    auto nameOf = [](const Ref<TutorialOverlayBase>& overlay) { return overlay ? overlay->Owner().Name() : "none"; };
    DebugLine("Overlay of the screen: {0}", nameOf(stories.ActiveScreenTutorialOverlay()));
    DebugLine("Overlay of the popup: {0}", nameOf(stories.ActivePopupTutorialOverlay()));
    DebugRow all;
    if (all.Button("Complete all")) {
        stories.StartRoutine(CompleteAllAndQuit(stories));
    }
    all.Text("<color=quiet>Every change quits the game.</color>");
    for (TutorialStory story : AllStories()) {
        DrawStory(story, stories);
    }
}
const DebugPage s_stories("Tutorials", DebugPage::Progress, &DrawStories);

}  // namespace

}  // namespace gridlane
