/*
 * Keeps shapes in memory and sends them to OpenGL buffers when they are bound. A Mesh collects
 * changes behind m_changed, and Bind uploads them at once as a whole; LeaveToCard drops the copy
 * in memory, and FetchBack restores it as soon as somebody asks. A QuadBuffer is instead given
 * room by Reserve and then overwritten in parts by Write, while all quad buffers share one index
 * buffer. DrawList::NoteChange is called before buffers are refilled, read back or deleted.
 */
#include "engine/view/mesh.h"

#include <epoxy/gl.h>

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>

#include "engine/view/draw_list.h"
#include "engine/view/window.h"

namespace engine {

DESCRIBED(Mesh)

namespace {

// These are the attribute locations 0 to 5. Quads use the first three, in the same places as
// meshes, so that a shader can read either.
enum Attribute { kPosition, kUV, kColor, kNormal, kTangent, kUV2 };

// Describes one field of the vertices in the buffer that is bound to GL_ARRAY_BUFFER, and stores
// that in the bound vertex array: both must be bound before. Bytes are normalized, so a colour's
// 255 arrives in the shader as 1.
void Attach(Attribute attribute, int count, unsigned type, size_t stride, size_t offset) {
    glEnableVertexAttribArray(attribute);
    glVertexAttribPointer(attribute, count, type, type == GL_UNSIGNED_BYTE, static_cast<int>(stride),
                          reinterpret_cast<const void*>(offset));
}

/// Two triangles for each four vertices: the same for every buffer of quads, as long as the longest of them.
class QuadTriangles {
public:
    static unsigned Buffer(size_t quads) {
        static QuadTriangles triangles;
        if (quads > triangles.m_quads) {
            triangles.Grow(quads);
        }
        return triangles.m_buffer;
    }

private:
    void Grow(size_t quads) {
        std::vector<uint32_t> indices;
        indices.reserve(quads * 6);
        for (size_t quad = 0; quad < quads; ++quad) {
            for (uint32_t corner : {0, 1, 2, 2, 3, 0}) {
                // Quad 0 gives 0, 1, 2, 2, 3, 0 and quad 1 gives 4, 5, 6, 6, 7, 4.
                indices.push_back(static_cast<uint32_t>(quad) * 4 + corner);
            }
        }
        // The buffer keeps its name when it grows, so vertex arrays that already refer to it see
        // the longer content without being touched.
        if (!m_buffer) {
            glGenBuffers(1, &m_buffer);
        }
        // The binding of an index buffer belongs to the bound vertex array. Without this line, the
        // array that happens to be bound would lose its own index buffer to this one.
        glBindVertexArray(0);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_buffer);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<long>(indices.size() * sizeof(uint32_t)), indices.data(),
                     GL_STATIC_DRAW);
        m_quads = quads;
    }

    size_t m_quads = 0;
    unsigned m_buffer = 0;
};

}  // namespace

void Bounds::Include(glm::vec3 point) {
    min = glm::min(min, point);
    max = glm::max(max, point);
}

void Bounds::Include(const Bounds& other) {
    Include(other.min);
    Include(other.max);
}

float Bounds::DistanceTo(glm::vec3 point) const {
    // Clamping gives the nearest point of the box. For a box from 0 to 1 on each axis, (3, 0.5,
    // 0.5) is clamped to (1, 0.5, 0.5), which is 2 away.
    return glm::distance(point, glm::clamp(point, min, max));
}

Mesh::Mesh(std::vector<MeshVertex> vertices, std::vector<uint32_t> triangles) {
    Set(std::move(vertices), std::move(triangles));
}

// Goes through the getters so that a mesh left to the card is fetched back first. The buffers are
// not taken over: the copy starts without any and as changed, and makes its own at its first Bind.
Mesh::Mesh(const Mesh& other)
    : Object(other),
      name(other.name),
      m_vertices(other.Vertices()),
      m_triangles(other.Triangles()),
      m_bounds(other.m_bounds) {}

Mesh::~Mesh() {
    if (m_array) {
        DrawList::NoteChange();
        glDeleteVertexArrays(1, &m_array);
        glDeleteBuffers(2, m_buffers);
    }
}

const std::vector<MeshVertex>& Mesh::Vertices() const {
    FetchBack();
    return m_vertices;
}

const std::vector<uint32_t>& Mesh::Triangles() const {
    FetchBack();
    return m_triangles;
}

void Mesh::Set(std::vector<MeshVertex> vertices, std::vector<uint32_t> triangles) {
    // Otherwise the next getter would overwrite the new shape with the old one from the card.
    m_isOnCardOnly = false;
    m_vertices = std::move(vertices);
    m_triangles = std::move(triangles);
    m_changed = true;
    m_bounds = Bounds();
    if (!m_vertices.empty()) {
        // Starts at a vertex, because empty Bounds are a point at the origin and would stretch the
        // box to there: vertices at x = 5 and x = 7 must give 5 to 7, not 0 to 7.
        m_bounds = {m_vertices[0].position, m_vertices[0].position};
        for (const MeshVertex& vertex : m_vertices) {
            m_bounds.Include(vertex.position);
        }
    }
}

void Mesh::WidenBounds(float metres) {
    m_bounds = {m_bounds.min - metres, m_bounds.max + metres};
}

void Mesh::Add(const Mesh& other, const glm::mat4& placement) {
    FetchBack();
    auto first = static_cast<uint32_t>(m_vertices.size());
    // The inverse transpose keeps normals perpendicular to their surface when the placement scales
    // the axes differently. Tangents lie in the surface and so turn with the matrix itself. A
    // placement that flattens an axis to 0 has no inverse.
    glm::mat3 turned = glm::transpose(glm::inverse(glm::mat3(placement)));
    for (MeshVertex vertex : other.Vertices()) {
        vertex.position = placement * glm::vec4(vertex.position, 1);
        vertex.normal = glm::normalize(turned * vertex.normal);
        vertex.tangent = glm::vec4(glm::normalize(glm::mat3(placement) * glm::vec3(vertex.tangent)), vertex.tangent.w);
        if (m_vertices.empty()) {
            m_bounds = {vertex.position, vertex.position};
        }
        m_bounds.Include(vertex.position);
        m_vertices.push_back(vertex);
    }
    for (uint32_t corner : other.Triangles()) {
        // The other mesh counts its corners from 0, so they are shifted past the vertices that
        // were here before.
        m_triangles.push_back(first + corner);
    }
    m_changed = true;
}

void Mesh::LeaveToCard() {
    // Must come first: it uploads what is still unsent, and afterwards the card has the only copy.
    Bind();
    m_vertices = std::vector<MeshVertex>();  // assigning {} would keep their memory
    m_triangles = std::vector<uint32_t>();
    m_isOnCardOnly = true;
}

void Mesh::FetchBack() const {
    // Clears the flag at once, so both lists are read a single time. m_changed stays false, as the
    // card still holds the same content; the copy in memory remains until the next LeaveToCard.
    if (!std::exchange(m_isOnCardOnly, false)) {
        return;
    }
    DrawList::NoteChange();
    auto read = [](unsigned buffer, auto& content, size_t count) {
        content.resize(count);
        // The indices are read through GL_ARRAY_BUFFER as well, since that binding is no part of a
        // vertex array and disturbs none.
        glBindBuffer(GL_ARRAY_BUFFER, buffer);
        glGetBufferSubData(GL_ARRAY_BUFFER, 0, static_cast<long>(std::span(content).size_bytes()), content.data());
    };
    read(m_buffers[0], m_vertices, m_sentVertices);
    read(m_buffers[1], m_triangles, m_sentCorners);
}

size_t Mesh::Bind() const {
    if (m_changed) {
        DrawList::NoteChange();
    }
    if (!m_array) {
        Window::Get();  // there must be a drawing context
        glGenVertexArrays(1, &m_array);
        glGenBuffers(2, m_buffers);
        glBindVertexArray(m_array);
        glBindBuffer(GL_ARRAY_BUFFER, m_buffers[0]);
        constexpr size_t kStride = sizeof(MeshVertex);
        Attach(kPosition, 3, GL_FLOAT, kStride, offsetof(MeshVertex, position));
        Attach(kUV, 2, GL_FLOAT, kStride, offsetof(MeshVertex, uv));
        Attach(kColor, 4, GL_UNSIGNED_BYTE, kStride, offsetof(MeshVertex, color));
        Attach(kNormal, 3, GL_FLOAT, kStride, offsetof(MeshVertex, normal));
        Attach(kTangent, 4, GL_FLOAT, kStride, offsetof(MeshVertex, tangent));
        Attach(kUV2, 2, GL_FLOAT, kStride, offsetof(MeshVertex, uv2));
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_buffers[1]);
    }
    glBindVertexArray(m_array);
    if (m_changed) {
        // The vertex array brings its index buffer along but not GL_ARRAY_BUFFER, which therefore
        // has to be bound again before the upload.
        glBindBuffer(GL_ARRAY_BUFFER, m_buffers[0]);
        glBufferData(GL_ARRAY_BUFFER, static_cast<long>(m_vertices.size() * sizeof(MeshVertex)), m_vertices.data(),
                     GL_STATIC_DRAW);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<long>(m_triangles.size() * sizeof(uint32_t)),
                     m_triangles.data(), GL_STATIC_DRAW);
        m_sentVertices = m_vertices.size();
        m_sentCorners = m_triangles.size();
        m_changed = false;
    }
    // The count that was sent, since m_triangles is empty after LeaveToCard.
    return m_sentCorners;
}

QuadBuffer::~QuadBuffer() {
    if (m_array) {
        DrawList::NoteChange();
        glDeleteVertexArrays(1, &m_array);
        glDeleteBuffers(1, &m_buffer);
    }
}

void QuadBuffer::Reserve(size_t quads) {
    if (quads <= m_capacity) {
        return;
    }
    Window::Get();  // there must be a drawing context
    DrawList::NoteChange();
    // Fetched before the vertex array is bound, because growing the shared indices unbinds it.
    unsigned triangles = QuadTriangles::Buffer(quads);
    if (!m_array) {
        glGenVertexArrays(1, &m_array);
        glGenBuffers(1, &m_buffer);
        glBindVertexArray(m_array);
        glBindBuffer(GL_ARRAY_BUFFER, m_buffer);
        Attach(kPosition, 3, GL_FLOAT, sizeof(QuadVertex), offsetof(QuadVertex, position));
        Attach(kUV, 2, GL_FLOAT, sizeof(QuadVertex), offsetof(QuadVertex, uv));
        Attach(kColor, 4, GL_UNSIGNED_BYTE, sizeof(QuadVertex), offsetof(QuadVertex, color));
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, triangles);
    }
    glBindBuffer(GL_ARRAY_BUFFER, m_buffer);
    // Passing no data only allocates the room, which is why the old quads are gone and the caller
    // has to write them all again.
    glBufferData(GL_ARRAY_BUFFER, static_cast<long>(quads * 4 * sizeof(QuadVertex)), nullptr, GL_DYNAMIC_DRAW);
    m_capacity = quads;
}

// `first` counts quads while the span counts vertices: with `first` = 2, writing starts at vertex
// 8. The span holds just the replaced part, which must fit into the reserved capacity.
void QuadBuffer::Write(size_t first, std::span<const QuadVertex> vertices) {
    if (vertices.empty()) {
        return;
    }
    DrawList::NoteChange();
    glBindBuffer(GL_ARRAY_BUFFER, m_buffer);
    glBufferSubData(GL_ARRAY_BUFFER, static_cast<long>(first * 4 * sizeof(QuadVertex)),
                    static_cast<long>(vertices.size_bytes()), vertices.data());
}

void QuadBuffer::Bind() const {
    glBindVertexArray(m_array);
}

}  // namespace engine
