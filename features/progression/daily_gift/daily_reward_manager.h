// The gift of the day: what it is, when the player can have it, and how it is claimed.
#pragma once

#include "contracts/progression/i_daily_reward_service.h"
#include "engine/core/date_time.h"
#include "engine/scene/component.h"
#include "features/progression/daily_gift/daily_reward_config.h"
#include "foundation/events/event_router.h"

namespace gridlane {

class IGenericNetworkRequestHandler;
struct DailyGiftConfigDto;
struct DailyGiftPlayerDataDto;
struct DailyGiftResponseDto;

/// The event DailyReward_Claim claims the gift, and DailyReward_ClaimFinished follows when the player has got it. When
/// a claim fails, nothing changes.
class DailyRewardManager : public Component, public IDailyRewardService {
    DESCRIBE(DailyRewardManager, Component, m_networkRequestHandler)
public:
    /// Zero or negative when the player can have the gift now.
    TimeSpan TimeToNextGift() const;
    bool IsGiftAvailable() const override { return CurrentReward() != nullptr; }
    std::shared_ptr<LadderPrize> CurrentReward() const override {
        return TimeToNextGift() <= TimeSpan() ? m_nextReward : nullptr;
    }
    /// The next gift, even if its time hasn't come yet. Null when the server has named none.
    const std::shared_ptr<LadderPrize>& NextReward() const { return m_nextReward; }
    DateTime DateNextRewardAvailable() const { return m_dateNextRewardAvailable; }
    int TotalGiftsClaimed() const { return m_totalGiftsClaimed; }

    const DailyRewardConfig& Config() const { return m_config; }
    /// The next gift according to the calendar; null when the calendar has none for that day.
    const DailyRewardConfigPrize* GetCurrentRewardConfig() const {
        return m_config.PrizeOf(m_config.DayAfter(m_totalGiftsClaimed));
    }
    DailyRewardConfig::Focus GetNextPrizeFocus() const { return m_config.GetNextPrizeFocus(m_totalGiftsClaimed); }

    bool NetworkClaimPrizesRequested() const { return m_networkClaimPrizesRequested; }
    /// Lets the player have the next gift at once.
    void DebugUnlock();
    bool IsDebugUnlockRequested() const { return m_debugNetworkUnlockRequested; }

protected:
    void OnCreated() override;

private:
    void OnPlayerDataReceived(const DailyGiftPlayerDataDto& data);
    void OnConfigReceived(const DailyGiftConfigDto& config);
    void NetworkClaimReward();
    void OnClaimed(const DailyGiftResponseDto* answer, const std::shared_ptr<LadderPrize>& reward);
    void OnNetworkRefreshPlayerData(const DailyGiftPlayerDataDto& data);

    Use<IGenericNetworkRequestHandler> m_networkRequestHandler;
    Subscriptions m_subscriptions;

    DailyRewardConfig m_config;
    std::shared_ptr<LadderPrize> m_nextReward;
    DateTime m_dateNextRewardAvailable;
    int m_totalGiftsClaimed = 0;
    bool m_networkClaimPrizesRequested = false;
    bool m_debugNetworkUnlockRequested = false;
};

}  // namespace gridlane
