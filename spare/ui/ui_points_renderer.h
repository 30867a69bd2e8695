// Points of a graph, drawn as small diamonds.
#pragma once

#include "engine/ui/graphic.h"

namespace gridlane {

class UIPointsRenderer : public Graphic {
    DESCRIBE(UIPointsRenderer, Graphic, PointSize, UseMargins, Margin, Points)
public:
    // Call MarkChanged after changing any of these.
    float PointSize = 10;  // from tip to tip
    bool UseMargins = false;
    glm::vec2 Margin{0};            // the sum of both sides
    std::vector<glm::vec2> Points;  // from (0, 0) at the lower left to (1, 1) at the upper right

protected:
    void Build(QuadList& quads) override;
};

}  // namespace gridlane
