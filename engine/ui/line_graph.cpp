/*
 * Turns the curve into coloured quads, three bands for each stretch between neighbouring points
 * that can be drawn.
 */
#include "engine/ui/line_graph.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "engine/view/atlas.h"

namespace engine {

DESCRIBED(LineGraph)

void LineGraph::SetPoints(std::vector<glm::vec2> points) {
    // Equal points cause no rebuild. NaN equals nothing, not even itself, so a curve with a gap
    // counts as changed each time.
    if (points != m_points) {
        m_points = std::move(points);
        MarkChanged();
    }
}

/// Each stretch of the line is a band whose two edges fade out within a pixel, so that it looks smooth.
void LineGraph::Build(QuadList& quads) {
    const Rect rect = GetRectTransform().GetRect();
    const glm::vec2 white = Atlas::Shared().White();
    const Color32 solid = GetColor().ToBytes();
    const Color32 faded = GetColor().WithAlpha(0).ToBytes();
    const float pixel = 1 / quads.pixelsPerUnit;
    // Half the solid width. With thickness 3 and a pixel of 1 it is 1: solid from -1 to 1, then a
    // fade of 1 on either side, which together look 3 wide.
    const float core = std::max(thickness - pixel, 0.f) / 2;

    for (size_t i = 1; i < m_points.size(); ++i) {
        glm::vec2 from = rect.min + m_points[i - 1] * rect.size;
        glm::vec2 to = rect.min + m_points[i] * rect.size;
        float length = glm::distance(from, to);
        // Guards the division below. A point that is NaN drops both stretches that touch it, which
        // makes the gap.
        if (length == 0 || !std::isfinite(length)) {
            continue;
        }
        // The unit normal: a stretch from (0, 0) to (4, 0) gives (0, 1).
        glm::vec2 left = glm::vec2(from.y - to.y, to.x - from.x) / length;
        auto addBand = [&](float low, Color32 lowColor, float high, Color32 highColor) {
            quads.Add({{{from + low * left, 0}, white, lowColor},
                       {{from + high * left, 0}, white, highColor},
                       {{to + high * left, 0}, white, highColor},
                       {{to + low * left, 0}, white, lowColor}});
        };
        addBand(-core - pixel, faded, -core, solid);
        addBand(-core, solid, core, solid);
        addBand(core, solid, core + pixel, faded);
    }
}

}  // namespace engine
