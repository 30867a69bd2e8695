// The base of all screens.
#pragma once

#include <string>
#include <vector>

#include "contracts/onboarding/tutorial_story.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/screen_words.h"
#include "engine/animation/animator.h"
#include "engine/core/members.h"
#include "ui/framework/canvas_base.h"

namespace gridlane {

/// A screen is created once from the template of its name. Then the screen manager hides and shows it. It remembers the
/// parameter with which it was last shown, for when the player comes back to it.
class ScreenBase : public CanvasBase {
    DESCRIBE(ScreenBase, CanvasBase, m_screenTitle, m_tutorialOverlays, m_resourceCacheClearSettings,
             m_supportsBannerNotifications, m_requiresAnimatorAfterTransitionIn, m_screenManager)
public:
    static constexpr std::string_view kHiddenStateName = "Hidden";  // a state of the animator

    NAMED_ENUM_IN_CLASS(TransitionState, int, TransitioningIn = 1, TransitionedIn, TransitioningOut, TransitionedOut)

    /// The moments of a transition at which pictures and other resources that nobody uses any more are released.
    struct ResourceCacheClearSettings {
        bool m_onWillTransitionIn = false;
        bool m_onHasTransitionedIn = false;
        bool m_onWillTransitionOut = false;
        bool m_onHasTransitionedOut = false;
        MEMBERS(ResourceCacheClearSettings, m_onWillTransitionIn, m_onHasTransitionedIn, m_onWillTransitionOut,
                m_onHasTransitionedOut)
        bool ShouldClearCacheForTransitionState(TransitionState state) const;
    };

    /// The screen that explains this one during a story of the tutorial.
    struct TutorialOverlay {
        std::string m_name{};
        EnumValue m_story{};  // holds a TutorialStory
        MEMBERS(TutorialOverlay, m_name, m_story)
        const std::string& Name() const { return m_name; }
        TutorialStory Story() const { return m_story.As<TutorialStory>().value_or(TutorialStory::None); }
        bool IsValid() const { return !m_name.empty() && m_story.type; }
    };

    int SortingOrder() const override { return ScreenLayers::ScreenContent; }
    /// The object of a hidden screen stays active. But it is invisible and can't be touched, and its elements aren't
    /// updated.
    virtual void SetActive(bool isActive);
    virtual bool ShouldAnimateTransitionIn() const { return m_animator != nullptr; }
    virtual bool ShouldAnimateTransitionOut() const { return m_animator != nullptr; }
    /// An animated transition doesn't start until this returns true.
    virtual bool ReadyForTransitionIn() const { return true; }
    virtual bool ReadyForTransitionOut() const { return true; }
    /// What the back key does while this is the top screen or popup. GoBack closes a popup.
    virtual BackKeyAction OnBackKey() const { return BackKeyAction::GoBack; }

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;
    void OnHasTransitionedIn() override;
    void OnHasTransitionedOut() override;

    bool HasTransitionState(std::string_view state) const;
    void PlayTransition(std::string_view state);
    Routine WaitForTransitionToFinish(std::string state);

    /// Empty when the screen has no overlay for that story.
    std::string GetTutorialOverlayNameForStory(TutorialStory story) const;

    /// Null for a screen that comes and goes without an animation.
    const Ref<Animator>& GetAnimator() const { return m_animator; }
    bool RequiresAnimatorAfterTransitionIn() const { return m_requiresAnimatorAfterTransitionIn; }
    const Param& LastParameter() const { return m_lastParameter; }
    void SetLastParameter(const Param& parameter) { m_lastParameter = parameter; }
    const Ref<ScreenBase>& PrevScreen() const { return m_prevScreen; }
    void SetPrevScreen(const Ref<ScreenBase>& screen) { m_prevScreen = screen; }
    TransitionState GetTransitionState() const { return m_transitionState; }
    bool HasTransitionedIn() const { return m_transitionState == TransitionState::TransitionedIn; }
    bool HasTransitionedOut() const { return m_transitionState == TransitionState::TransitionedOut; }
    bool IsTransitioning() const { return !HasTransitionedIn() && !HasTransitionedOut(); }
    const std::vector<TutorialOverlay>& TutorialOverlays() const { return m_tutorialOverlays; }
    bool SupportsBannerNotifications() const { return m_supportsBannerNotifications; }

protected:
    void AwakeCallback() override;

    std::string m_screenTitle;  // key of the text that the top bar shows
    std::vector<TutorialOverlay> m_tutorialOverlays;
    ResourceCacheClearSettings m_resourceCacheClearSettings;
    bool m_supportsBannerNotifications = true;
    Ref<Animator> m_animator;
    bool m_requiresAnimatorAfterTransitionIn = false;  // otherwise the animator stops when the screen is in
    Ref<ScreenBase> m_prevScreen;                      // the screen to which the player goes back
    Param m_lastParameter;
    Use<IScreenManager> m_screenManager;

private:
    void EnterTransitionState(TransitionState state);

    TransitionState m_transitionState = TransitionState::TransitionedOut;
};

}  // namespace gridlane
