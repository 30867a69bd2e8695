// The handle of one point of a track's curve.
#pragma once

#include "engine/scene/component.h"
#include "match/tracks/challenge_data_spline.h"

namespace gridlane {

// Declared ahead because ISplinePointEditorWorkable takes a selection of these handles, while the
// class itself refers to that interface.
class SplinePointEditorBehaviour;

// Receives a changed point together with the index that its handle got in SetData, which tells the
// receiver what to replace.
struct ISplinePointEditorSaveable {
    virtual ~ISplinePointEditorSaveable() = default;
    virtual void Save(const SplinePoint& point, int index) = 0;
};

struct ISplinePointEditorWorkable {
    virtual ~ISplinePointEditorWorkable() = default;
    // Takes just the number of selected handles, so it can be asked without collecting the
    // selection.
    virtual bool CanSmoothCurvature(int numSelected) const = 0;
    virtual void SmoothCurvatureForSelection(const std::vector<Ref<SplinePointEditorBehaviour>>& selection) = 0;
};

/// It holds a copy of the point, and reports every change.
class SplinePointEditorBehaviour : public Component {
    DESCRIBE(SplinePointEditorBehaviour, Component)
public:
    void SetComponents(Ref<ISplinePointEditorSaveable> saveable, Ref<ISplinePointEditorWorkable> workable);
    void SetData(const SplinePoint& point, int index);
    void Change(const SplinePoint& point);
    void Save() const;

    int Index() const { return m_index; }
    const SplinePoint& Point() const { return m_splinePoint; }
    // Empty until SetComponents has supplied one.
    Ref<ISplinePointEditorWorkable> Workable() const { return m_workable; }

private:
    int m_index = 0;
    SplinePoint m_splinePoint;
    Ref<ISplinePointEditorSaveable> m_saveable;
    Ref<ISplinePointEditorWorkable> m_workable;
};

}  // namespace gridlane
