// Components that show only a part of a picture.
#pragma once

#include "engine/scene/component.h"

namespace gridlane {

/// Shows only the inner part of a sprite that has a border.
class UITrimSprite : public Component {
    DESCRIBE(UITrimSprite, Component)
protected:
    void OnFirstFrame() override;
};

/// Shows slightly less than the whole picture, and shifts that part when the image moves, so that the picture seems to
/// lie deeper.
class UIRawImageParallax : public Component {
    DESCRIBE(UIRawImageParallax, Component, m_mode, m_amplitude, m_baseCropping)
public:
    NAMED_ENUM_IN_CLASS(ParallaxMode, int, None = -1, Horizontal, Vertical)

protected:
    void OnFrame() override;

private:
    Rect CroppedWindow() const;

    ParallaxMode m_mode = ParallaxMode::Horizontal;
    float m_amplitude = 0.1f;  // the largest shift to each side, in texture coordinates
    Rect m_baseCropping{.min = {0, 0}, .size = {1, 1}};
};

}  // namespace gridlane
