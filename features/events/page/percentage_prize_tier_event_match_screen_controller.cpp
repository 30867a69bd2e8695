#include "features/events/page/percentage_prize_tier_event_match_screen_controller.h"

#include "features/events/leaderboard/own_leaderboard_entry.h"
#include "match/prizes/percentage_prize_tier_data_provider.h"

namespace gridlane {

void PercentagePrizeTierEventMatchScreenController::RefreshUI(UIEventMatchScreen& screen) {
    const TieredEventPrizeData& prizes = m_tieredEventPrizeData;
    std::shared_ptr<EventLeaderboardEntryData> own = OwnLeaderboardEntry(m_eventGl);
    int position = own ? own->m_position : -1;
    // A player who hasn't entered has no leaderboard, and sees the places of a full one.
    PercentagePrizeTierDataProvider shares(
        prizes, own ? m_eventGl.m_leaderboardData.Count() : m_eventGl.m_eventData.m_bucketSize);
    std::vector<bool> isUnlocked = shares.CalculatePercentageTierUnlockedStatus(position);

    UIEventPrizeTiers& tiers = screen.PrizeTiers();
    for (int index = 0; index < prizes.NumListedTiers(); ++index) {
        UIEventMatchTierFullEntry& panel = tiers.Panel(index);
        panel.SetTierRequirementLabel(shares.PlayerPositionRanges()[index]);
        panel.SetTierRequirementPercentage(prizes.m_prizeTiers[index].m_percentagePeopleInTier);
        panel.SetLocked(!isUnlocked[index]);
    }
    if (!prizes.m_defaultPrizes.empty()) {
        tiers.Panel(prizes.NumListedTiers()).SetTierRequirementLabel({0, -1});  // the label is "everybody else"
    }
    tiers.Highlight(shares.CalculatePercentageTierPlayerHighlightIndex(position));
}

}  // namespace gridlane
