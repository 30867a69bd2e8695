/*
 * Keeps a state for each popup that was registered by name, and moves it on as events arrive.
 * Loading, closing and outside reports all pass through OnReport, so they follow the same rule
 * about which names count. The caller polls HaveAllPopupsBeenDisplayed, which also corrects states
 * that no closing event has settled.
 */
#include "features/marketing/interstitials/campaign_interstitial_popup_tracker.h"

#include <algorithm>

#include "contracts/ui/ui_event_code.h"
#include "foundation/events/event_router.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

CampaignInterstitialPopupTracker::CampaignInterstitialPopupTracker() {
    m_eventSubscriptions.Listen(this, {UIEventCode::Screen_Loaded}, &CampaignInterstitialPopupTracker::OnLoaded);
    m_eventSubscriptions.Listen(this, {UIEventCode::Popup_Closed}, &CampaignInterstitialPopupTracker::OnClosed);
    m_eventSubscriptions.Listen(this, {UIEventCode::Interstitials_ReportOptionalPopupStatus},
                                &CampaignInterstitialPopupTracker::OnReport);
}

void CampaignInterstitialPopupTracker::OnLoaded(ScreenBase& screen) {
    // The event comes for plain screens too, and only popups are of interest here.
    if (screen.As<PopupBase>()) {
        OnReport({screen.Owner().Name(), PopupState::WaitingToClose});
    }
}

void CampaignInterstitialPopupTracker::OnClosed(PopupBase& popup) {
    OnReport({popup.Owner().Name(), PopupState::HasDisplayed});
}

void CampaignInterstitialPopupTracker::OnReport(const PopupStateReport& report) {
    // Without this check, operator[] would add popups that nobody registered, and these would then
    // hold up the messages.
    if (m_higherPriorityPopupStates.contains(report.PopupName)) {
        m_higherPriorityPopupStates[report.PopupName] = report.PopupState;
    }
}

bool CampaignInterstitialPopupTracker::HaveAllPopupsBeenDisplayed(const IScreenManager& screens) {
    bool areAllDone = true;
    for (auto& [name, state] : m_higherPriorityPopupStates) {
        // The state is judged before it is corrected below. There is no early return, so one call
        // corrects all entries: if two popups have vanished, the first call gives false and the
        // second true, not the third. With nothing registered the result is true.
        areAllDone &= state == PopupState::WontDisplay || state == PopupState::HasDisplayed;
        auto bearsName = [&](const Ref<PopupBase>& open) { return open && open->Owner().Name() == name; };
        if (state == PopupState::WaitingToClose && std::ranges::none_of(screens.PopupsOpen(), bearsName)) {
            state = PopupState::WontDisplay;
        }
    }
    return areAllDone;
}

}  // namespace gridlane
