// Components that change how the image beside them shows its picture.
#pragma once

#include "engine/scene/transform.h"
#include "ui/widgets/i_raw_image_fitter.h"

namespace gridlane {

/// Shows only the middle of a sprite that has a border.
class UITrimSprite : public Component {
    DESCRIBE(UITrimSprite, Component)
protected:
    void OnFirstFrame() override;
};

/// Keeps the width, or the height, and gives the other side the length that the picture's shape asks for, around the
/// anchors. It does so at the end of the frame, when the layout has come to rest.
class UIRawImageAspectRatioFitter : public Component, public IRawImageFitter {
    DESCRIBE(UIRawImageAspectRatioFitter, Component, m_matchToRectTransform)
public:
    NAMED_ENUM_IN_CLASS(MatchToRectTransform, int, None, Width, Height)

    void Fit(bool force) override;

private:
    Routine LateFit();

    MatchToRectTransform m_matchToRectTransform = MatchToRectTransform::None;
    bool m_hasFit = false;
};

/// Shows a little less than the whole picture, and slides that window as the image moves: it seems to lie deeper.
class UIRawImageParallax : public Component {
    DESCRIBE(UIRawImageParallax, Component, m_mode, m_amplitude, m_baseCropping)
public:
    NAMED_ENUM_IN_CLASS(ParallaxMode, int, None = -1, Horizontal, Vertical)

protected:
    void OnFrame() override;

private:
    Rect CroppedWindow() const;

    ParallaxMode m_mode = ParallaxMode::Horizontal;
    float m_amplitude = 0.1f;  // in texture coordinates, to each side
    Rect m_baseCropping{.min = {0, 0}, .size = {1, 1}};
};

}  // namespace gridlane
