// Lets an animation slide a whole screen.
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/transform.h"

namespace engine {

/// Shifts the objects directly below its own, wherever their places are. What fills the whole rectangle stands still: a
/// background that moves would bare the edge of the screen.
class SlidingContent : public Component {
    DESCRIBE(SlidingContent, Component, slide, away)
protected:
    void OnFieldChanged(const FieldInfo&) override;

private:
    void FindParts();

    glm::vec2 slide{40, 0};  // how far it goes, in canvas units
    float away = 0;          // from 0, its place, to 1; or to -1 on the other side
    glm::vec2 m_shown{0};    // by which the parts are shifted now
    std::vector<Ref<RectTransform>> m_parts;
};

}  // namespace engine
