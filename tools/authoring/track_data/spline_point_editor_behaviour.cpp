/*
 * Keeps one point of a curve with its index and passes changes on to be saved. SetData stores a
 * point without reporting it, while Change also calls Save, which does nothing until SetComponents
 * has supplied a receiver.
 */
#include "tools/authoring/track_data/spline_point_editor_behaviour.h"

namespace gridlane {

DESCRIBED(SplinePointEditorBehaviour)

void SplinePointEditorBehaviour::SetComponents(Ref<ISplinePointEditorSaveable> saveable,
                                               Ref<ISplinePointEditorWorkable> workable) {
    m_saveable = saveable;
    m_workable = workable;
}

void SplinePointEditorBehaviour::SetData(const SplinePoint& point, int index) {
    m_splinePoint = point;
    m_index = index;
}

void SplinePointEditorBehaviour::Change(const SplinePoint& point) {
    m_splinePoint = point;
    Save();
}

void SplinePointEditorBehaviour::Save() const {
    if (m_saveable) {
        m_saveable->Save(m_splinePoint, m_index);
    }
}

}  // namespace gridlane
