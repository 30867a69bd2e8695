/*
 * Tracks where a screen is in its transitions and makes it visible or hidden without deactivating
 * its object. The four transition callbacks run the base class first and then pass the new state
 * to EnterTransitionState, which stores it and may ask the screen manager to clear the resource
 * cache. SetActive handles input, visibility and the animator together. The animator is optional
 * throughout: without one, transitions play nothing and waiting for them ends at once.
 */
#include "ui/framework/screen_base.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/scene/scene_object.h"
#include "foundation/events/event_router.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(ScreenBase)

bool ScreenBase::ResourceCacheClearSettings::ShouldClearCacheForTransitionState(TransitionState state) const {
    switch (state) {
        case TransitionState::TransitioningIn:
            return m_onWillTransitionIn;
        case TransitionState::TransitionedIn:
            return m_onHasTransitionedIn;
        case TransitionState::TransitioningOut:
            return m_onWillTransitionOut;
        case TransitionState::TransitionedOut:
            return m_onHasTransitionedOut;
    }
    return false;
}

void ScreenBase::AwakeCallback() {
    CanvasBase::AwakeCallback();
    // SetActive uses the group without a check, so a screen whose template has none gets one here.
    if (!m_canvasGroup) {
        m_canvasGroup = Owner().AddComponent<CanvasGroup>();
    }
    m_animator = Owner().Find<Animator>();
}

void ScreenBase::SetActive(bool isActive) {
    if (isActive) {
        Owner().SetActive(true);
    }
    m_canvasGroup->SetInteractable(isActive);
    m_canvasGroup->SetBlocksPointer(isActive);
    m_canvasGroup->SetAlpha(isActive ? 1.0f : 0.0f);
    if (m_animator) {
        if (!isActive) {
            // The state is played before the animator is switched off below.
            m_animator->Play(kHiddenStateName);  // an interrupted transition must not continue the next time
        }
        m_animator->SetEnabled(isActive);
    }
    // Only a screen whose enabled state differs from the wanted one is told, so a repeated call
    // with the same value doesn't broadcast again.
    if (isActive && !m_isEnabled) {
        BroadcastOnEnable();
    } else if (!isActive && m_isEnabled) {
        BroadCastOnDisable();
    }
}

void ScreenBase::OnRefreshContent(const Param& parameter) {
    CanvasBase::OnRefreshContent(parameter);
    if (!m_screenTitle.empty()) {
        Route(UIEventCode::TopBar_SetTitle, Localisation::Localise(m_screenTitle));
    }
    // Until here LastParameter still gives the previous parameter, also during the base class's
    // refresh.
    m_lastParameter = parameter;
}

void ScreenBase::OnWillTransitionIn() {
    CanvasBase::OnWillTransitionIn();
    EnterTransitionState(TransitionState::TransitioningIn);
}

void ScreenBase::OnWillTransitionOut() {
    CanvasBase::OnWillTransitionOut();
    EnterTransitionState(TransitionState::TransitioningOut);
}

void ScreenBase::OnHasTransitionedIn() {
    CanvasBase::OnHasTransitionedIn();
    EnterTransitionState(TransitionState::TransitionedIn);
}

void ScreenBase::OnHasTransitionedOut() {
    CanvasBase::OnHasTransitionedOut();
    EnterTransitionState(TransitionState::TransitionedOut);
}

void ScreenBase::EnterTransitionState(TransitionState state) {
    m_transitionState = state;
    // The state is already stored at this point, so whoever reads it during the clearing sees the
    // new one.
    if (m_resourceCacheClearSettings.ShouldClearCacheForTransitionState(state)) {
        m_screenManager->ClearResourcesCacheNextFrame();
    }
}

bool ScreenBase::HasTransitionState(std::string_view state) const {
    return m_animator && m_animator->HasState(state);
}

void ScreenBase::PlayTransition(std::string_view state) {
    if (m_animator) {
        // SetActive(false) leaves the animator switched off, so it must be switched on for the
        // state to play.
        m_animator->SetEnabled(true);
        m_animator->Play(state);
    }
}

// The name is taken by value because the routine lives on over several frames, when a caller's
// string may be gone.
Routine ScreenBase::WaitForTransitionToFinish(std::string state) {
    if (m_animator) {
        AWAIT(Until([this, state] { return m_animator->HasFinished(state); }));
        AWAIT(NextFrame);
    }
}

std::string ScreenBase::GetTutorialOverlayNameForStory(TutorialStory story) const {
    // The first overlay listed for the story wins.
    auto overlay = std::ranges::find(m_tutorialOverlays, EnumValue(story), &TutorialOverlay::m_story);
    return overlay == m_tutorialOverlays.end() ? "" : overlay->m_name;
}

}  // namespace gridlane
