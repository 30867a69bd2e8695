// A player without a plan, who finds what no journey has thought of.
#pragma once

#include <random>

#include "tools/play/journey.h"

namespace gridlane {

/// Taps, drags and presses back at random, preferring what it hasn't tried, while the server sometimes fails and the
/// game is sometimes killed. Whenever it comes home, the game must agree with the server. It names all that it touches
/// by its place, so that the journey's steps, played as a script with the same seed, lead to the same end.
class Wanderer {
public:
    Wanderer(Journey& journey, int seed);

    void Wander(int steps);
    /// The screens and popups that it has reached, and those that it hasn't.
    std::string Report() const;

private:
    void TakeStep();
    void DisturbServer();
    /// False when there is nothing to touch.
    bool Touch(Purpose purpose);
    const Thing& Choose(const Sight& sight, const std::vector<const Thing*>& things);
    /// From 0 up to, but never, `end`.
    int Roll(size_t end) { return static_cast<int>(m_chance() % end); }

    Journey& m_journey;
    std::mt19937 m_chance;  // not the game's: a script doesn't draw from it
    std::set<std::string> m_tried;
    std::string m_lastTouched;
    std::string m_wayHere;            // what was touched to come to this screen or popup
    std::set<std::string> m_touched;  // screens, bars among them
    size_t m_requestsWhenDisturbed = 0;
    size_t m_openedAddresses = 0;
};

}  // namespace gridlane
