/*
 * Shows the campaigns as tiles in a pooled scroller. The grid collects pointers to the list's
 * campaigns as its data, an entry coming on screen hands its campaign to the tile below it, and a
 * tap routes that tile.
 */
#include "spare/features/ui_campaign.h"

#include "contracts/ui/ui_event_code.h"
#include "match/campaign/campaign_list.h"
#include "platform/haptics.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICampaign)
DESCRIBED(UICampaignGridEntry)
DESCRIBED(UICampaignGrid)

void UICampaign::Setup(const gridlane::CampaignData& campaign) {
    // Only the address is kept, so the campaign must outlive its use by the tile.
    m_campaignData = &campaign;
    UIUtils::SetText(m_campaignLabel, Localisation::Localise(campaign.Name()));
    m_campaignImage->Setup(campaign.ImagePath(), ScreenImageFlags::Panel);
    UIUtils::SetButtonInteractable(m_button, true);
}

void UICampaign::OnHasTransitionedIn() {
    UIElement::OnHasTransitionedIn();
    if (m_campaignData) {
        UIUtils::SetButtonInteractable(m_button, true);
    }
}

void UICampaign::OnClicked() {
    Haptics::Play(HapticFeedback::LightImpact);
    Route(UIEventCode::Campaign_Selected, this);
}

void UICampaignGridEntry::AwakeCallback() {
    UIGridEntry::AwakeCallback();
    // Inactive objects are included, so that a tile which is switched off is found too.
    m_campaign = Owner().FindBelow<UICampaign>(Inactive::Include);
}

void UICampaignGridEntry::IsOnscreenCallback() {
    if (const auto* campaign = m_dataObject.As<CampaignData>()) {
        m_campaign->Setup(*campaign);
    }
}

void UICampaignGrid::OnRefreshContent(const Param& parameter) {
    m_campaigns.clear();
    for (const CampaignData& campaign : m_campaignList->Campaigns()) {
        // Points at the list's own entries instead of copying them.
        m_campaigns.push_back(&campaign);
    }
    // Comes last so that the base class can already get the new pointers from GridDataSource.
    UIPooledScroller::OnRefreshContent(parameter);
}

}  // namespace gridlane
