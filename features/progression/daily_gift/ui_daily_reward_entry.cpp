/*
 * Fills the widgets of a gift and of its calendar day from the data passed in. Setup sets both
 * roots and both colours anew each time, so an entry can be reused for another day.
 */
#include "features/progression/daily_gift/ui_daily_reward_entry.h"

#include "engine/view/look.h"
#include "features/prizes/ui_ladder_prizes.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIDailyGift)
DESCRIBED(UIDailyRewardEntry)

void UIDailyGift::Show(const DailyRewardConfigPrize& gift) {
    m_mysteryGiftRoot->SetActive(gift.IsMysteryGift());
    m_rewardPrize->DisplayPrize(gift.prize.get());
}

void UIDailyRewardEntry::Setup(const DailyRewardConfigPrize& gift, const Day& day) {
    m_gift->Show(gift);
    m_claimedRoot->SetActive(day.isClaimed);
    m_today->SetActive(day.isToday);
    // The highlight follows isNext, not isToday: once today's gift is claimed, the calendar puts
    // the two on different days.
    m_background->SetColor(day.isNext ? nextDayBGcolor : defaultBGcolor);
    m_label->SetText(Localisation::LocaliseFormat("DAILY_REWARD_DAY", day.number));
    m_label->SetColor(day.isNext ? Look::kPage : Look::kText);
}

}  // namespace gridlane
