// The tiles of a simple choice among the campaigns, and the grid that holds them.
#pragma once

#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "match/campaign/campaign_list.h"
#include "ui/lists/ui_pooled_scroller.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

/// A tap routes Campaign_Selected with this tile.
class UICampaign : public UIElement {
    DESCRIBE(UICampaign, UIElement, m_button, m_campaignLabel, m_campaignImage, OnClicked)
public:
    void Setup(const gridlane::CampaignData& campaign);
    // Drops only the picture; the label and the campaign stay until the next Setup.
    void Clear() { m_campaignImage->Clear(); }
    void OnHasTransitionedIn() override;
    void OnClicked();
    // Null before the first Setup. The method shares its name with the type, which is why this
    // class writes the type with its namespace.
    const gridlane::CampaignData* CampaignData() const { return m_campaignData; }

private:
    Ref<Button> m_button;
    Ref<Label> m_campaignLabel;
    Ref<UILoadedImage> m_campaignImage;
    const gridlane::CampaignData* m_campaignData = nullptr;
};

// Ties a place in the grid to the tile below it, filling the tile on screen and dropping its
// picture off screen.
class UICampaignGridEntry : public UIGridEntry {
    DESCRIBE(UICampaignGridEntry, UIGridEntry)
public:
    void IsOnscreenCallback() override;
    void IsOffscreenCallback() override { m_campaign->Clear(); }

protected:
    void AwakeCallback() override;

private:
    // Found in AwakeCallback and then used without a check, so the template needs a tile below
    // each entry.
    Ref<UICampaign> m_campaign;
};

class UICampaignGrid : public UIPooledScroller {
    DESCRIBE(UICampaignGrid, UIPooledScroller, m_campaignList)
public:
    void OnRefreshContent(const Param& parameter) override;
    GridItems GridDataSource() const override { return m_campaigns; }

private:
    Use<CampaignList> m_campaignList;
    // Rebuilt at each refresh and empty before the first one.
    std::vector<const CampaignData*> m_campaigns;
};

}  // namespace gridlane
