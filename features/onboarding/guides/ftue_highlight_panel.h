// The glowing frame around what a guide points at. It follows its target, even on another canvas.
#pragma once

#include <optional>

#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "features/onboarding/guides/guide_step.h"

namespace gridlane {

/// The area that an object covers on the screen, in the coordinates of `space`. The two may be on different canvases.
Rect AreaSeenFrom(const RectTransform& space, const SceneObject& object);
Rect Grown(const Rect& area, float margin);
/// The size of the area that both cover.
float SharedArea(const Rect& a, const Rect& b);

/// Made from the template "GuideFrame".
class FtueHighlightPanel : public Component {
    DESCRIBE(FtueHighlightPanel, Component)
public:
    static constexpr float kAir = 8;  // the gap between a target and its frame

    /// If nothing visible has the name of the target, a warning is logged and no frame is shown.
    void SetTarget(const GuideTarget& target);
    /// Moves the frame to where the target is now.
    void Follow();
    /// The area of the target, in the coordinates of the frame's parent. None without a target.
    const std::optional<Rect>& Area() const { return m_area; }

private:
    static constexpr int kFramesToAppear = 60;

    GuideTarget m_wanted;
    int m_framesMissed = 0;
    Ref<SceneObject> m_target;
    std::optional<Rect> m_area;
};

}  // namespace gridlane
