/*
 * Holds the rows of a design sheet and hands out drivers by row number, singly or as a repeatable
 * random selection.
 */
#include "server/computer_players.h"

#include <numeric>
#include <random>

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {

DESCRIBED(ComputerPlayers)
static const bool s_sheet = RegisterSheet<ComputerPlayers>("ComputerPlayers");

void ComputerPlayers::SetEntries(const Sheet& sheet) {
    m_players = ReadRows<ComputerPlayer>(sheet);
}

int ComputerPlayers::Count() {
    return static_cast<int>(DesignTable<ComputerPlayers>()->m_players.size());
}

const ComputerPlayer& ComputerPlayers::At(int number) {
    // With 60 rows, number 63 gives row 3, counted from 0. The sheet needs at least one row for
    // this division.
    return DesignTable<ComputerPlayers>()->m_players.at(number % Count());
}

std::vector<int> ComputerPlayers::Draw(int count, uint64_t seed) {
    std::vector<int> numbers(Count());
    std::iota(numbers.begin(), numbers.end(), 0);
    // A count beyond the number of rows yields every driver once.
    size_t wanted = std::min<size_t>(count, numbers.size());
    std::mt19937_64 chance(seed);
    for (size_t i = 0; i < wanted; ++i) {  // not std::shuffle, whose result differs between libraries
        // Place i gets one of the numbers not drawn yet, so none comes twice.
        std::swap(numbers[i], numbers[i + chance() % (numbers.size() - i)]);
    }
    numbers.resize(wanted);
    return numbers;
}

}  // namespace gridlane
