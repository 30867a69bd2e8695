/*
 * Holds the fade and lock that a group lays on its branch, and combines the groups from an object
 * upwards, skipping disabled ones.
 */
#include "engine/ui/canvas_group.h"

#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"
#include "engine/ui/control.h"

namespace engine {

DESCRIBED(CanvasGroup)

void CanvasGroup::SetAlpha(float newAlpha) {
    if (newAlpha != alpha) {
        alpha = newAlpha;
        GetTransform().NoteChange();
    }
}

void CanvasGroup::SetInteractable(bool isInteractable) {
    if (isInteractable != interactable) {
        interactable = isInteractable;
        // Inactive controls can be skipped: they show their state anew when enabled.
        for (const Ref<Control>& control : Owner().FindAllBelow<Control>(Inactive::Skip)) {
            control->UpdateState();
        }
    }
}

CanvasGroup::Effect CanvasGroup::On(const SceneObject& object) {
    Effect effect;
    for (Ref<const SceneObject> above = object; above; above = above->Parent()) {
        Ref<CanvasGroup> group = above->Find<CanvasGroup>();
        if (!group || !group->IsEnabled()) {
            continue;
        }
        // Two groups at 0.5 give 0.25. A group that ignores its parents is still counted itself
        // before the walk ends.
        effect.alpha *= group->alpha;
        effect.isInteractable &= group->interactable;
        effect.blocksPointer &= group->blocksPointer;
        if (group->ignoresParents) {
            break;
        }
    }
    return effect;
}

}  // namespace engine
