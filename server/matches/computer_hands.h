// Chooses hands for the computer: for the opponents on ladders, and for the computer drivers in events and clubs.
//
//   ComputerHands hands(set.Challenges(), 300, requirements);    // keep it: it asks the requirements once
//   CardRecordList cards = hands.Choose(0.7f, run.Seed() + place);
#pragma once

#include "contracts/cards/card_fwd.h"
#include "match/results/remembered_runs.h"
#include "network/records/card_records.h"

namespace gridlane {

class MatchEligibilityGroup;

/// Chooses as a player would, among the cars that packs give: for each race one that is quick there, no car twice,
/// within the limit and the requirements. Requirements may ask for kinds of cars, not for upgrades.
class ComputerHands {
public:
    /// `requirements` may be null.
    ComputerHands(std::vector<std::shared_ptr<ChallengeData>> races, int maxHandRating,
                  const MatchEligibilityGroup* requirements);

    /// A card for each race, in their order. At strength 0 the cars have no upgrades, use 60 % of the limit and are
    /// only fairly well chosen. At strength 1 they use the whole limit, are fully upgraded and are the quickest of
    /// those that were tried. The same seed gives the same cards with the same ids. Throws if the limit and the
    /// requirements allow no hand.
    CardRecordList Choose(float strength, uint64_t seed) const;

    /// The results of all cars on all races that the server has simulated so far. Matches between computer drivers use
    /// it too.
    static RememberedRuns& Runs();

private:
    struct Car {
        std::shared_ptr<CardRecord> stock;
        int rating;
        uint32_t meets;  // one bit for each requirement that the car meets
    };
    struct Draft;

    /// Empty if the cars that the requirements demand exceed the limit.
    std::vector<const Car*> Pick(Draft draft) const;
    std::vector<const Car*> Shortlist(const Draft& draft, int share) const;

    std::vector<std::shared_ptr<ChallengeData>> m_races;
    int m_maxHandRating;
    std::vector<int> m_cardsRequired;
    std::vector<Car> m_cars;  // sorted by rating, the highest first
};

/// The card with only what other players may see of it.
std::shared_ptr<StrippedCardRecordDto> Stripped(const CardRecord& card);

}  // namespace gridlane
