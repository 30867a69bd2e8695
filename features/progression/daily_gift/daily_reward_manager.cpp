/*
 * Keeps the next gift, its due time and the calendar up to date, and claims the gift. Player data
 * arrives by event, through AskAgain or with a claim, and it all passes through
 * OnNetworkRefreshPlayerData. m_freshness is told when a config was asked for and when it came. A
 * claim that succeeds updates this state first and announces the gift last.
 */
#include "features/progression/daily_gift/daily_reward_manager.h"

#include "cards/card_data_utils.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/progression/daily_gift/ui_daily_reward_info_popup.h"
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
    m_subscriptions.Listen(this, {GameEventCode::DailyReward_Claim}, &DailyRewardManager::OnClaimRequested);
}

TimeSpan DailyRewardManager::TimeToNextGift() const {
    return m_dateNextRewardAvailable - Game::ServerTime();
}

void DailyRewardManager::OnPlayerDataReceived(const DailyGiftPlayerDataDto& data) {
    OnNetworkRefreshPlayerData(data);
}

void DailyRewardManager::OnConfigReceived(const DailyGiftConfigDto& config) {
    // This config came by event or with a claim, not through AskAgain, so both steps are reported
    // here to count it as a fresh answer.
    m_freshness.Asked();
    m_freshness.Answered();
    m_config = DailyRewardConfig(config);
}

void DailyRewardManager::AskAgain() {
    m_freshness.Asked();
    auto received = [this](const std::shared_ptr<DailyGiftResponseDto>& answer) {
        // Both parts are checked before either is used, so that the gift and the calendar come
        // from the same answer.
        if (!answer->dailyGift || !answer->dailyGiftConfig) {
            return;  // like a refusal: it is asked for again in a minute
        }
        m_freshness.Answered();
        OnNetworkRefreshPlayerData(*answer->dailyGift);
        m_config = DailyRewardConfig(*answer->dailyGiftConfig);
        if (m_screenManager->TopPopup().As<UIDailyRewardInfoPopup>()) {
            Route(UIEventCode::Popup_RefreshContent);
        }
    };
    m_networkRequestHandler->Send(DailyGiftRequest{}, WhileAlive(this, received), nullptr, {.quiet = true});
}

void DailyRewardManager::OnNetworkRefreshPlayerData(const DailyGiftPlayerDataDto& data) {
    const std::string& due = *data.dateNextConsecutiveGiftAvailable;
    // No date means that the gift can be had now: TimeToNextGift is then zero and falls below it
    // as time passes.
    m_dateNextRewardAvailable = due.empty() ? Game::ServerTime() : TimeUtils::ParseJavaScriptISODateTimeString(due);
    m_totalGiftsClaimed = data.totalGiftsClaimed;
    // Without a next gift in the data, the one known so far stays.
    if (data.nextGift) {
        m_nextReward = std::make_shared<LadderPrize>(*data.nextGift);
    }
}

Reply<DailyGiftResponseDto> DailyRewardManager::NetworkClaimReward() {
    // While a claim is pending, no second request is sent; the caller gets the reply of the first.
    if (!NetworkClaimPrizesRequested()) {
        Game::SetRequestContext(RequestAnalyticsContext::DailyReward, "", "");
        // Drops what an earlier claim brought, so that TakeClaimed can't pass it off as the result
        // of this one.
        m_claimed.reset();
        // The reward is captured now, because OnClaimed refreshes the player data first and
        // m_nextReward may by then be the gift after this one.
        auto ended = [this, reward = m_nextReward](const Reply<DailyGiftResponseDto>& reply) {
            if (reply && reply->dailyGift) {
                OnClaimed(*reply.Answer(), reward);
            }
        };
        m_claim = m_networkRequestHandler->Ask(ClaimDailyGiftRequest{}, WhileAlive(this, ended));
    }
    return m_claim;
}

void DailyRewardManager::OnClaimed(const DailyGiftResponseDto& answer, const std::shared_ptr<LadderPrize>& reward) {
    // Comes first, so that whoever hears DailyReward_ClaimFinished already finds the new due time
    // and gift count.
    OnNetworkRefreshPlayerData(*answer.dailyGift);
    if (answer.dailyGiftConfig) {
        OnConfigReceived(*answer.dailyGiftConfig);
    }
    if (reward && reward->Type() == PrizeType::InventoryItems) {
        Route(GameEventCode::Network_RequestPlayerInventory);  // the answer doesn't contain the player's items
    }
    m_claimed = {reward, CardDataUtils::CardRecordListFromDtoConvertion(*answer.cards)};
    PackPurchase::AddToDeck(m_claimed->cards);  // the popup that would present them may be gone
    // For listeners that are there now. A screen that opens later can still get the result through
    // TakeClaimed.
    Route(GameEventCode::DailyReward_ClaimFinished, *m_claimed);
}

void DailyRewardManager::DebugUnlock() {
    auto ended = [this](const Reply<DailyGiftResponseDto>& reply) {
        if (reply) {
            // The state is updated before the event, since screens read it when they refresh their
            // content.
            OnNetworkRefreshPlayerData(*reply->dailyGift);
            Route(UIEventCode::Screen_RefreshContent);
        } else {
            DebugUtils::LogError(this, Format("DebugDailyRewards - Status Code: {0} - Error Message: {1}",
                                              reply.StatusCode(), reply.Message()));
        }
    };
    // One unlock at a time: further calls do nothing until the pending one has ended.
    if (!IsDebugUnlockRequested()) {
        m_debugUnlock =
            m_networkRequestHandler->Ask(DebugUnlockDailyGiftRequest{}, WhileAlive(this, ended), {.quiet = true});
    }
}

}  // namespace gridlane
