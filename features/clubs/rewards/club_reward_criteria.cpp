/*
 * Turns the rows of one list of rewards into badges and finds them by level, by value or by a part
 * of the key. The constructor puts the highest limit in front, and the lookups share First, so the
 * first match in that order wins. SetLimit changes a limit in place.
 */
#include "features/clubs/rewards/club_reward_criteria.h"

#include <algorithm>

#include "foundation/sheets/design_table.h"
#include "foundation/text/color_hex.h"
#include "foundation/text/letter_case.h"
#include "platform/languages/localisation.h"

namespace gridlane {

std::string ClubRewardCriteria::RankName() const {
    return m_NameLocalisationKey.empty() ? "" : Localisation::Localise(m_NameLocalisationKey);
}

std::string ClubRewardCriteria::GetDescription() const {
    // A level without a maximum passes its limit for both numbers of the text.
    return m_descriptionLocalisationKey.empty()
               ? ""
               : Localisation::LocaliseFormat(m_descriptionLocalisationKey, m_limit, m_max.value_or(m_limit));
}

ClubRewardCriteriaList::ClubRewardCriteriaList(ClubRewardList list) {
    for (const ClubRewardLevel* row : DesignTable<ClubRewardTable>()->LevelsOf(list)) {
        m_criteriaList.push_back(
            {row->level, row->limit, row->name, row->description, ColorHex(row->colour), row->badge});
    }
    // LevelsOf gives the lowest limit first. Reversed, limits of 1, 5 and 10 stand as 10, 5, 1, so
    // TestCriteria(7) passes over 10 and stops at 5. The levels built here have no maximum, so in
    // the old order it would stop at 1.
    std::ranges::reverse(m_criteriaList);
}

const ClubRewardCriteria* ClubRewardCriteriaList::First(
    const std::function<bool(const ClubRewardCriteria&)>& fits) const {
    auto found = std::ranges::find_if(m_criteriaList, fits);
    return found == end() ? nullptr : &*found;
}

const ClubRewardCriteria* ClubRewardCriteriaList::GetCriteriaWithLevel(int levelNumber) const {
    return First([=](const ClubRewardCriteria& criteria) { return criteria.m_levelNumber == levelNumber; });
}

const ClubRewardCriteria* ClubRewardCriteriaList::TestCriteria(int value) const {
    return First([=](const ClubRewardCriteria& criteria) { return criteria.HasMetCriteria(value); });
}

const ClubRewardCriteria* ClubRewardCriteriaList::FindCriteria(std::string_view name) const {
    return First([=](const ClubRewardCriteria& criteria) {
        return ToLower(criteria.m_NameLocalisationKey).find(ToLower(name)) != std::string::npos;
    });
}

void ClubRewardCriteriaList::SetLimit(int levelNumber, int limit) {
    // The level keeps its position, so the new limits must still fall from front to back for
    // TestCriteria to find the highest level.
    auto found = std::ranges::find(m_criteriaList, levelNumber, &ClubRewardCriteria::m_levelNumber);
    if (found != m_criteriaList.end()) {
        found->m_limit = limit;
    }
}

}  // namespace gridlane
