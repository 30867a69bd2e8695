// A camera's path while it is edited.
#pragma once

#include "engine/cameras/smooth_path.h"

namespace gridlane {

/// With soft selection, moving a waypoint also moves its neighbours. The path is saved as a plain SmoothPath.
class DollyRigSmoothPathCustom : public SmoothPath {
    DESCRIBE(DollyRigSmoothPathCustom, SmoothPath, m_softSelectionIn, m_softSelectionOut, m_softSelectionMin,
             m_softSelectionMax, m_softSelectionState, m_isSoftSelectionVisible)
public:
    /// Handles is On, and shows handles that change the two distances below.
    NAMED_ENUM_IN_CLASS(SoftSelectionStates, int, Off, On, Handles)

    // In metres from the moved waypoint. Waypoints within the first distance move as far as it does, those beyond the
    // second not at all.
    float m_softSelectionIn = 50;
    float m_softSelectionOut = 100;
    float m_softSelectionMin = 0;
    float m_softSelectionMax = 500;
    SoftSelectionStates m_softSelectionState = SoftSelectionStates::Off;
    bool m_isSoftSelectionVisible = false;

    void MoveWaypoint(size_t index, glm::vec3 by);
};

}  // namespace gridlane
