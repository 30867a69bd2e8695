/*
 * Sets the lock badge from the parameter that its tile was given. A controller made for the badge
 * fills in the locks and numbers itself. Any other tile controller gets every lock hidden, so a
 * reused tile shows no lock left over from the one before.
 */
#include "features/campaign/mode_selection/ui_campaign_location_lock.h"

#include "engine/core/format.h"
#include "features/campaign/mode_selection/ui_single_player_mode_select_tile.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICampaignLocationLock)

void UICampaignLocationLock::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIElementController<UICampaignLocationLock>>()) {
        controller->RefreshUI(*this);
    } else if (parameter.As<IUISinglePlayerModeTileController>()) {
        SetLocksEnabled(false, false);
    }
}

void UICampaignLocationLock::SetLocksEnabled(bool lacksStars, bool lacksRq) {
    UIUtils::SetGameObjectActive(m_starLockObject, lacksStars);
    UIUtils::SetGameObjectActive(m_rqLockObject, lacksRq);
    // The shared part follows the other two: with (true, false) it appears together with the star
    // lock, with (false, false) nothing is left.
    UIUtils::SetGameObjectActive(m_lockObject, lacksStars || lacksRq);
}

void UICampaignLocationLock::SetStarText(int count, int required) {
    UIUtils::SetText(m_starLockCount, count);
    UIUtils::SetText(m_starLockDenominator, Format("/{0}", required));
}

void UICampaignLocationLock::SetRQText(int rq) {
    UIUtils::SetText(m_RQLockCount, rq);
}

}  // namespace gridlane
