// A daily gift, and its day in the calendar.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "features/progression/daily_gift/daily_reward_config.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UILadderPrizes;

/// Made from the template "DailyGift": shows the prize, or the wrapping of a mystery gift.
class UIDailyGift : public UIElement {
    DESCRIBE(UIDailyGift, UIElement, m_rewardPrize, m_mysteryGiftRoot)
public:
    void Show(const DailyRewardConfigPrize& gift);

private:
    Ref<UILadderPrizes> m_rewardPrize;
    Ref<SceneObject> m_mysteryGiftRoot;
};

class UIDailyRewardEntry : public UIElement {
    DESCRIBE(UIDailyRewardEntry, UIElement, m_background, m_gift, m_label, m_today, m_claimedRoot, defaultBGcolor,
             nextDayBGcolor)
public:
    struct Day {
        int number = 0;  // from 1; goes on counting when the calendar starts over
        bool isClaimed = false;
        bool isToday = false;
        bool isNext = false;
    };
    void Setup(const DailyRewardConfigPrize& gift, const Day& day);

private:
    Ref<Image> m_background;
    Ref<UIDailyGift> m_gift;
    Ref<Label> m_label;
    Ref<SceneObject> m_today, m_claimedRoot;
    Color defaultBGcolor = 0x333333_rgb;
    Color nextDayBGcolor = 0xFFCC00_rgb;
};

}  // namespace gridlane
