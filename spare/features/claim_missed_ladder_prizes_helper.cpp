/*
 * Offers a player the prizes still to be picked on one ladder. TryShowPendingPrizePickPopup
 * searches the ladders, asks with a popup and opens the award screen with this object as its
 * controller. The search must come first, because the RefreshUI methods read the ladder and the
 * board that it stores. Leaving the screen drops the board and runs the caller's callback.
 */
#include "spare/features/claim_missed_ladder_prizes_helper.h"

#include "contracts/player/i_player_prize_service.h"
#include "engine/core/while_alive.h"
#include "features/ladders/ladder_controller.h"
#include "features/match_flow/prizes/ui_prize_board.h"
#include "features/match_flow/screens/ui_card_award_screen.h"
#include "match/prizes/match_prize_record.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(ClaimMissedLadderPrizesHelper)

ClaimMissedLadderPrizesHelper::ClaimMissedLadderPrizesHelper(std::vector<std::shared_ptr<LadderGL>> ladders,
                                                             LadderController& controller)
    : m_ladders(std::move(ladders)), m_ladderController(controller) {}

void ClaimMissedLadderPrizesHelper::TryShowPendingPrizePickPopup(std::function<void()> onFinish) {
    m_onFinishAction = std::move(onFinish);
    // After the board has been shown, no new search is made, so one object can't offer a second
    // ladder.
    if (m_hasShownPrizePicks || !GetUnclaimedPrizePicks()) {
        Finish();
        return;
    }
    const std::string& name = m_currentLadderGL->m_ladderData.m_name;
    int picks = GetNumberOfPicks();
    // The two texts take different arguments: one pick passes only the name, while three picks
    // pass 3 and then the name.
    std::string message = picks == 1
                              ? Localisation::LocaliseFormat("POPUP_OUTSTANDING_ONE_PRIZE_PICK", name)
                              : Localisation::LocaliseFormat("POPUP_OUTSTANDING_MULTIPLE_PRIZE_PICKS", picks, name);
    auto leadToBoard = [this] {
        m_hasShownPrizePicks = true;
        m_screenManager->Show<UICardAwardScreen>(this);
    };
    // The popup can outlast this object, and the callback uses `this`, so it is wrapped to run
    // only while the object lives.
    m_screenManager->OpenPopup("MessagePopup", message, nullptr, WhileAlive(this, leadToBoard));
}

bool ClaimMissedLadderPrizesHelper::GetUnclaimedPrizePicks() {
    for (const std::shared_ptr<LadderGL>& ladder : m_ladders) {
        std::shared_ptr<MatchPrizeRecord> board = m_playerPrizeService->GetMatchPrizeRecord(ladder.get());
        // A ladder may have no board, and a board without picks left is passed over.
        if (board && board->GetNumOutstandingPrizePicks() > 0) {
            m_currentLadderGL = ladder;
            m_outstandingPrizePicksMatchPrizeRecord = board;
            return true;
        }
    }
    return false;
}

void ClaimMissedLadderPrizesHelper::RefreshUI(UICardAwardScreen& screen) {
    screen.SetMatchLabelText(m_currentLadderGL->m_ladderData.m_name);
    screen.SetIsOutstandingPrizePicks(true);
    screen.ShowBars();
}

void ClaimMissedLadderPrizesHelper::RefreshUI(UIPrizeBoard& board) {
    board.SetupPrizeCards(GetMatchPrizeRecord(), m_currentLadderGL.get());
}

int ClaimMissedLadderPrizesHelper::GetNumberOfPicks() {
    // Without a board, as before a search or after the player has left, the count is 0.
    return GetMatchPrizeRecord() ? GetMatchPrizeRecord()->GetNumOutstandingPrizePicks() : 0;
}

int ClaimMissedLadderPrizesHelper::GetNumberOfPrizesUnclaimed() {
    return GetMatchPrizeRecord() ? GetMatchPrizeRecord()->GetNumPrizesUnclaimed() : 0;
}

void ClaimMissedLadderPrizesHelper::OnSwitchToPrevScreen(UICardAwardScreen& screen) {
    // Takes back what RefreshUI set on the screen.
    screen.SetIsOutstandingPrizePicks(false);
    m_outstandingPrizePicksMatchPrizeRecord = nullptr;
    m_ladderController->ShowLandingScreen();
    Finish();
}

void ClaimMissedLadderPrizesHelper::Finish() {
    // Empties the member before the call, so the callback runs once and may itself start another
    // offer without having its new callback erased.
    if (std::function<void()> finish = std::exchange(m_onFinishAction, nullptr)) {
        finish();
    }
}

}  // namespace gridlane
