// The lab's scenes "Spline" and "ShadowBlob": geometry that is shown by markers.
#include "engine/scene/scene_object.h"
#include "engine/view/look.h"
#include "engine/view/markers.h"
#include "foundation/maths/cubic_spline.h"

namespace gridlane {

namespace {

/// Its object shows markers for a curve through some points, and for a place on it.
class TestSpline : public Component {
    DESCRIBE(TestSpline, Component, m_splinePoints, m_dist, m_isLooping, SetDist, SetLooping)
protected:
    void OnLateFrame() override {
        Markers& markers = *Owner().Find<Markers>();
        markers.Clear();
        if (m_splinePoints.size() < (m_isLooping ? 3 : 2)) {
            return;
        }
        constexpr Color kCurve(0, 0.75f, 0);
        const CubicSpline spline(m_splinePoints, m_isLooping);
        const std::vector<glm::vec3> points = spline.Interpolate(100);
        for (size_t i = 1; i < points.size(); ++i) {
            markers.Line(points[i - 1], points[i], kCurve);
        }
        for (glm::vec3 point : m_splinePoints) {
            markers.Sphere(GetTransform().PointToWorld(point), 0.125f, kCurve);
        }
        markers.Sphere(GetTransform().PointToWorld(spline.GetSplinePoint(m_dist * spline.Dist())), 0.085f, {0, 1, 0});
    }

private:
    void SetDist(float share) { m_dist = share; }
    void SetLooping(bool isLooping) { m_isLooping = isLooping; }

    std::vector<glm::vec3> m_splinePoints;
    float m_dist = 0;  // the place on the curve, as a share of its length
    bool m_isLooping = false;
};
DESCRIBED(TestSpline)

/// The box in which a blob of shadow is thrown straight down, shown by the markers of its object. It ignores the
/// object's scale.
class BlobProjector : public Component {
    DESCRIBE(BlobProjector, Component, orthographicSize, nearClipPlane, farClipPlane)
public:
    float orthographicSize = 1;  // the distance from the middle to a side
    float nearClipPlane = 0.1f;
    float farClipPlane = 1;

protected:
    void OnLateFrame() override {
        Markers& markers = *Owner().Find<Markers>();
        markers.Clear();
        auto corner = [&](glm::vec2 side, float depth) {
            return GetTransform().Position() + glm::vec3(side.x * orthographicSize, -depth, side.y * orthographicSize);
        };
        for (glm::vec2 side : {glm::vec2(-1, -1), {-1, 1}, {1, 1}, {1, -1}}) {
            markers.Line(corner(side, nearClipPlane), corner(side, farClipPlane), Look::kQuiet);
            for (float depth : {nearClipPlane, farClipPlane}) {
                markers.Line(corner(side, depth), corner({side.y, -side.x}, depth), Look::kLink);
            }
        }
    }
};
DESCRIBED(BlobProjector)

/// Keeps a projector above its parent, however that turns, and once adjusts it to the parent's scale.
class TestShadowBlobOffset : public Component {
    DESCRIBE(TestShadowBlobOffset, Component, m_worldSpaceOffset)
protected:
    void OnLateFrame() override {
        GetTransform().SetPosition(Owner().Parent()->GetTransform().Position() + m_worldSpaceOffset);
        if (std::exchange(m_corrected, true)) {
            return;
        }
        const float scale = GetTransform().Scale().x;
        if (Ref<BlobProjector> projector = Owner().FindBelow<BlobProjector>(Inactive::Skip);
            projector && std::abs(scale - 1) > 0.01f) {
            projector->orthographicSize *= scale;
            projector->nearClipPlane *= scale;
            projector->farClipPlane *= scale;
        }
    }

private:
    glm::vec3 m_worldSpaceOffset{0};
    bool m_corrected = false;
};
DESCRIBED(TestShadowBlobOffset)

/// Marks the object on which an animation is tried out. It does nothing itself.
class TestAnimationTooling : public Component {
    DESCRIBE(TestAnimationTooling, Component)
};
DESCRIBED(TestAnimationTooling)

}  // namespace

}  // namespace gridlane
