/*
 * Finds the slot with the highest-rated card, tells the messages one by one while pointing at that
 * card during the second, then completes the story and asks for the hand's next button.
 */
#include "features/onboarding/tutorial/card_care/race_quota_overlay.h"

#include "cards/card_data.h"
#include "contracts/match/i_match_engine.h"
#include "features/onboarding/guides/hand_screen.h"
#include "match/engine/hand.h"
#include "ui/cards/hands/ui_hand_card.h"

namespace gridlane {

DESCRIBED(UIPickPlayerDeckScreenFirstTimeRaceQuotaExceededTutorialOverlay)

Routine UIPickPlayerDeckScreenFirstTimeRaceQuotaExceededTutorialOverlay::Script() {
    constexpr int kHighestCard = 1;
    const Hand& hand = *m_matchEngine->PlayerHand();
    // Empty slots count as 0. On a tie the lowest slot wins: ratings of 30, 0, 45, 45 give slot 2.
    int highest = std::ranges::max(std::views::iota(0, Hand::k_maxHandSize), {}, [&hand](int slot) {
        return hand.GetCardData(slot) ? hand.GetCardData(slot)->HandRating() : 0;
    });
    for (; m_currentMessageIdx < std::ssize(m_messages); ++m_currentMessageIdx) {
        GuideTarget about = m_currentMessageIdx == kHighestCard ? HandCard(highest).Owner() : GuideTarget();
        AWAIT(Tell(m_currentMessageIdx, about));
    }
    AWAIT(TakeMessageOut());
    Complete();
    Route(UIEventCode::BottomBar_ShowHandNextButton, true);
}

}  // namespace gridlane
