// A curve of figures, as a line across a rectangle.
#pragma once

#include <vector>

#include "engine/ui/graphic.h"

namespace engine {

/// Several graphs in one frame are several objects that lie over each other.
class LineGraph : public Graphic {
    DESCRIBE(LineGraph, Graphic, thickness)
public:
    /// The points of the curve, from (0, 0) at the lower left to (1, 1) at the upper right. The line has a gap where a
    /// point is not a number.
    const std::vector<glm::vec2>& Points() const { return m_points; }
    void SetPoints(std::vector<glm::vec2> points);

protected:
    void Build(QuadList& quads) override;

private:
    float thickness = 3;  // in canvas units
    std::vector<glm::vec2> m_points;
};

}  // namespace engine
