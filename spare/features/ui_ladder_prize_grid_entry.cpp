/*
 * Joins the data of a rung to the row that displays it. A row that comes on screen passes itself
 * to its controller, which fills it and remembers it, so that later progress changes only the
 * claimed mark.
 */
#include "spare/features/ui_ladder_prize_grid_entry.h"

#include "features/prizes/ui_ladder_prizes.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UILadderPrizeGridEntry)

void UILadderPrizeGridEntry::Show(int round, const LadderPrize* prize) {
    // Rounds count from 0, but the player sees round 0 as rung 1.
    m_roundText->SetText(Localisation::LocaliseFormat("LADDER_RUNG_CAPS", round + 1));
    m_ladderPrize->DisplayPrize(prize);
}

void UILadderPrizeGridEntry::IsOnscreenCallback() {
    if (auto* controller = m_dataObject.As<LadderMatchPrizeGridEntryController>()) {
        controller->SetUpUI(*this);
    }
}

void LadderMatchPrizeGridEntryController::SetUpUI(UILadderPrizeGridEntry& row) {
    m_panel = row;
    row.Show(m_roundNumber, m_ladderPrize.get());
    UpdatePlayerProgress(m_playerProgress);
}

void LadderMatchPrizeGridEntryController::UpdatePlayerProgress(int rungsBeaten) {
    m_playerProgress = rungsBeaten;
    // Without a row the number is just stored, and SetUpUI applies it later.
    if (m_panel) {
        // With 3 rungs beaten, rounds 0 to 2 are claimed and round 3 is not.
        m_panel->SetClaimed(m_roundNumber < rungsBeaten);
    }
}

}  // namespace gridlane
