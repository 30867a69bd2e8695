// Picks the hand that a thinking player would bring to a match.
#pragma once

#include <map>
#include <optional>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/i_single_player_match_data.h"
#include "match/results/remembered_runs.h"

namespace gridlane {

/// It drives each card on each race once and remembers that, so keep it for many matches.
class HandChooser {
public:
    struct Choice {
        CardRecordList hand{};  // in the order of the races; empty when no hand meets rating and requirement
        int lead = 0;           // that the player expects
        /// The least that any winning hand of these cards is rated; 0 when none wins.
        int ratingNeeded = 0;
    };
    /// A match of any mode. Of its requirements the first is heeded, which is all that a row of a sheet can ask.
    struct Task {
        std::vector<std::shared_ptr<ChallengeData>> races{};
        CardRecordList opponents{};
        std::shared_ptr<MatchEligibilityGroup> requirements{};
        int limit = 0;  // below 1: only the player's level
        float scoreMultiplier = 1;

        static Task Of(const ISinglePlayerMatchData& match);
    };
    /// What a player gets wrong about one card on one race, in points.
    using Misjudgement = std::function<int()>;

    Choice Choose(const Task& match, const CardRecordList& cards, int level,
                  const Misjudgement& misjudgement = nullptr);
    Choice Choose(const ISinglePlayerMatchData& match, const CardRecordList& cards, int level,
                  const Misjudgement& misjudgement = nullptr) {
        return Choose(Task::Of(match), cards, level, misjudgement);
    }
    /// Of these five in the worst and in the best order.
    std::pair<int, int> Leads(const ISinglePlayerMatchData& match, CardRecordList hand);

private:
    int Lead(const Task& match, size_t race, const std::shared_ptr<CardRecord>& card);

    RememberedRuns m_runs;
};

}  // namespace gridlane
