/*
 * Joins the runs of the calendar with their designs and chooses the opponents of each rung. Runs
 * are found by time, id or key. Opponents() builds the hands zone by zone at first use and keeps
 * them in LadderDesignList, where later LadderRun objects with the same id find them.
 * RequirementsOf turns a zone's rules into the group that applies to the computer's hands and to
 * the player's match alike.
 */
#include "server/ladders/ladder_run.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "cards/query/card_filtering_manager.h"
#include "foundation/sheets/design_table.h"
#include "match/eligibility/match_eligibility.h"
#include "match/ladders/ladder_utils.h"
#include "match/races/challenge_set_list.h"
#include "server/features.h"
#include "server/matches/computer_hands.h"

namespace gridlane {

namespace {

using Hands = std::vector<CardRecordList>;

const Calendar& LadderCalendar() {
    return DesignTable<LadderDesignList>()->GetCalendar();
}

// Adds up the leads of all races, pairing cards by position. Below 0 means that `hand` loses to
// `other`.
int Lead(const LadderZoneRow& zone, const CardRecordList& hand, const CardRecordList& other) {
    int lead = 0;
    for (size_t race = 0; race < hand.size(); ++race) {
        lead += ComputerHands::Runs().Lead(zone.Races().Challenges()[race], hand[race], other[race]);
    }
    return lead;
}

/// Chooses the hands of a zone. By chance a weaker hand can beat a stronger one, so each new hand is put before the
/// first one that it loses to.
Hands ChooseZone(const LadderRun& run, int firstRung) {
    const LadderDesign& design = run.design;
    const LadderZoneRow& zone = design.ZoneOf(firstRung);
    CardFilteringManager filtering;
    ComputerHands chooser(zone.Races().Challenges(), zone.handRating, RequirementsOf(zone, filtering).get());
    Hands hands;
    for (int rung = firstRung; rung < firstRung + design.zoneSize; ++rung) {
        // Runs from 0 at the first rung to 1 at the last, over the whole ladder: with 10 rungs,
        // rung 3 gets 3/9. The lower bound of 1 avoids 0/0 on a ladder with a single rung.
        float height = static_cast<float>(rung) / static_cast<float>(std::max(design.NumRungs() - 1, 1));
        CardRecordList hand =
            chooser.Choose(std::lerp(design.firstStrength, design.lastStrength, height), run.Seed() + rung);
        // If the new hand loses only to the second of A and B, the order becomes A, new, B. If it
        // loses to none, it goes last.
        hands.insert(std::ranges::find_if(hands, [&](const auto& other) { return Lead(zone, hand, other) < 0; }), hand);
    }
    return hands;
}

}  // namespace

// `entry` is the position of the design in the sheet, which the calendar's entries share.
LadderRun::LadderRun(const CalendarRun& run)
    : CalendarRun(run), design(DesignTable<LadderDesignList>()->Designs().at(run.entry)) {}

std::vector<LadderRun> LadderRun::ListedAt(DateTime now) {
    std::vector<CalendarRun> runs =
        LadderCalendar().Between(now, now + TimeSpan::FromDays(LadderUtils::kLadderDisplayInAdvanceDaysValue));
    return std::vector<LadderRun>(runs.begin(), runs.end());
}

LadderRun LadderRun::WithId(const GUID& id) {
    std::optional<CalendarRun> run = LadderCalendar().Find(id);
    if (!run) {
        throw Refusal(400, "There is no such challenge");
    }
    return LadderRun(*run);
}

std::optional<LadderRun> LadderRun::Running(std::string_view key, DateTime now) {
    // A span of no length yields the runs that are on at this moment.
    for (const CalendarRun& run : LadderCalendar().Between(now, now)) {
        if (LadderRun ladder(run); ladder.design.key == key) {
            return ladder;
        }
    }
    return std::nullopt;
}

// The reference points into the shared map. Don't hold it while asking for another run's
// opponents, since that may clear the map.
const Hands& LadderRun::Opponents() const {
    constexpr size_t kMostRunsKept = 32;  // several times as many as are listed at once
    std::map<GUID, Hands>& chosen = DesignTable<LadderDesignList>()->ChosenOpponents();
    if (auto known = chosen.find(id); known != chosen.end()) {
        return known->second;
    }
    Hands hands;
    // Zones are appended in order, so the index of a hand is its rung. The step is at least 1,
    // because the import refuses a ladder without rungs.
    for (int rung = 0; rung < design.NumRungs(); rung += design.zoneSize) {
        std::ranges::move(ChooseZone(*this, rung), std::back_inserter(hands));
    }
    if (chosen.size() >= kMostRunsKept) {
        chosen.clear();
    }
    return chosen[id] = std::move(hands);
}

std::shared_ptr<MatchEligibilityGroup> RequirementsOf(const LadderZoneRow& zone, ICardFilteringManager& filtering) {
    FlexibleCriteriaData criteria;
    // Each query is followed at once by its count, which keeps the two in step.
    for (const LadderZoneRow::Rule& rule : zone.rules) {
        criteria.AddCriteria(rule.query);
        criteria.AddCount(rule.cards);
    }
    return MatchEligibilityGroup::Create(&criteria, filtering);
}

}  // namespace gridlane
