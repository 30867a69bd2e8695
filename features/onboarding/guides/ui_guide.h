// Leads the player over a live screen. It dims everything except a target, frames the target, points at it, and lets
// nothing else be touched, while the mentor explains why.
#pragma once

#include <vector>

#include "engine/ui/pointer.h"
#include "features/onboarding/guides/guide_step.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class FtueHighlightPanel;
class UIGuideFinger;
class UIGuideShade;
class UIMentorBubble;

/// Any popup or overlay can contain the template "Guide", and show step after step:
///
///     m_guide->Show({.text = "GUIDE_TAP_CARS", .target = LessonTarget::kMyCarsButton});
///
/// If a target that must be touched isn't on the screen, the guide blocks nothing, so the player is never stuck.
class UIGuide : public UIElement, public IPointerFilter, public IPointerClick {
    DESCRIBE(UIGuide, UIElement, m_shade, m_highlightPanel, m_dropHighlightPanel, m_finger, m_bubble)
public:
    /// A step that looks like the current one only replaces what a tap does, so this may be called in every frame.
    void Show(GuideStep step);
    const GuideStep& Step() const { return m_step; }

    bool AcceptsPointer(glm::vec2 screenPosition, const Camera* camera) const override;
    void OnPointerClick(PointerEvent& event) override;
    void OnWillTransitionIn() override;

protected:
    void LateUpdateCallback() override;

private:
    bool IsBlocking() const;
    bool IsLit(glm::vec2 screenPosition) const;
    std::vector<Rect> LitAreas() const;
    void Arrange(std::vector<Rect> lit);
    /// Returns the area that the finger covers.
    std::optional<Rect> ArrangeFinger(const std::vector<Rect>& lit);
    /// Acts on a tap that goes to the guide. While the guide points at the back button, the back key counts as one too.
    void TakeTap();
    void OnCardDrag(EnumValue code);

    Ref<UIGuideShade> m_shade;
    Ref<FtueHighlightPanel> m_highlightPanel;
    Ref<FtueHighlightPanel> m_dropHighlightPanel;
    Ref<UIGuideFinger> m_finger;
    Ref<UIMentorBubble> m_bubble;

    GuideStep m_step;
    double m_shownAt = 0;
    bool m_isCardDragged = false;     // meanwhile finger and mentor are hidden
    std::vector<Rect> m_arrangedFor;  // the highlighted areas, the window and the bubble
};

}  // namespace gridlane
