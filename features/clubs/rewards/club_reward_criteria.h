// The badges of the club war, and what each of them takes.
#pragma once

#include "engine/view/color.h"
#include "features/clubs/rewards/club_reward_table.h"

namespace gridlane {

/// One level of one list, reached from its limit on, or between two limits.
struct ClubRewardCriteria {
    bool HasMetCriteria(int value) const { return value >= m_limit && value <= m_max.value_or(value); }
    /// Both in the player's language; empty without a key.
    std::string RankName() const;
    std::string GetDescription() const;

    int m_levelNumber = 0;  // as the server calls it
    int m_limit = 0;
    std::string m_NameLocalisationKey{};
    std::string m_descriptionLocalisationKey{};
    Color m_primaryColour{};
    std::string m_badgeSprite{};  // the name of a picture
    std::optional<int> m_max{};
};

/// The highest level first.
class ClubRewardCriteriaList {
public:
    /// As the sheet has it.
    explicit ClubRewardCriteriaList(ClubRewardList list);

    auto begin() const { return m_criteriaList.begin(); }
    auto end() const { return m_criteriaList.end(); }

    // Each null when there is none.
    const ClubRewardCriteria* GetCriteriaWithLevel(int levelNumber) const;
    /// The highest level that the value reaches.
    const ClubRewardCriteria* TestCriteria(int value) const;
    /// By a part of the key of its name, in any case.
    const ClubRewardCriteria* FindCriteria(std::string_view name) const;

    /// What the server says holds over the sheet. A level that the game doesn't know is passed over.
    void SetLimit(int levelNumber, int limit);

private:
    const ClubRewardCriteria* First(const std::function<bool(const ClubRewardCriteria&)>& fits) const;

    std::vector<ClubRewardCriteria> m_criteriaList;
};

}  // namespace gridlane
