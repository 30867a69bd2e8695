/*
 * Decides which of two filter classes suits a match and returns the new object as a shared pointer
 * to their common base. One entry point judges by the event or ladder that the match engine has
 * selected and passes on no requirements; the other judges by the requirements that it is given.
 * Both hand their verdict to Make.
 */
#include "ui/cards/filter_options/card_filter_options_query_factory.h"

#include "contracts/match/i_match_engine.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"
#include "ui/cards/filter_options/card_filter_options_query.h"
#include "ui/cards/filter_options/card_filter_options_query_flexible_criteria.h"

namespace gridlane {

namespace {

bool IsFlexibleCriteria(const IMatchEngine& matchEngine) {
    // A club event is skipped here, but that doesn't settle the matter: like an event without such
    // criteria, it leaves the answer to the ladder.
    if (std::shared_ptr<EventGL> event = matchEngine.SelectedEvent(); event && !event->m_isClubEvent) {
        const EventData& data = event->m_eventData;
        if ((data.m_flexibleCriteria && data.m_flexibleCriteria->CriteriaCount() > 0) || data.m_bonusFlexibleCriteria) {
            return true;
        }
    }
    std::shared_ptr<LadderGL> ladder = matchEngine.SelectedLadder();
    return ladder && !ladder->m_ladderData.m_flexibleCriteria.empty();
}

std::shared_ptr<CardFilterOptionsQueryBase> Make(bool isFlexible, auto&&... arguments) {
    if (isFlexible) {
        return std::make_shared<CardFilterOptionsQueryFlexibleCriteria>(arguments...);
    }
    return std::make_shared<CardFilterOptionsQuery>(arguments...);
}

}  // namespace

std::shared_ptr<CardFilterOptionsQueryBase> CardFilterOptionsQueryFactory::CreateInstance(
    const IMatchEngine& matchEngine, ICardFilteringManager& cardFilteringManager, const CardList& cardList) {
    return Make(IsFlexibleCriteria(matchEngine), nullptr, cardFilteringManager, cardList);
}

std::shared_ptr<CardFilterOptionsQueryBase> CardFilterOptionsQueryFactory::CreateCardFilteringOptionsQuery(
    const MatchEligibilityGroup* requirements, ICardFilteringManager& cardFilteringManager, const CardList& cardList) {
    // Null counts as not flexible, so it gives a CardFilterOptionsQuery without requirements.
    return Make(requirements && requirements->IsFlexibleCriteria(), requirements, cardFilteringManager, cardList);
}

}  // namespace gridlane
