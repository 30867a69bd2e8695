// Looks at everything that a player can see without changing anything, and writes it down.
#pragma once

#include "tools/play/journey.h"

namespace gridlane {

/// It taps whatever looks harmless, from the home screen some levels deep. For each place it notes the way there, and a
/// line for each thing in view with its text or picture. What may differ without a fault is left out: seconds of
/// countdowns, where a list or a tab menu was left, and how cars were sorted. So the notes of two tours can be
/// compared: that of a game that has been running for long, and that of the same game after a restart
/// (running_vs_restarted.py).
class Tour {
public:
    explicit Tour(Journey& journey) : m_journey(journey) {}

    /// Makes so many taps behind each button of the home screen.
    void Take(int taps);
    void Note(const std::string& line) { m_notes += line + '\n'; }
    const std::string& Notes() const { return m_notes; }

    /// By any way that costs nothing. Returns false if there is none.
    bool GoHome();

private:
    using Way = std::vector<std::string>;  // what was tapped, each by its key

    bool IsHome();
    void TakeStepHome(int tries);
    void Explore(const Way& way);
    /// Returns false if it can't be found again.
    bool Go(const Way& way);
    bool TapOn(const std::string& key);
    const Thing* Find(const std::string& key);
    std::vector<std::string> Choices(bool isHome);
    void TurnListsToTheirBeginning();
    void AwaitMomentOfNextPlace();
    std::vector<std::string> LinesOnceAtRest();

    Journey& m_journey;
    std::string m_notes;
    int m_tapsForEachButton = 0;
    int m_tapsLeft = 0;
    double m_begin = 0;
    int m_placesSeen = 0;
    std::set<std::string> m_seen;                // places with all that they showed
    std::map<std::string, int> m_timesExplored;  // by place
};

}  // namespace gridlane
