// A slanted panel or bar.
#pragma once

#include "engine/ui/image.h"

namespace gridlane {

/// Each vector slants one side. Its x moves the side's upper corner to the right and the lower one to the left. Its y
/// moves the left side down, or the right side up. It works for whole pictures and for those that are filled
/// horizontally or vertically, but not for sliced ones.
class SkewImage : public Image {
    DESCRIBE(SkewImage, Image, m_skewVectorLeft, m_skewVectorRight)
protected:
    void Build(QuadList& quads) override;

private:
    glm::vec2 m_skewVectorLeft{0};
    glm::vec2 m_skewVectorRight{0};
};

}  // namespace gridlane
