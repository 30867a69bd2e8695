// Fades and locks everything below an object at once.
#pragma once

#include "engine/scene/component.h"

namespace engine {

/// Applies to its object and all below; groups above apply too, unless `ignoresParents`.
class CanvasGroup : public Component {
    DESCRIBE(CanvasGroup, Component, alpha, interactable, blocksPointer, ignoresParents)
public:
    float alpha = 1;
    bool interactable = true;   // false: controls are shown and act as disabled
    bool blocksPointer = true;  // false: the pointer passes through
    bool ignoresParents = false;

    /// What all groups above an object, and on it, come to.
    struct Effect {
        float alpha = 1;
        bool interactable = true;
        bool blocksPointer = true;
    };
    static Effect On(const SceneObject& object);
};

}  // namespace engine
