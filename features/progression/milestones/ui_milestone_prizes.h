// A panel as large as a card, for the next prize or the grand prize.
#pragma once

#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "features/prizes/ui_prize_display.h"
#include "features/progression/milestones/milestone_data.h"

namespace gridlane {

/// Called with the prize that the player has tapped.
using PrizeClick = std::function<void(const EventPrizeData&)>;

/// Whether a popup can show more details of the prize.
inline bool HasInformationPopup(const EventPrizeData& prize) {
    return prize.Type() == PrizeType::Card || prize.Type() == PrizeType::InventoryItems || prize.IsCardPackType();
}

class UIMilestonePrizes : public UIElement {
    DESCRIBE(UIMilestonePrizes, UIElement, m_prizeDisplay, m_pointsText, m_claimedTick, m_button, OnPanelClicked)
public:
    /// Without a tier (null) the panel is empty.
    void Setup(std::shared_ptr<MilestonePrizeTierData> tier, PrizeClick onClick);

private:
    void OnPanelClicked() { m_onClickAction(*m_tierData); }

    Ref<UIPrizeDisplay> m_prizeDisplay;
    Ref<Label> m_pointsText;
    Ref<SceneObject> m_claimedTick, m_button;
    std::shared_ptr<MilestonePrizeTierData> m_tierData;
    PrizeClick m_onClickAction;
};

}  // namespace gridlane
