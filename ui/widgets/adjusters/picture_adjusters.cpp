/*
 * Fits one side of a raw image to the proportions of its texture. Fit() only starts a routine,
 * which does the work at the end of the frame.
 */
#include "ui/widgets/adjusters/picture_adjusters.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"

namespace gridlane {

DESCRIBED(UIRawImageAspectRatioFitter)

void UIRawImageAspectRatioFitter::Fit(bool force) {
    // m_hasFit is set only once there is a texture and a side to keep, so until then an unforced
    // call tries again.
    if ((force || !m_hasFit) && Owner().IsActiveInHierarchy()) {
        StartRoutine(LateFit());
    }
}

Routine UIRawImageAspectRatioFitter::LateFit() {
    AWAIT(EndOfFrame);
    std::shared_ptr<Texture> texture = Owner().Find<RawImage>()->GetTexture();
    if (!texture || m_matchToRectTransform == MatchToRectTransform::None) {
        co_return;
    }
    m_hasFit = true;
    RectTransform& rect = *Owner().GetRect();
    int kept = m_matchToRectTransform == MatchToRectTransform::Width ? 0 : 1;
    int fitted = 1 - kept;
    glm::vec2 picture = texture->Size();
    // Keeping a width of 300 with a 600 by 400 picture gives a height of 300 * 400 / 600 = 200.
    float length = rect.Size()[kept] * picture[fitted] / picture[kept];
    glm::vec2 min = rect.OffsetMin();
    glm::vec2 max = rect.OffsetMax();
    // With anchors from 0 to 1 on the kept side and both at 0.5 on the other, a length of 200
    // gives offsets of -100 and 100.
    min[fitted] = length * (rect.AnchorMin()[kept] - rect.AnchorMin()[fitted]);
    max[fitted] = length * (rect.AnchorMax()[kept] - rect.AnchorMax()[fitted]);
    rect.SetOffsets(min, max);
}

}  // namespace gridlane
