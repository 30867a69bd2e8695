// Points of a graph, drawn as small diamonds.
#pragma once

#include "engine/ui/graphic.h"

namespace gridlane {

class UIPointsRenderer : public Graphic {
    DESCRIBE(UIPointsRenderer, Graphic, PointSize, UseMargins, Margin, Points)
public:
    // Call MarkChanged after changing them.
    float PointSize = 10;  // from tip to tip
    bool UseMargins = false;
    glm::vec2 Margin{0};            // of both sides together
    std::vector<glm::vec2> Points;  // from (0, 0) at the lower left to (1, 1)

protected:
    void Build(QuadList& quads) override;
};

}  // namespace gridlane
