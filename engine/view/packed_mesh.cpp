#include "engine/view/packed_mesh.h"

#include <zlib.h>

#include <glm/geometric.hpp>
#include <stdexcept>

namespace engine {

namespace {

/// The unpacked content: 16-bit numbers, of which first all lower and then all upper bytes are kept. 0, -1, 1, -2, 2
/// are kept as 0, 1, 2, 3, 4.
class Numbers {
public:
    explicit Numbers(const std::string& file) {
        constexpr size_t kTightest = 1100;  // no content is packed tighter than that
        uint32_t size = 0;
        file.copy(reinterpret_cast<char*>(&size), sizeof size);
        m_bytes.resize(std::min<size_t>(size, file.size() * kTightest));
        uLongf unpacked = m_bytes.size();
        const auto* packed = reinterpret_cast<const Bytef*>(file.data()) + sizeof size;
        if (file.size() < sizeof size || unpacked != size ||
            uncompress(m_bytes.data(), &unpacked, packed, file.size() - sizeof size) != Z_OK || unpacked != size) {
            throw std::runtime_error("the mesh is damaged");
        }
    }
    int Next() {
        size_t upper = m_next + m_bytes.size() / 2;
        int kept = m_bytes.at(m_next++) | m_bytes.at(upper) << 8;
        return kept >> 1 ^ -(kept & 1);
    }
    size_t NextCount() { return static_cast<uint16_t>(Next()); }
    float NextShare() { return static_cast<float>(Next()) / 8192; }

private:
    std::vector<uint8_t> m_bytes;
    size_t m_next = 0;
};

/// Vertices that follow each other, and are seen from one side in the mesh's picture.
struct Piece {
    size_t vertices;
    size_t side;
    glm::vec2 scale;  // how much of the picture a metre covers
    glm::vec2 origin;
};

/// What is to the right and up in a picture that was taken from the right, left, top, bottom, front or back.
constexpr glm::vec3 kSides[][2] = {{{0, 0, 1}, {0, 1, 0}}, {{0, 0, 1}, {0, 1, 0}}, {{0, 0, 1}, {1, 0, 0}},
                                   {{0, 0, 1}, {1, 0, 0}}, {{1, 0, 0}, {0, 1, 0}}, {{1, 0, 0}, {0, 1, 0}}};

/// Each value is kept for all vertices, as differences from one vertex to the next.
void ReadVertices(Numbers& numbers, std::vector<MeshVertex>& vertices) {
    auto read = [&](float unit, auto&& keep) {
        int sum = 0;
        for (MeshVertex& vertex : vertices) {
            sum += numbers.Next();
            keep(vertex, static_cast<float>(sum) / unit);
        }
    };
    for (int i = 0; i < 3; ++i) {
        read(500, [i](MeshVertex& vertex, float value) { vertex.position[i] = value; });
    }
    for (int i = 0; i < 3; ++i) {
        read(100, [i](MeshVertex& vertex, float value) { vertex.normal[i] = value; });
    }
    for (int i = 0; i < 2; ++i) {
        read(500, [i](MeshVertex& vertex, float value) { vertex.uv2[i] = value; });
    }
    read(31, [](MeshVertex& vertex, float light) { vertex.color = Color(light, light, light).ToBytes(); });
}

void PlaceInPicture(const std::vector<Piece>& pieces, std::vector<MeshVertex>& vertices) {
    size_t at = 0;
    for (const Piece& piece : pieces) {
        const auto& [right, up] = kSides[std::min(piece.side, std::size(kSides) - 1)];
        for (size_t end = at + piece.vertices; at < end; ++at) {
            glm::vec3 place = vertices.at(at).position;
            vertices[at].uv = piece.origin + piece.scale * glm::vec2(glm::dot(place, right), glm::dot(place, up));
        }
    }
}

/// Each corner is kept as how far it lies below the first vertex that no triangle has used yet.
std::vector<uint32_t> ReadTriangles(Numbers& numbers, size_t corners, size_t vertices) {
    std::vector<uint32_t> triangles(corners);
    size_t firstUnused = 0;
    for (uint32_t& corner : triangles) {
        size_t vertex = firstUnused - numbers.NextCount();
        if (vertex >= vertices) {
            throw std::runtime_error("the mesh names a vertex that it doesn't have");
        }
        corner = static_cast<uint32_t>(vertex);
        firstUnused = std::max(firstUnused, vertex + 1);
    }
    return triangles;
}

/// Adds the mirror image, at -x, of everything from that vertex and that corner on.
void AddMirrorImage(MeshShape& shape, size_t firstVertex, size_t firstCorner) {
    auto count = static_cast<uint32_t>(shape.vertices.size() - firstVertex);
    for (size_t i = firstVertex; i < firstVertex + count; ++i) {
        MeshVertex vertex = shape.vertices[i];
        vertex.position.x *= -1;
        vertex.normal.x *= -1;
        shape.vertices.push_back(vertex);
    }
    for (size_t i = shape.triangles.size(); i-- > firstCorner;) {
        shape.triangles.push_back(shape.triangles[i] + count);
    }
}

}  // namespace

MeshShape ReadPackedMesh(const std::string& file) {
    Numbers numbers(file);
    size_t singleVertices = numbers.NextCount();
    size_t singleCorners = numbers.NextCount();
    size_t mirroredVertices = numbers.NextCount();
    size_t mirroredCorners = numbers.NextCount();
    std::vector<Piece> pieces(numbers.NextCount());
    for (Piece& piece : pieces) {
        piece.vertices = numbers.NextCount();
        piece.side = numbers.NextCount();
        for (float* share : {&piece.scale.x, &piece.scale.y, &piece.origin.x, &piece.origin.y}) {
            *share = numbers.NextShare();
        }
    }
    MeshShape shape;
    shape.vertices.resize(singleVertices + mirroredVertices);
    ReadVertices(numbers, shape.vertices);
    PlaceInPicture(pieces, shape.vertices);
    shape.triangles = ReadTriangles(numbers, singleCorners + mirroredCorners, shape.vertices.size());
    AddMirrorImage(shape, singleVertices, singleCorners);
    return shape;
}

}  // namespace engine
