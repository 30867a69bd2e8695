/*
 * Wraps a prize display for pooled use, with an optional panel that counts claims. The Setup for a
 * ladder's prize runs the one for a single prize and then adds the panel if wanted. The largest
 * size switches between two roots, one for a single prize and one for several items, and its own
 * Setup methods leave just one of them active.
 */
#include "features/prizes/ui_pooled_prize_display_entry.h"

#include "features/prizes/ui_ladder_prizes.h"
#include "features/prizes/ui_prize_display.h"
#include "features/prizes/ui_prize_display_item_multi_panel.h"
#include "match/ladders/ladder_prize.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIPooledPrizeDisplayEntry)
DESCRIBED(UIPooledPrizeDisplayEntryLarge)
DESCRIBED(UIPooledPrizeDisplayEntryUltra)

void UIPooledPrizeDisplayEntry::Setup(const LadderPrize& prize, int timesWon, bool useClaimedPanel) {
    // Virtual, so the largest display returns to its single-prize root here too. It also hides the
    // claims panel, which therefore can only be shown afterwards.
    Setup(prize);
    if (useClaimedPanel && m_claimedAndRemainingPanel) {
        ShowClaimsPanel(true);
        m_claimedAndRemainingPanel->Setup(prize.MaxClaims(), timesWon);
    }
}

void UIPooledPrizeDisplayEntry::Setup(const EventPrizeData& prize) {
    m_prizeDisplay->SetupPrize(prize);
    ShowClaimsPanel(false);
}

void UIPooledPrizeDisplayEntry::SetParent(RectTransform& parent) {
    UIUtils::SetGameObjectParentAndSetActive(this, parent);
}

void UIPooledPrizeDisplayEntry::ClearImages() {
    m_prizeDisplay->Clear();
}

void UIPooledPrizeDisplayEntry::ShowClaimsPanel(bool isShown) {
    UIUtils::SetGameObjectActive(m_claimedAndRemainingPanel, isShown);
}

void UIPooledPrizeDisplayEntryUltra::Setup(const EventPrizeData& prize) {
    m_multiPanelRoot->SetActive(false);
    m_fullCardDisplayRoot->SetActive(true);
    UIPooledPrizeDisplayEntry::Setup(prize);
}

void UIPooledPrizeDisplayEntryUltra::Setup(const EventPrizes& items) {
    ShowClaimsPanel(false);
    m_fullCardDisplayRoot->SetActive(false);
    m_multiPanelRoot->SetActive(true);
    m_multiPanel->Setup(items);
}

void UIPooledPrizeDisplayEntryUltra::ClearImages() {
    // Both contents are cleared, whichever root is active, as the entry may have shown each of
    // them in turn.
    UIPooledPrizeDisplayEntry::ClearImages();
    m_multiPanel->CleanUp();
}

}  // namespace gridlane
