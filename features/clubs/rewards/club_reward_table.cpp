/*
 * Loads the sheet of club rewards and picks levels from it. SetEntries sorts the rows by limit
 * when they are read, and both LevelsOf and Reached rely on that order.
 */
#include "features/clubs/rewards/club_reward_table.h"

#include <algorithm>

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {

DESCRIBED(ClubRewardTable)
static const bool s_sheet = RegisterSheet<ClubRewardTable>("ClubRewards");

void ClubRewardLevel::SetList(std::string_view listName) {
    std::optional named = EnumFromText<ClubRewardList>(listName);
    if (!named) {
        throw FormatError("There is no such list of rewards");
    }
    list = *named;
}

void ClubRewardTable::SetEntries(const Sheet& sheet) {
    m_levels = ReadRows<ClubRewardLevel>(sheet);
    std::ranges::stable_sort(m_levels, {}, &ClubRewardLevel::limit);
}

// The pointers lead into m_levels, so they must not be kept across a call of SetEntries.
std::vector<const ClubRewardLevel*> ClubRewardTable::LevelsOf(ClubRewardList list) const {
    std::vector<const ClubRewardLevel*> levels;
    for (const ClubRewardLevel& level : m_levels) {
        if (level.list == list) {
            levels.push_back(&level);
        }
    }
    return levels;
}

const ClubRewardLevel& ClubRewardTable::Reached(ClubRewardList list, int value) const {
    std::vector<const ClubRewardLevel*> levels = LevelsOf(list);
    // As the limits ascend, the count of those reached leads to the index: limits of 0, 10 and 50
    // with a value of 20 give 2, thus index 1. A count of 0 becomes index 0, and a list without
    // levels makes at() throw.
    auto reached = std::ranges::count_if(levels, [value](const auto* level) { return level->limit <= value; });
    return *levels.at(std::max<ptrdiff_t>(reached - 1, 0));
}

}  // namespace gridlane
