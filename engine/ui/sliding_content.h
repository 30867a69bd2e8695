// Lets an animation slide a whole screen.
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/transform.h"

namespace engine {

/// Shifts the objects directly below its own, wherever they are placed. An object that fills the whole rectangle stands
/// still: a background that moved would bare the edge of the screen.
class SlidingContent : public Component {
    DESCRIBE(SlidingContent, Component, slide, away)
protected:
    void OnFieldChanged(const FieldInfo&) override;

private:
    void FindParts();

    glm::vec2 slide{40, 0};  // how far it goes, in canvas units
    float away = 0;          // how far away the content is: 0 in its place, 1, or -1 on the other side
    glm::vec2 m_shown{0};    // how far the parts are shifted now
    std::vector<Ref<RectTransform>> m_parts;
};

}  // namespace engine
