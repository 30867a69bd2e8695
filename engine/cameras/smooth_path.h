// A way through space for cameras to travel along.
#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/scene/component.h"

namespace engine {

/// Goes smoothly through its waypoints. Places on it are shares of its length: 0 its start, 1 its end.
class SmoothPath : public Component {
    DESCRIBE(SmoothPath, Component, waypoints, isClosed)
public:
    struct Waypoint {
        glm::vec3 position{0};  // relative to the path's object
        float roll = 0;         // degrees by which a camera leans there
        MEMBERS(Waypoint, position, roll)
    };
    /// A place on the path, in world space.
    struct Place {
        glm::vec3 position{0};
        glm::vec3 forward{0, 0, 1};
        float roll = 0;
    };

    const std::vector<Waypoint>& Waypoints() const { return waypoints; }
    void SetWaypoints(std::vector<Waypoint> newWaypoints);
    void SetClosed(bool closed);

    /// The path's length in metres; 0 without waypoints.
    float Length() const;
    /// The place at a share of the length. On a closed path, shares beyond 0 and 1 go round again. Without waypoints it
    /// is the place of the path's object.
    Place At(float share) const;

protected:
    void OnAuthored() override { m_distances.clear(); }
    void OnFieldChanged(const FieldInfo&) override { m_distances.clear(); }

private:
    static constexpr int kStepsPerPiece = 16;

    int Pieces() const;
    /// `along` counts waypoints: 1.5 is halfway from the second to the third.
    glm::vec3 PointAt(float along) const;
    const Waypoint& WaypointAt(int index) const;
    const std::vector<float>& Distances() const;

    std::vector<Waypoint> waypoints;
    bool isClosed = false;
    mutable std::vector<float> m_distances;  // metres from the start to the end of each step
};

}  // namespace engine
