/*
 * Draws the image as a single quad whose corners are pushed by the two skew vectors.
 */
#include "spare/ui/skew_image.h"

#include <glm/common.hpp>

namespace gridlane {

DESCRIBED(SkewImage)

void SkewImage::Build(QuadList& quads) {
    bool isFilled = Type() == ImageType::Filled;
    // A sliced image without a sprite has no border to keep, so it goes on and is drawn whole.
    if ((isFilled && FillAmount() < 0.001f) || (Type() == ImageType::Sliced && GetSprite())) {
        return;
    }
    glm::vec2 from(0);
    glm::vec2 to(1);
    if (isFilled && GetFillMethod() != FillMethod::Radial) {
        // An amount of 0.25 covers the shares 0.75 to 1 for origin 1, and 0 to 0.25 otherwise.
        int axis = GetFillMethod() == FillMethod::Vertical ? 1 : 0;
        (FillOrigin() == 1 ? from : to)[axis] = FillOrigin() == 1 ? 1 - FillAmount() : FillAmount();
    }
    Rect rect = DrawnRect();
    glm::vec4 uv = SpriteUV();
    auto corner = [&](glm::vec2 share, glm::vec2 push) {
        return QuadVertex{{rect.min + rect.size * share + push, 0},
                          glm::mix(glm::vec2(uv.x, uv.y), glm::vec2(uv.z, uv.w), share),
                          GetColor().ToBytes()};
    };
    glm::vec2 left = m_skewVectorLeft;
    glm::vec2 right = m_skewVectorRight;
    // The push isn't scaled by the fill, so a partly filled bar keeps its full slant.
    quads.Add({corner(from, -left), corner({from.x, to.y}, {left.x, -left.y}), corner(to, right),
               corner({to.x, from.y}, {-right.x, right.y})});
}

}  // namespace gridlane
