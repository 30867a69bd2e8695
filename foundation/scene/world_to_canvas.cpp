#include "foundation/scene/world_to_canvas.h"

namespace gridlane {

glm::vec2 WorldToCanvas(const Canvas& canvas, glm::vec3 worldPosition, const Ref<Camera>& camera) {
    glm::vec2 viewport((camera ? camera : Camera::Main())->WorldToViewport(worldPosition));
    return (viewport - 0.5f) * canvas.GetRectTransform().Size();
}

}  // namespace gridlane
