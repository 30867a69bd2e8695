#include "match/engine/random_hand_generator.h"

#include <algorithm>

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_level_service.h"
#include "engine/core/format.h"
#include "engine/program/random.h"
#include "foundation/events/event_router.h"
#include "match/eligibility/match_eligibility.h"
#include "match/engine/hand.h"

namespace gridlane {

DESCRIBED(RandomHandGenerator)

namespace {

using Card = std::shared_ptr<CardRecord>;

int RatingOf(const Card& card) {
    return card->CardData().HandRating();
}

void SortBestFirst(CardRecordList& cards) {
    std::ranges::stable_sort(cards, std::greater(), RatingOf);
}

const char* WhyTooFewCards(const CardRecordList& keptCards) {
    bool anyFusing = false;
    bool anyServicing = false;
    for (const Card& card : keptCards) {
        if (!card->EligableForPicking()) {
            anyFusing |= card->IsFusing();
            anyServicing |= !card->IsFusing() && card->IsServicing();
        }
    }
    return !anyFusing     ? "HAND_SELECT_ERROR_SMALL_HAND_SERVICING"
           : anyServicing ? "HAND_SELECT_ERROR_SMALL_HAND_SERVICING_AND_FUSING"
                          : "HAND_SELECT_ERROR_SMALL_HAND_FUSING";
}

/// The cards that can still be picked, the best first. There are always enough for a hand.
struct Garage {
    CardRecordList candidates;
    CardRecordList required{};  // the candidates that meet the requirement
    int numRequired = 0;

    /// The cards among which the next one of the hand must be picked.
    const CardRecordList& PoolFor(const CardRecordList& hand) const {
        return std::ssize(hand) < numRequired ? required : candidates;
    }
    void Take(Card card, CardRecordList& hand) {
        std::erase(candidates, card);
        std::erase(required, card);
        hand.push_back(std::move(card));
    }
};

/// The rating of the hand if it is filled up with the cheapest cards.
int CheapestRating(Garage garage, CardRecordList hand, int handSize) {
    while (std::ssize(hand) < handSize) {
        garage.Take(garage.PoolFor(hand).back(), hand);
    }
    return HandUtils::TotalRating(hand);
}

/// Picks any card near the target. If there is none, it picks one of the best below it, or else the cheapest.
Card GetCandidateCardForTargetRQ(const CardRecordList& pool, int target, int tolerance) {
    auto first = std::ranges::find_if(pool, [&](const Card& card) { return RatingOf(card) <= target + tolerance; });
    if (first == pool.end()) {
        return pool.back();
    }
    int lowest = std::min(RatingOf(*first), target - tolerance);
    auto last = std::find_if(first, pool.end(), [lowest](const Card& card) { return RatingOf(card) < lowest; });
    return first[Random::Range(0, static_cast<int>(last - first))];
}

CardRecordList GetMaximumOneCriteriaHand(Garage garage, int handSize, int targetRQ) {
    CardRecordList hand;
    for (int remaining = handSize; remaining > 0; --remaining) {
        const CardRecordList& pool = garage.PoolFor(hand);
        Card card =
            GetCandidateCardForTargetRQ(pool, (targetRQ - HandUtils::TotalRating(hand)) / remaining, remaining - 1);
        // In a small garage, a card near the target may leave too little of the rating for the other cards.
        Garage rest = garage;
        CardRecordList withIt = hand;
        rest.Take(card, withIt);
        garage.Take(CheapestRating(rest, withIt, handSize) <= targetRQ ? card : pool.back(), hand);
    }
    return hand;
}

}  // namespace

IRandomHandGenerator::RandomHand RandomHandGenerator::GetRandomHand(
    const std::shared_ptr<MatchEligibilityGroup>& eligibilityGroup, int challengeRQLimit,
    const std::string& matchName) {
    RandomHand outcome = Build(m_playerDeckService->KeptCards(), eligibilityGroup.get(), m_matchEngine->NumChallenges(),
                               std::min(challengeRQLimit, m_playerLevelService->Level()));
    Route(AnalyticsEventCode::Generic_Event, std::make_shared<RandomHandAnalytic>(matchName, outcome));
    return outcome;
}

IRandomHandGenerator::RandomHand RandomHandGenerator::Build(const CardRecordList& keptCards,
                                                            const MatchEligibilityGroup* requirements, int handSize,
                                                            int targetRQ) {
    Garage garage{keptCards};
    std::erase_if(garage.candidates, [now = Game::ServerTime()](const Card& card) {
        return !card->EligableForPicking() || !HandUtils::CanRace(*card, now);
    });
    SortBestFirst(garage.candidates);
    if (std::ssize(garage.candidates) < handSize) {
        return {.error = WhyTooFewCards(keptCards)};
    }
    if (requirements && !requirements->FailedRequirements(garage.candidates).empty()) {
        return {.error = "HAND_SELECT_ERROR_ELIGIBLE_CARS"};
    }
    if (requirements && requirements->Count() == 1) {
        garage.required = requirements->GetEligiblity(0)->FindEligibleCardRecords(garage.candidates).value();
        garage.numRequired = requirements->GetEligiblity(0)->CardsRequiredCount();
        SortBestFirst(garage.required);
    }
    if (garage.numRequired > handSize || CheapestRating(garage, {}, handSize) > targetRQ) {
        return {.error = "HAND_SELECT_ERROR_TOO_EXPENSIVE"};
    }
    if (requirements && requirements->Count() > 1) {
        return {.error = "HAND_SELECT_ERROR_GENERIC"};
    }
    CardRecordList hand = GetMaximumOneCriteriaHand(garage, handSize, targetRQ);
    SortBestFirst(hand);
    hand.resize(Hand::k_maxHandSize);
    return {.hand = hand};
}

bool RandomHandAnalytic::SetPayload(AnalyticsCollector&, AnalyticsEventCode, AnalyticsPayload& payload) {
    payload.Add("Event", m_matchName);
    if (!m_outcome.error.empty()) {
        payload.Add("ErrorMessage", m_outcome.error);
        return true;
    }
    for (size_t slot = 1; slot <= m_outcome.hand.size(); ++slot) {
        if (const Card& card = m_outcome.hand[slot - 1]) {
            payload.Add(Format("CarSlot{0} Type", slot), card->CardData().FullDisplayName());
            payload.Add(Format("CarSlot{0} GUID", slot), card->Guid().ToString());
            payload.Add(Format("CarSlot{0} Tier", slot), std::to_string(card->CardData().Tier()));
            payload.Add(Format("CarSlot{0} RQ", slot), std::to_string(RatingOf(card)));
        }
    }
    payload.Add("CurrentHandPoints", std::to_string(HandUtils::TotalRating(m_outcome.hand)));
    return true;
}

}  // namespace gridlane
