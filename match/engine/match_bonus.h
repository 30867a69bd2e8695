// Events give more points for a win with the right kind of car.
#pragma once

#include <memory>

#include "contracts/match/match_fwd.h"
#include "engine/core/guid.h"

namespace gridlane {

class ICardFilteringManager;
class MatchEligibility;

/// The game and the server use this same rule for their scores.
struct MatchBonus {
    std::shared_ptr<MatchEligibility> cars{};  // null when there is no bonus
    int percent = 100;

    /// `filtering` is needed only for an event with bonus criteria.
    static MatchBonus Of(const EventGL& event, ICardFilteringManager* filtering);

    /// A bonus for the cars of one group. There is none if the group doesn't exist.
    static MatchBonus OfGroup(const GUID& cardGroup, int percent);

    /// Only a win against a car that has finished can earn the bonus.
    bool IsEarnedBy(const ChallengeResult& result) const;
    /// Raises the player's score if the race has earned the bonus. Returns whether it has.
    bool ApplyTo(ChallengeResult& result) const;
    float Multiplier() const { return static_cast<float>(percent) / 100; }
};

}  // namespace gridlane
