/*
 * Shows the badges of one list at a time, with a button for each list. The popup and the grid are
 * joined by an event: OnButtonClick sends the chosen list, and PopulateData turns it into the
 * grid's entries.
 */
#include "features/clubs/rewards/ui_club_event_rewards_info_popup.h"

#include "contracts/ui/ui_event_code.h"
#include "features/clubs/clubs_manager.h"

namespace gridlane {

DESCRIBED(UIClubEventRewardInfoGrid)
DESCRIBED(UIClubEventRewardsInfoPopup)

void UIClubEventRewardInfoGrid::AwakeCallback() {
    UIPooledScroll::AwakeCallback();
    Listen({UIEventCode::ClubEventRewardInfo_ButtonClick}, &UIClubEventRewardInfoGrid::PopulateData).SetKeep(true);
}

void UIClubEventRewardInfoGrid::PopulateData(const ClubRewardCriteriaList& badges) {
    m_rewardInfoEntryDataList.clear();
    for (const ClubRewardCriteria& badge : badges) {
        m_rewardInfoEntryDataList.push_back(Param::Of(badge));
    }
    // Before the grid is first populated, storing the entries is enough, because GridDataSource
    // hands them out.
    if (HasBeenPopulated()) {
        DetectGridChanges(true);
    }
}

void UIClubEventRewardsInfoPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    // Without a parameter the lists stay as they are, at first those of a battle.
    m_criteriaLists = parameter.ValueOr(m_criteriaLists);
    OnButtonClick(0);
}

void UIClubEventRewardsInfoPopup::OnButtonClick(int tab) {
    for (int i = 0; const Ref<Animator>& button : m_buttons) {
        button->Play(i++ == tab ? "Highlighted" : "Normal");
    }
    Route(UIEventCode::ClubEventRewardInfo_ButtonClick, m_clubsManager->CriteriaList(m_criteriaLists.at(tab)));
}

}  // namespace gridlane
