#include "match/engine/random_hand_generator.h"

#include <algorithm>
#include <limits>
#include <map>
#include <ranges>
#include <span>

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

/// A card that can be picked.
struct Choice {
    Card card;
    int rating;
    uint32_t meets;  // a bit for each requirement
};
/// The cheapest come first.
using Choices = std::vector<Choice>;

/// What a hand still lacks.
struct Gap {
    int places;
    int rating;
    std::vector<int> required;  // how many cards each requirement still needs

    bool IsOpen() const {
        return std::ranges::all_of(required, [this](int missing) { return missing <= places; });
    }
    Gap After(const Choice& taken) const {
        Gap rest{places - 1, rating - taken.rating, required};
        for (size_t i = 0; i < required.size(); ++i) {
            rest.required[i] -= taken.meets >> i & 1;
        }
        return rest;
    }
};

/// Whether any of these cards fill the gap.
bool CanFill(const Gap& gap, std::span<const Choice> choices) {
    if (gap.places <= 0 || !gap.IsOpen()) {
        return gap.places == 0 && gap.IsOpen() && gap.rating >= 0;
    }
    for (; !choices.empty() && choices.front().rating * gap.places <= gap.rating; choices = choices.subspan(1)) {
        if (CanFill(gap.After(choices.front()), choices.subspan(1))) {
            return true;
        }
    }
    return false;
}

/// A hand while it is being filled. It takes a card only if the others can still be found, so it never gets stuck.
class Draft {
public:
    Draft(Gap gap, Choices choices, RandomHandGenerator::Races races, RememberedRuns& runs)
        : m_gap(std::move(gap)), m_choices(std::move(choices)), m_races(std::move(races)), m_runs(runs) {}

    bool CanBeFilled() const { return CanFillWith(m_gap, nullptr); }

    /// Puts a card that the player has chosen into the race that suits it best. Leaves it out if no hand can have it.
    void Keep(const Card& chosen) {
        auto choice = std::ranges::find(m_choices, chosen, &Choice::card);
        if (choice != m_choices.end() && CanFillWith(m_gap.After(*choice), &*choice)) {
            auto lead = [&](const auto& race) { return Lead(race, *choice); };
            m_races.erase(std::ranges::max_element(m_races, {}, lead));
            Take(*choice);
        }
    }

    CardRecordList Fill() && {
        while (!m_races.empty()) {
            auto race = m_races.begin() + Random::Range(0, static_cast<int>(m_races.size()));
            std::vector<const Choice*> shortlist = Shortlist();
            std::ranges::stable_sort(shortlist, std::greater(), [&](const auto* one) { return Lead(*race, *one); });
            m_races.erase(race);
            Take(*shortlist[Random::Range(0, std::min(kGoodEnough, static_cast<int>(shortlist.size())))]);
        }
        std::ranges::stable_sort(m_hand, std::greater(), RatingOf);
        m_hand.resize(Hand::k_maxHandSize);
        return std::move(m_hand);
    }

private:
    static constexpr size_t kCarsLookedAt = 12;  // for each race; each car has to be simulated once
    static constexpr int kGoodEnough = 2;        // chance decides between that many of them

    /// The highest ratings that leave as much for the other places; if all exceed it, the lowest.
    std::vector<const Choice*> Shortlist() const {
        auto canBeTaken = [this](const Choice& choice) { return CanFillWith(m_gap.After(choice), &choice); };
        std::vector<const Choice*> shortlist;
        int share = m_gap.rating / m_gap.places + m_gap.places - 1;
        for (const Choice& choice : m_choices | std::views::reverse) {
            if (choice.rating <= share && shortlist.size() < kCarsLookedAt && canBeTaken(choice)) {
                shortlist.push_back(&choice);
            }
        }
        return shortlist.empty() ? std::vector<const Choice*>{&*std::ranges::find_if(m_choices, canBeTaken)}
                                 : shortlist;
    }

    /// Of cards that meet the same requirements, only as many of the cheapest are tried as there are places.
    bool CanFillWith(const Gap& gap, const Choice* taken) const {
        std::map<uint32_t, int> tried;
        Choices cheapest;
        for (const Choice& choice : m_choices) {
            if (&choice != taken && tried[choice.meets]++ < gap.places) {
                cheapest.push_back(choice);
            }
        }
        return CanFill(gap, cheapest);
    }

    /// How well the card does in the race, compared with the same few cars: the cheapest, the dearest and one between
    /// them. A single one could be so slow there, or so quick, that all others seem equal.
    int Lead(const std::shared_ptr<ChallengeData>& race, const Choice& choice) const {
        int lead = 0;
        for (const Card& measure : m_measures) {
            lead += m_runs.Lead(race, choice.card, measure);
        }
        return lead;
    }

    void Take(const Choice& choice) {
        m_gap = m_gap.After(choice);
        m_hand.push_back(choice.card);
        m_choices.erase(m_choices.begin() + (&choice - m_choices.data()));
    }

    Gap m_gap;
    Choices m_choices;
    RandomHandGenerator::Races m_races;  // those without a card
    RememberedRuns& m_runs;
    std::array<Card, 3> m_measures{m_choices.front().card, m_choices[m_choices.size() / 2].card, m_choices.back().card};
    CardRecordList m_hand;
};

}  // namespace

IRandomHandGenerator::RandomHand RandomHandGenerator::GetRandomHand(
    const std::shared_ptr<MatchEligibilityGroup>& eligibilityGroup, int challengeRQLimit,
    const std::string& matchName) {
    const Hand& hand = *m_matchEngine->PlayerHand();
    const Races& races = m_matchEngine->AllChallenges();
    RandomHand outcome = Build(
        {.races = races,
         .targetRQ = std::min(challengeRQLimit, m_playerLevelService->Level()),
         .requirements = eligibilityGroup.get(),
         .chosen = hand.NumCardsSet() < std::ssize(races) ? HandUtils::CreateCardRecordList(hand) : CardRecordList()},
        m_playerDeckService->KeptCards());
    Route(AnalyticsEventCode::Generic_Event, std::make_shared<RandomHandAnalytic>(matchName, outcome));
    return outcome;
}

IRandomHandGenerator::RandomHand RandomHandGenerator::Build(const Task& task, const CardRecordList& keptCards) {
    CardRecordList usable = keptCards;
    std::erase_if(usable, [now = Game::ServerTime()](const Card& card) {
        return !card->EligableForPicking() || !HandUtils::CanRace(*card, now);
    });
    if (usable.size() < task.races.size() || usable.empty()) {
        return {.error = WhyTooFewCards(keptCards)};
    }
    if (task.requirements && !task.requirements->FailedRequirements(usable).empty()) {
        return {.error = "HAND_SELECT_ERROR_ELIGIBLE_CARS"};
    }
    Choices choices;
    std::ranges::stable_sort(usable, {}, RatingOf);
    std::ranges::transform(usable, std::back_inserter(choices),
                           [](const Card& card) { return Choice{card, RatingOf(card), 0}; });
    Gap gap{static_cast<int>(task.races.size()), task.targetRQ, {}};
    for (int i = 0; task.requirements && i < task.requirements->Count(); ++i) {
        std::shared_ptr<MatchEligibility> requirement = task.requirements->GetEligiblity(i);
        gap.required.push_back(requirement->CardsRequiredCount());
        CardRecordList eligible = requirement->FindEligibleCardRecords(usable).value();
        for (const Card& card : eligible) {
            std::ranges::find(choices, card, &Choice::card)->meets |= 1u << i;
        }
    }
    Draft draft(gap, choices, task.races, m_runs);
    if (!draft.CanBeFilled()) {
        gap.rating = std::numeric_limits<int>::max();
        bool isTooExpensive = Draft(gap, choices, task.races, m_runs).CanBeFilled();
        return {.error = isTooExpensive ? "HAND_SELECT_ERROR_TOO_EXPENSIVE" : "HAND_SELECT_ERROR_GENERIC"};
    }
    for (const Card& card : task.chosen) {
        draft.Keep(card);
    }
    return {.hand = std::move(draft).Fill()};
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
