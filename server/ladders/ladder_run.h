// One time that a ladder is on: its design, with dates from the calendar and opponents of its own.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "server/ladders/ladder_designs.h"

namespace gridlane {

class ICardFilteringManager;
class MatchEligibilityGroup;

struct LadderRun : CalendarRun {
    explicit LadderRun(const CalendarRun& run);

    /// Those that run, and those that are announced.
    static std::vector<LadderRun> ListedAt(DateTime now);
    /// Refuses an id that is no ladder's.
    static LadderRun WithId(const GUID& id);
    /// None while that ladder isn't on.
    static std::optional<LadderRun> Running(std::string_view key, DateTime now);

    /// A hand for each rung, the same for all players; within a zone none loses to the one before it. They are chosen
    /// when somebody first asks.
    const std::vector<CardRecordList>& Opponents() const;

    const LadderDesign& design;
};

/// What a hand must hold in that zone.
std::shared_ptr<MatchEligibilityGroup> RequirementsOf(const LadderZoneRow& zone, ICardFilteringManager& filtering);

}  // namespace gridlane
