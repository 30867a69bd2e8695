#include "features/race_view/scenery/ground_painter.h"

#include "engine/assets/assets.h"
#include "features/race_view/race_layers.h"
#include "features/race_view/scenery/chance.h"

namespace gridlane {

namespace {

using Cover = TrackPlan::Cover;

constexpr float kSteep = 0.74f;        // of a normal's y: nothing grows on less
constexpr float kFar = 130;            // from the road
constexpr float kMountainsFrom = 480;  // from the road
constexpr Shades kIce{0x8FB9D4_rgb, 0xC4DEEC_rgb};

float Share(glm::vec2 place, float size, int pattern) {
    return Patches(place, size, pattern) / 2 + 0.5f;
}

}  // namespace

const char* GroundPainter::SoilMaterial() const {
    constexpr std::array kByCover{"GroundGrass",  "GroundGrass",  "GroundSand",
                                  "GroundGravel", "GroundPaving", "GroundSnow"};
    return m_season.hasSnow ? "GroundSnow" : kByCover.at(static_cast<size_t>(m_plan.cover));
}

Color GroundPainter::VergeColor() const {
    if (m_season.hasSnow || m_plan.cover == Cover::Lake) {
        return Season::kSnow.At(0.7f);
    }
    switch (m_plan.cover) {
        case Cover::Sand:
            return m_season.sand.At(0.5f);
        case Cover::Gravel:
            return Mix(m_season.rock.to, m_season.sand.from, 0.5f);
        case Cover::Paving:
            return m_season.paving.from;
        default:
            return Mix(m_season.grass.At(0.5f), m_season.soil.to, 0.4f);
    }
}

Color GroundPainter::CoverAt(const Land::Spot& spot) const {
    glm::vec2 place = OnMap(spot.position);
    float shade = 0.55f * Share(place, 70 + spot.gap / 4, 6) + 0.45f * Share(place, 13, 7);
    Color grass = m_season.grass.At(shade * 1.5f - 0.25f);
    if (m_plan.cover == Cover::Lake && spot.gap < m_plan.verge) {
        return Mix(Season::kSnow.to, kIce.At(shade), glm::smoothstep(0.35f, 0.6f, Share(place, 38, 8)));
    }
    if (m_season.hasSnow) {
        return Season::kSnow.At(shade + 0.2f);
    }
    float wild = glm::smoothstep(0.f, 60.f, spot.gap - m_plan.verge - m_plan.bankWidth);
    switch (m_plan.cover) {
        case Cover::Forest:
            return Mix(Mix(grass, m_season.needles.to, 0.4f), m_season.soil.from,
                       glm::smoothstep(0.55f, 0.95f, Share(place, 19, 9)) * 0.8f);
        case Cover::Sand:
            return m_season.sand.At(shade);
        case Cover::Gravel:
            return Mix(Mix(m_season.rock.to, m_season.sand.from, shade), grass, wild);
        case Cover::Paving:
            return Mix(m_season.paving.At(shade), grass, wild);
        default:
            return grass;
    }
}

Color GroundPainter::SoilAt(const Land::Spot& spot) const {
    if (spot.gap <= 0) {
        return VergeColor();
    }
    bool isBeach = m_plan.cover != Cover::Paving && !m_season.hasSnow;
    float wet = isBeach ? glm::smoothstep(-1.3f, -0.2f, spot.Depth()) : 0;
    return Mix(CoverAt(spot), Mix(m_season.sand.from, m_season.soil.to, 0.5f), wet);
}

Color GroundPainter::RockAt(const Land::Spot& spot, glm::vec3 normal) const {
    glm::vec2 place = OnMap(spot.position);
    float layers = Share({spot.position.y * 3, place.x / 9 + place.y / 7}, 14, 10);
    Color rock = m_season.rock.At(0.65f * layers + 0.35f * Share(place, 3, 11));
    if (spot.gap < kMountainsFrom) {
        return m_season.hasSnow && normal.y > 0.62f ? Season::kSnow.from : rock;
    }
    float height = spot.rise * (1 + 0.25f * Patches(place, 260, 12));
    if (height > m_season.snowLine && normal.y > 0.66f) {
        return Season::kSnow.to;
    }
    Color wood = Mix(CoverAt(spot), m_season.needles.from, glm::smoothstep(0.3f, 0.6f, Share(place, 420, 13)) * 0.8f);
    float bare = std::max(glm::smoothstep(0.55f, 0.85f, height / m_season.snowLine),
                          1 - glm::smoothstep(0.72f, 0.84f, normal.y));
    return Mix(m_plan.cover == Cover::Sand ? CoverAt(spot) : wood, rock, bare);
}

bool GroundPainter::IsRock(size_t triangle) const {
    const Land::Spot& spot = m_ground.Spots()[m_ground.Triangles()[triangle]];
    float steep = m_plan.cover == Cover::Sand ? kSteep / 2 : kSteep;
    return m_ground.NormalOf(triangle).y < steep || spot.gap >= kMountainsFrom;
}

std::array<uint32_t, 3> GroundPainter::AddRockFace(size_t triangle, std::vector<MeshVertex>& vertices) const {
    glm::vec3 normal = m_ground.NormalOf(triangle);
    Color32 color = RockAt(m_ground.Spots()[m_ground.Triangles()[triangle]], normal).WithAlpha(0).ToBytes();
    auto first = static_cast<uint32_t>(vertices.size());
    for (size_t i = triangle; i < triangle + 3; ++i) {
        vertices.push_back(
            {.position = m_ground.Spots()[m_ground.Triangles()[i]].position, .color = color, .normal = normal});
    }
    return {first, first + 1, first + 2};
}

std::vector<MeshVertex> GroundPainter::SoilVertices() const {
    std::vector<MeshVertex> vertices;
    for (const Land::Spot& spot : m_ground.Spots()) {
        vertices.push_back({.position = spot.position, .color = SoilAt(spot).ToBytes(), .normal = {0, 0.01f, 0}});
    }
    for (size_t i = 0; i < m_ground.Triangles().size(); ++i) {
        if (glm::vec3 normal = m_ground.NormalOf(i - i % 3); normal.y >= kSteep / 2) {
            vertices[m_ground.Triangles()[i]].normal += normal;
        }
    }
    for (MeshVertex& vertex : vertices) {
        vertex.normal = glm::normalize(vertex.normal);
    }
    return vertices;
}

/// Their uv.x is the water's depth.
std::vector<MeshVertex> GroundPainter::WaterVertices() const {
    std::vector<MeshVertex> vertices;
    for (const Land::Spot& spot : m_ground.Spots()) {
        float depth = spot.Depth();
        vertices.push_back({.position = {spot.position.x, spot.water, spot.position.z},
                            .uv = {depth, 0},
                            .color = m_season.water.At(depth / 3.5f).ToBytes(),
                            .normal = {0, 1, 0}});
    }
    return vertices;
}

void GroundPainter::Paint(StaticBatch& near, StaticBatch& far) const {
    Net soil{SoilVertices(), {}, {}};
    Net water{WaterVertices(), {}, {}};
    Net rock;
    const std::vector<uint32_t>& triangles = m_ground.Triangles();
    for (size_t i = 0; i < triangles.size(); i += 3) {
        std::array corners{triangles[i], triangles[i + 1], triangles[i + 2]};
        auto add = [isFar = m_ground.Spots()[corners[0]].gap > kFar](Net& net,
                                                                     const std::array<uint32_t, 3>& triangle) {
            std::ranges::copy(triangle, std::back_inserter(isFar ? net.farTriangles : net.nearTriangles));
        };
        auto drowned =
            std::ranges::count_if(corners, [&](uint32_t spot) { return m_ground.Spots()[spot].Depth() > 0; });
        if (drowned > 0) {
            add(water, corners);
        }
        if (drowned < 3 && !m_ground.IsRoad(i)) {
            IsRock(i) ? add(rock, AddRockFace(i, rock.vertices)) : add(soil, corners);
        }
    }
    auto hand = [&](const Net& net, const char* material, int layer, bool castsShadows) {
        near.AddSpread({Assets::Get<Material>(material), layer, castsShadows}, net.vertices, net.nearTriangles);
        far.AddSpread({Assets::Get<Material>(material), layer, false}, net.vertices, net.farTriangles);
    };
    hand(soil, SoilMaterial(), RaceLayers::kGround, false);
    hand(water, "Water", RaceLayers::kGround, false);
    hand(rock, "Props", RaceLayers::kScenery, true);
}

}  // namespace gridlane
