// The fight of two factions for one sector, as the server keeps it.
#pragma once

#include <array>

#include "contracts/cards/card_fwd.h"
#include "server/clubs/war_rules.h"
#include "server/matches/rivals.h"

namespace gridlane {

enum Side : int { kDefenders, kAttackers };

/// Somebody who fights in a battle: a person or a computer driver.
struct Fighter {
    bool IsPerson() const { return person.IsValid(); }

    int number = 0;  // identifies the fighter within the battle; never used again for another one
    Side side = kDefenders;
    int score = 0;
    int wins = 0;
    int losses = 0;
    int matches = 0;  // only those that this fighter has raced as the challenger

    int driver = 0;  // the computer driver's number in ComputerPlayers
    int strength = 0;

    GUID person{};
    int enteredAt = 0;
    std::string name{};
    std::string socialId{};
    int trophies = 0;
    int factionPoints = 0;
    std::string hand{};  // the hand of a person's last match, as JSON records

    MEMBERS(Fighter, number, side, score, wins, losses, matches, driver, strength, person, enteredAt, name, socialId,
            trophies, factionPoints, hand)
};

/// Computer drivers come one by one and challenge the other side. They always leave a place open for a person, and one
/// of them leaves when a person takes it. The battle ends when a side has no holding time left, or when its time is up:
/// then the side with more holding time wins, and the defenders win a tie.
class Battle {
public:
    struct Army {
        int faction = 0;
        int form = 0;  // how much stronger than usual its computer drivers are, in tenths of a step
        int score = 0;
        int lostMs = 0;  // how much of its holding time it has lost

        MEMBERS(Army, faction, form, score, lostMs)
    };

    Battle() = default;
    Battle(const GUID& eventId, int kind, int start, int end, const Army& defenders, const Army& attackers, Dice dice);

    const GUID& EventId() const { return m_eventId; }
    int Kind() const { return m_kind; }
    int Start() const { return m_start; }
    /// When the battle ended. While it isn't decided, the latest time at which it can end.
    int End() const { return m_end; }
    bool IsDecided() const { return m_isDecided; }
    Side Winner() const;

    const Army& ArmyOf(Side side) const { return m_armies[side]; }
    int CountOf(Side side) const;
    const std::vector<Fighter>& Fighters() const { return m_fighters; }
    /// The best first, in the order in which the game ranks them.
    std::vector<const Fighter*> Ranking() const;
    // These return null if there is no such fighter, or if they have left.
    const Fighter* Find(int number) const;
    const Fighter* Find(const GUID& person) const;
    CardRecordList HandOf(const Fighter& fighter, int trackSet) const;

    /// The time of the next arrival, match or end. Until then only the holding time changes.
    int NextMoment() const { return m_nextMoment; }
    /// Must not go beyond NextMoment().
    void AdvanceTo(int time);

    /// Gives the person a place. If they have one already, their hand, name and standing are updated.
    void Seat(const Fighter& person);
    /// A computer driver goes on in the person's place, if they have one.
    void Replace(const GUID& person);
    /// `lead` is the challenger's points less the opponent's.
    MatchPoints Score(int challenger, int opponent, int lead);
    MatchPoints GiveUp(int challenger);

    MEMBERS(Battle, m_eventId, m_kind, m_start, m_end, m_isDecided, m_armies, m_fighters, m_lastNumber, m_clock,
            m_nextArrival, m_nextMatch, m_nextMoment, m_dice)

private:
    int DrainOf(Side side) const;
    void LetDriverCome(Side side);
    void ChooseDriver(Fighter& fighter);
    void MakeRoom(Side side);
    void LetDriverRace();
    MatchPoints Settle(Fighter& challenger, Fighter* opponent, int lead);
    void Gain(Fighter& fighter, int points);
    void PlanNextMoment();
    Fighter* Change(int number) { return const_cast<Fighter*>(Find(number)); }

    GUID m_eventId;
    int m_kind = 0;
    int m_start = 0;
    int m_end = 0;
    bool m_isDecided = false;
    std::array<Army, 2> m_armies;
    std::vector<Fighter> m_fighters;
    int m_lastNumber = 0;

    int m_clock = 0;
    int m_nextArrival = 0;
    int m_nextMatch = 0;
    int m_nextMoment = 0;
    Dice m_dice;
};

}  // namespace gridlane
