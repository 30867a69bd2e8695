/*
 * Decides whether to open the popup that asks for a rating, and remembers the asking in the player
 * prefs. Both ways of asking write the same key, so once one has stored a number above 0,
 * TryShowOnlyPopup stays silent.
 */
#include "features/campaign/rate_us_popup_helper.h"

#include "contracts/ui/i_screen_manager.h"
#include "features/home/popups/rate_us_popup.h"
#include "platform/corvex_player_prefs.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

RateUsPopupHelper::RateUsPopupHelper(IScreenManager& screenManager) : m_screenManager(screenManager) {}

void RateUsPopupHelper::TryShowPopup(int matchesWon) const {
    // After asking at 5 wins, another call with 5 stops here, but one with 20 goes on.
    if (matchesWon != CorvexPlayerPrefs::GetInt(kRateUsShowTimesPrefs, 0) &&
        CorvexPlayerPrefs::GetBool(UIRateUsPopup::kShowAgainKey, true) &&
        !m_screenManager->IsAnyPopupLoadingOrActive()) {
        CorvexPlayerPrefs::SetInt(kRateUsShowTimesPrefs, matchesWon);
        m_screenManager->OpenPopup(FeatureSetManager::NewFTUE() ? "RateUsPopup_v2" : "RateUsPopup");
    }
}

void RateUsPopupHelper::TryShowOnlyPopup() const {
    if (!HasShownPopupBefore()) {
        // The 1 is no count of wins; it only makes HasShownPopupBefore true from now on.
        CorvexPlayerPrefs::SetInt(kRateUsShowTimesPrefs, 1);
        m_screenManager->Open<UIRateUsPopup>();
    }
}

bool RateUsPopupHelper::HasShownPopupBefore() {
    return CorvexPlayerPrefs::GetInt(kRateUsShowTimesPrefs, 0) > 0;
}

}  // namespace gridlane
