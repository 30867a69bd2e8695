// Shows all badges of the clubs, and how to get them, on three tabs.
#pragma once

#include "engine/animation/animator.h"
#include "features/clubs/rewards/club_reward_criteria.h"
#include "ui/framework/popup_base.h"
#include "ui/lists/ui_pooled_scroll.h"

namespace gridlane {

class ClubsManager;

/// Shows the list that is the parameter of ClubEventRewardInfo_ButtonClick.
class UIClubEventRewardInfoGrid : public UIPooledScroll {
    DESCRIBE(UIClubEventRewardInfoGrid, UIPooledScroll)
public:
    GridItems GridDataSource() const override { return m_rewardInfoEntryDataList; }

protected:
    void AwakeCallback() override;

private:
    void PopulateData(const ClubRewardCriteriaList& badges);

    std::vector<Param> m_rewardInfoEntryDataList;
};

/// Its parameter is a vector with the ClubRewardList of each tab.
class UIClubEventRewardsInfoPopup : public PopupBase {
    DESCRIBE(UIClubEventRewardsInfoPopup, PopupBase, m_buttons, m_clubsManager, OnButtonClick)
public:
    void OnRefreshContent(const Param& parameter) override;
    void OnButtonClick(int tab);

private:
    std::vector<Ref<Animator>> m_buttons;
    Use<ClubsManager> m_clubsManager;
    std::vector<ClubRewardList> m_criteriaLists{ClubRewardList::EventRank, ClubRewardList::EventParticipation,
                                                ClubRewardList::EventPerformance};
};

}  // namespace gridlane
