/*
 * Measures the target anew at each Follow and moves the frame when the area has changed. SetTarget
 * looks for the target once, and Follow goes on looking while a name isn't found.
 */
#include "features/onboarding/guides/ftue_highlight_panel.h"

#include "engine/core/log.h"
#include "engine/ui/canvas.h"

namespace gridlane {

DESCRIBED(FtueHighlightPanel)

Rect AreaSeenFrom(const RectTransform& space, const SceneObject& object) {
    Ref<Canvas> canvas = Canvas::Of(object);
    std::array<glm::vec3, 4> corners = object.GetRect()->WorldCorners();
    // Rounded to whole units, so that rounding errors of the two projections don't look like a movement.
    glm::vec2 one = glm::round(Canvas::ScreenToLocal(canvas->WorldToScreen(corners[0]), space));
    // Corners 0 and 2 lie opposite each other. Taking the minimum and the absolute difference
    // gives a proper area whichever of them comes first.
    glm::vec2 other = glm::round(Canvas::ScreenToLocal(canvas->WorldToScreen(corners[2]), space));
    return {glm::min(one, other), glm::abs(other - one)};
}

Rect Grown(const Rect& area, float margin) {
    return {area.min - margin, area.size + 2 * margin};
}

float SharedArea(const Rect& a, const Rect& b) {
    // Without the limit at 0, two areas that lie apart in both directions would give two negative
    // sides, and their product would look like a shared area.
    glm::vec2 both = glm::max(glm::min(a.Max(), b.Max()) - glm::max(a.min, b.min), 0.f);
    return both.x * both.y;
}

void FtueHighlightPanel::SetTarget(const GuideTarget& target) {
    m_wanted = target;
    m_target = target.Find();
    m_framesMissed = 0;
}

void FtueHighlightPanel::Follow() {
    if (!m_target && !m_wanted.Name().empty()) {  // the target may still be fading in
        m_target = m_wanted.Find();
        // Tests for equality, so the error is logged once for a target, at the 60th miss, while
        // the search goes on.
        if (!m_target && ++m_framesMissed == kFramesToAppear) {
            Log::Error("A guide finds nothing called " + m_wanted.Name());
        }
    }
    std::optional<Rect> area;
    if (m_target && m_target->IsActiveInHierarchy()) {
        area = AreaSeenFrom(*Owner().Parent()->GetRect(), *m_target);
    }
    if (std::exchange(m_area, area) != area) {
        Owner().SetActive(area.has_value());
        Rect framed = Grown(area.value_or(Rect()), kAir);
        Owner().GetRect()->SetAnchoredPosition(framed.Center());
        Owner().GetRect()->SetSizeDelta(framed.size);
    }
}

}  // namespace gridlane
