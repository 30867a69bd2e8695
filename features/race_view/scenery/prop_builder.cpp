/*
 * Puts props into the world in two stages. Add colours and places a prop's vertices, hands them to
 * the near or the far batch, and sorts its markers into pools of light, glows and people. Glows
 * and crowds are only collected there; Finish turns them into scene objects, so it comes after the
 * last Add. The random choices all draw on one m_chance, so the order in which props are added
 * affects how they look.
 */
#include "features/race_view/scenery/prop_builder.h"

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "features/race_view/lighting/light_glow.h"
#include "features/race_view/race_layers.h"

namespace gridlane {

namespace {

using Part = Prop::Part;

constexpr Color kLitWindow = 0xFFD58A_rgb;
const std::vector<Color> kShirts{0xE8452C_rgb, 0xF4F1E8_rgb, 0x2F7FD8_rgb, 0xF6C238_rgb, 0x2C3442_rgb,
                                 0xFF7A3C_rgb, 0x38A169_rgb, 0xDDE3EA_rgb, 0xC2334D_rgb, 0x59B8E0_rgb};

Color Shaded(const Color& color, float light) {
    return color * Color(light, light, light);
}

/// How much snow lies on a vertex: it covers all that faces up, but less so the ends of a conifer's branches.
float SnowOn(const MeshVertex& vertex) {
    if (Prop::PartOf(vertex) == Part::Needles) {
        // Measured from the prop's upright axis: 0.85 within half a metre, and nothing from 3.6 m
        // outwards.
        return vertex.normal.y > 0 ? 0.85f * (1 - glm::smoothstep(0.5f, 3.6f, glm::length(OnMap(vertex.position)))) : 0;
    }
    return glm::smoothstep(0.5f, 0.68f, vertex.normal.y);
}

// Height counts one and a half times and length only a quarter, so long low things stay in a
// smaller layer. A thin one, 0.8 m high and 8 m long, gives max(1.2, 2) = 2 and is small scenery.
int LayerOf(const Prop& prop) {
    glm::vec3 size = prop.bounds.Size();
    float largest = std::max({size.x, prop.bounds.max.y * 1.5f, size.z / 4});
    return largest < 2.2f ? RaceLayers::kSmallScenery : largest < 6 ? RaceLayers::kMediumScenery : RaceLayers::kScenery;
}

}  // namespace

PropBuilder::PropBuilder(const Season& season, const Supplies& supplies, const Ground& ground, Lamplight& lamplight,
                         StaticBatch& near, StaticBatch& far)
    : m_season(season), m_supplies(supplies), m_ground(ground), m_lamplight(lamplight), m_near(near), m_far(far) {}

/// The alpha of the colour says how brightly the vertex shines by itself.
Color PropBuilder::ColorOf(const MeshVertex& vertex, const Prop& prop, const Dress& dress) const {
    Color color = vertex.color;
    // About 0 at the foot and 1 at the top, which makes foliage darker below: leaves go from 0.66
    // to 1.12 times their colour. The minimum of 0.1 prevents a division by zero for flat props.
    float up = vertex.position.y / std::max(prop.bounds.max.y, 0.1f);
    switch (Prop::PartOf(vertex)) {
        case Part::Leaves:
            color = Shaded(color * dress.leaves, 0.66f + 0.46f * up);
            break;
        case Part::Needles:
            color = Shaded(color * m_season.needles.At(dress.shade), 0.78f + 0.34f * up);
            break;
        case Part::Rock:
            color = color * m_season.rock.At(dress.shade);
            break;
        case Part::Grass:
            color = Shaded(color * m_season.grass.At(dress.shade), 0.85f + 0.35f * up);
            break;
        case Part::Paint:
            color = color * dress.paint;
            break;
        case Part::Window:
            // A hash of the window's mark and the prop's random number. Vertices with the same
            // mark get the same answer, so a window is lit as a whole, and about 55 in 100 are.
            // The prop's number varies the pattern between houses.
            if (m_season.isNight && glm::fract(std::sin(vertex.uv2.y * 12.9898f + dress.windows) * 437.585f) < 0.55f) {
                return Shaded(kLitWindow, 0.8f + 0.2f * std::sin(vertex.uv2.y * 3)).WithAlpha(0.4f);
            }
            break;
        case Part::Lamp:
            // Lamps, signals and lit windows return at once, so snow doesn't cover them. A dark
            // window goes on like any other surface.
            return m_season.isNight ? m_season.lampLight.WithAlpha(1) : color.WithAlpha(0);
        case Part::Signal:
            return color.WithAlpha(0.55f);
        default:
            break;
    }
    if (m_season.hasSnow && prop.bounds.max.y > Prop::kFlat) {
        color = Mix(color, Season::kSnow.to, SnowOn(vertex));
    }
    return color.WithAlpha(0);
}

void PropBuilder::Add(const Prop& prop, const Placing& placing) {
    // Braces are evaluated from left to right, which fixes the order of the draws. One more draw
    // here would change the choices that follow.
    Dress dress{m_chance.OneOf(m_season.leaves), m_chance.Share(), placing.paint, m_chance.Between(0, 100)};
    // The function in placing only moves points, so the normals are turned by the heading alone.
    glm::mat3 turn = glm::mat3_cast(RotationFromAngles({0, placing.heading, 0}));
    m_vertices.clear();
    for (const MeshVertex& vertex : prop.vertices) {
        // The marks end here: from now on uv2.y is the height above the prop's origin.
        m_vertices.push_back({.position = placing.place(vertex.position),
                              .color = ColorOf(vertex, prop, dress).ToBytes(),
                              .normal = turn * vertex.normal,
                              .uv2 = {0, std::max(vertex.position.y, 0.f)}});  // lamplight reaches only so high
    }
    bool castsShadows = !placing.isFar && prop.bounds.max.y > 0.65f;
    (placing.isFar ? m_far : m_near)
        .Add({m_supplies.propMaterial, LayerOf(prop), castsShadows}, m_vertices, prop.triangles);
    for (const Prop::Marker& marker : prop.markers) {
        AddMarker(marker, placing);
    }
}

void PropBuilder::AddMarker(const Prop::Marker& marker, const Placing& placing) {
    std::array<glm::vec3, 3> corners;
    std::ranges::transform(marker.corners, corners.begin(), placing.place);
    // People stand there by day as well, but pools and glows are ignored unless it's night. What
    // is neither Standing nor Pool must be Glow, as Prop makes no other markers. Light uses only
    // the first corner, while people fill the triangle.
    if (marker.part == Part::Standing) {
        AddPeople(corners, marker.size == 1, placing.heading);
    } else if (m_season.isNight && marker.part == Part::Pool) {
        m_lamplight.AddPool(OnMap(corners[0]), marker.size);
    } else if (m_season.isNight) {
        m_glows.emplace_back(corners[0], marker.size);
    }
}

void PropBuilder::AddPeople(const std::array<glm::vec3, 3>& area, bool onTheGround, float heading) {
    constexpr float kCrowdSize = 100;
    float perSquareMetre = (onTheGround ? 0.75f : 1.7f) * (m_supplies.quality > 0 ? 1.f : 0.5f);
    float squareMetres = glm::length(glm::cross(area[1] - area[0], area[2] - area[0])) / 2;
    glm::vec2 facing = OnMap(RotationFromAngles({0, heading, 0}) * glm::vec3(-1, 0, 0));
    // The random share decides whether a fraction of a person is rounded up or down. If 2.4 people
    // are expected, a share of 0.3 leaves 2.1 and gives three, and 0.5 leaves 1.9 and gives two.
    for (float left = squareMetres * perSquareMetre - m_chance.Share(); left > 0; --left) {
        glm::vec2 shares{m_chance.Share(), m_chance.Share()};
        // Points beyond the triangle's third side are folded back into it: 0.8 and 0.6 become 0.2
        // and 0.4. This keeps the spread even.
        shares = shares.x + shares.y > 1 ? 1.f - shares : shares;
        glm::vec3 feet = area[0] + (area[1] - area[0]) * shares.x + (area[2] - area[0]) * shares.y;
        // On the ground, only the marker's position on the map counts. Elsewhere people stand on
        // the triangle itself.
        feet.y = onTheGround ? m_ground.At(OnMap(feet)).height : feet.y;
        float height = m_chance.Between(1.85f, 2.15f);  // including raised arms
        // Rounded down, not towards zero: -30 is in square -1 and 30 in square 0, so the squares
        // beside the origin are as large as the others.
        glm::ivec2 square = glm::floor(OnMap(feet) / kCrowdSize);
        // The position is the middle of the person, and the length of the facing vector is the
        // height.
        m_crowds[{square.x, square.y}].push_back({feet + glm::vec3(0, height / 2, 0), facing * height,
                                                  static_cast<int>(m_chance.Between(0, 4)),
                                                  m_chance.OneOf(kShirts).ToBytes()});
    }
}

Routine PropBuilder::Finish(Ref<SceneObject> parent) {
    // The people are moved out of the map, and the loop waits a frame after each crowd, so nothing
    // may be added meanwhile.
    for (auto& [square, people] : m_crowds) {
        SceneObject& object = SceneObject::Create("Crowd", parent.Get());
        object.SetLayer(RaceLayers::kMediumScenery);
        CrowdGenerator& crowd = object.AddComponent<CrowdGenerator>();
        crowd.m_imposterMaterial = Assets::Get<Material>("Crowd");
        crowd.SetPeople(std::move(people));
        AWAIT(NextFrame);
    }
    for (const auto& [place, size] : m_glows) {
        SceneObject& glow = Assets::Get<ObjectTemplate>("LampGlow")->Instantiate(parent.Get());
        glow.GetTransform().SetPosition(place);
        glow.GetTransform().SetLocalScale(size);
    }
}

}  // namespace gridlane
