// The next prize, or the grand prize, as large as a card.
#pragma once

#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "features/prizes/ui_prize_display.h"
#include "features/progression/milestones/milestone_data.h"

namespace gridlane {

/// Hears which prize the player has tapped.
using PrizeClick = std::function<void(const EventPrizeData&)>;

/// Whether there is more to tell of it than its panel shows.
inline bool HasInformationPopup(const EventPrizeData& prize) {
    return prize.Type() == PrizeType::Card || prize.Type() == PrizeType::InventoryItems || prize.IsCardPackType();
}

class UIMilestonePrizes : public UIElement {
    DESCRIBE(UIMilestonePrizes, UIElement, m_prizeDisplay, m_pointsText, m_claimedTick, m_button, OnPanelClicked)
public:
    /// Without a tier it is empty.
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
