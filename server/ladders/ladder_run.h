// One run of a ladder: its design, with dates from the calendar and with opponents of its own.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "server/ladders/ladder_designs.h"

namespace gridlane {

class ICardFilteringManager;
class MatchEligibilityGroup;

struct LadderRun : CalendarRun {
    explicit LadderRun(const CalendarRun& run);

    /// The runs that are on, and those that are announced.
    static std::vector<LadderRun> ListedAt(DateTime now);
    /// Refuses the request if no ladder has that id.
    static LadderRun WithId(const GUID& id);
    /// None if that ladder isn't on.
    static std::optional<LadderRun> Running(std::string_view key, DateTime now);

    /// The opponent's hand on each rung, the same for all players. Within a zone no hand loses to the one before it.
    /// The hands are chosen when they are first asked for.
    const std::vector<CardRecordList>& Opponents() const;

    const LadderDesign& design;
};

/// The cards that a hand must contain in that zone.
std::shared_ptr<MatchEligibilityGroup> RequirementsOf(const LadderZoneRow& zone, ICardFilteringManager& filtering);

}  // namespace gridlane
