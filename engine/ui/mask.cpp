/*
 * Stores the corner radius and reports it as a transform change.
 */
#include "engine/ui/mask.h"

#include "engine/scene/transform.h"

namespace engine {

DESCRIBED(Mask)

void Mask::SetCornerRadius(float radius) {
    cornerRadius = radius;
    GetTransform().NoteChange();
}

}  // namespace engine
