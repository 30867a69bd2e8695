// The glowing frame around what a guide shows. It follows its target, on whichever canvas that lies.
#pragma once

#include <optional>

#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "features/onboarding/guides/guide_step.h"

namespace gridlane {

/// Where an object of any canvas is seen, in the space of another rectangle.
Rect AreaSeenFrom(const RectTransform& space, const SceneObject& object);
Rect Grown(const Rect& area, float margin);

/// The template "GuideFrame".
class FtueHighlightPanel : public Component {
    DESCRIBE(FtueHighlightPanel, Component)
public:
    static constexpr float kAir = 8;  // between a target and its frame

    /// A name that nothing on the screen has is logged, and there is no frame.
    void SetTarget(const GuideTarget& target);
    /// Goes where the target is now.
    void Follow();
    /// Of the target, in the space of the frame's parent. None without a target.
    const std::optional<Rect>& Area() const { return m_area; }

private:
    static constexpr int kFramesToAppear = 60;

    GuideTarget m_wanted;
    int m_framesMissed = 0;
    Ref<SceneObject> m_target;
    std::optional<Rect> m_area;
};

}  // namespace gridlane
