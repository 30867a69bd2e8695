// The shots in which a race is shown.
#pragma once

#include <array>
#include <functional>
#include <optional>
#include <vector>

#include "features/race_view/playback/playback.h"

namespace gridlane {

/// How long after the winner the loser may finish and still be in the same shot, in seconds on the playback clock.
constexpr float kCloseFinish = 1.4f;

/// From where a race is seen for some seconds.
struct Shot {
    enum class From : uint8_t {
        Grid,    // beside the road, ahead of the start line
        Behind,  // this one and the next five ride along with the car
        Wheel,   // low, behind its outer rear wheel
        Ahead,   // looking back
        Bumper,  // low, before its outer front wheel
        Above,   // this one and the next are far enough away to show a fight for the lead
        Facing,
        Roadside,  // one of the track's places
        Finish,    // just beyond the line
        RollOut,   // where the car will stop after its finish
    };

    float start = 0;  // on the playback clock
    From from = From::Grid;
    Racer whom = Racer::Player;  // who stays in the picture
    size_t place = 0;            // the index of the track's place, for Roadside
};

/// What a plan needs to know about the track, in metres from the start line.
struct Stage {
    struct Place {
        float along;
        /// The way from there to a car that has driven `distance` metres. None when the scenery hides it.
        std::function<std::optional<glm::vec3>(Racer racer, float distance)> wayTo;
    };

    float finish;
    std::vector<Place> places{};
    std::array<Place, 2> beyondFinish{};  // where the player is awaited, and where the opponent is
    // A camera that isn't planned here takes over when the leader has come so far, if the cars are near enough.
    float slowMotionFrom = std::numeric_limits<float>::max();
    float slowMotionWithin = 0;
};

/// A race is decided before it is shown, so its shots can be planned at the start. They change every few seconds, but
/// never while the lead does, and both cars are in the picture whenever they are near each other. The winner is awaited
/// beyond the line, and rolls out before the spectators; then the loser is awaited at the line, too. An opponent who
/// is far away is visited now and then.
std::vector<Shot> PlanShots(const Playback& race, const Stage& stage);

}  // namespace gridlane
