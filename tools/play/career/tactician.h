// Knows what the player of a career owns, and chooses what they bring to a match.
#pragma once

#include <random>

#include "contracts/player/currency_type.h"
#include "tools/balancing/hand_chooser.h"

namespace gridlane {

struct MatchTerms;

/// The player thinks like those by whom the campaign was balanced (simulated_player.h): at the first attempt they
/// misjudge their cards, and after each defeat less so.
class Tactician {
public:
    explicit Tactician(int seed) : m_chance(static_cast<unsigned>(seed)) {}

    static int Level();
    static int Balance(CurrencyType currency);
    static const CardRecordList& Garage();

    /// The best hand of the cards that can race now.
    HandChooser::Choice BestFor(const HandChooser::Task& match);
    /// The hand that the player thinks is the best.
    CardRecordList HandFor(const HandChooser::Task& match, int defeats);
    /// The same if the opponent isn't known yet. Empty if no hand is allowed.
    CardRecordList HandFor(const MatchTerms& terms);
    /// On the pick screen: the cards of the hand in the order of the races.
    CardRecordList OrderOfHand();

private:
    HandChooser::Misjudgement Misjudgement();

    HandChooser m_chooser;
    std::mt19937 m_chance;
    int m_defeats = 0;  // the defeats in the present match
};

}  // namespace gridlane
