// What the player of a career has, and which of it they bring to a match.
#pragma once

#include <random>

#include "contracts/player/currency_type.h"
#include "tools/balancing/hand_chooser.h"

namespace gridlane {

struct MatchTerms;

/// They think as the players do by whom the campaign was balanced (simulated_player.h): at a first attempt they
/// misjudge their cards, and after each defeat less.
class Tactician {
public:
    explicit Tactician(int seed) : m_chance(static_cast<unsigned>(seed)) {}

    static int Level();
    static int Balance(CurrencyType currency);
    static const CardRecordList& Garage();

    /// The best that the cards which can race now could do.
    HandChooser::Choice BestFor(const HandChooser::Task& match);
    /// The hand that they think best.
    CardRecordList HandFor(const HandChooser::Task& match, int defeats);
    /// The same before the opponent is known. Empty when no hand may play.
    CardRecordList HandFor(const MatchTerms& terms);
    /// On the pick screen: the cards of the hand by race.
    CardRecordList OrderOfHand();

private:
    HandChooser::Misjudgement Misjudgement();

    HandChooser m_chooser;
    std::mt19937 m_chance;
    int m_defeats = 0;  // in the match at hand
};

}  // namespace gridlane
