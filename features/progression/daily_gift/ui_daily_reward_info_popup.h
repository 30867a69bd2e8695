// The current week of the gift calendar, and the prize that is worth looking forward to.
#pragma once

#include "contracts/ui/i_card_showcase.h"
#include "features/progression/daily_gift/ui_daily_reward_entry.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class DailyRewardManager;

/// It opens when today's gift has been claimed. If it is still open at midnight, the next gift is today's.
class UIDailyRewardInfoPopup : public PopupBase, public ICardShowcase {
    DESCRIBE(UIDailyRewardInfoPopup, PopupBase, m_nextRewardFocus, m_nextRewardFocusLabel, m_schedule,
             m_dailyRewardManager)
public:
    void OnRefreshContent(const Param& parameter) override;

private:
    void ShowFocus();
    void ShowWeek();

    Ref<UIDailyGift> m_nextRewardFocus;
    Ref<Label> m_nextRewardFocusLabel;
    Ref<SceneObject> m_schedule;  // has an entry for each day of the week
    Use<DailyRewardManager> m_dailyRewardManager;
};

}  // namespace gridlane
