// A slanted panel or bar.
#pragma once

#include "engine/ui/image.h"

namespace gridlane {

/// Each vector leans one side: by its x the upper corner moves right and the lower one left; by its y the left side
/// sinks and the right one rises. It draws whole pictures and those filled across or upwards, never sliced ones.
class SkewImage : public Image {
    DESCRIBE(SkewImage, Image, m_skewVectorLeft, m_skewVectorRight)
protected:
    void Build(QuadList& quads) override;

private:
    glm::vec2 m_skewVectorLeft{0};
    glm::vec2 m_skewVectorRight{0};
};

}  // namespace gridlane
