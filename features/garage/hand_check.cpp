/*
 * Checks the player's hand against the selected match and words the problems as localised texts.
 * The list of cards and their total rating are taken once by the constructor, while the ladder and
 * the event are read at each call, so a changed hand needs a new HandCheck. The methods that look
 * for a problem return an empty text if they find none.
 */
#include "features/garage/hand_check.h"

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "match/eligibility/match_eligibility_utils.h"
#include "match/engine/hand.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"
#include "platform/languages/localisation.h"
#include "ui/cards/hands/ui_hand.h"

namespace gridlane {

// Members are initialised in the order of their declaration, so m_cards must be declared before
// m_rating, which is computed from it.
HandCheck::HandCheck(const IMatchEngine& matchEngine, int playerLevel)
    : m_matchEngine(matchEngine),
      m_level(playerLevel),
      m_cards(HandUtils::CreateCardRecordList(*matchEngine.PlayerHand())),
      m_rating(HandUtils::TotalRating(m_cards)) {
    // Without the null entries, the size is the number of cards, and WhyUnfitToRace can
    // dereference each one.
    std::erase(m_cards, nullptr);
}

std::string HandCheck::WhyIncomplete() const {
    if (int missing = MatchHandSize(m_matchEngine) - static_cast<int>(m_cards.size()); missing != 0) {
        return missing == 1 ? Localisation::Localise("POPUP_HAND_MISSING_ONE_CARD")
                            : Localisation::LocaliseFormat("POPUP_HAND_MISSING_MULTIPLE_CARDS", missing);
    }
    return "";
}

std::string HandCheck::WhyRepetitive() const {
    std::shared_ptr<EventGL> event = m_matchEngine.SelectedEvent();
    return event && event->m_eventData.m_noDuplicates && HandUtils::HasDuplicates(m_cards)
               ? Localisation::Localise("POPUP_HAND_NO_DUPLICATES")
               : "";
}

bool HandCheck::IsRatingAllowed() const {
    std::shared_ptr<LadderGL> ladder = m_matchEngine.SelectedLadder();
    std::shared_ptr<EventGL> event = m_matchEngine.SelectedEvent();
    // The level and the event's maximum are inclusive: at level 100, a rating of 100 passes. If no
    // ladder or event is selected, it sets no limit.
    return m_rating <= m_level && (!ladder || ladder->DoesRQSatisfyCurrentZone(m_rating)) &&
           (!event || m_rating <= event->m_eventData.m_maxHandRQ);
}

std::string HandCheck::WhatTheMatchAsksOfTheRating() const {
    std::shared_ptr<LadderGL> ladder = m_matchEngine.SelectedLadder();
    // Caps the rating at the level, so that the ladder is named only if it would refuse even the
    // capped value. With level 100 and rating 120, a zone that accepts 100 gives no ladder text.
    if (ladder && !ladder->DoesRQSatisfyCurrentZone(std::min(m_rating, m_level))) {
        return Localisation::LocaliseFormat("POPUP_HAND_LADDER_RATING_INVALID", m_rating,
                                            *ladder->GetCurrentRQComparitor(), ladder->GetCurrentRQTargetNumber());
    }
    std::shared_ptr<EventGL> event = m_matchEngine.SelectedEvent();
    // Doesn't compare the rating with the maximum, so the text fits only after IsRatingAllowed has
    // returned false. The lower limit is the one to name: at level 100 and rating 120, a maximum
    // of 80 gives a text, while 110 gives none and leaves the answer to WhatTheLevelAllows.
    return event && event->m_eventData.m_maxHandRQ <= m_level
               ? Localisation::LocaliseFormat("POPUP_HAND_RATING_ABOVE_MAX", m_rating, event->m_eventData.m_maxHandRQ)
               : "";
}

std::string HandCheck::WhatTheLevelAllows() const {
    return Localisation::LocaliseFormat("POPUP_HAND_TOTAL_RATING_TOO_HIGH", m_rating, m_level);
}

std::string HandCheck::WhyUnfitToRace() const {
    std::string unfit;
    for (const std::shared_ptr<CardRecord>& card : m_cards) {
        if (!HandUtils::CanRace(*card, Game::ServerTime())) {
            unfit += (unfit.empty() ? "" : ", ") + card->CardData().Name();
        }
    }
    return unfit.empty() ? "" : Localisation::LocaliseFormat("POPUP_HAND_CARDS_FUSING_SERVICING_LOCKED", unfit);
}

MatchEligibilityList HandCheck::FailedRequirements() const {
    std::shared_ptr<MatchEligibilityGroup> requirements = MatchEligibilityUtils::SelectedRequirements(m_matchEngine);
    // A match without requirements gives the same empty list as a hand that meets them all.
    return requirements ? requirements->FailedRequirements(m_cards) : MatchEligibilityList();
}

}  // namespace gridlane
