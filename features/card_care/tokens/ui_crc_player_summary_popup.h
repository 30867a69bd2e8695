// Shows the player's tokens for each tier, and the tokens given as compensation for cards that had to be reset.
#pragma once

#include "contracts/player/i_crc_player_summary_popup.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// The column of one tier.
class UICRCTierSummary : public UIElement {
    DESCRIBE(UICRCTierSummary, UIElement, m_tierName, m_upgradeImage, m_upgradeText, m_fuseImage, m_fuseText,
             m_cardsText)
public:
    void Setup(int tier, const ICRCPlayerSummaryPopup::TierSummary& summary);

private:
    Ref<Label> m_tierName, m_upgradeText, m_fuseText, m_cardsText;
    Ref<Image> m_upgradeImage, m_fuseImage;
};

/// Its button opens "CRCInfoPopup", which explains these corrections and consists only of a template.
class UICRCPlayerSummaryPopup : public PopupBase, public ICRCPlayerSummaryPopup {
    DESCRIBE(UICRCPlayerSummaryPopup, PopupBase, m_tierSummaries, OnInfoButtonPressed)
public:
    void ShowTierSummary(int tier, const TierSummary& summary) override;
    void OnRefreshContent(const Param& parameter) override;

private:
    void OnInfoButtonPressed();

    std::vector<Ref<UICRCTierSummary>> m_tierSummaries;  // tier 1 comes first
};

}  // namespace gridlane
