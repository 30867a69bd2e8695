// Components that keep, fit or turn a rectangle.
#pragma once

#include "engine/scene/transform.h"

namespace gridlane {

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

class TweenUtils {
public:
    /// A smooth curve from 0 to 1. Outside that range it stays at the nearest end.
    static float SineCurve(float progress);
};

}  // namespace gridlane
