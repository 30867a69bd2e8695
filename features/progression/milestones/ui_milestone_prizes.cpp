/*
 * Redraws the whole panel for one tier or blanks it: the old prize is hidden before a new one is
 * drawn, and the button needs a tier, because OnPanelClicked dereferences it.
 */
#include "features/progression/milestones/ui_milestone_prizes.h"

#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIMilestonePrizes)

void UIMilestonePrizes::Setup(std::shared_ptr<MilestonePrizeTierData> tier, PrizeClick onClick) {
    m_tierData = tier;
    m_onClickAction = std::move(onClick);
    m_prizeDisplay->HideAll();
    if (tier) {
        m_prizeDisplay->SetupPrize(*tier);
    }
    m_pointsText->SetText(tier ? Localisation::LocaliseFormat("MILESTONES_AT_POINTS", tier->PointsToClaim()) : "");
    m_claimedTick->SetActive(tier && tier->Status() == PrizeStatus::Claimed);
    m_button->SetActive(tier && HasInformationPopup(*tier));
}

}  // namespace gridlane
