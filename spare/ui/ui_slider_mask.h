// A mask that opens and closes along one side.
#pragma once

#include "engine/scene/transform.h"

namespace gridlane {

class UISliderMask : public Component {
    DESCRIBE(UISliderMask, Component, m_slideDirection)
public:
    NAMED_ENUM_IN_CLASS(SlideDirection, int, HORIZONTAL, VERTICAL)

    /// The size as a fraction of the rectangle's original size, from 0 to 1.
    float Value() const;
    void SetValue(float share);
    SlideDirection SlideDirectionType() const { return m_slideDirection; }
    void SetSlideDirectionType(SlideDirection direction) { m_slideDirection = direction; }

private:
    glm::vec2 StartSize() const;

    SlideDirection m_slideDirection = SlideDirection::HORIZONTAL;
    std::optional<glm::vec2> m_startSize;  // empty until the first change
};

}  // namespace gridlane
