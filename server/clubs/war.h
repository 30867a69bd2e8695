// One season of the club war: three factions on a hexagon of sectors, and their battles.
#pragma once

#include "features/clubs/map/battle_access.h"
#include "server/clubs/battle.h"

namespace gridlane {

/// The war goes on whether anybody watches or not. Each faction attacks now and then, and at once when it has no battle
/// that its people could join. A faction that has lost land gets stronger drivers, so the fronts move but nobody is
/// wiped out.
///
/// Everything that happens follows from the season and from what people did at what time. It makes no difference
/// whether the war is advanced in one step or in many.
class War {
public:
    struct Sector {
        int x = 0;
        int y = 0;
        int owner = war_rules::kNoFaction;
        bool isHQ = false;
        GUID eventId{};  // a headquarters has none, and so can't be attacked
        int kind = 0;
        int lastKind = -1;       // the kind of the last battle here
        int lastBattleEnd = -1;  // known only once the rest after it has begun

        MEMBERS(Sector, x, y, owner, isHQ, eventId, kind, lastKind, lastBattleEnd)
    };
    /// A battle, from its start until its sector rests.
    struct Front {
        size_t sector = 0;
        Battle battle{};
        bool isTaken = false;  // whether the winner already owns the sector

        MEMBERS(Front, sector, battle, isTaken)
    };
    /// How a battle ended for a person who raced in it. Kept until they claim the reward.
    struct Result {
        GUID person{};
        GUID eventId{};
        int kind = 0;
        int enteredAt = 0;
        int readyAt = 0;
        int winner = 0;  // the faction that won
        int matches = 0;
        int score = 0;
        int position = 0;  // from 1
        int entrants = 0;

        /// The percentage of the other fighters who rank below this person.
        int Percentile() const { return 100 * (entrants - position) / (entrants - 1); }

        MEMBERS(Result, person, eventId, kind, enteredAt, readyAt, winner, matches, score, position, entrants)
    };
    /// The sum of a person's results in this season. Kept until they claim the season's reward.
    struct Veteran {
        GUID person{};
        int battles = 0;
        int matches = 0;
        int score = 0;
        int percentiles = 0;

        MEMBERS(Veteran, person, battles, matches, score, percentiles)
    };

    /// Begins the war, or goes on from what Save returned.
    explicit War(const CalendarRun& season, const std::string& saved = "");
    std::string Save() const;
    /// Does nothing for a time in the past, and stops at the end of the season.
    void AdvanceTo(DateTime time);

    const CalendarRun& Season() const { return m_season; }
    int Clock() const { return m_state.clock; }
    DateTime TimeAt(int clock) const { return m_season.start + TimeSpan::FromSeconds(clock); }
    bool IsOver() const { return m_state.clock == m_length; }

    /// All sectors, column by column. The empty centre isn't among them.
    const std::vector<Sector>& Sectors() const { return m_state.sectors; }
    bool Rests(const Sector& sector) const;
    int SectorsOf(int faction) const;
    /// The number of factions that hold more sectors; 0 for the leader.
    int PlaceOf(int faction) const;

    const std::vector<Front>& Fronts() const { return m_state.fronts; }
    // These return null if there is nothing to find. A battle can be found until its sector begins to rest.
    const Battle* FindBattle(const GUID& eventId) const;
    const Battle* RunningBattleOf(const GUID& person) const;
    const Veteran* FindVeteran(const GUID& person) const;
    std::vector<Result> ResultsOf(const GUID& person) const;
    /// Whether anybody but computer drivers fights, or has fought and is still owed a reward.
    bool HasPeople() const;
    bool OwesAnybody() const { return !m_state.results.empty() || !m_state.veterans.empty(); }

    StartMatchResult AccessTo(const GUID& eventId, const GUID& person, int faction) const;
    /// Call it only for a person who has access. Begins the battle if nobody has attacked the sector yet.
    Battle& Join(const GUID& eventId, int faction);
    /// For what a person does in a battle. The battle must exist: ask FindBattle first.
    Battle& ChangeBattle(const GUID& eventId) { return const_cast<Battle&>(*FindBattle(eventId)); }
    void ForgetResult(const GUID& person, const GUID& eventId);
    void ForgetVeteran(const GUID& person);
    /// For a person whose account is deleted: nothing here names them any more, or owes them a reward.
    void Forget(const GUID& person);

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
    /// Near the end of the season people can't begin battles any more. The computer attacks a while longer, so that
    /// there are still battles to join.
    bool IsLocked() const { return m_length - m_state.clock <= war_rules::kLongestBattle; }

    static int NextMomentOf(const Front& front);
    int NextMoment() const;
    void Live(int moment);
    /// Returns whether the map has changed.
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

    // The war as the game sees it, for the rules that game and server share.
    ClubsWarMap m_map;
    WarMapRelationshipLayerV1 m_relationships;
};

}  // namespace gridlane
