/*
 * Turns the spots and triangles of the ground into three nets, for soil, water and rock, and hands
 * them to a near and a far batch. Paint drives this: it computes the vertices of soil and water
 * first, then sorts the triangles into the nets. The rock net grows during that pass from copies
 * of soil vertices, so their normals must be finished by then. Colours follow from the cover, the
 * season, the distance from the road and patterns on the map.
 */
#include "features/race_view/scenery/ground_painter.h"

#include "features/race_view/race_layers.h"
#include "features/race_view/scenery/chance.h"

namespace gridlane {

namespace {

using Cover = TrackPlan::Cover;

constexpr float kFar = 130;     // metres from the road
constexpr float kQuay = 0.12f;  // the y of a normal; steeper faces don't affect the shading of the ground beside them
constexpr Color kFreshlyCut = 0xB97F4E_rgb;
constexpr Shades kIce{0x8FB9D4_rgb, 0xC4DEEC_rgb};

// Shifts the value of Patches, so that -1 to 1 becomes 0 to 1.
float Share(glm::vec2 place, float size, int pattern) {
    return Patches(place, size, pattern) / 2 + 0.5f;
}

}  // namespace

// SoilAt returns this colour too for spots without a gap to the road, whatever cover lies beyond
// them. Snow and lakes come before the other covers.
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
    // The weights add up to 1. The larger pattern widens with the distance, from 70 at the road's
    // edge to 170 at a gap of 400.
    float shade = 0.55f * Share(place, 70 + spot.gap / 4, 6) + 0.45f * Share(place, 13, 7);
    // Increases the contrast around the middle: 0.5 stays 0.5, but 0.7 becomes 0.8.
    Color grass = m_season.grass.At(shade * 1.5f - 0.25f);
    // This comes before the test for snow, so that a lake shows its ice in a snowy season too.
    if (m_plan.cover == Cover::Lake && spot.gap < m_plan.verge) {
        return Mix(Season::kSnow.to, kIce.At(shade), glm::smoothstep(0.35f, 0.6f, Share(place, 38, 8)));
    }
    if (m_season.hasSnow) {
        return Season::kSnow.At(shade + 0.2f);
    }
    // It is 0 up to the end of the bank and 1 from 60 metres beyond it, where grass has replaced
    // gravel or paving.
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
    Color color = CoverAt(spot);
    glm::vec2 place = OnMap(spot.position);
    if (m_plan.cover != Cover::Sand) {  // woods in the distance, where trees aren't placed any more
        // With kNear at 480, the woods fade in between 336 and 528 metres from the road.
        float wood =
            glm::smoothstep(0.35f, 0.6f, Share(place, 420, 13)) * glm::smoothstep(0.7f, 1.1f, spot.gap / Ground::kNear);
        color = Mix(color, m_season.needles.from, wood * (m_season.hasSnow ? 0.f : 0.8f));
    }
    // The pattern shifts the height by up to 70 metres if Patches stays within -1 and 1, which
    // makes the snow line ragged. The comparison with kFar counts as 0 or 1, so this snow never
    // lies close to the road.
    float height = spot.rise + 70 * Patches(place, 260, 12);
    color = Mix(color, Season::kSnow.to, glm::smoothstep(-25.f, 25.f, height - m_season.snowLine) * (spot.gap > kFar));
    // The beach is mixed in last, so it also covers woods and snow. It starts where the ground is
    // 0.9 metres above the water level of the spot, and is complete at 0.1 metres and everywhere
    // below the water.
    bool hasBeach = m_plan.cover != Cover::Paving && !m_season.hasSnow;
    return Mix(color, Mix(m_season.sand.from, m_season.soil.to, 0.5f),
               hasBeach ? glm::smoothstep(-0.9f, -0.1f, spot.Depth()) : 0);
}

Color GroundPainter::RockAt(const Land::Spot& spot) const {
    glm::vec2 place = OnMap(spot.position);
    // The height counts three times, but the way across the map only a ninth or a seventh. This
    // draws the larger pattern out into nearly level layers.
    Color rock = m_season.rock.At(0.6f * Share({spot.position.y * 3, place.x / 9 + place.y / 7}, 14, 10) +
                                  0.4f * Share(place, 3, 11));
    return m_plan.cover == Cover::Gravel && spot.gap < kFar ? Mix(rock, kFreshlyCut, 0.55f) : rock;
}

/// Returns how much rock there is; from 0.5 on, it is visible. Sand and snow can cover steeper ground than grass can.
/// Just below the snow line the ground is bare.
float GroundPainter::RockShare(const Land::Spot& spot, float evenness) const {
    // The evenness at which the share of rock is 0.5. With 0.8, an evenness of 0.925 gives no
    // rock, and 0.675 gives the full share.
    float holds = m_plan.cover == Cover::Sand ? 0.4f : m_plan.cover == Cover::Gravel ? 0.88f : 0.8f;
    if (float aboveSnow = spot.rise - m_season.snowLine; spot.gap > kFar && aboveSnow > -90) {
        holds = aboveSnow > 0 ? 0.46f : 0.93f;
    }
    return spot.gap > 0 ? std::clamp(0.5f + (holds - evenness) * 4, 0.f, 1.f) : 0;
}

/// Returns none when there is no visible rock. The rock gets copies of the soil's vertices, in which the uv holds the
/// normal of the face, and the tangent the colour and amount of the rock.
std::optional<GroundPainter::Triangle> GroundPainter::AddRockFace(size_t triangle, const Net& soil, Net& rock) const {
    constexpr float kShowsFrom = 0.25f;
    glm::vec3 normal = m_ground.NormalOf(triangle);
    std::array<MeshVertex, 3> face;
    for (size_t i = 0; i < face.size(); ++i) {
        uint32_t corner = m_ground.Triangles()[triangle + i];
        face[i] = soil.vertices[corner];
        face[i].uv = OnMap(normal);
        // The evenness is mostly that of the smoothed normal, with 30% from the steepest face at
        // the corner. For 0.9 and 0.5 it is 0.78, which gives a share of 0.58 on ground that holds
        // up to 0.8. Faces steeper than kQuay skip this and are all rock, even at the road's edge.
        face[i].tangent.w = normal.y < kQuay
                                ? 1
                                : RockShare(m_ground.Spots()[corner], std::lerp(face[i].normal.y, face[i].uv2.x, 0.3f));
    }
    if (std::ranges::all_of(face, [](const MeshVertex& vertex) { return vertex.tangent.w < kShowsFrom; })) {
        return std::nullopt;
    }
    // One colour, taken at the first corner, serves the whole face. No face shares its vertices
    // with another, so each keeps its own colour and normal.
    glm::vec3 color = ToVector(RockAt(m_ground.Spots()[m_ground.Triangles()[triangle]]));
    auto first = static_cast<uint32_t>(rock.vertices.size());
    for (MeshVertex& vertex : face) {
        vertex.tangent = {color, vertex.tangent.w};
        rock.vertices.push_back(vertex);
    }
    return Triangle{first, first + 1, first + 2};
}

/// In these vertices, uv2.x says how even the steepest face around them is.
std::vector<MeshVertex> GroundPainter::SoilVertices() const {
    std::vector<MeshVertex> vertices;
    for (const Land::Spot& spot : m_ground.Spots()) {
        // There is one vertex for each spot, in the same order, so the indexes in Triangles() fit
        // here too. The tiny normal keeps normalize from dividing by zero at points that have only
        // steep faces, and makes them point straight up.
        vertices.push_back(
            {.position = spot.position, .color = SoilAt(spot).ToBytes(), .normal = {0, 0.01f, 0}, .uv2 = {1, 0}});
    }
    for (size_t i = 0; i < m_ground.Triangles().size(); ++i) {
        // Rounds the index down to the first corner of its triangle, for example 7 to 6.
        if (glm::vec3 normal = m_ground.NormalOf(i - i % 3); normal.y >= kQuay) {
            MeshVertex& vertex = vertices[m_ground.Triangles()[i]];
            vertex.normal += normal;
            vertex.uv2.x = std::min(vertex.uv2.x, normal.y);
        }
    }
    for (MeshVertex& vertex : vertices) {
        vertex.normal = glm::normalize(vertex.normal);
    }
    return vertices;
}

/// In these vertices, uv.x is the depth of the water.
std::vector<MeshVertex> GroundPainter::WaterVertices() const {
    std::vector<MeshVertex> vertices;
    for (const Land::Spot& spot : m_ground.Spots()) {
        float depth = spot.Depth();
        // The surface lies at the water level of every spot, even where that is below the land.
        // The colour is that of soil at a depth of -0.45, and purely that of water from 0.55 on.
        vertices.push_back(
            {.position = {spot.position.x, spot.water, spot.position.z},
             .uv = {depth, 0},
             .color =
                 Mix(m_season.soil.to, m_season.water.At(depth / 3), std::clamp(0.45f + depth, 0.f, 1.f)).ToBytes(),
             .normal = {0, 1, 0}});
    }
    return vertices;
}

void GroundPainter::Paint(const Supplies& supplies, StaticBatch& near, StaticBatch& far) const {
    Net soil{SoilVertices(), {}, {}};
    Net water{WaterVertices(), {}, {}};
    Net rock;
    const std::vector<uint32_t>& triangles = m_ground.Triangles();
    for (size_t i = 0; i < triangles.size(); i += 3) {
        Triangle corners{triangles[i], triangles[i + 1], triangles[i + 2]};
        // The first corner alone decides for the whole triangle, so that it lands in exactly one
        // of the two lists.
        auto add = [isFar = m_ground.Spots()[corners[0]].gap > kFar](Net& net, const Triangle& triangle) {
            std::ranges::copy(triangle, std::back_inserter(isFar ? net.farTriangles : net.nearTriangles));
        };
        auto drowned =
            std::ranges::count_if(corners, [&](uint32_t spot) { return m_ground.Spots()[spot].Depth() > 0; });
        // A triangle across the shoreline goes into both the water and the ground, which meet
        // within it. One with three drowned corners needs no ground. Water is added on the road as
        // well, which fills the fords.
        if (drowned > 0) {
            add(water, corners);
        }
        if (drowned < 3 && !m_ground.IsRoad(i)) {
            std::optional<Triangle> face = AddRockFace(i, soil, rock);
            // The indexes of a rock face refer to the rock's own vertices, while `corners` fits
            // only soil and water. Net and indexes must therefore be chosen together.
            add(face ? rock : soil, face.value_or(corners));
        }
    }
    auto hand = [&](const Net& net, const std::shared_ptr<Material>& material, int layer, bool castsShadows) {
        near.AddSpread({material, layer, castsShadows}, net.vertices, net.nearTriangles);
        far.AddSpread({material, layer, false}, net.vertices, net.farTriangles);
    };
    hand(soil, supplies.soil, RaceLayers::kGround, false);
    hand(water, supplies.water, RaceLayers::kGround, false);
    hand(rock, supplies.rock, RaceLayers::kScenery, true);
}

}  // namespace gridlane
