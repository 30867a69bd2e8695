// Puts the overlays of started stories in front of their screens and popups.
#pragma once

#include "contracts/onboarding/tutorial_story.h"
#include "engine/scene/component.h"
#include "foundation/events/event_router.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class PopupBase;
class TutorialOverlayBase;

/// The template of a screen lists its overlays in "m_tutorialOverlays". Only one story is told at a time: the first one
/// in that list that is started, and the next when that one is completed. An overlay is loaded when it is first needed,
/// comes and goes with its parent, and is destroyed when its story is completed.
class TutorialOverlays final : public Component {
    DESCRIBE(TutorialOverlays, Component)
public:
    void ShowStartedStory(const Ref<ScreenBase>& parent);
    /// Shows that story in whatever state it is, if the parent lists an overlay for it.
    void Show(const Ref<ScreenBase>& parent, TutorialStory story);
    void DestroyThoseOf(TutorialStory story);
    void DestroyAll();

    Ref<TutorialOverlayBase> ShownFor(const Ref<ScreenBase>& parent) const;
    bool IsOneComing() const { return !m_arrivals.empty(); }
    bool HasShown(TutorialStory story) const;

protected:
    void OnCreated() override;

private:
    /// An overlay that is on its way. Input is blocked until it has come.
    struct Arrival {
        Ref<ScreenBase> parent;
        TutorialStory story;
        Started routine{};
    };

    Routine Arrive(Ref<ScreenBase> parent, TutorialStory story);
    Routine KeepInputOff(Ref<ScreenBase> parent);
    Routine Load(std::string name);
    Ref<TutorialOverlayBase> Loaded(const std::string& name) const;
    void TransitionIn(TutorialOverlayBase& overlay, ScreenBase& parent, TutorialStory story) const;
    static void PutOver(const PopupBase& popup, TutorialOverlayBase& overlay, int layer);
    static void TakeDown(TutorialOverlayBase& overlay);
    void DropArrivals(const std::function<bool(const Arrival&)>& isDropped);
    static void GiveInputBack();

    void OnScreenIsReadyForOverlays(ScreenBase& screen) { ShowStartedStory(&screen); }
    void OnScreenWillTransitionIn(ScreenBase& screen);
    void OnPopupWillBecomeTopPopup(PopupBase& parent);
    void Leave(ScreenBase& parent);
    void OnScreenShotBlurCaptured() { m_isBlurCaptured = true; }

    std::vector<Ref<TutorialOverlayBase>> m_tutorialOverlays;
    std::vector<Arrival> m_arrivals;
    bool m_isBlurCaptured = false;
    Subscriptions m_eventSubscriptions;
};

}  // namespace gridlane
