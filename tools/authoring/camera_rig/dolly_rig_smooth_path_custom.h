// A camera's path while it is edited.
#pragma once

#include "engine/cameras/smooth_path.h"

namespace gridlane {

/// With soft selection a waypoint that is moved takes its neighbours along. It is saved as a plain path.
class DollyRigSmoothPathCustom : public SmoothPath {
    DESCRIBE(DollyRigSmoothPathCustom, SmoothPath, m_softSelectionIn, m_softSelectionOut, m_softSelectionMin,
             m_softSelectionMax, m_softSelectionState, m_isSoftSelectionVisible)
public:
    /// With Handles its two reaches can be changed.
    NAMED_ENUM_IN_CLASS(SoftSelectionStates, int, Off, On, Handles)

    // In metres from the waypoint: all within the first go all the way, none beyond the second moves.
    float m_softSelectionIn = 50;
    float m_softSelectionOut = 100;
    float m_softSelectionMin = 0;
    float m_softSelectionMax = 500;
    SoftSelectionStates m_softSelectionState = SoftSelectionStates::Off;
    bool m_isSoftSelectionVisible = false;

    void MoveWaypoint(size_t index, glm::vec3 by);
};

}  // namespace gridlane
