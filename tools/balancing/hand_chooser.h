// Picks the hand that a thinking player would bring to a match.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "contracts/match/i_single_player_match_data.h"
#include "match/results/remembered_runs.h"

namespace gridlane {

/// It simulates each card on each race once and remembers the result, so use the same object for many matches.
class HandChooser {
public:
    struct Choice {
        CardRecordList hand{};  // in the order of the races; empty if no hand meets the limit and the requirement
        int lead = 0;           // the lead that the player expects
        /// The lowest rating of any winning hand of these cards; 0 if none wins.
        int ratingNeeded = 0;
    };
    /// A match of any mode. Only the first two requirements are taken into account.
    struct Task {
        std::vector<std::shared_ptr<ChallengeData>> races{};
        CardRecordList opponents{};
        std::shared_ptr<MatchEligibilityGroup> requirements{};
        int limit = 0;  // if below 1, only the player's level limits the hand
        float scoreMultiplier = 1;

        static Task Of(const ISinglePlayerMatchData& match);
    };
    /// By how many points a player misjudges a card on a race.
    using Misjudgement = std::function<int()>;

    Choice Choose(const Task& match, const CardRecordList& cards, int level,
                  const Misjudgement& misjudgement = nullptr);
    Choice Choose(const ISinglePlayerMatchData& match, const CardRecordList& cards, int level,
                  const Misjudgement& misjudgement = nullptr) {
        return Choose(Task::Of(match), cards, level, misjudgement);
    }
    /// The lead of these five cards in their worst order, and in their best one.
    std::pair<int, int> Leads(const Task& match, CardRecordList hand);
    std::pair<int, int> Leads(const ISinglePlayerMatchData& match, CardRecordList hand) {
        return Leads(Task::Of(match), std::move(hand));
    }

private:
    int Lead(const Task& match, size_t race, const std::shared_ptr<CardRecord>& card);

    RememberedRuns m_runs;
};

}  // namespace gridlane
