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

/// Where its rectangle lies on a screen narrower than 3:2, or than another share. Layouts are made for wide ones, which
/// are seldom as high.
class UINarrowScreenPlace : public Component {
    DESCRIBE(UINarrowScreenPlace, Component, m_at, m_size, m_scale, m_narrowerThan)
protected:
    void OnCreated() override;
    void OnEnabled() override { PlaceForScreen(); }
    void OnLateFrame() override { PlaceForScreen(); }

private:
    struct Place {
        glm::vec2 at;
        glm::vec2 size;
        float scale;
    };
    void PlaceForScreen();

    glm::vec2 m_at{0};
    glm::vec2 m_size{0};
    float m_scale = 1;
    float m_narrowerThan = 1.5f;  // width by height
    Place m_widePlace{};
    bool m_isNarrow = false;
};

/// Enlarges a picture when the screen is wider than it, so that its edges never show.
class UIWideBackdrop : public Component {
    DESCRIBE(UIWideBackdrop, Component)
protected:
    void OnLateFrame() override;

private:
    bool m_isEnlarged = false;
};

class SpinningTween : public Component {
    DESCRIBE(SpinningTween, Component, m_rectTransform, m_speed)
protected:
    void OnFrame() override;

private:
    Ref<RectTransform> m_rectTransform;
    float m_speed = 1;  // degrees per second, clockwise
};

class TweenUtils {
public:
    /// A smooth curve from 0 to 1. Outside that range it stays at the nearest end.
    static float SineCurve(float progress);
};

}  // namespace gridlane
