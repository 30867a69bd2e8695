/*
 * Keeps one prize entry with its record and owner, and takes it from face down to face up. A tap
 * that passes CanClaimPrize only routes PrizeEntry_Claim with the card itself; the card turns
 * later, when PrizeEntry_Claimed comes back with the same entry. Setup has to run before either
 * side is shown.
 */
#include "features/match_flow/prizes/ui_prize_board_card.h"

#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "match/campaign/match_list.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"
#include "match/prizes/match_prize_record.h"
#include "platform/audio/play_sound.h"
#include "player/progress/player_match_prizes.h"
#include "ui/cards/decorations/ui_card_award.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

DESCRIBED(UIPrizeBoardCard)

void UIPrizeBoardCard::Setup(const ISinglePlayerMatchData& match, const Board& board, const Entry& entry) {
    Keep(board, entry);
    // Null for a match that isn't a MatchData, and CampaignMatch then returns null.
    m_matchData = dynamic_cast<const MatchData*>(&match);
}

void UIPrizeBoardCard::Setup(const EventGL& event, const Board& board, const Entry& entry) {
    Keep(board, entry);
    m_eventMatchGuid = event.m_eventData.m_eventId;
}

void UIPrizeBoardCard::Setup(const LadderGL& ladder, const Board& board, const Entry& entry) {
    Keep(board, entry);
    m_ladderMatchGuid = ladder.m_ladderData.m_ladderId;
}

// Cards are reused, so each Setup calls this first to wipe the previous owner, then sets its own.
// Otherwise a card that once belonged to a ladder would still report that ladder's id on an
// event's board.
void UIPrizeBoardCard::Keep(const Board& board, const Entry& entry) {
    m_matchPrizeRecord = board;
    m_prizeEntryRecord = entry;
    m_matchData = nullptr;
    m_eventMatchGuid = m_ladderMatchGuid = GUID::Invalid;
}

void UIPrizeBoardCard::OnWillTransitionIn() {
    UIElement::OnWillTransitionIn();
    Listen({UIEventCode::PrizeEntry_Claimed}, &UIPrizeBoardCard::OnPrizeEntryClaimed);
}

void UIPrizeBoardCard::ShowFront() {
    FillFront();
    m_animator->Play("Front");
}

void UIPrizeBoardCard::ShowBack() {
    m_animator->Play("Back");
    SetActiveInput(true);
}

// Exactly one face is active: the car if the prize has card data, otherwise the amount.
void UIPrizeBoardCard::FillFront() {
    const PrizeEntryRecord& prize = *m_prizeEntryRecord;
    m_carFace->Owner().SetActive(prize.m_prizeCardData != nullptr);
    m_amountFace->Owner().SetActive(!prize.m_prizeCardData);
    if (prize.m_prizeCardData) {
        m_carFace->SetupAsStockCar(*prize.m_prizeCardData);
    } else {
        m_amountFace->Setup({prize.m_prizeType, prize.m_prizeValue});
    }
    SetActiveInput(false);
}

void UIPrizeBoardCard::SetActiveInput(bool isActive) {
    m_eventTrigger->SetInteractable(isActive && m_prizeEntryRecord && !m_prizeEntryRecord->m_isClaimed);
}

// False before Setup. Keep stores record and entry together, so testing the record covers both. A
// request that is under way for another card blocks this one too.
bool UIPrizeBoardCard::CanClaimPrize() const {
    return m_matchPrizeRecord && !Game::Find<PlayerMatchPrizes>()->NetworkClaimPrizeRequested() &&
           !m_prizeEntryRecord->m_isBeingClaimed && !m_prizeEntryRecord->m_isClaimed &&
           m_matchPrizeRecord->GetNumOutstandingPrizePicks() > 0;
}

void UIPrizeBoardCard::OnClicked() {
    if (CanClaimPrize()) {
        PlaySound(SoundClipName::PrizeCardTurn);
        Route(UIEventCode::PrizeEntry_Claim, this);
    }
}

void UIPrizeBoardCard::OnPrizeEntryClaimed(const PrizeEntryClaimedData& data) {
    // Each listening card hears of each claim, so it compares pointers to find its own. Hidden
    // spare cards may still hold an old entry and stay out of it.
    if (data.entry != m_prizeEntryRecord || !Owner().IsActiveInHierarchy()) {
        return;
    }
    PrizeType type = data.entry->m_prizeType;
    if (type == PrizeType::XP || type == PrizeType::Cash || type == PrizeType::Gold) {
        Route(UIEventCode::TopBar_LockAnimations, true);  // the bar counts up once the prize has flown there
    }
    // Filled before the turn starts, so that the right prize comes into view; this also ends input
    // for the card.
    FillFront();
    m_animator->Play("Turn");
}

}  // namespace gridlane
