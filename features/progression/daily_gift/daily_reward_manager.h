// The gift of the day: what it is, when the player can have it, and how it is claimed.
#pragma once

#include "contracts/game/freshness.h"
#include "contracts/game/game_event_data.h"
#include "contracts/network/reply.h"
#include "contracts/progression/i_daily_reward_service.h"
#include "engine/core/date_time.h"
#include "engine/scene/component.h"
#include "features/progression/daily_gift/daily_reward_config.h"
#include "foundation/events/event_router.h"

namespace gridlane {

class IGenericNetworkRequestHandler;
class IScreenManager;
struct DailyGiftConfigDto;
struct DailyGiftPlayerDataDto;
struct DailyGiftResponseDto;

/// When the player has got a gift, DailyReward_ClaimFinished is routed. When a claim fails, nothing changes. The gifts
/// to come grow with the player's level, so each new day has amounts of its own.
class DailyRewardManager : public Component, public IDailyRewardService {
    DESCRIBE(DailyRewardManager, Component, m_networkRequestHandler, m_screenManager)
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

    /// Claims the gift, as DailyReward_Claim does. A second claim waits for the first.
    Reply<DailyGiftResponseDto> NetworkClaimReward();
    bool NetworkClaimPrizesRequested() const { return m_claim.IsPending(); }
    /// What the last claim has brought, until it is taken to be shown.
    std::optional<DailyRewardClaimFinishedData> TakeClaimed() { return std::exchange(m_claimed, std::nullopt); }
    /// Lets the player have the next gift at once.
    void DebugUnlock();
    bool IsDebugUnlockRequested() const { return m_debugUnlock.IsPending(); }

protected:
    void OnCreated() override;

private:
    void OnPlayerDataReceived(const DailyGiftPlayerDataDto& data);
    void OnConfigReceived(const DailyGiftConfigDto& config);
    void AskAgain();
    void OnClaimRequested() { NetworkClaimReward(); }
    void OnClaimed(const DailyGiftResponseDto& answer, const std::shared_ptr<LadderPrize>& reward);
    void OnNetworkRefreshPlayerData(const DailyGiftPlayerDataDto& data);

    Use<IGenericNetworkRequestHandler> m_networkRequestHandler;
    Use<IScreenManager> m_screenManager;
    Subscriptions m_subscriptions;
    Freshness m_freshness{this, &DailyRewardManager::AskAgain};

    DailyRewardConfig m_config;
    std::shared_ptr<LadderPrize> m_nextReward;
    DateTime m_dateNextRewardAvailable;
    int m_totalGiftsClaimed = 0;
    Reply<DailyGiftResponseDto> m_claim, m_debugUnlock;
    std::optional<DailyRewardClaimFinishedData> m_claimed;
};

}  // namespace gridlane
