#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/ui/canvas.h"
#include "engine/view/camera.h"

namespace gridlane {

/// Where a point of the scene lies on a canvas, from its centre and in its units. Without a camera: by the main one.
/// What lies behind the camera is not left out.
glm::vec2 WorldToCanvas(const Canvas& canvas, glm::vec3 worldPosition, const Ref<Camera>& camera = {});

}  // namespace gridlane
