// The hands of those who aren't people: a ladder's opponents, the computer players of events and clubs.
//
//   ComputerHands hands(set.Challenges(), 300, requirements);    // keep it: it asks the requirements once
//   CardRecordList cards = hands.Choose(0.7f, run.Seed() + place);
#pragma once

#include "contracts/cards/card_fwd.h"
#include "match/results/remembered_runs.h"
#include "network/records/card_records.h"

namespace gridlane {

class MatchEligibilityGroup;

/// Chooses as a player would, among the cars that packs give: for each race one that is quick there, all five
/// different, within the limit and the requirements. Requirements may ask for kinds of cars, not for upgrades.
class ComputerHands {
public:
    /// `requirements` may be null.
    ComputerHands(std::vector<std::shared_ptr<ChallengeData>> races, int maxHandRating,
                  const MatchEligibilityGroup* requirements);

    /// In the order of the races. At strength 0 the cars are bare, use 60 % of the limit and are only fairly well
    /// chosen; at 1 they use all of it, are fully upgraded and the quickest that were looked at. The same seed gives
    /// the same cards with the same ids. Throws when limit and requirements allow no hand.
    CardRecordList Choose(float strength, uint64_t seed) const;

    /// The server's memory of what cars do on races; also for the matches of computer players among themselves.
    static RememberedRuns& Runs();

private:
    struct Car {
        std::shared_ptr<CardRecord> stock;
        int rating;
        uint32_t meets;  // a bit for each requirement
    };
    struct Draft;

    /// Empty when the cars that the requirements force on it don't fit the limit.
    std::vector<const Car*> Pick(Draft draft) const;
    std::vector<const Car*> Shortlist(const Draft& draft, int share) const;

    std::vector<std::shared_ptr<ChallengeData>> m_races;
    int m_maxHandRating;
    std::vector<int> m_cardsRequired;
    std::vector<Car> m_cars;  // by falling rating
};

/// A card as others get to see it.
std::shared_ptr<StrippedCardRecordDto> Stripped(const CardRecord& card);

}  // namespace gridlane
