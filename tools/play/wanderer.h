// A player without a plan, who finds faults that no journey looks for.
#pragma once

#include <random>

#include "tools/play/journey.h"

namespace gridlane {

/// It taps, drags and presses back at random, and prefers what it hasn't tried yet. Meanwhile the server sometimes
/// fails, and the game is sometimes killed. Besides everything that the Lookout finds, it fails if it can't get back
/// home, if the game then disagrees with the server, or if the server refuses something that the game has let it do.
///
/// It names everything that it touches by its place. So its steps can be played as a script, and with the same seed
/// lead to the same end. wander.py starts many of them.
class Wanderer {
public:
    Wanderer(Journey& journey, int seed);

    void Wander(int steps);
    /// Its steps so far, and the screens and popups that it has and hasn't reached, as comments for a script.
    std::string Report() const;

private:
    /// Pure chance would hardly ever fill a hand, let alone finish a match.
    enum class Mood {
        Curious,   // touches anything
        Hasty,     // the same, and often doesn't wait for the game's answer
        Eager,     // mostly does what leads on (ways_on.h)
        Homesick,  // has been away for long, and now meets no mishaps
    };

    void ChangeMood();
    void TakeStep();
    void HeadForHome();
    void MeetMishap();
    void DisturbServer();
    void LookAround();
    void CheckRefusals();

    // These return false if there is nothing to touch.
    bool GoOn();
    bool TapSomething();
    bool DragSomething();
    const Thing& Choose(const Sight& sight, const std::vector<const Thing*>& things);
    /// A random number from 0 to `end` - 1.
    int Roll(size_t end) { return static_cast<int>(m_chance() % end); }

    Journey& m_journey;
    std::mt19937 m_chance;  // separate from the game's random numbers, because a script uses none of these
    Mood m_mood = Mood::Curious;
    int m_steps = 0;
    int m_stepsAway = 0;                 // the number of steps since it left the home screen
    std::map<std::string, int> m_tries;  // how often each thing was touched
    std::string m_place;
    std::string m_lastTouched;
    std::string m_wayHere;  // what was touched to come to this screen or popup
    std::set<std::string> m_reached;

    size_t m_requestsWhenDisturbed = 0;
    size_t m_requestsChecked = 0;
    int m_requestsExcused = 0;
    size_t m_openedAddresses = 0;
    bool m_isServerDown = false;
    bool m_isKillComing = false;
};

}  // namespace gridlane
