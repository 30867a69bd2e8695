// Lets an animation slide a whole screen.
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/transform.h"

namespace engine {

/// Shifts the objects directly below its own, wherever their places are. What fills the whole rectangle stands still: a
/// background that moves would bare the edge of the screen.
class SlidingContent : public Component {
    DESCRIBE(SlidingContent, Component, offset)
public:
    glm::vec2 Offset() const { return offset; }
    void SetOffset(glm::vec2 newOffset);

protected:
    void OnFieldChanged(const FieldInfo&) override { Shift(); }

private:
    void Shift();
    void FindParts();

    glm::vec2 offset{0};   // in canvas units
    glm::vec2 m_shown{0};  // by which the parts are shifted now
    std::vector<Ref<RectTransform>> m_parts;
};

}  // namespace engine
