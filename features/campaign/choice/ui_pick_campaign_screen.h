// The screen with the plain choice among the campaigns.
#pragma once

#include "features/campaign/choice/ui_campaign.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class PlayerMatchHistory;

/// It leads to the map once the player's progress is up to date; the first time it trusts what is known.
class UIPickCampaignScreen : public ScreenBase {
    DESCRIBE(UIPickCampaignScreen, ScreenBase, m_campaignGrid, m_history)
public:
    bool ReadyForTransitionIn() const override { return m_campaignGrid->HasBeenPopulated(); }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedOut() override;

private:
    void OnCampaignSelected(const Param& parameter);
    Routine DelayedSwitchToPickLocationScreen(Ref<UICampaign> tile);

    Ref<UICampaignGrid> m_campaignGrid;
    Use<PlayerMatchHistory> m_history;
    bool m_isFirstVisit = true;
};

}  // namespace gridlane
