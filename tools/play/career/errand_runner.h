// Carries out an errand, whatever the game puts in its way.
#pragma once

#include "tools/play/career/errand.h"
#include "tools/play/journey.h"

namespace gridlane {

class Tactician;

/// First the player does what a mentor says, takes every present, watches the advert that is offered, and finishes a
/// match that has begun. Only then do the errand's own steps count.
class ErrandRunner {
public:
    ErrandRunner(Journey& journey, Tactician& tactician);

    /// Starts the game if necessary. Ends early if the game is killed, and fails if the player goes round in circles.
    void Run(const Errand& errand);
    Errand WayHome();

    std::function<void()> beforeEachStep = [] {};

private:
    /// Returns false once the errand is done.
    bool TakeStep(const Errand& errand);
    void HeadForHome();
    Errand::Steps StepsOfAMatch();
    Errand::Steps StepsOfPresents();

    Journey& m_journey;
    Tactician& m_tactician;
    Errand::Steps m_standingSteps;  // the steps that are the same on every errand
    bool m_watches = false;         // whether all races of this match are seen; changes from match to match
};

}  // namespace gridlane
