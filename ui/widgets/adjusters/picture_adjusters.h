// Components that change how the image beside them shows its picture.
#pragma once

#include "engine/scene/transform.h"

namespace gridlane {

/// Keeps either the width or the height, and changes the other one so that the picture isn't distorted. The image grows
/// and shrinks around its anchors. This happens at the end of the frame, when the layout is settled.
class UIRawImageAspectRatioFitter : public Component {
    DESCRIBE(UIRawImageAspectRatioFitter, Component, m_matchToRectTransform)
public:
    NAMED_ENUM_IN_CLASS(MatchToRectTransform, int, None, Width, Height)

    /// Takes over the aspect ratio of the texture. Only the first call has an effect, unless `force` is true.
    void Fit(bool force);

private:
    Routine LateFit();

    MatchToRectTransform m_matchToRectTransform = MatchToRectTransform::None;
    bool m_hasFit = false;
};

}  // namespace gridlane
