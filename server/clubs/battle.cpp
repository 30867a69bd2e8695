/*
 * Plays a battle between two sides as a chain of planned moments, with times in whole seconds.
 * AdvanceTo charges both sides for the time that has passed, then lets a computer driver arrive or
 * race if that is due, and PlanNextMoment works out the next time to stop at. Matches of people
 * and of computer drivers both end in Settle and Gain, which raise a fighter's score and the
 * side's score together. The gap between the sides sets how fast holding time runs out, so new
 * scores call for new planning.
 */
#include "server/clubs/battle.h"

#include <algorithm>

#include "network/formatters/record_formatter.h"
#include "server/clubs/battle_kinds.h"
#include "server/computer_players.h"

namespace gridlane {

using namespace war_rules;

namespace {

constexpr int kDriversAtTheStart = 3;  // for each side, because that many opponents are offered to a person
constexpr int kMostWithDrivers = kPlacesOfASide - 1;
constexpr int kBetweenArrivals = 15;  // in seconds, on average
constexpr int kBetweenMatches = 180;  // in seconds, on average, for one driver
constexpr int kHoldingTimeMs = kHoldingTime * 1000;

Side Other(Side side) {
    return side == kDefenders ? kAttackers : kDefenders;
}

}  // namespace

Battle::Battle(const GUID& eventId, int kind, int start, int end, const Army& defenders, const Army& attackers,
               Dice dice)
    : m_eventId(eventId),
      m_kind(kind),
      m_start(start),
      m_end(end),
      m_armies{defenders, attackers},
      m_clock(start),
      m_nextArrival(start + kBetweenArrivals),
      m_nextMatch(start + 2 * kBetweenArrivals),
      m_dice(dice) {
    m_fighters.reserve(2 * kPlacesOfASide);
    for (int driver = 0; driver < kDriversAtTheStart; ++driver) {
        LetDriverCome(kDefenders);
        LetDriverCome(kAttackers);
    }
    PlanNextMoment();
}

Side Battle::Winner() const {
    return m_armies[kAttackers].lostMs < m_armies[kDefenders].lostMs ? kAttackers : kDefenders;
}

// ---- Who fights

int Battle::CountOf(Side side) const {
    return static_cast<int>(std::ranges::count(m_fighters, side, &Fighter::side));
}

// Negated score and wins put the highest first in an ascending sort, and equal fighters stay in
// the order of m_fighters. The pointers hold only until a fighter is added or removed.
std::vector<const Fighter*> Battle::Ranking() const {
    std::vector<const Fighter*> ranking;
    std::ranges::transform(m_fighters, std::back_inserter(ranking), [](const Fighter& fighter) { return &fighter; });
    std::ranges::stable_sort(ranking, {},
                             [](const Fighter* one) { return std::tuple(-one->score, -one->wins, one->losses); });
    return ranking;
}

const Fighter* Battle::Find(int number) const {
    auto found = std::ranges::find(m_fighters, number, &Fighter::number);
    return found == m_fighters.end() ? nullptr : &*found;
}

const Fighter* Battle::Find(const GUID& person) const {
    auto found = std::ranges::find(m_fighters, person, &Fighter::person);
    return found == m_fighters.end() ? nullptr : &*found;
}

CardRecordList Battle::HandOf(const Fighter& fighter, int trackSet) const {
    return fighter.IsPerson() ? rivals::HandOf(*ReadRecords<StrippedCardRecordDto>(fighter.hand))
                              : BattleKinds::At(m_kind).ComputerHand(trackSet, fighter.strength);
}

void Battle::LetDriverCome(Side side) {
    Fighter fighter{.number = ++m_lastNumber, .side = side};
    ChooseDriver(fighter);
    m_fighters.push_back(std::move(fighter));
}

/// A driver always fights for the same faction.
void Battle::ChooseDriver(Fighter& fighter) {
    auto isThere = [&](const Fighter& other) { return !other.IsPerson() && other.driver == fighter.driver; };
    do {
        // The remainder of the number divided by kFactions is the faction: with 4 factions,
        // faction 2 would draw from 2, 6, 10 and so on. A faction needs enough drivers for a
        // battle, because the draw repeats until it finds an unused one.
        fighter.driver =
            kFactions * m_dice.Below(ComputerPlayers::Count() / kFactions) + m_armies[fighter.side].faction;
    } while (std::ranges::any_of(m_fighters, isThere));
    // Form shifts the roll before it is cut down to a step: with a form of 5, a roll of 57 becomes
    // 62, then 6, and is held at 5, the highest strength.
    int tenths = m_dice.Below(10 * BattleKind::kStrengths) + m_armies[fighter.side].form;
    fighter.strength = std::clamp(tenths / 10, 0, BattleKind::kStrengths - 1);
}

void Battle::Seat(const Fighter& person) {
    const Fighter* seated = Find(person.person);
    if (!seated) {
        MakeRoom(person.side);
        seated = &m_fighters.emplace_back(
            Fighter{.number = ++m_lastNumber, .side = person.side, .person = person.person, .enteredAt = m_clock});
    }
    Fighter& fighter = *Change(seated->number);
    fighter.name = person.name;
    fighter.socialId = person.socialId;
    fighter.trophies = person.trophies;
    fighter.factionPoints = person.factionPoints;
    fighter.hand = person.hand;
    // MakeRoom may have lowered the side's score, and with it changed the drain.
    PlanNextMoment();
}

void Battle::Replace(const GUID& person) {
    if (const Fighter* seated = Find(person)) {
        // The driver takes over the number, so open offers that name it still find an opponent,
        // and the score, so the side's sum stays right without new planning.
        Fighter driver{.number = seated->number,
                       .side = seated->side,
                       .score = seated->score,
                       .wins = seated->wins,
                       .losses = seated->losses,
                       .matches = seated->matches};
        ChooseDriver(driver);
        *Change(seated->number) = driver;
    }
}

/// Removes the computer driver with the fewest points if a newcomer would take the side's last free place, so that one
/// stays open. The side loses those points, because its score is the sum of its fighters on the leaderboard.
void Battle::MakeRoom(Side side) {
    if (CountOf(side) < kMostWithDrivers) {
        return;
    }
    std::vector<const Fighter*> drivers = Ranking();
    std::erase_if(drivers, [side](const Fighter* one) { return one->IsPerson() || one->side != side; });
    if (!drivers.empty()) {
        m_armies[side].score -= drivers.back()->score;
        m_fighters.erase(m_fighters.begin() + (drivers.back() - m_fighters.data()));
    }
}

// ---- Matches

void Battle::LetDriverRace() {
    Fighter& challenger = m_fighters[m_dice.Below(m_fighters.size())];
    // The turn lapses if it falls to a person. AdvanceTo spaces the turns by the number of all
    // fighters, so a driver's pace doesn't depend on how many of them are people.
    if (challenger.IsPerson()) {
        return;
    }
    Fighter* opponent = &challenger;
    // This ends because both sides have fighters: each starts with three, and MakeRoom removes one
    // only just before a person is added.
    while (opponent->side == challenger.side) {
        opponent = &m_fighters[m_dice.Below(m_fighters.size())];
    }
    const BattleKind& kind = BattleKinds::At(m_kind);
    int trackSet = m_dice.Below(kind.trackSets.size());
    ++challenger.matches;
    Settle(challenger, opponent,
           opponent->IsPerson() ? kind.Lead(trackSet, challenger.strength, HandOf(*opponent, trackSet))
                                : kind.Lead(trackSet, challenger.strength, opponent->strength));
}

MatchPoints Battle::Score(int challenger, int opponent, int lead) {
    ++Change(challenger)->matches;
    // The challenger must still have a place, but the opponent may have left; then Change gives
    // null and their points go to nobody.
    MatchPoints points = Settle(*Change(challenger), Change(opponent), lead);
    PlanNextMoment();
    return points;
}

MatchPoints Battle::GiveUp(int challenger) {
    MatchPoints points = Settle(*Change(challenger), nullptr, MatchPoints::kGivenUp);
    PlanNextMoment();
    return points;
}

MatchPoints Battle::Settle(Fighter& challenger, Fighter* opponent, int lead) {
    MatchPoints points = MatchPoints::For(lead, challenger.score);
    challenger.wins += lead > 0;
    challenger.losses += lead < 0;
    Gain(challenger, points.challenger);
    if (opponent) {
        Gain(*opponent, points.opponent);
    }
    return points;
}

void Battle::Gain(Fighter& fighter, int points) {
    fighter.score += points;
    m_armies[fighter.side].score += points;
}

// ---- Time

/// How many milliseconds of its holding time the side loses in each second.
int Battle::DrainOf(Side side) const {
    std::optional threshold = ClubEventScoreThresholdWinCondition::FindScoreThreshold(
        m_armies[Other(side)].score - m_armies[side].score, Config().DefenderScoreThresholds);
    return threshold ? static_cast<int>(threshold->timeSkipPerSecondMS) : 0;
}

void Battle::AdvanceTo(int time) {
    if (m_isDecided) {
        return;
    }
    for (Side side : {kDefenders, kAttackers}) {
        int& lostMs = m_armies[side].lostMs;
        lostMs = std::min(lostMs + DrainOf(side) * (time - m_clock), kHoldingTimeMs);
        m_isDecided |= lostMs == kHoldingTimeMs;
    }
    m_clock = time;
    m_isDecided |= time == m_end;
    if (m_isDecided) {
        m_end = time;
        return;
    }
    // Comparing for equality works because the time never passes m_nextMoment; a moment that was
    // skipped would not come due again.
    if (time == m_nextArrival) {
        Side side = CountOf(kAttackers) < CountOf(kDefenders) ? kAttackers : kDefenders;
        bool hasRoom = CountOf(side) < kMostWithDrivers;
        if (hasRoom) {
            LetDriverCome(side);
        }
        // If the smaller side has no room, neither has the other, and no side shrinks for good, so
        // this puts an end to arrivals.
        m_nextArrival = hasRoom ? time + m_dice.Between(1, 2 * kBetweenArrivals) : m_end;
    }
    if (time == m_nextMatch) {
        LetDriverRace();
        // With 6 fighters the gap is drawn from 1 to 60 seconds, about 30 on average, so each
        // one's turn comes about every 180 seconds.
        m_nextMatch += m_dice.Between(1, 2 * kBetweenMatches / static_cast<int>(m_fighters.size()));
    }
    PlanNextMoment();
}

void Battle::PlanNextMoment() {
    m_nextMoment = std::min({m_nextArrival, m_nextMatch, m_end});
    for (Side side : {kDefenders, kAttackers}) {
        if (int drain = DrainOf(side); drain > 0) {
            // Rounds up to whole seconds: 2500 ms at a drain of 1000 take 3 seconds. Rounding down
            // would stop after 2, then plan 0 seconds for the last 500 ms, and the clock would
            // stand still.
            m_nextMoment =
                std::min(m_nextMoment, m_clock + (kHoldingTimeMs - m_armies[side].lostMs + drain - 1) / drain);
        }
    }
}

}  // namespace gridlane
