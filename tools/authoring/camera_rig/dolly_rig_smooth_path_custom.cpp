/*
 * Moves a waypoint and, with soft selection, its neighbours by a share that falls smoothly with
 * distance.
 */
#include "tools/authoring/camera_rig/dolly_rig_smooth_path_custom.h"

namespace gridlane {

DESCRIBED(DollyRigSmoothPathCustom)

void DollyRigSmoothPathCustom::MoveWaypoint(size_t index, glm::vec3 by) {
    std::vector<Waypoint> moved = Waypoints();
    const glm::vec3 chosen = moved.at(index).position;
    // Kept above the inner distance, as smoothstep is undefined for equal edges. With 50 and 100,
    // a waypoint 75 metres away moves half as far.
    const float out = std::max(m_softSelectionOut, m_softSelectionIn + 1);
    for (Waypoint& waypoint : moved) {
        if (&waypoint == &moved[index] || m_softSelectionState != SoftSelectionStates::Off) {
            waypoint.position +=
                by * (1 - glm::smoothstep(m_softSelectionIn, out, glm::distance(waypoint.position, chosen)));
        }
    }
    SetWaypoints(std::move(moved));
}

}  // namespace gridlane
