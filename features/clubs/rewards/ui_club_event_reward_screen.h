// What the screens after a battle and after a season have in common: three badges, the amounts, and the button that
// claims them.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "features/clubs/rewards/club_event_reward.h"
#include "features/clubs/rewards/club_reward_criteria.h"
#include "ui/framework/screen_base.h"
#include "ui/lists/ui_grid_entry.h"

namespace gridlane {

class ClubsManager;

/// A badge with its name, and what it takes to get it. Used on the reward screens, and in the list of all badges.
class UIClubEventRewardInfoGridEntry : public UIGridEntry {
    DESCRIBE(UIClubEventRewardInfoGridEntry, UIGridEntry, m_rewardIcon, m_rewardName, m_rewardDescription)
public:
    /// Does nothing without a badge.
    void Show(const ClubRewardCriteria* badge);
    void IsOnscreenCallback() override { Show(m_dataObject.As<ClubRewardCriteria>()); }

private:
    Ref<Image> m_rewardIcon;
    Ref<Label> m_rewardName, m_rewardDescription;
};

/// Its parameter is the ClubEventReward. The command that claims it waits until the button is pressed.
class UIClubEventRewardScreen : public ScreenBase {
    DESCRIBE(UIClubEventRewardScreen, ScreenBase, m_criteriaLists, m_badges, m_cash_text, m_gold_text,
             m_club_points_text, m_victory_defeat_text, m_clubsManager, OnInfoButtonClicked, OnClaimRewards)
public:
    void OnInfoButtonClicked();
    void OnClaimRewards();

    /// Going back would make the command wait for ever, so the back key does the same as the button.
    BackKeyAction OnBackKey() const override { return BackKeyAction::SkipMatch; }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

protected:
    Ref<Label> m_victory_defeat_text;
    Use<ClubsManager> m_clubsManager;

private:
    Routine OpenInfoPopup();

    // Both are in the order rank, participation, performance.
    std::vector<ClubRewardList> m_criteriaLists;
    std::vector<Ref<UIClubEventRewardInfoGridEntry>> m_badges;
    Ref<Label> m_cash_text, m_gold_text, m_club_points_text;  // each lies in the object of its panel
    GUID m_rewardId;
};

}  // namespace gridlane
