/*
 * Fades a screen or popup and slides its parts over a fixed time, driven by a small table of named
 * states. Play picks the state and shows its first pose; each frame then advances m_time, from
 * which Show works out both alpha and offset. The parts are moved relative to where they stand,
 * with m_offset holding the shift applied so far, so every move has to go through SlideTo.
 */
#include "ui/framework/screen_fade_animator.h"

#include "engine/program/clock.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/layout.h"
#include "foundation/maths/curve_utils.h"

namespace gridlane {

DESCRIBED(ScreenFadeAnimator)

struct ScreenFadeAnimator::State {
    std::string_view name;
    bool comes;
    float side;  // on which it is when it can't be seen
};

const ScreenFadeAnimator::State* ScreenFadeAnimator::FindState(std::string_view name) {
    static constexpr State kStates[] = {
        {"TransIn", true, 1}, {"TransOut", false, -1}, {"TransBackIn", true, -1}, {"TransBackOut", false, 1}};
    auto state = std::ranges::find(kStates, name, &State::name);
    return state == std::end(kStates) ? nullptr : state;
}

void ScreenFadeAnimator::Play(std::string_view state) {
    // An unknown name also ends the state that was playing: OnFrame then does nothing and
    // HasFinished is false for every name.
    m_state = FindState(state);
    if (!m_state) {
        return;
    }
    m_group = Owner().Find<CanvasGroup>();
    // Leaving starts from the present alpha, so a screen that is only 0.6 visible fades from 0.6
    // instead of flashing up to 1.
    m_startAlpha = m_state->comes || !m_group ? 0 : m_group->Alpha();
    m_time = 0;
    FindSlidingParts();
    Show();
    Events().OnStateEnter(Owner());
}

// Needs a current state, since m_state is read without a check.
ScreenTransitionUIEventCodeBroadcast& ScreenFadeAnimator::Events() {
    return m_state->comes ? m_coming : m_leaving;
}

bool ScreenFadeAnimator::HasFinished(std::string_view state) const {
    return m_state && m_state->name == state && m_time >= kDuration;
}

void ScreenFadeAnimator::OnFrame() {
    if (!m_state) {
        return;
    }
    // A frame in which much was built must not swallow the transition.
    constexpr float kLongestStep = 1.0f / 30;
    // A frame of half a second counts as 1/30 s, so the 0.25 s take at least 8 frames. The outer
    // limit makes m_time end exactly at kDuration, which HasFinished relies on.
    m_time = std::min(m_time + std::min(Clock::UnscaledFrameTime(), kLongestStep), kDuration);
    Show();
    Events().OnStateUpdate(Owner(), m_time / kDuration);
}

void ScreenFadeAnimator::OnDisabled() {
    m_state = nullptr;
    SlideTo(glm::vec2(0));
}

void ScreenFadeAnimator::Show() {
    float share = m_time / kDuration;
    // Here 1 is fully away and 0 is in place. When "TransOut" is at 0.25, alpha is 0.75 of its
    // start and the parts stand 10 units to the left with the default slide.
    float away = m_state->comes ? 1 - CurveUtils::CubicOut(share) : CurveUtils::CubicIn(share);
    if (m_group) {
        m_group->SetAlpha(m_state->comes ? 1 - away : m_startAlpha * (1 - away));
    }
    SlideTo(m_slide * m_state->side * away);
}

void ScreenFadeAnimator::FindSlidingParts() {
    // The old parts must go home before the list is cleared; this also sets m_offset to 0, from
    // which the new parts start.
    SlideTo(glm::vec2(0));
    m_slidingParts.clear();
    if (Owner().Find<LayoutGroup>()) {
        return;  // it would put them back
    }
    for (const SceneObject* child : Owner().Children()) {
        Ref<RectTransform> rect = child->GetRect();
        bool fillsScreen = rect && rect->AnchorMin() == glm::vec2(0) && rect->AnchorMax() == glm::vec2(1) &&
                           rect->SizeDelta() == glm::vec2(0);
        if (rect && !fillsScreen) {
            m_slidingParts.push_back(rect);
        }
    }
}

void ScreenFadeAnimator::SlideTo(glm::vec2 offset) {
    for (const Ref<RectTransform>& part : m_slidingParts) {
        if (part) {
            // Only the difference is added: going from offset 40 to 10 moves a part by -30, and a
            // move made by other code in between is kept.
            part->SetAnchoredPosition(part->AnchoredPosition() + offset - m_offset);
        }
    }
    m_offset = offset;
}

}  // namespace gridlane
