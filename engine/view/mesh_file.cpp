// A mesh as a file: parts of one colour each, whose faces are flat, convex, and clockwise when seen from their front.
//
//   data/meshes/Roof.json
//   {"parts": [{"color": "#b5533c", "points": [[0, 0, 0], [0, 1, 1], [4, 1, 1], [4, 0, 0]], "faces": [[0, 1, 2, 3]]}]}
//
// A part may also have:
//   "smooth": true   faces share their normals where they share a point; otherwise all edges are sharp
//   "uvs"            one for each point
//   "marks": [1, 0]  two numbers for all of its vertices, as their uv2: what they mean is up to shaders and callers
//
// Shapes with many points are packed: see packed_mesh.h.
#include <glm/geometric.hpp>

#include "engine/assets/assets.h"
#include "engine/core/file.h"
#include "engine/core/json.h"
#include "engine/view/packed_mesh.h"

namespace engine {

namespace {

template <class Vector>
Vector ReadVector(const Json& json) {
    Vector vector;
    for (int i = 0; i < Vector::length(); ++i) {
        vector[i] = json.at(i).get<float>();
    }
    return vector;
}

std::vector<MeshVertex> ReadPoints(const Json& part) {
    MeshVertex like{.color = ColorFromHex(part.value("color", "#ffffff")).value(), .normal = glm::vec3(0)};
    like.uv2 = part.contains("marks") ? ReadVector<glm::vec2>(part["marks"]) : like.uv2;
    const Json& places = part.at("points");
    std::vector<MeshVertex> points(places.size(), like);
    for (size_t i = 0; i < points.size(); ++i) {
        points[i].position = ReadVector<glm::vec3>(places[i]);
        points[i].uv = part.contains("uvs") ? ReadVector<glm::vec2>(part["uvs"].at(i)) : like.uv;
    }
    return points;
}

/// The normal of a face; its length is twice the face's area.
glm::vec3 NormalOf(const std::vector<uint32_t>& face, const std::vector<MeshVertex>& points) {
    glm::vec3 normal(0);
    for (size_t i = 2; i < face.size(); ++i) {
        glm::vec3 first = points.at(face[0]).position;
        normal += glm::cross(points.at(face[i - 1]).position - first, points.at(face[i]).position - first);
    }
    return normal;
}

void AddPart(const Json& part, MeshShape& shape) {
    std::vector<MeshVertex> points = ReadPoints(part);
    bool sharesPoints = part.value("smooth", false);
    auto first = static_cast<uint32_t>(shape.vertices.size());
    if (sharesPoints) {
        shape.vertices.insert(shape.vertices.end(), points.begin(), points.end());
    }
    for (std::vector<uint32_t> face : part.at("faces")) {
        glm::vec3 normal = NormalOf(face, points);
        for (uint32_t& corner : face) {
            if (!sharesPoints) {
                shape.vertices.push_back(points.at(corner));
            }
            corner = sharesPoints ? first + corner : static_cast<uint32_t>(shape.vertices.size()) - 1;
            shape.vertices.at(corner).normal += normal;
        }
        for (size_t i = 2; i < face.size(); ++i) {
            shape.triangles.insert(shape.triangles.end(), {face[0], face[i - 1], face[i]});
        }
    }
}

MeshShape ReadParts(const std::string& text) {
    MeshShape shape;
    const Json json = ParseJson(text);
    for (const Json& part : json.at("parts")) {
        AddPart(part, shape);
    }
    return shape;
}

Assets::Maker ReadMesh(const std::filesystem::path& file, const std::string&) {
    const std::string content = File::Read(file).value_or("");
    MeshShape shape = file.extension() == ".mesh" ? ReadPackedMesh(content) : ReadParts(content);
    for (MeshVertex& vertex : shape.vertices) {
        float length = glm::length(vertex.normal);
        vertex.normal = length > 0 ? vertex.normal / length : glm::vec3(0, 1, 0);
    }
    return [shape = std::move(shape)] { return std::make_shared<Mesh>(shape.vertices, shape.triangles); };
}

const bool s_loadable = Assets::Register<Mesh>({"meshes", {".json", ".mesh"}, &ReadMesh});

}  // namespace

}  // namespace engine
