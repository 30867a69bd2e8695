// A player without a plan, who finds what no journey has thought of.
#pragma once

#include <random>

#include "tools/play/journey.h"

namespace gridlane {

/// Taps, drags and presses back at random, preferring what it hasn't tried, while the server sometimes fails and the
/// game is sometimes killed. Besides all that the Lookout finds, it fails when it can't get home, when the game there
/// doesn't agree with the server, and when the server refuses what the game has let it ask for.
///
/// It names all that it touches by its place, so that the journey's steps, played as a script with the same seed, lead
/// to the same end. wander.py sends many of them out.
class Wanderer {
public:
    Wanderer(Journey& journey, int seed);

    void Wander(int steps);
    /// As comments of a script: its steps so far, and the screens and popups that it has and hasn't reached.
    std::string Report() const;

private:
    /// Chance alone hardly ever fills a hand, let alone finishes a match.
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

    // These are false when there is nothing to touch.
    bool GoOn();
    bool TapSomething();
    bool DragSomething();
    const Thing& Choose(const Sight& sight, const std::vector<const Thing*>& things);
    /// From 0 up to, but never, `end`.
    int Roll(size_t end) { return static_cast<int>(m_chance() % end); }

    Journey& m_journey;
    std::mt19937 m_chance;  // not the game's: a script doesn't draw from it
    Mood m_mood = Mood::Curious;
    int m_steps = 0;
    int m_stepsAway = 0;                 // from home
    std::map<std::string, int> m_tries;  // by what was touched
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
