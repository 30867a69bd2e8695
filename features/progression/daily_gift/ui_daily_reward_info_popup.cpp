/*
 * Fills the calendar popup from the manager's state at each refresh: first the prize to look
 * forward to, then the week that holds the next gift.
 */
#include "features/progression/daily_gift/ui_daily_reward_info_popup.h"

#include "features/progression/daily_gift/daily_reward_manager.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIDailyRewardInfoPopup)

void UIDailyRewardInfoPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    ShowFocus();
    ShowWeek();
}

void UIDailyRewardInfoPopup::ShowFocus() {
    auto [gift, numDaysAway] = m_dailyRewardManager->GetNextPrizeFocus();
    if (gift) {
        m_nextRewardFocus->Show(*gift);
        // While today's gift is unclaimed, one day is taken off: a distance of 1 becomes 0 and
        // reads as today. After the claim, 1 stays 1 and reads as tomorrow.
        int days = numDaysAway - (m_dailyRewardManager->IsGiftAvailable() ? 1 : 0);
        m_nextRewardFocusLabel->SetText(days < 1   ? Localisation::Localise("DAILY_REWARD_TODAY")
                                        : days < 2 ? Localisation::Localise("DAILY_REWARD_TOMORROW")
                                                   : Localisation::LocaliseFormat("DAILY_REWARD_FUTURE_DAYS", days));
    }
}

void UIDailyRewardInfoPopup::ShowWeek() {
    const DailyRewardConfig& calendar = m_dailyRewardManager->Config();
    int claimed = m_dailyRewardManager->TotalGiftsClaimed();
    int next = calendar.DayAfter(claimed);
    // Once today's gift is claimed, next already means the following one, so today is the day
    // before it.
    int today = m_dailyRewardManager->IsGiftAvailable() ? next : next - 1;
    int day = DailyRewardConfig::FirstDayOfWeek(next);
    // An earlier refresh may have hidden entries. If they were left out here, they would stay
    // hidden and the entries after them would get the wrong days.
    for (const Ref<UIDailyRewardEntry>& entry : m_schedule->FindAllBelow<UIDailyRewardEntry>(Inactive::Include)) {
        const DailyRewardConfigPrize* gift = calendar.PrizeOf(day);
        entry->Owner().SetActive(gift != nullptr);
        if (gift) {
            // Turns the calendar's day into the running count: with 30 claimed and next at 2, the
            // entry for day 2 gets 2 + 1 + 30 - 2 = 31.
            entry->Setup(*gift, {.number = day + 1 + claimed - next,
                                 .isClaimed = day < next,
                                 .isToday = day == today,
                                 .isNext = day == next});
        }
        ++day;
    }
}

}  // namespace gridlane
