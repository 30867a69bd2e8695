// Knows whether the popups that come first at home, such as the daily gift, have had their turn.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "contracts/marketing/popup_state_report.h"
#include "contracts/ui/i_screen_manager.h"
#include "foundation/events/event_router.h"

namespace gridlane {

/// The tracker sees by itself when a popup is loaded or closed. Whether it will come at all has to be reported by
/// whoever would open it.
class CampaignInterstitialPopupTracker : public Object {
public:
    CampaignInterstitialPopupTracker();

    void TrackPopup(const std::string& name, PopupState state) { m_higherPriorityPopupStates.try_emplace(name, state); }
    /// A popup that was loaded but isn't open any more holds up this call, but no later one.
    bool HaveAllPopupsBeenDisplayed(const IScreenManager& screens);

private:
    void OnLoaded(ScreenBase& screen);
    void OnClosed(PopupBase& popup);
    void OnReport(const PopupStateReport& report);

    std::map<std::string, PopupState> m_higherPriorityPopupStates;
    Subscriptions m_eventSubscriptions;
};

}  // namespace gridlane
