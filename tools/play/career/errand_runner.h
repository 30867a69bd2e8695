// Sees an errand through, whatever the game puts in its way.
#pragma once

#include "tools/play/career/errand.h"
#include "tools/play/journey.h"

namespace gridlane {

class Tactician;

/// The player does what a mentor says, takes every present, watches the advert that is offered, and plays a match that
/// has begun to its end. Only then is it the errand's turn.
class ErrandRunner {
public:
    ErrandRunner(Journey& journey, Tactician& tactician);

    /// Starts the game if need be. It ends early when the game is killed, and fails when it goes round in circles.
    void Run(const Errand& errand);
    Errand WayHome();

    std::function<void()> beforeEachStep = [] {};

private:
    /// False when the errand is done.
    bool TakeStep(const Errand& errand);
    void HeadForHome();
    Errand::Steps StepsOfAMatch();
    Errand::Steps StepsOfPresents();

    Journey& m_journey;
    Tactician& m_tactician;
    Errand::Steps m_standingSteps;  // the same on every errand
};

}  // namespace gridlane
