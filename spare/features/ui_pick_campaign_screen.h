// The screen on which the player chooses one of the campaigns.
#pragma once

#include "spare/features/ui_campaign.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class PlayerMatchHistory;

/// It opens the map when the player's progress has been fetched. On the first visit it doesn't fetch it, but uses what
/// is known.
class UIPickCampaignScreen : public ScreenBase {
    DESCRIBE(UIPickCampaignScreen, ScreenBase, m_campaignGrid, m_history)
public:
    bool ReadyForTransitionIn() const override { return m_campaignGrid->HasBeenPopulated(); }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedOut() override;

private:
    void OnCampaignSelected(UICampaign& tile);
    Routine DelayedSwitchToPickLocationScreen(Ref<UICampaign> tile);

    Ref<UICampaignGrid> m_campaignGrid;
    Use<PlayerMatchHistory> m_history;
    bool m_isFirstVisit = true;
};

}  // namespace gridlane
