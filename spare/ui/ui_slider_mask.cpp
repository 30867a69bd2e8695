/*
 * Resizes the owner's rectangle along one axis, to a share of the size it had at the first change.
 */
#include "spare/ui/ui_slider_mask.h"

#include "engine/scene/scene_object.h"

namespace gridlane {

DESCRIBED(UISliderMask)

glm::vec2 UISliderMask::StartSize() const {
    return m_startSize.value_or(Owner().GetRect()->Size());
}

float UISliderMask::Value() const {
    auto axis = static_cast<int>(m_slideDirection);
    return StartSize()[axis] > 0 ? Owner().GetRect()->Size()[axis] / StartSize()[axis] : 0;
}

void UISliderMask::SetValue(float share) {
    // Later calls write the same value back, so shares don't compound: 0.5 set twice stays half.
    m_startSize = StartSize();
    auto axis = static_cast<int>(m_slideDirection);
    glm::vec2 size = Owner().GetRect()->Size();
    size[axis] = std::clamp(share, 0.f, 1.f) * (*m_startSize)[axis];
    Owner().GetRect()->SetSize(size);
}

}  // namespace gridlane
