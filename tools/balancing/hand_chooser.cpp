/*
 * Finds the hand with the highest total lead over an opponent, within a rating limit and the
 * match's requirements. Choose goes through the races one by one and keeps only the best partial
 * hand for each pair of total rating and required cards met, which avoids trying each combination.
 * WorthALook shortens the candidates before AddRace extends the partial hands by one race. Leads
 * instead tries the orders of a given hand. Both get their figures from Lead, which asks m_runs.
 */
#include "tools/balancing/hand_chooser.h"

#include <algorithm>

#include "cards/card_record.h"
#include "match/campaign/opponent_list.h"
#include "match/eligibility/match_eligibility.h"
#include "match/engine/hand.h"
#include "match/races/challenge_data.h"
#include "match/races/challenge_set_list.h"

namespace gridlane {

namespace {

/// A number of cards for each of the first two requirements.
using Counts = std::array<int, 2>;

/// A card for one race.
struct Candidate {
    // The index in the list of cards given to Choose; it also tells whether a hand already has the
    // card.
    size_t card = 0;
    int lead = 0;
    int rating = 0;
    Counts meets{};  // 1 for each requirement that the card meets
};

/// A choice of cards for the first races only.
struct Partial {
    // Only the entries of the races added so far are meaningful; the rest are still 0, which is
    // also a valid index.
    std::array<size_t, Hand::k_maxHandSize> cards{};
    int lead = 0;
};
/// The best choice for each rating and number of required cards.
using Partials = std::map<std::pair<int, Counts>, Partial>;

/// Drops the cards that no hand needs, because five others are at least as quick, as cheap and as much required: the
/// other four races can't use up all of those.
std::vector<Candidate> WorthALook(std::vector<Candidate> all) {
    // After this sort each kept card leads by at least as much as the next one, so isBetter needs
    // to compare only rating and requirements.
    std::ranges::stable_sort(all, std::greater(), &Candidate::lead);
    std::vector<Candidate> kept;
    for (const Candidate& one : all) {
        auto isBetter = [&](const Candidate& other) {
            return other.rating <= one.rating && std::ranges::equal(other.meets, one.meets, std::greater_equal());
        };
        if (std::ranges::count_if(kept, isBetter) < Hand::k_maxHandSize) {
            kept.push_back(one);
        }
    }
    return kept;
}

Partials AddRace(const Partials& before, size_t race, const std::vector<Candidate>& candidates, int limit,
                 Counts required) {
    Partials after;
    for (const auto& [terms, partial] : before) {
        for (const Candidate& one : candidates) {
            int rating = terms.first + one.rating;
            // A card may drive only once in a hand, so the cards of the earlier races are
            // searched.
            if (rating > limit || std::count(partial.cards.begin(), partial.cards.begin() + race, one.card) > 0) {
                continue;
            }
            Partial longer = partial;
            longer.cards[race] = one.card;
            longer.lead += one.lead;
            Counts met;
            for (size_t i = 0; i < met.size(); ++i) {
                // Capped at what is required: a third card for a requirement of two still counts
                // as two. This keeps the number of entries small and lets Choose test for
                // equality.
                met[i] = std::min(terms.second[i] + one.meets[i], required[i]);
            }
            auto [best, isNew] = after.try_emplace({rating, met}, longer);
            // On a tie the hand found first stays.
            if (longer.lead > best->second.lead) {
                best->second = longer;
            }
        }
    }
    return after;
}

}  // namespace

HandChooser::Task HandChooser::Task::Of(const ISinglePlayerMatchData& match) {
    return {match.GetChallengeSetData()->Challenges(), match.GetOpponentData()->PickHandCardsForCampaignMatch(match),
            match.EligibilityGroup(), match.HandRQ(), match.ScoreMultiplier()};
}

HandChooser::Choice HandChooser::Choose(const Task& match, const CardRecordList& cards, int level,
                                        const Misjudgement& misjudgement) {
    // A limit below 1 means that only the level counts. With level 150 and limit 120, the hand may
    // total 120.
    int limit = match.limit >= 1 ? std::min(level, match.limit) : level;
    std::vector<Candidate> candidates;
    for (const std::shared_ptr<CardRecord>& card : cards) {
        candidates.push_back({candidates.size(), 0, card->CardData().HandRating()});
    }
    Counts required{};
    for (size_t i = 0; match.requirements && i < required.size() && std::cmp_less(i, match.requirements->Count());
         ++i) {
        std::shared_ptr<MatchEligibility> requirement = match.requirements->GetEligiblity(static_cast<int>(i));
        required[i] = requirement->CardsRequiredCount();
        for (Candidate& one : candidates) {
            one.meets[i] = requirement->Admits(cards[one.card]);
        }
    }

    size_t races = match.races.size();
    // One empty hand with rating 0 is the start; without it AddRace would have nothing to extend.
    Partials hands{{{0, Counts{}}, {}}};
    for (size_t race = 0; race < races; ++race) {
        for (Candidate& one : candidates) {
            // Drawn once for each card and race, so that all hands share the same error. The
            // resulting lead and needed rating then contain these errors too.
            one.lead = Lead(match, race, cards[one.card]) + (misjudgement ? misjudgement() : 0);
        }
        hands = AddRace(hands, race, WorthALook(candidates), limit, required);
    }

    Choice choice;
    for (const auto& [terms, hand] : hands) {  // sorted by rating, the lowest first
        if (terms.second != required) {
            continue;
        }
        // Because of the order, the first hand with a positive lead has the lowest rating that can
        // win.
        if (hand.lead > 0 && choice.ratingNeeded == 0) {
            choice.ratingNeeded = terms.first;
        }
        // Only a higher lead replaces the choice, so among equals the cheapest hand stays.
        if (choice.hand.empty() || hand.lead > choice.lead) {
            choice.lead = hand.lead;
            choice.hand.resize(races);
            std::ranges::transform(hand.cards.begin(), hand.cards.begin() + races, choice.hand.begin(),
                                   [&](size_t card) { return cards[card]; });
        }
    }
    return choice;
}

// Returns the total leads of the worst and the best order. For five cards it looks up 25 single
// leads once and adds them up for 120 orders. An empty hand gives 0 for both.
std::pair<int, int> HandChooser::Leads(const Task& match, CardRecordList hand) {
    std::map<const CardRecord*, std::vector<int>> leads;
    for (const std::shared_ptr<CardRecord>& card : hand) {
        for (size_t race = 0; race < hand.size(); ++race) {
            leads[card.get()].push_back(Lead(match, race, card));
        }
    }
    std::vector<int> totals;
    // next_permutation reaches each order only if it starts from the sorted one. Sorting by
    // pointer is enough, as the totals don't depend on where it starts.
    std::ranges::sort(hand);
    do {
        int& total = totals.emplace_back(0);
        for (size_t race = 0; race < hand.size(); ++race) {
            total += leads[hand[race].get()][race];
        }
    } while (std::ranges::next_permutation(hand).found);
    return {std::ranges::min(totals), std::ranges::max(totals)};
}

// `at` throws if the match has fewer races or opposing cards than the hand has cards.
int HandChooser::Lead(const Task& match, size_t race, const std::shared_ptr<CardRecord>& card) {
    return m_runs.Lead(match.races.at(race), card, match.opponents.at(race), match.scoreMultiplier);
}

}  // namespace gridlane
