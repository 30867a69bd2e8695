#pragma once

#include <glm/common.hpp>
#include <glm/vec2.hpp>
#include <vector>

#include "engine/view/mesh.h"

namespace gridlane {

/// A grid over a part of the map, with a value of type T for each square.
template <class T>
class MapGrid {
public:
    /// Covers the box and `margin` metres around it.
    MapGrid(const Bounds& box, float margin, float squareSize)
        : m_corner(box.min.x - margin, box.min.z - margin),
          m_squareSize(squareSize),
          m_size(glm::ceil((glm::vec2(box.Size().x, box.Size().z) + 2 * margin) / squareSize)),
          m_squares(static_cast<size_t>(m_size.x) * m_size.y) {}

    glm::vec2 Corner() const { return m_corner; }
    glm::ivec2 Size() const { return m_size; }
    /// Sorted row by row.
    const std::vector<T>& Squares() const { return m_squares; }

    /// Null when the place is outside the grid.
    const T* Find(glm::vec2 place) const {
        glm::ivec2 square = SquareOf(place);
        bool isOn = square.x >= 0 && square.y >= 0 && square.x < m_size.x && square.y < m_size.y;
        return isOn ? &m_squares[IndexOf(square)] : nullptr;
    }

    /// Calls `visit(square, middle of the square)` for all squares that the rectangle touches.
    void ForEach(glm::vec2 low, glm::vec2 high, auto&& visit) {
        glm::ivec2 from = glm::max(SquareOf(low), 0);
        glm::ivec2 to = glm::min(SquareOf(high), m_size - 1);
        for (int y = from.y; y <= to.y; ++y) {
            for (int x = from.x; x <= to.x; ++x) {
                visit(m_squares[IndexOf({x, y})], m_corner + (glm::vec2(x, y) + 0.5f) * m_squareSize);
            }
        }
    }

private:
    glm::ivec2 SquareOf(glm::vec2 place) const { return glm::floor((place - m_corner) / m_squareSize); }
    size_t IndexOf(glm::ivec2 square) const { return static_cast<size_t>(square.y) * m_size.x + square.x; }

    glm::vec2 m_corner;
    float m_squareSize;
    glm::ivec2 m_size;
    std::vector<T> m_squares;
};

}  // namespace gridlane
