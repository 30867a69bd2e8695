/*
 * Builds the road as meshes that follow the track's course: the surface, the lines and kerbs, and
 * the start and finish. OnCreated makes the Course first, and the three Build functions read it.
 * Each gathers rectangles in a Strips and hands it to AddPiece, which makes a child object of
 * them. Surface and markings are cut into pieces of about kPieceLength. Small differences in
 * height keep the layers apart: 0 for the surface, 0.012 for paint and 0.032 for kerbs.
 */
#include "features/race_view/scenery/road.h"

#include "features/race_view/race_layers.h"

namespace gridlane {

DESCRIBED(Road)

namespace {

constexpr float kPieceLength = 160;
constexpr float kPaintAbove = 0.012f;
constexpr float kKerbHeight = 0.02f;
constexpr float kKerbWidth = 0.9f;
// Compared with the absolute bend, so left and right bends count alike.
constexpr float kKerbedBend = 1 / 300.f;

}  // namespace

/// Builds rectangles that follow the bends of the road. Their uv is in metres across and along the road, and uv2.x goes
/// from -1 to 1 between its edges.
class Road::Strips {
public:
    Strips(const Course& course, float above) : m_course(course), m_above(above) {}

    // Makes a rung of vertices at both ends and at each multiple of kStep between them, and joins
    // the rungs with triangles. If the step were 2, a span from 3 to 7 would get rungs at 3, 4, 6
    // and 7. Strips thus bend at the same distances, so paint follows the surface below it. An
    // empty or reversed span adds nothing, which AddLine relies on.
    void Add(Span along, Span across, Color color = {}, uint32_t columns = 1) {
        if (along.least >= along.most) {
            return;
        }
        AddRung(along.least, across, color, columns);
        for (float at = along.least; at < along.most;) {
            at = std::min((std::floor(at / Course::kStep) + 1) * Course::kStep, along.most);
            auto next = static_cast<uint32_t>(m_vertices.size());
            AddRung(at, across, color, columns);
            for (uint32_t far = next; far < next + columns; ++far) {
                // A rung has columns + 1 vertices, so this is the one straight behind. With one
                // column, far = 2 gives near = 0 and the triangles 0 2 3 and 3 1 0.
                uint32_t near = far - columns - 1;
                m_triangles.insert(m_triangles.end(), {near, far, far + 1, far + 1, near + 1, near});
            }
        }
    }

    void AddLine(const TrackPlan::Line& line, Span within) {
        float from = std::max(line.from, m_course.Begin());
        float to = std::min(line.to, within.most);
        float dash = line.dash > 0 ? line.dash : TrackPlan::kAllTheWay;
        // Counted from the start of the line, not of the piece, so that dashes keep their rhythm
        // across a cut. With dashes of 6 and gaps of 7 from 0, the dash from 156 to 162 is split
        // at 160 between two pieces. Dashes that end before the piece become reversed spans, which
        // Add skips.
        for (float at = from; at < to; at += dash + line.gap) {
            for (float across : line.across) {
                Add({std::max(at, within.least), std::min(at + dash, to)},
                    {across - line.width / 2, across + line.width / 2}, line.color);
            }
        }
    }

    void AddKerbs(const std::vector<Color>& colors, Span within) {
        float edge = m_course.HalfWidth();
        size_t block = 0;
        m_above += kKerbHeight;  // kerbs cover the lines
        // Straight stretches count as blocks too, so the colours keep their rhythm within a piece.
        // The test for an empty list also protects the modulo below from zero.
        for (float at = within.least; at < within.most && !colors.empty(); at += Course::kStep, ++block) {
            // Looking 8 m back and 6 m ahead makes the kerbs begin before a bend and end after it.
            if (std::max({std::abs(m_course.Bend(at - 8)), std::abs(m_course.Bend(at)),
                          std::abs(m_course.Bend(at + 6))}) > kKerbedBend) {
                Add({at, at + Course::kStep}, {-edge, kKerbWidth - edge}, colors[block % colors.size()]);
                Add({at, at + Course::kStep}, {edge - kKerbWidth, edge}, colors[block % colors.size()]);
            }
        }
        m_above -= kKerbHeight;
    }

    void AddChequers(float from, int rows) {
        float edge = m_course.HalfWidth();
        // Whole squares of about half a metre must fill the width exactly: a half-width of 5.1
        // gives 20 columns, each 0.51 wide.
        int columns = static_cast<int>(edge * 4);
        float side = 2 * edge / static_cast<float>(columns);
        for (int row = 0; row < rows; ++row) {
            for (int column = 0; column < columns; ++column) {
                glm::vec2 corner = glm::vec2(-edge, from) + glm::vec2(column, row) * side;
                Add({corner.y, corner.y + side}, {corner.x, corner.x + side},
                    (row + column) % 2 ? 0xF0F0EC_rgb : 0x24262A_rgb);
            }
        }
    }

    bool IsEmpty() const { return m_triangles.empty(); }
    // Moves the buffers out, so it can be called only on a Strips that is being given up.
    std::shared_ptr<Mesh> ToMesh() && { return std::make_shared<Mesh>(std::move(m_vertices), std::move(m_triangles)); }

private:
    void AddRung(float along, Span across, Color color, uint32_t columns) {
        for (uint32_t i = 0; i <= columns; ++i) {
            float x = std::lerp(across.least, across.most, static_cast<float>(i) / static_cast<float>(columns));
            // The uv counts metres along the whole course, so a texture runs on from one piece to
            // the next.
            m_vertices.push_back({.position = m_course.At(along, x) + glm::vec3(0, m_above, 0),
                                  .uv = {x, along},
                                  .color = color.ToBytes(),
                                  .normal = m_course.Up(along),
                                  .uv2 = {x / m_course.HalfWidth(), 0}});
        }
    }

    const Course& m_course;
    float m_above;
    std::vector<MeshVertex> m_vertices;
    std::vector<uint32_t> m_triangles;
};

void Road::OnCreated() {
    Ref<TrackData> track = Owner().Find<TrackData>();
    if (!m_plan || !track->m_trackSpline) {
        throw std::runtime_error(Owner().Name() + " needs a plan and a curve for its road");
    }
    // GetCourse and the functions below read this, so it must come before them.
    m_course.emplace(*track->m_trackSpline, m_plan->road);
    BuildSurface(*track);
    BuildMarkings(*track);
    BuildStartAndFinish(*track);
}

void Road::BuildSurface(TrackData& track) {
    constexpr uint32_t kColumns = 4;  // needed where a bend also climbs, which twists the surface
    const Course& course = *m_course;
    for (float from = course.Begin(), to = from; from < course.End(); from = to) {
        int surface = course.Surface(from);
        // A piece ends where the surface changes, or after kPieceLength. If it changes at 100, a
        // whole number of steps, the pieces are 0 to 100 and 100 to 260. The first test always
        // passes, since `from` lies before the end and has this very surface, so the outer loop
        // moves on.
        while (to < std::min(from + kPieceLength, course.End()) && course.Surface(to) == surface) {
            to += Course::kStep;
        }
        Strips strips(course, 0);
        strips.Add({from, to}, {-course.HalfWidth(), course.HalfWidth()}, {}, kColumns);
        track.m_swapMaterialInSnow.emplace_back(
            AddPiece(fmt::format("TrackSurface{}", surface), std::move(strips), m_surfaceMaterial));
    }
}

void Road::BuildMarkings(TrackData& track) {
    for (float from = m_course->Begin(); from < m_course->End(); from += kPieceLength) {
        Span piece{from, std::min(from + kPieceLength, m_course->End())};
        Strips strips(*m_course, kPaintAbove);
        for (const TrackPlan::Line& line : m_plan->road.lines) {
            strips.AddLine(line, piece);
        }
        strips.AddKerbs(m_plan->road.kerbs, piece);
        // A stretch without lines or kerbs gets no object.
        if (!strips.IsEmpty()) {
            track.m_trackMarkings.emplace_back(AddPiece("TrackRoadMarks", std::move(strips), m_markingsMaterial));
        }
    }
}

void Road::BuildStartAndFinish(TrackData& track) {
    // The start bar and the finish chequers share one mesh, so they also share a material.
    Strips strips(*m_course, kPaintAbove);
    strips.Add({kStartLine, kStartLine + 0.45f}, {-m_course->HalfWidth(), m_course->HalfWidth()}, 0xF0F0EC_rgb);
    strips.AddChequers(m_course->Finish(), 4);
    track.m_startLineMesh = AddPiece("StartLine", std::move(strips), m_startLineMaterial);
}

MeshRenderer& Road::AddPiece(const std::string& tag, Strips strips, const std::shared_ptr<Material>& material) {
    SceneObject& piece = SceneObject::Create(tag, &Owner());
    piece.SetTag(tag);
    piece.SetLayer(RaceLayers::kGround);
    MeshRenderer& renderer = piece.AddComponent<MeshRenderer>();
    renderer.mesh = std::move(strips).ToMesh();
    renderer.material = material;
    // Scenery goes through this list to give the road its baked light.
    m_pieces.emplace_back(renderer);
    return renderer;
}

}  // namespace gridlane
