#include "features/progression/daily_gift/daily_reward_manager.h"

#include "cards/card_data_utils.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/store/purchase/pack_purchase.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/requests/progression_requests.h"
#include "platform/time/time_utils.h"

namespace gridlane {

DESCRIBED(DailyRewardManager)
static const bool s_registered = ModuleTable::Register<DailyRewardManager>();

void DailyRewardManager::OnCreated() {
    m_subscriptions.Listen(this, {GameEventCode::Network_ReceivedDailyRewardPlayerData},
                           &DailyRewardManager::OnPlayerDataReceived);
    m_subscriptions.Listen(this, {GameEventCode::Network_ReceivedDailyRewardConfig},
                           &DailyRewardManager::OnConfigReceived);
    m_subscriptions.Listen(this, {GameEventCode::DailyReward_Claim}, &DailyRewardManager::NetworkClaimReward);
}

TimeSpan DailyRewardManager::TimeToNextGift() const {
    return m_dateNextRewardAvailable - Game::ServerTime();
}

void DailyRewardManager::OnPlayerDataReceived(const DailyGiftPlayerDataDto& data) {
    OnNetworkRefreshPlayerData(data);
}

void DailyRewardManager::OnConfigReceived(const DailyGiftConfigDto& config) {
    m_config = DailyRewardConfig(config);
}

void DailyRewardManager::OnNetworkRefreshPlayerData(const DailyGiftPlayerDataDto& data) {
    const std::string& due = *data.dateNextConsecutiveGiftAvailable;
    m_dateNextRewardAvailable = due.empty() ? Game::ServerTime() : TimeUtils::ParseJavaScriptISODateTimeString(due);
    m_totalGiftsClaimed = data.totalGiftsClaimed;
    if (data.nextGift) {
        m_nextReward = std::make_shared<LadderPrize>(*data.nextGift);
    }
}

void DailyRewardManager::NetworkClaimReward() {
    Game::SetRequestContext(RequestAnalyticsContext::DailyReward, "", "");
    auto claimed = [this, reward = m_nextReward](const std::shared_ptr<DailyGiftResponseDto>& answer) {
        OnClaimed(answer.get(), reward);
    };
    m_networkClaimPrizesRequested =
        m_networkRequestHandler->Send(ClaimDailyGiftRequest{}, WhileAlive(this, claimed),
                                      WhileAlive(this, [this] { m_networkClaimPrizesRequested = false; }));
}

void DailyRewardManager::OnClaimed(const DailyGiftResponseDto* answer, const std::shared_ptr<LadderPrize>& reward) {
    m_networkClaimPrizesRequested = false;
    if (answer && answer->dailyGift) {
        OnNetworkRefreshPlayerData(*answer->dailyGift);
        if (reward && reward->Type() == PrizeType::InventoryItems) {
            Route(GameEventCode::Network_RequestPlayerInventory);  // the answer doesn't contain the player's items
        }
        CardRecordList cards = CardDataUtils::CardRecordListFromDtoConvertion(*answer->cards);
        PackPurchase::AddToDeck(cards);  // the popup that would present them may be gone
        Route(GameEventCode::DailyReward_ClaimFinished, DailyRewardClaimFinishedData{reward, cards});
    }
}

void DailyRewardManager::DebugUnlock() {
    auto unlocked = [this](const std::shared_ptr<DailyGiftResponseDto>& answer) {
        m_debugNetworkUnlockRequested = false;
        OnPlayerDataReceived(*answer->dailyGift);
        Route(UIEventCode::Screen_RefreshContent);
    };
    auto failed = [this](int statusCode, const std::string& message) {
        m_debugNetworkUnlockRequested = false;
        DebugUtils::LogError(this,
                             Format("DebugDailyRewards - Status Code: {0} - Error Message: {1}", statusCode, message));
    };
    if (!m_debugNetworkUnlockRequested) {
        m_debugNetworkUnlockRequested = m_networkRequestHandler->Send(
            DebugUnlockDailyGiftRequest{}, WhileAlive(this, unlocked), WhileAlive(this, failed), {.quiet = true});
    }
}

}  // namespace gridlane
