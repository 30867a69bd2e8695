// Fades and locks everything below an object at once.
#pragma once

#include "engine/scene/component.h"

namespace engine {

/// Applies to its object and all below; groups above apply too, unless it ignores them.
class CanvasGroup : public Component {
    DESCRIBE(CanvasGroup, Component, alpha, interactable, blocksPointer, ignoresParents)
public:
    float Alpha() const { return alpha; }
    void SetAlpha(float newAlpha);
    /// When this is off, controls look and act disabled.
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool isInteractable);
    /// When this is off, the pointer passes through.
    bool BlocksPointer() const { return blocksPointer; }
    void SetBlocksPointer(bool blocks) { blocksPointer = blocks; }
    bool IgnoresParents() const { return ignoresParents; }

    /// What all groups on an object and above it amount to.
    struct Effect {
        float alpha = 1;
        bool isInteractable = true;
        bool blocksPointer = true;
    };
    static Effect On(const SceneObject& object);

private:
    float alpha = 1;
    bool interactable = true;
    bool blocksPointer = true;
    bool ignoresParents = false;
};

}  // namespace engine
