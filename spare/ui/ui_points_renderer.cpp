/*
 * Turns each point into one four-cornered diamond, placed as a fraction of the rectangle and
 * tinted with the graphic's colour.
 */
#include "spare/ui/ui_points_renderer.h"

#include "engine/view/atlas.h"

namespace gridlane {

DESCRIBED(UIPointsRenderer)

void UIPointsRenderer::Build(QuadList& quads) {
    Rect area = GetRectTransform().GetRect();
    if (UseMargins) {
        // Half of the margin goes to each side: with 20, a width of 100 becomes 80.
        area = {area.min + Margin / 2.f, area.size - Margin};
    }
    QuadVertex plain{.uv = Atlas::Shared().White(), .color = GetColor().ToBytes()};
    for (glm::vec2 point : Points) {
        auto tip = [&](float x, float y) {
            plain.position = {area.min + area.size * point + glm::vec2(x, y) * (PointSize / 2), 0};
            return plain;
        };
        quads.Add({tip(0, 1), tip(1, 0), tip(0, -1), tip(-1, 0)});
    }
}

}  // namespace gridlane
