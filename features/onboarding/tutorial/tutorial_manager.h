// Knows which stories the player has seen, and has those shown that are started.
#pragma once

#include <map>
#include <set>

#include "contracts/onboarding/i_tutorial_manager.h"
#include "engine/core/guid.h"
#include "features/onboarding/tutorial/tutorial_overlays.h"

namespace gridlane {

class IFtueManager;
class IGenericNetworkRequestHandler;
class INetworkSyncService;
class ScreenBase;
struct FtueProgressDto;

/// Stories begin and end with the Tutorial_ codes of UIEventCode. A story that is started as mandatory is stored by the
/// server. A conditional start is forgotten when the player leaves the screen on which the story is told, and made
/// again when the same situation comes back.
class TutorialManager final : public Component, public ITutorialManager {
    DESCRIBE(TutorialManager, Component, m_screenManager, m_networkSyncService, m_genericNetworkRequestHandler,
             m_ftueManager)
public:
    /// The match with the lent cars.
    static inline const GUID kFtueMatchId{"4c9cc622-ab29-40bf-8c81-d043ccd8c72b"};

    bool IsStoryNone(TutorialStory story) const override { return StateOf(story) == TutorialStoryState::None; }
    bool IsStoryStarted(TutorialStory story) const override { return StateOf(story) == TutorialStoryState::Started; }
    bool IsStoryCompleted(TutorialStory story) const override {
        return StateOf(story) == TutorialStoryState::Completed;
    }
    void ClearAllCachedStories() override;
    Routine CompleteStory(TutorialStory story) override;
    bool HasReceivedDataFromServer() const override { return m_hasReceivedDataFromServer; }
    bool IsAndroidBackButtonAvailable() const override;

    Ref<TutorialOverlayBase> ActiveScreenTutorialOverlay() const override;
    Ref<TutorialOverlayBase> ActivePopupTutorialOverlay() const;
    Ref<PopupBase> ActiveParentPopup() const override;
    /// Whether an overlay is loading or waits to be shown.
    bool IsOverlayComing() const { return m_overlays && m_overlays->IsOneComing(); }

    /// Ends a conditional start without an end of the story: the situation that it is about is over.
    void TakeBack(TutorialStory story);

    /// Makes the server start and complete every story.
    Routine DebugCompleteTutorialAll();

protected:
    void OnCreated() override;

private:
    TutorialStoryState StateOf(TutorialStory story) const;
    void OnStartStory(EnumValue code, TutorialStory story);
    void OnCompleteStory(TutorialStory story);
    void OnScreenWillTransitionOut(ScreenBase& screen);
    void OnForceReshowCompletedStory(TutorialStory story);
    void OnCompleteReshownStory(TutorialStory story);
    void OnNetworkReceivedTutorialProgress(const FtueProgressDto& progress);
    void ReceiveNetworkTutorialProgress(const FtueProgressDto* progress);
    Routine NetworkSetTutorialStoryState(TutorialStory story, TutorialStoryState state);
    /// Sends the request in the background. A failure is logged with the name of `method`, and changes nothing.
    template <class R>
    Routine Report(R request, std::string method);

    Use<IScreenManager> m_screenManager;
    Use<INetworkSyncService> m_networkSyncService;
    Use<IGenericNetworkRequestHandler> m_genericNetworkRequestHandler;
    Use<IFtueManager> m_ftueManager;

    std::map<TutorialStory, TutorialStoryState> m_storyStates;
    std::set<TutorialStory> m_conditionalStories;  // those whose start only this game knows
    bool m_hasReceivedDataFromServer = false;
    Ref<TutorialOverlays> m_overlays;
    Subscriptions m_eventSubscriptions;
};

}  // namespace gridlane
