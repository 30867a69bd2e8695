// Knows which stories have been told, and has those that are started shown.
#pragma once

#include <map>

#include "contracts/onboarding/i_tutorial_manager.h"
#include "engine/core/guid.h"
#include "features/onboarding/tutorial/tutorial_overlays.h"

namespace gridlane {

class IFtueManager;
class IGenericNetworkRequestHandler;
class INetworkSyncService;
struct FtueProgressDto;

/// A story begins and ends by the tutorial codes of UIEventCode. A mandatory start is stored by the server; a
/// conditional one is forgotten with the game's end, and made again when its situation comes back.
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
    /// One is loading, or waits to be shown.
    bool IsOverlayComing() const { return m_overlays && m_overlays->IsOneComing(); }

    /// Has the server start and complete every story.
    Routine DebugCompleteTutorialAll();

protected:
    void OnCreated() override;

private:
    TutorialStoryState StateOf(TutorialStory story) const;
    void OnStartStory(EnumValue code, const Param& story);
    void OnCompleteStory(TutorialStory story);
    void OnForceReshowCompletedStory(TutorialStory story);
    void OnCompleteReshownStory(TutorialStory story);
    void OnNetworkReceivedTutorialProgress(const Param& progress);
    void ReceiveNetworkTutorialProgress(const FtueProgressDto* progress);
    Routine NetworkSetTutorialStoryState(TutorialStory story, TutorialStoryState state);
    /// In the background. A failure is logged under the name of that method, and changes nothing.
    template <class R>
    Routine Report(R request, std::string method);

    Use<IScreenManager> m_screenManager;
    Use<INetworkSyncService> m_networkSyncService;
    Use<IGenericNetworkRequestHandler> m_genericNetworkRequestHandler;
    Use<IFtueManager> m_ftueManager;

    std::map<TutorialStory, TutorialStoryState> m_storyStates;
    bool m_hasReceivedDataFromServer = false;
    Ref<TutorialOverlays> m_overlays;
    std::vector<RouterSubscription> m_eventSubscriptions;
};

}  // namespace gridlane
