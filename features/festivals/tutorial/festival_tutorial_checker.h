// Starts the tutorial for the festivals when the player has enough passes for one.
#pragma once

#include "contracts/ui/i_screen_manager.h"
#include "engine/scene/component.h"
#include "foundation/events/router_subscription.h"
#include "platform/variables/variable.h"

namespace gridlane {

class IInterruptions;
class ITutorialManager;
class ScreenBase;

/// It checks each time the number of passes changes, and each time the player comes home, because their level or
/// another story may have been what was missing. It waits for a quiet moment, and leads the player home first.
class FestivalTutorialChecker : public Component {
    DESCRIBE(FestivalTutorialChecker, Component, m_tutorialManager, m_screenManager, m_interruptions)
public:
    FestivalTutorialChecker();

protected:
    void OnCreated() override;

private:
    void OnUpdatedCurrencyVariable(CurrencyVariable& variable);
    void OnScreenShown(ScreenBase& screen);
    void Look();
    Routine DelayedStart();
    bool ShouldStart() const;

    std::shared_ptr<BoolVariable> m_hasBootSyncCompletedVariable;
    std::shared_ptr<CurrencyVariable> m_festivalPassesVariable;
    std::shared_ptr<IntVariable> m_minimumStartTutorialFestivalPassesAmountVariable;
    Use<ITutorialManager> m_tutorialManager;
    Use<IScreenManager> m_screenManager;
    Use<IInterruptions> m_interruptions;
    RouterSubscription m_passesChanged, m_screenShown;
    Started m_delayedStart;
};

}  // namespace gridlane
