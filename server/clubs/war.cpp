/*
 * Plays the war of one season as a simulation that jumps from moment to moment. AdvanceTo lives
 * each moment up to the given time: battles are decided, sectors change hands or begin to rest,
 * and the computer attacks. The state is kept in m_state, which Save writes as JSON, while m_map
 * and m_relationships are derived from it and must be brought up to date when owners or attackers
 * change. Decided battles leave results and veteran entries behind for the claims of rewards.
 */
#include "server/clubs/war.h"

#include <algorithm>

#include "engine/core/member_json.h"
#include "foundation/guid_json.h"
#include "server/clubs/battle_kinds.h"

namespace gridlane {

using namespace war_rules;

namespace {

constexpr int kRadius = 5;  // the radius of the map in sectors, around its empty centre
// The size of one rhombus in LayOutMap: 5 steps along times 6 across, as across starts at 0. It
// has to follow a change of kRadius.
constexpr int kFairShare = 30;
constexpr int kLandThatIsSpared = 15;   // the computer spares a faction with no more sectors than this, if it can
constexpr int kShortestPause = 6 * 60;  // seconds between two attacks of a faction by the computer
constexpr int kLongestPause = 14 * 60;
constexpr int kMoodLasts = 8 * 3600;
constexpr int kStrongestMood = 9;  // in tenths of a step of strength; a sector less than the fair share gives one

}  // namespace

War::War(const CalendarRun& season, const std::string& saved)
    : m_season(season), m_length(static_cast<int>((season.end - season.start).TotalSeconds())) {
    if (saved.empty()) {
        m_state.dice = {season.Seed()};
        LayOutMap();
    } else {
        Json::parse(saved).get_to(m_state);
    }
    // The map isn't saved, so it is built again from the sectors after loading. In a new war this
    // loop also brings in the headquarters, which LayOutMap doesn't spawn.
    for (size_t sector = 0; sector < m_state.sectors.size(); ++sector) {
        ShowOnMap(sector);
    }
    m_relationships.Refresh(m_map);
    if (saved.empty()) {
        Live(0);
    }
}

std::string War::Save() const {
    return Json(m_state).dump();
}

// ---- The map

/// Each faction gets one of three rhombi around the centre, with its headquarters in the outer corner. In each season
/// the factions change places.
void War::LayOutMap() {
    for (int x = 0; x <= 2 * kRadius; ++x) {
        for (int y = 0; y <= 2 * kRadius; ++y) {
            int south = y - kRadius;
            // Rows are shifted by half a sector each, hence y / 2, and the last term moves the
            // origin to the centre: x = 5, y = 5 gives 5 - 2 - 3 = 0.
            int east = x - y / 2 - (kRadius - kRadius / 2);
            std::array axes{south, -south - east, east};  // the three axes of a hexagonal grid; their sum is 0
            for (int rhombus = 0; rhombus < kFactions; ++rhombus) {
                int along = -axes[rhombus];
                int across = axes[(rhombus + 1) % kFactions];
                // The axes add up to 0, so away from the centre exactly one negative axis is
                // followed by one that isn't negative, and no sector falls into two rhombi. The
                // centre has along = 0 and belongs to nobody.
                if (along >= 1 && along <= kRadius && across >= 0 && across <= kRadius) {
                    // In season 4, rhombus 2 goes to faction (2 + 4) % 3 = 0. The absolute value
                    // keeps the owner from becoming negative when the season's number is.
                    int owner = static_cast<int>((rhombus + std::abs(m_season.number)) % kFactions);
                    m_state.sectors.push_back({x, y, owner, along == kRadius && across == kRadius});
                }
            }
        }
    }
    for (size_t sector = 0; sector < m_state.sectors.size(); ++sector) {
        if (!m_state.sectors[sector].isHQ) {
            m_state.sectors[sector].kind = m_state.dice.Below(BattleKinds::Count());
            Spawn(sector);
        }
    }
}

// The count is part of the saved state, so a loaded war goes on with new ids. Owner and isTaken
// must be set before the call, because ShowOnMap reads them.
void War::Spawn(size_t sector) {
    m_state.sectors[sector].eventId = m_season.IdOf(std::to_string(++m_state.eventsSpawned));
    ShowOnMap(sector);
}

void War::ShowOnMap(size_t index) {
    const Sector& sector = m_state.sectors[index];
    ClubsWarMapSector& shown = *m_map.GetSector(sector.x, sector.y);
    if (!shown.m_clubEvent) {
        shown.m_clubEvent = std::make_shared<ClubEvent>(EventData{.m_bucketSize = 2 * kPlacesOfASide});
    }
    const Front* front = FrontAt(index);
    ClubEvent& event = *shown.m_clubEvent;
    event.EventGL()->m_eventData.m_eventId = shown.m_eventId = sector.eventId;
    event.m_defenderId = shown.m_ownerId = FactionId(sector.owner);
    event.m_attackerId = FactionId(front && !front->isTaken ? front->battle.ArmyOf(kAttackers).faction : kNoFaction);
    shown.m_isHQ = sector.isHQ;
}

bool War::Rests(const Sector& sector) const {
    return sector.lastBattleEnd >= 0 && m_state.clock < sector.lastBattleEnd + kUntilRestIsOver;
}

int War::SectorsOf(int faction) const {
    return static_cast<int>(std::ranges::count(m_state.sectors, faction, &Sector::owner));
}

// Counts the factions with more land, so the first place is 0 and equals share a place: 40, 25 and
// 25 sectors give 0, 1 and 1.
int War::PlaceOf(int faction) const {
    int place = 0;
    for (int other = 0; other < kFactions; ++other) {
        place += SectorsOf(other) > SectorsOf(faction);
    }
    return place;
}

bool War::IsPlayable(size_t index, int faction) const {
    const Sector& sector = m_state.sectors[index];
    return m_relationships.IsWarMapSectorPlayable(*m_map.GetSector(sector.x, sector.y), m_map, FactionId(faction));
}

const War::Front* War::FrontAt(size_t sector) const {
    auto found = std::ranges::find(m_state.fronts, sector, &Front::sector);
    return found == m_state.fronts.end() ? nullptr : &*found;
}

// ---- Time

void War::AdvanceTo(DateTime time) {
    auto seconds = (time - m_season.start).ticks / TimeSpan::kTicksPerSecond;
    int until = static_cast<int>(std::clamp<int64_t>(seconds, m_state.clock, m_length));
    // The next moment is looked up anew each time, since living one can schedule others before the
    // given time.
    for (int moment = NextMoment(); moment <= until; moment = NextMoment()) {
        Live(moment);
    }
    m_state.clock = until;
    for (Front& front : m_state.fronts) {
        front.battle.AdvanceTo(until);
    }
}

// A front goes through three stages: the battle runs, then the winner takes the sector, then the
// sector begins to rest. Both waits are counted from the end of the battle, so kUntilSectorRests
// must be the longer one.
int War::NextMomentOf(const Front& front) {
    const Battle& battle = front.battle;
    return battle.IsDecided() ? battle.End() + (front.isTaken ? kUntilSectorRests : kUntilSectorIsTaken)
                              : battle.NextMoment();
}

int War::NextMoment() const {
    int moment = std::ranges::min(m_state.nextAttacks);
    for (const Front& front : m_state.fronts) {
        moment = std::min(moment, NextMomentOf(front));
    }
    return moment;
}

void War::Live(int moment) {
    m_state.clock = moment;
    bool hasChanged = false;
    // Fronts come before attacks, so that an attack at the same moment already sees the new
    // owners.
    for (Front& front : m_state.fronts) {
        hasChanged |= NextMomentOf(front) == moment && Live(front);
    }
    if (hasChanged) {
        // Live has moved the other fronts on to a later moment; one that still has this moment has
        // finished its last stage.
        std::erase_if(m_state.fronts, [moment](const Front& front) { return NextMomentOf(front) == moment; });
        m_relationships.Refresh(m_map);
    }
    for (int faction = 0; faction < kFactions; ++faction) {
        if (m_state.nextAttacks[faction] == moment) {
            LetComputerAttack(faction);
            hasChanged = true;
        }
    }
    if (hasChanged) {
        GiveEverybodyABattle();
    }
}

bool War::Live(Front& front) {
    Battle& battle = front.battle;
    Sector& sector = m_state.sectors[front.sector];
    if (!battle.IsDecided()) {
        battle.AdvanceTo(m_state.clock);
        if (battle.IsDecided()) {
            NoteResults(battle);
        }
        return battle.IsDecided();
    }
    // The old value tells the stages apart: false on the first visit, when the sector goes to the
    // winner, true on the second, when it begins to rest.
    if (std::exchange(front.isTaken, true)) {
        sector.lastBattleEnd = battle.End();
    } else {
        sector.owner = battle.ArmyOf(battle.Winner()).faction;
        sector.lastKind = sector.kind;
        // The step is never a full circle, so the kind always changes: of 4 kinds, kind 3 with a
        // step of 2 becomes (3 + 2) % 4 = 1.
        sector.kind = (sector.kind + m_state.dice.Between(1, BattleKinds::Count() - 1)) % BattleKinds::Count();
    }
    Spawn(front.sector);
    return true;
}

// ---- Attacks

void War::Attack(size_t index, int faction) {
    const Sector& sector = m_state.sectors[index];
    int end = std::min(m_state.clock + kLongestBattle, m_length - kCeasefire);
    m_state.fronts.push_back(
        {index, Battle(sector.eventId, sector.kind, m_state.clock, end, {sector.owner, FormOf(sector.owner)},
                       {faction, FormOf(faction)}, {m_state.dice.Next()})});
    ShowOnMap(index);
    m_relationships.Refresh(m_map);
}

int War::FormOf(int faction) const {
    // These dice depend only on the season, the span of time and the faction, so the mood holds
    // for a whole span and m_state.dice stays untouched. In span 2, faction 1 adds 2 * 3 + 1 = 7
    // to the seed.
    Dice mood{m_season.Seed() + static_cast<uint64_t>(m_state.clock / kMoodLasts * kFactions + faction)};
    return kFairShare - SectorsOf(faction) + mood.Between(-kStrongestMood, kStrongestMood);
}

void War::LetComputerAttack(int faction) {
    // Must come before the early return: without a new time, this moment would come up again and
    // AdvanceTo would never get past it.
    m_state.nextAttacks[faction] = m_state.clock + m_state.dice.Between(kShortestPause, kLongestPause);
    if (m_length - m_state.clock < kLastAttack) {
        return;
    }
    std::array land{SectorsOf(0), SectorsOf(1), SectorsOf(2)};
    std::vector<int> appealsSoFar;
    int appeals = 0;
    for (size_t sector = 0; sector < m_state.sectors.size(); ++sector) {
        // Running sums turn the appeals into ranges of the dice. Appeals of 0, 1 and 9 give 0, 1
        // and 10: a throw of 0 picks the second sector, 1 to 9 the third, and nothing picks the
        // first.
        appealsSoFar.push_back(appeals += AppealOf(sector, faction, land));
    }
    if (appeals > 0) {
        Attack(std::ranges::upper_bound(appealsSoFar, m_state.dice.Below(appeals)) - appealsSoFar.begin(), faction);
    }
}

/// How attractive a sector is for an attack. It is more attractive the more the faction surrounds it and the more land
/// its owner has, so the lands stay in one piece.
int War::AppealOf(size_t index, int faction, const std::array<int, kFactions>& land) const {
    const Sector& sector = m_state.sectors[index];
    if (sector.owner == faction || sector.isHQ || Rests(sector) || FrontAt(index) || !IsPlayable(index, faction)) {
        return 0;
    }
    WarMapSectorList around = m_relationships.GetWarMapSectorNeighbours(*m_map.GetSector(sector.x, sector.y), m_map);
    // Counted in sixths, so that sectors with fewer neighbours compare with the others: 2 of 4
    // gives 3.
    auto surrounded = static_cast<int>(
        6 * std::ranges::count(around, FactionId(faction), &ClubsWarMapSector::m_ownerId) / std::ssize(around));
    // With 3 sixths and an owner of 33 sectors this is 1 + 27 * 18 = 487. An owner with 15 or
    // fewer leaves 1, so such a sector can still be picked when there is little else.
    return 1 + surrounded * surrounded * surrounded * std::max(land[sector.owner] - kLandThatIsSpared, 0);
}

void War::GiveEverybodyABattle() {
    auto hasBattle = [this](int faction) {
        return std::ranges::any_of(m_state.fronts, [&](const Front& front) {
            return !front.battle.IsDecided() && IsPlayable(front.sector, faction);
        });
    };
    // Ends when three factions in a row have a battle. The limit of 9 turns is needed because
    // LetComputerAttack may find no target or be too late in the season.
    for (int turn = 0, served = 0; served < kFactions && turn < 3 * kFactions; ++turn) {
        if (hasBattle(turn % kFactions)) {
            ++served;
        } else {
            LetComputerAttack(turn % kFactions);
            served = 0;  // start again, since this attack may have cut another faction off from its battle
        }
    }
}

// ---- People

const Battle* War::FindBattle(const GUID& eventId) const {
    // Goes by the battle's own id, which differs from the sector's once the sector is taken. The
    // pointer is good only until fronts are added or removed.
    auto found = std::ranges::find(m_state.fronts, eventId, [](const Front& front) { return front.battle.EventId(); });
    return found == m_state.fronts.end() ? nullptr : &found->battle;
}

const Battle* War::RunningBattleOf(const GUID& person) const {
    for (const Front& front : m_state.fronts) {
        if (!front.battle.IsDecided() && front.battle.Find(person)) {
            return &front.battle;
        }
    }
    return nullptr;
}

StartMatchResult War::AccessTo(const GUID& eventId, const GUID& person, int faction) const {
    auto sector = std::ranges::find(m_state.sectors, eventId, &Sector::eventId);
    if (!eventId.IsValid() || sector == m_state.sectors.end()) {
        return StartMatchResult::ENDED;
    }
    const Front* front = FrontAt(sector - m_state.sectors.begin());
    ClubEvent& event = *m_map.GetSector(sector->x, sector->y)->m_clubEvent;
    event.UpdatePlayerCount(
        {front ? front->battle.CountOf(kDefenders) : 0, front ? front->battle.CountOf(kAttackers) : 0});
    const Battle* running = RunningBattleOf(person);
    BattleAccess access{m_map, m_relationships, FactionId(faction), running ? running->EventId() : GUID::Invalid,
                        IsLocked()};
    return access.To(event, Rests(*sector) || (front && front->battle.IsDecided()));
}

Battle& War::Join(const GUID& eventId, int faction) {
    // Without a battle, the player's faction becomes the attacker. The id must belong to a sector
    // that AccessTo has let the player into.
    if (!FindBattle(eventId)) {
        Attack(std::ranges::find(m_state.sectors, eventId, &Sector::eventId) - m_state.sectors.begin(), faction);
        GiveEverybodyABattle();
    }
    // Looked up only now, since the attacks above can move the battles in memory.
    return ChangeBattle(eventId);
}

void War::NoteResults(const Battle& battle) {
    std::vector<const Fighter*> ranking = battle.Ranking();
    for (int place = 0; place < std::ssize(ranking); ++place) {
        const Fighter& fighter = *ranking[place];
        // Computer drivers get no result but still take up places: a person behind two of them is
        // third.
        if (!fighter.IsPerson() || fighter.matches == 0) {
            continue;
        }
        const Result& result = m_state.results.emplace_back(Result{.person = fighter.person,
                                                                   .eventId = battle.EventId(),
                                                                   .kind = battle.Kind(),
                                                                   .enteredAt = fighter.enteredAt,
                                                                   .readyAt = battle.End() + kUntilSectorRests,
                                                                   .winner = battle.ArmyOf(battle.Winner()).faction,
                                                                   .matches = fighter.matches,
                                                                   .score = fighter.score,
                                                                   .position = place + 1,
                                                                   .entrants = static_cast<int>(ranking.size())});
        auto known = std::ranges::find(m_state.veterans, fighter.person, &Veteran::person);
        Veteran& veteran =
            known != m_state.veterans.end() ? *known : m_state.veterans.emplace_back(Veteran{fighter.person});
        ++veteran.battles;
        veteran.matches += result.matches;
        veteran.score += result.score;
        veteran.percentiles += result.Percentile();
    }
}

const War::Veteran* War::FindVeteran(const GUID& person) const {
    auto found = std::ranges::find(m_state.veterans, person, &Veteran::person);
    return found == m_state.veterans.end() ? nullptr : &*found;
}

std::vector<War::Result> War::ResultsOf(const GUID& person) const {
    std::vector<Result> results;
    std::ranges::copy_if(m_state.results, std::back_inserter(results),
                         [&](const Result& result) { return result.person == person; });
    return results;
}

bool War::HasPeople() const {
    return OwesAnybody() || std::ranges::any_of(m_state.fronts, [](const Front& front) {
               return std::ranges::any_of(front.battle.Fighters(), &Fighter::IsPerson);
           });
}

void War::Forget(const GUID& person) {
    for (Front& front : m_state.fronts) {
        front.battle.Replace(person);
    }
    std::erase_if(m_state.results, [&](const Result& result) { return result.person == person; });
    ForgetVeteran(person);
}

void War::ForgetResult(const GUID& person, const GUID& eventId) {
    std::erase_if(m_state.results,
                  [&](const Result& result) { return result.person == person && result.eventId == eventId; });
}

// Leaves the results alone, so battles can still be claimed after the season's prize.
void War::ForgetVeteran(const GUID& person) {
    std::erase_if(m_state.veterans, [&](const Veteran& veteran) { return veteran.person == person; });
}

}  // namespace gridlane
