// Shapes of triangles, and the flat quads that the interface consists of.
#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <span>
#include <string>
#include <vector>

#include "engine/core/describe.h"
#include "engine/view/color.h"

namespace engine {

struct Bounds {
    glm::vec3 min{0};
    glm::vec3 max{0};

    glm::vec3 Center() const { return (min + max) * 0.5f; }
    glm::vec3 Size() const { return max - min; }
    void Include(glm::vec3 point);
    void Include(const Bounds& other);
    /// The distance from a point to the box; 0 inside it.
    float DistanceTo(glm::vec3 point) const;
    bool Contains(glm::vec3 point) const { return DistanceTo(point) == 0; }
};

struct MeshVertex {
    glm::vec3 position{0};
    glm::vec2 uv{0};
    Color32 color{};
    glm::vec3 normal{0, 0, -1};
    glm::vec4 tangent{1, 0, 0, 1};
    glm::vec2 uv2{0};
};

/// Triangles are clockwise when seen from their front, as is usual where x goes right, y up and z away. A mesh is made
/// by code, or is an asset of data/meshes: mesh_file.cpp shows one.
class Mesh : public Object {
    DESCRIBE(Mesh, Object, name)
public:
    std::string name;

    Mesh() = default;
    Mesh(std::vector<MeshVertex> vertices, std::vector<uint32_t> triangles);
    Mesh(const Mesh& other);
    ~Mesh() override;

    const std::vector<MeshVertex>& Vertices() const;
    const std::vector<uint32_t>& Triangles() const;
    const Bounds& GetBounds() const { return m_bounds; }
    void Set(std::vector<MeshVertex> vertices, std::vector<uint32_t> triangles);
    /// Makes the bounds larger, for shaders that move vertices by up to so many metres. Holds until the shape changes.
    void WidenBounds(float metres);
    /// Adds another shape, moved by `placement`.
    void Add(const Mesh& other, const glm::mat4& placement);

    /// Sends the mesh to the graphics card and keeps no copy in memory: for large shapes that are only drawn from now
    /// on. If somebody asks for its vertices all the same, they are fetched back.
    void LeaveToCard();

    /// Sends what has changed and binds the mesh; only for Graphics. Returns the number of corners that its triangles
    /// have.
    size_t Bind() const;

private:
    /// Fetches the vertices back that LeaveToCard has left to the graphics card.
    void FetchBack() const;

    mutable std::vector<MeshVertex> m_vertices;
    mutable std::vector<uint32_t> m_triangles;
    mutable bool m_isOnCardOnly = false;
    Bounds m_bounds;
    mutable bool m_changed = true;
    mutable size_t m_sentVertices = 0;
    mutable size_t m_sentCorners = 0;
    mutable unsigned m_array = 0;
    mutable unsigned m_buffers[2] = {0, 0};
};

struct QuadVertex {
    glm::vec3 position{0};
    glm::vec2 uv{0};
    Color32 color{};
};

/// Flat quads of four vertices each, which change often. They are sent in parts and drawn in runs.
class QuadBuffer {
public:
    QuadBuffer() = default;
    QuadBuffer(const QuadBuffer&) = delete;
    QuadBuffer& operator=(const QuadBuffer&) = delete;
    ~QuadBuffer();

    /// Makes room for that many quads. Growing loses the content.
    void Reserve(size_t quads);
    size_t Capacity() const { return m_capacity; }
    /// Replaces the quads from `first` on; `vertices` has four for each quad.
    void Write(size_t first, std::span<const QuadVertex> vertices);

    /// Only for Graphics.
    void Bind() const;

private:
    size_t m_capacity = 0;
    unsigned m_array = 0;
    unsigned m_buffer = 0;
};

}  // namespace engine
