// More points for a win with the right kind of car, as events give them.
#pragma once

#include <memory>

#include "contracts/match/match_fwd.h"
#include "engine/core/guid.h"

namespace gridlane {

class ICardFilteringManager;
class MatchEligibility;

/// The game and the server score by this one rule.
struct MatchBonus {
    std::shared_ptr<MatchEligibility> cars{};  // null: no bonus
    int percent = 100;

    /// The filtering is needed only for an event with bonus criteria.
    static MatchBonus Of(const EventGL& event, ICardFilteringManager* filtering);

    /// For the cars of one group; none for a group that doesn't exist.
    static MatchBonus OfGroup(const GUID& cardGroup, int percent);

    /// Only a win against a car that finished can earn it.
    bool IsEarnedBy(const ChallengeResult& result) const;
    /// Raises the player's score when the race has earned it, and says whether it has.
    bool ApplyTo(ChallengeResult& result) const;
    float Multiplier() const { return static_cast<float>(percent) / 100; }
};

}  // namespace gridlane
