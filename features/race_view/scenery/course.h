// The line of the road, from before the start to after the finish, and where any place lies relative to it.
#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/view/mesh.h"
#include "features/race_view/scenery/track_plan.h"
#include "match/tracks/challenge_data_spline.h"

namespace gridlane {

/// The position of a place on a map, seen from above.
inline glm::vec2 OnMap(glm::vec3 place) {
    return {place.x, place.z};
}

/// It follows the track's curve, and continues straight at both ends, as the cars do. "Along" is in metres from the
/// start line, "across" in metres to the right of the middle.
class Course {
public:
    static constexpr int kStep = 2;  // in metres; the distance between the points that road and ground share

    Course(const ChallengeDataSpline& spline, const TrackPlan::RoadPlan& road);

    float Begin() const { return static_cast<float>(-m_runUp); }
    float Finish() const { return m_finish; }
    float End() const { return static_cast<float>(std::ssize(m_metres) - 1 - m_runUp); }
    float HalfWidth() const { return m_halfWidth; }
    const Bounds& GetBounds() const { return m_bounds; }

    glm::vec3 At(float along, float across = 0) const;
    glm::vec3 Right(float along) const;
    glm::vec3 Up(float along) const;
    /// In degrees, from the z axis towards the x axis.
    float Heading(float along) const;
    /// One divided by the radius of the bend. Negative in a bend to the left.
    float Bend(float along) const { return MetreAt(along).bend; }
    int Surface(float along) const { return MetreAt(along).surface; }
    /// The angle at which a bump rises here, in radians; 0 when there is none.
    float Bump(float along) const { return MetreAt(along).bump; }

    struct Nearest {
        float along;
        float gap;  // from the edge of the road; negative on the road
        float height;
    };
    Nearest NearestTo(glm::vec2 place) const;

    /// The average of all the road around a place, in which nearer parts count more. It changes smoothly, even between
    /// two stretches of the road.
    struct Around {
        float height;
        float side;  // from -1, left of the road, to 1, right of it
    };
    Around AroundOf(glm::vec2 place, float verge) const;

private:
    struct Metre {
        glm::vec3 position{0};
        glm::vec3 right{1, 0, 0};
        float bend = 0;
        int surface = 0;
        float bump = 0;
    };
    void FindDirections();
    const Metre& MetreAt(float along) const;

    std::vector<Metre> m_metres;
    int m_runUp;
    float m_finish;
    float m_halfWidth;
    Bounds m_bounds;
};

}  // namespace gridlane
