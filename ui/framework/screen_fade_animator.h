// How screens and popups come and go unless they have an animator of their own: they fade while they slide a little.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "engine/ui/canvas_group.h"
#include "ui/framework/i_screen_animator.h"
#include "ui/framework/screen_transition_ui_event_code_broadcast.h"

namespace gridlane {

/// Plays "TransIn" and "TransOut", and "TransBackIn" and "TransBackOut", which slide the other way. What fills the
/// whole screen stands still.
class ScreenFadeAnimator : public Component, public IScreenAnimator {
    DESCRIBE(ScreenFadeAnimator, Component, m_slide)
public:
    static constexpr float kDuration = 0.25f;  // seconds

    bool HasState(std::string_view state) const override { return FindState(state) != nullptr; }
    void Play(std::string_view state) override;
    bool HasFinished(std::string_view state) const override;
    void SetEnabled(bool enabled) override { Component::SetEnabled(enabled); }

protected:
    void OnFrame() override;
    void OnDisabled() override;

private:
    struct State;
    static const State* FindState(std::string_view name);
    void FindSlidingParts();
    ScreenTransitionUIEventCodeBroadcast& Events();
    void Show();
    void SlideTo(glm::vec2 offset);

    glm::vec2 m_slide{40, 0};  // from where it comes, in canvas units

    const State* m_state = nullptr;  // one of a fixed table
    ScreenTransitionUIEventCodeBroadcast m_coming{UIEventCode::Screen_WillTransitionIn,
                                                  UIEventCode::Screen_HasTransitionedIn};
    ScreenTransitionUIEventCodeBroadcast m_leaving{UIEventCode::Screen_WillTransitionOut,
                                                   UIEventCode::Screen_HasTransitionedOut};
    Ref<CanvasGroup> m_group;
    float m_time = 0;
    float m_startAlpha = 0;
    std::vector<Ref<RectTransform>> m_slidingParts;
    glm::vec2 m_offset{0};  // of these from their own places
};

}  // namespace gridlane
