// Components that keep, fit or turn a rectangle.
#pragma once

#include "engine/scene/transform.h"

namespace gridlane {

/// Keeps its object at the same place in the world, even if its parents move.
class UIRectTransformLockPosition : public Component {
    DESCRIBE(UIRectTransformLockPosition, Component, m_lockEvent)
public:
    /// The moment at which that place is remembered.
    NAMED_ENUM_IN_CLASS(LockEvent, int, OnAwake, OnStart, OnEnable)

protected:
    void OnCreated() override { LockAt(LockEvent::OnAwake); }
    void OnEnabled() override { LockAt(LockEvent::OnEnable); }
    void OnFirstFrame() override { LockAt(LockEvent::OnStart); }
    void OnLateFrame() override;

private:
    void LockAt(LockEvent now);

    LockEvent m_lockEvent = LockEvent::OnAwake;
    std::optional<glm::vec3> m_startPosition;
};

/// Prevents an animation from moving the pivot.
class AnimationPivotEnforcer : public Component {
    DESCRIBE(AnimationPivotEnforcer, Component, m_pivotX, m_pivotY, m_rectTransform)
protected:
    void OnLateFrame() override;

private:
    float m_pivotX = 0;
    float m_pivotY = 0;
    OptionalRef<RectTransform> m_rectTransform;
};

/// On request, makes a child fill the shorter side of its parent, without changing its proportions.
class TransformFitter : public Component {
    DESCRIBE(TransformFitter, Component, m_parentRectTransform, m_childTransform)
public:
    void Fit() const;

private:
    Ref<RectTransform> m_parentRectTransform;
    Ref<RectTransform> m_childTransform;
};

class SpinningTween : public Component {
    DESCRIBE(SpinningTween, Component, m_rectTransform, m_speed)
protected:
    void OnFrame() override;

private:
    Ref<RectTransform> m_rectTransform;
    float m_speed = 1;  // degrees per second, clockwise
};

}  // namespace gridlane
