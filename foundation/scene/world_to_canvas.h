#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/ui/canvas.h"
#include "engine/view/camera.h"

namespace gridlane {

/// Where a point of the scene lies on a canvas, measured from the canvas's centre in its units. Without a camera the
/// main one is used. Points behind the camera get a place as well.
glm::vec2 WorldToCanvas(const Canvas& canvas, glm::vec3 worldPosition, const Ref<Camera>& camera = {});

}  // namespace gridlane
