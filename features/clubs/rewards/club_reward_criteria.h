// The badges of the club war, and what the player must reach for each.
#pragma once

#include "engine/view/color.h"
#include "features/clubs/rewards/club_reward_table.h"

namespace gridlane {

/// One level in a list of badges. It is reached from m_limit on, up to m_max if there is one.
struct ClubRewardCriteria {
    bool HasMetCriteria(int value) const { return value >= m_limit && value <= m_max.value_or(value); }
    /// Both texts are translated; they are empty without a key.
    std::string RankName() const;
    std::string GetDescription() const;

    int m_levelNumber = 0;  // the server's number of the level
    int m_limit = 0;
    std::string m_NameLocalisationKey{};
    std::string m_descriptionLocalisationKey{};
    Color m_primaryColour{};
    std::string m_badgeSprite{};  // the name of a picture
    std::optional<int> m_max{};
};

/// The levels of one list, the highest first.
class ClubRewardCriteriaList {
public:
    /// Reads the levels from the sheet.
    explicit ClubRewardCriteriaList(ClubRewardList list);

    auto begin() const { return m_criteriaList.begin(); }
    auto end() const { return m_criteriaList.end(); }

    // These return null if no level fits.
    const ClubRewardCriteria* GetCriteriaWithLevel(int levelNumber) const;
    /// The highest level that the value reaches.
    const ClubRewardCriteria* TestCriteria(int value) const;
    /// Finds a level by a part of its name's key. Upper and lower case don't matter.
    const ClubRewardCriteria* FindCriteria(std::string_view name) const;

    /// The server's limit replaces that of the sheet. A level that the game doesn't know is ignored.
    void SetLimit(int levelNumber, int limit);

private:
    const ClubRewardCriteria* First(const std::function<bool(const ClubRewardCriteria&)>& fits) const;

    std::vector<ClubRewardCriteria> m_criteriaList;
};

}  // namespace gridlane
