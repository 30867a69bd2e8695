/*
 * Animates a hand that beckons at a target or repeats a drag. PointAt and Drag reduce their
 * request to a start, an end and an angle, which Show stores, and OnLateFrame derives position and
 * alpha from the time since the hand was enabled.
 */
#include "features/onboarding/guides/ui_guide_finger.h"

#include <numbers>

#include "engine/program/clock.h"
#include "engine/scene/scene_object.h"
#include "features/onboarding/guides/ftue_highlight_panel.h"
#include "foundation/maths/curve_utils.h"

namespace gridlane {

DESCRIBED(UIGuideFinger)

namespace {

// These three are in seconds.
constexpr float kDragTime = 1.5f;
constexpr float kFadeTime = 0.25f;
constexpr float kBeckonTime = 1;

constexpr float kBeckonWay = 20;

struct Side {
    glm::vec2 outwards;
    float degrees;
};
// In order of preference: below, right, left, above. Unturned, the hand hangs below its fingertip.
constexpr Side kSides[] = {{{0, -1}, 0}, {{1, 0}, 90}, {{-1, 0}, -90}, {{0, 1}, 180}};

}  // namespace

Rect UIGuideFinger::PointAt(const Rect& target, const Rect& keptInView) {
    const Rect& window = Owner().Parent()->GetRect()->GetRect();
    glm::vec2 reach(Owner().GetRect()->Size().y + kBeckonWay);
    auto tipOn = [&](const Side& side) { return target.Center() + side.outwards * target.size / 2.f; };
    // A square that extends outwards from the tip. For the side below, a tip at (100, 200) and a
    // reach of 120, it spans x 40 to 160 and y 80 to 200.
    auto roomOn = [&](const Side& side) { return Rect{tipOn(side) + (side.outwards - 1.f) * reach / 2.f, reach}; };
    auto fits = [&](const Side& side) {
        return window.Contains(tipOn(side) + side.outwards * reach) && SharedArea(roomOn(side), keptInView) == 0;
    };

    const Side* side = std::ranges::find_if(kSides, fits);
    // When no side fits, the hand goes below all the same.
    side = side == std::end(kSides) ? kSides : side;
    Show(Gesture::Tap, tipOn(*side) + side->outwards * kBeckonWay, tipOn(*side), side->degrees);
    return roomOn(*side);
}

void UIGuideFinger::Drag(glm::vec2 from, glm::vec2 to) {
    Show(Gesture::Drag, from, to, 0);
}

void UIGuideFinger::Show(Gesture gesture, glm::vec2 from, glm::vec2 to, float degrees) {
    m_gesture = gesture;
    m_from = from;
    m_to = to;
    GetTransform().SetLocalAngles({0, 0, degrees});
    // Enabling sets the start time, so a new gesture on a hand that is already active continues on
    // the old clock.
    Owner().SetActive(true);
    OnLateFrame();
}

void UIGuideFinger::OnEnabled() {
    m_shownAt = Clock::UnscaledTime();
}

void UIGuideFinger::OnLateFrame() {
    auto time = static_cast<float>(Clock::UnscaledTime() - m_shownAt);
    float way = (1 - std::cos(2 * std::numbers::pi_v<float> * time / kBeckonTime)) / 2;
    float alpha = time / kFadeTime;
    if (m_gesture == Gesture::Drag) {
        // With the default wait a round lasts 2.25 seconds: the hand moves until 1.5, rests at the
        // goal, and fades out from 2.0.
        time = std::fmod(time, kDragTime + m_waitTime);
        way = CurveUtils::ApplyCurve(CurveUtils::CurveType::kCubicInOut, std::min(time / kDragTime, 1.f));
        alpha = std::min(time, kDragTime + m_waitTime - time) / kFadeTime;
    }
    Owner().GetRect()->SetAnchoredPosition(glm::mix(m_from, m_to, way));
    m_group->SetAlpha(std::min(alpha, 1.f));
}

}  // namespace gridlane
