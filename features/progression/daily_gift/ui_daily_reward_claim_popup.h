// Offers today's gift. After the player has claimed it and seen what it is, the calendar opens instead of this popup.
#pragma once

#include "features/progression/daily_gift/ui_daily_reward_entry.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class DailyRewardManager;
class ICardAwardPopups;
class ICardPackPopups;
struct DailyRewardClaimFinishedData;

class UIDailyRewardClaimPopup : public PopupBase {
    DESCRIBE(UIDailyRewardClaimPopup, PopupBase, m_panel, m_reward, m_dayLabel, m_dailyRewardManager, m_cardAwardPopups,
             m_cardPackPopups, OnClaimPrizeClicked)
public:
    bool MayBeLeft() const override { return false; }
    /// Puts the gift off, as the cross does, but not at once: that press was meant for the screen below.
    BackKeyAction OnBackKey() const override;
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;

protected:
    void OnDestroyCallback() override;

private:
    enum class Step { NotShown, Offering, Claiming, Awarding, Done };

    void OnClaimPrizeClicked();
    Routine Claim();
    void OnRewardClaimFinished(const DailyRewardClaimFinishedData& claimed);
    void OnPopupClosed(PopupBase& popup);
    void GoOnToSchedule();
    void GiveUpSchedule();

    Ref<SceneObject> m_panel;
    Ref<UIDailyGift> m_reward;
    Ref<Label> m_dayLabel;
    Use<DailyRewardManager> m_dailyRewardManager;
    Use<ICardAwardPopups> m_cardAwardPopups;
    Use<ICardPackPopups> m_cardPackPopups;

    Step m_step = Step::NotShown;
};

}  // namespace gridlane
