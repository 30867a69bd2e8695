/*
 * Lays out one card for each entry of a prize record and decides when the cards take taps. A
 * refresh hides what is there, then either the screen's controller or SetupPrizeCards takes over;
 * the latter finds the owner of the record and hands both to LayOut, which sizes the grid through
 * ShowCards and sets up each card. Cards stay in m_prizeBoardCards and are reused by later boards.
 * Input is off from LayOut until the screen has come in, and again from a claim until its popups
 * close or a request fails.
 */
#include "features/match_flow/prizes/ui_prize_board.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/ui/layout.h"
#include "features/match_flow/prizes/ui_prize_board_card.h"
#include "foundation/log/debug_utils.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"
#include "match/prizes/match_prize_record.h"
#include "platform/assets/pool_utils.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

DESCRIBED(UIPrizeBoard)

void UIPrizeBoard::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    if (!m_tutorialManager->IsStoryCompleted(TutorialStory::FirstMatch)) {
        Route(AnalyticsEventCode::Flow_PrizeScreen);
    }
    // Hides the cards of the previous board, so that none of them stays on view if no record turns
    // up.
    ShowCards(0);
    if (auto* controller = parameter.As<IUIElementController<UIPrizeBoard>>()) {
        controller->RefreshUI(*this);
    } else {
        SetupPrizeCards();
    }
}

void UIPrizeBoard::OnHasTransitionedIn() {
    UIElement::OnHasTransitionedIn();
    Listen({UIEventCode::PrizeEntry_Claim, UIEventCode::PrizeAwardPopupsClosed, GameEventCode::Network_RequestFailed},
           &UIPrizeBoard::OnClaimChanged);
    SetPrizeBoardCardInputActive(true);
}

// Only the claim switches input off; the other two codes switch it on. A failed request has to be
// among them, or the cards would stay dead after it.
void UIPrizeBoard::OnClaimChanged(EnumValue code) {
    SetPrizeBoardCardInputActive(code != UIEventCode::PrizeEntry_Claim);
}

// A match goes before an event, and an event before a ladder. The last branch needs a selected
// ladder.
void UIPrizeBoard::SetupPrizeCards() {
    std::shared_ptr<MatchPrizeRecord> board = m_matchEngine->SelectedMatchPrizeRecord();
    Ref<const ISinglePlayerMatchData> match = m_matchEngine->SelectedMatch();
    if (!board) {
        DebugUtils::LogError(this, "UIPrizeBoard:OnRefreshContent - MatchPrizeRecord for match " +
                                       (match ? match->Name() : "") + " is not available!");
    } else if (match) {
        LayOut(board, *match);
    } else if (m_matchEngine->SelectedEvent()) {
        LayOut(board, *m_matchEngine->SelectedEvent());
    } else {
        LayOut(board, *m_matchEngine->SelectedLadder());
    }
}

void UIPrizeBoard::SetupPrizeCards(const std::shared_ptr<MatchPrizeRecord>& board, const LadderGL* ladder) {
    if (board && ladder) {
        LayOut(board, *ladder);
    }
}

template <class Owner>
void UIPrizeBoard::LayOut(const std::shared_ptr<MatchPrizeRecord>& board, const Owner& owner) {
    const MatchPrizeRecord::Entries& entries = board->PrizeEntries();
    ShowCards(entries.size());
    for (size_t i = 0; i < entries.size(); ++i) {
        UIPrizeBoardCard& card = *m_prizeBoardCards.at(i);
        // Setup comes first, since the calls below read the entry that it stores.
        card.Setup(owner, board, entries[i]);
        entries[i]->m_isClaimed ? card.ShowFront() : card.ShowBack();
    }
    // ShowBack has just switched the unclaimed cards on, so this must follow the loop.
    SetPrizeBoardCardInputActive(false);
}

void UIPrizeBoard::ShowCards(size_t count) {
    // Signed, because a smaller board gives a negative number: 6 cards wanted with 10 made is -4,
    // and none is created.
    if (auto missing = static_cast<int>(count) - static_cast<int>(m_prizeBoardCards.size()); missing > 0) {
        for (const Ref<SceneObject>& card : PoolUtils::CreatePool(m_cardTemplateName, missing, m_cardsRoot.Get())) {
            card->SetName(m_cardTemplateName);
            m_prizeBoardCards.push_back(card->Find<UIPrizeBoardCard>());
            m_prizeBoardCards.back()->LocaliseTextComponents();
        }
    }
    for (size_t i = 0; i < m_prizeBoardCards.size(); ++i) {
        m_prizeBoardCards[i]->Owner().SetActive(i < count);
    }

    // The grid has about two and a half times as many columns as rows.
    int rows = std::max(RoundToInt(std::sqrt(static_cast<double>(count) / 2.5)), 1);
    // Rounds up, so the last row may have gaps: 7 cards give sqrt(2.8), about 1.7, so 2 rows and
    // (7 + 1) / 2 = 4 columns. No cards count as one cell.
    int columns = std::max((static_cast<int>(count) + rows - 1) / rows, 1);
    GridLayout& grid = *m_cardsRoot->Find<GridLayout>();
    grid.SetFixed(columns, 0);
    // There is one gap fewer than there are cells, hence the spacing taken off at the end.
    glm::vec2 size = glm::vec2(columns, rows) * (grid.CellSize() + grid.Spacing()) - grid.Spacing();
    glm::vec2 room = Owner().GetRect()->Size() / size;
    m_cardsRoot->GetRect()->SetSize(size);
    // The tighter direction sets the scale for both, and 1 is the limit, so a small board isn't
    // blown up.
    m_cardsRoot->GetTransform().SetLocalScale(std::min({room.x, room.y, 1.f}));
}

void UIPrizeBoard::SetPrizeBoardCardInputActive(bool isActive) {
    for (const Ref<UIPrizeBoardCard>& card : m_prizeBoardCards) {
        card->SetActiveInput(isActive);
    }
}

}  // namespace gridlane
