// One season of the club war: three factions on a hexagon of sectors, and their battles.
#pragma once

#include "features/clubs/map/battle_access.h"
#include "server/clubs/battle.h"

namespace gridlane {

/// It goes on whether anybody watches or not. Each faction attacks now and then, and at once when it has no battle that
/// its people could join. One that has lost land sends stronger drivers, so fronts move and nobody is wiped out.
///
/// All that happens follows from the season and from what people have done, and when: the same in one step or many.
class War {
public:
    struct Sector {
        int x = 0;
        int y = 0;
        int owner = war_rules::kNoFaction;
        bool isHQ = false;
        GUID eventId{};  // none for a headquarters, which therefore never falls
        int kind = 0;
        int lastKind = -1;       // of the last battle here
        int lastBattleEnd = -1;  // set once the rest after it has begun

        MEMBERS(Sector, x, y, owner, isHQ, eventId, kind, lastKind, lastBattleEnd)
    };
    /// A battle, from its start until its sector rests.
    struct Front {
        size_t sector = 0;
        Battle battle{};
        bool isTaken = false;  // the sector has its new owner

        MEMBERS(Front, sector, battle, isTaken)
    };
    /// How a battle has ended for a person who raced in it. Kept until it is claimed.
    struct Result {
        GUID person{};
        GUID eventId{};
        int kind = 0;
        int enteredAt = 0;
        int readyAt = 0;
        int winner = 0;  // a faction
        int matches = 0;
        int score = 0;
        int position = 0;  // from 1
        int entrants = 0;

        /// The percent of the others that they have left behind.
        int Percentile() const { return 100 * (entrants - position) / (entrants - 1); }

        MEMBERS(Result, person, eventId, kind, enteredAt, readyAt, winner, matches, score, position, entrants)
    };
    /// The sum of a person's results. Kept until the season's reward is claimed.
    struct Veteran {
        GUID person{};
        int battles = 0;
        int matches = 0;
        int score = 0;
        int percentiles = 0;

        MEMBERS(Veteran, person, battles, matches, score, percentiles)
    };

    /// At its start, or as Save has left it.
    explicit War(const CalendarRun& season, const std::string& saved = "");
    std::string Save() const;
    /// Never back, and no further than the end of the season.
    void AdvanceTo(DateTime time);

    const CalendarRun& Season() const { return m_season; }
    int Clock() const { return m_state.clock; }
    DateTime TimeAt(int clock) const { return m_season.start + TimeSpan::FromSeconds(clock); }
    bool IsOver() const { return m_state.clock == m_length; }

    /// All but the centre, column by column.
    const std::vector<Sector>& Sectors() const { return m_state.sectors; }
    bool Rests(const Sector& sector) const;
    int SectorsOf(int faction) const;
    /// From 0: by how many factions hold more.
    int PlaceOf(int faction) const;

    const std::vector<Front>& Fronts() const { return m_state.fronts; }
    // Each null when there is none. A battle is found until its sector rests.
    const Battle* FindBattle(const GUID& eventId) const;
    const Battle* RunningBattleOf(const GUID& person) const;
    const Veteran* FindVeteran(const GUID& person) const;
    std::vector<Result> ResultsOf(const GUID& person) const;
    bool OwesAnybody() const { return !m_state.results.empty() || !m_state.veterans.empty(); }

    StartMatchResult AccessTo(const GUID& eventId, const GUID& person, int faction) const;
    /// For one who has access. It begins if nobody has attacked yet.
    Battle& Join(const GUID& eventId, int faction);
    /// For what a person does in one that FindBattle has.
    Battle& ChangeBattle(const GUID& eventId) { return const_cast<Battle&>(*FindBattle(eventId)); }
    void ForgetResult(const GUID& person, const GUID& eventId);
    void ForgetVeteran(const GUID& person);

private:
    struct State {
        int clock = 0;
        Dice dice{};
        int eventsSpawned = 0;
        std::array<int, war_rules::kFactions> nextAttacks{};
        std::vector<Sector> sectors{};
        std::vector<Front> fronts{};
        std::vector<Result> results{};
        std::vector<Veteran> veterans{};

        MEMBERS(State, clock, dice, eventsSpawned, nextAttacks, sectors, fronts, results, veterans)
    };

    void LayOutMap();
    void Spawn(size_t sector);
    void ShowOnMap(size_t sector);
    /// For people. The computer attacks a while longer, so that there are battles to join.
    bool IsLocked() const { return m_length - m_state.clock <= war_rules::kLongestBattle; }

    static int NextMomentOf(const Front& front);
    int NextMoment() const;
    void Live(int moment);
    /// Whether the map has changed.
    bool Live(Front& front);
    void NoteResults(const Battle& battle);

    void Attack(size_t sector, int faction);
    int FormOf(int faction) const;
    void LetComputerAttack(int faction);
    int AppealOf(size_t sector, int faction, const std::array<int, war_rules::kFactions>& land) const;
    void GiveEverybodyABattle();
    bool IsPlayable(size_t sector, int faction) const;
    const Front* FrontAt(size_t sector) const;

    CalendarRun m_season;
    int m_length;
    State m_state;

    // The same war as the game sees it, for the rules that both ask.
    ClubsWarMap m_map;
    WarMapRelationshipLayerV1 m_relationships;
};

}  // namespace gridlane
