/*
 * Shows one prize either in a group card or in a prize display, and the claims made on a prize
 * beside its limit. DisplayPrize hides both contents before it fills one, so a reused element
 * doesn't keep the last prize.
 */
#include "features/prizes/ui_ladder_prizes.h"

#include "engine/core/format.h"
#include "features/prizes/ui_prize_display.h"
#include "ui/cards/decorations/ui_group_card.h"

namespace gridlane {

DESCRIBED(UILadderPrizes)
DESCRIBED(UILadderPrizeClaimedAndRemaingPanel)

void UILadderPrizes::DisplayPrize(const EventPrizeData* prize) {
    bool isOfGroup = prize && prize->Type() == PrizeType::GroupCard;
    m_prizeDisplay->Clear();
    m_prizeDisplay->HideAll();
    m_cardGroup->Owner().SetActive(isOfGroup);
    if (isOfGroup) {
        m_cardGroup->Setup(*prize);
    } else if (prize) {
        m_prizeDisplay->SetupPrize(*prize);
    }
}

void UILadderPrizeClaimedAndRemaingPanel::Setup(int maxClaims, int timesWon) {
    // A maxClaims of 0 hides both panels; with 3 claims allowed and 5 wins the tick shows and the
    // text reads "3/3".
    m_claimedPanel->SetActive(maxClaims != 0 && timesWon >= maxClaims);
    m_claimDetailsTextPanel->SetActive(maxClaims != 0 && maxClaims != 1);
    m_claimDetailText->SetText(Format("{0}/{1}", std::min(maxClaims, timesWon), maxClaims));
}

}  // namespace gridlane
