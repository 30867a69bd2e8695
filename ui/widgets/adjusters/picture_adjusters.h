// Components that change how the image beside them shows its picture.
#pragma once

#include "engine/scene/transform.h"
#include "ui/widgets/i_raw_image_fitter.h"

namespace gridlane {

/// Shows only the inner part of a sprite that has a border.
class UITrimSprite : public Component {
    DESCRIBE(UITrimSprite, Component)
protected:
    void OnFirstFrame() override;
};

/// Keeps either the width or the height, and changes the other one so that the picture isn't distorted. The image grows
/// and shrinks around its anchors. This happens at the end of the frame, when the layout is settled.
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
