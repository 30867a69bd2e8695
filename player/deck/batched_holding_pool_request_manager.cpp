#include "player/deck/batched_holding_pool_request_manager.h"

#include <algorithm>

#include "cards/card_record.h"
#include "contracts/analytics/i_analytics_service.h"
#include "contracts/game/i_server_date_time_service.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "network/requests/deck_requests.h"

namespace gridlane {

DESCRIBED(BatchedHoldingPoolRequestManager)

void BatchedHoldingPoolRequestManager::UpdateTimer() {
    if (m_objectsToSend.empty()) {
        return;
    }
    m_timeTilSend -= Clock::FrameTime();
    if (m_timeTilSend <= 0) {
        Send();
    }
}

void BatchedHoldingPoolRequestManager::AddItem(const std::shared_ptr<CardRecord>& card) {
    m_timeTilSend = m_waitSendTime;
    if (std::ranges::count(m_objectsToSend, card) > 0) {
        return;
    }
    m_objectsToSend.push_back(card);
    DateTime soon = m_serverDateTimeService->GetServerDateTime() + TimeSpan::FromSeconds(kWaitTimeSendThreshold);
    if (std::ranges::any_of(m_objectsToSend, [soon](const auto& waiting) { return waiting->DateTime() < soon; })) {
        Send();
    }
}

void BatchedHoldingPoolRequestManager::Send() {
    if (m_objectsToSend.empty()) {
        return;
    }
    if (m_callbacks.beforeSending) {
        m_callbacks.beforeSending();
    }
    ++m_pendingRequests;
    CardRecordList cards = std::exchange(m_objectsToSend, {});
    switch (m_kind) {
        case Kind::Sell:
            m_analyticsService->StartRequestContext(RequestAnalyticsContext::BatchSell, "", "");
            return SendAs<SellCardsRequest>(std::move(cards));
        case Kind::Keep:
            return SendAs<KeepCardsRequest>(std::move(cards));
        case Kind::KeepAndLock:
            return SendAs<KeepAndLockCardsRequest>(std::move(cards));
    }
}

template <class BatchRequest>
void BatchedHoldingPoolRequestManager::SendAs(CardRecordList cards) {
    static const auto kTimeout = std::make_shared<const TimeoutErrorSettings>(
        TimeoutErrorSettings{.MaxAttempts = 3, .ErrorCode = 400, .ErrorMessage = "Failed to process batch operation"});
    BatchRequest request;
    std::ranges::transform(cards, std::back_inserter(request.cardRecordIds), &CardRecord::Guid);
    auto answered = [this, cards](const std::shared_ptr<SellCardsResponseDto>& answer) { OnAnswered(cards, *answer); };
    if (!m_networkRequestHandler->Send(request, WhileAlive(this, answered),
                                       WhileAlive(this, &BatchedHoldingPoolRequestManager::OnFailed),
                                       {.quiet = true, .timeout = kTimeout})) {
        OnFailed(0, "Nobody is logged in");
    }
}

void BatchedHoldingPoolRequestManager::OnAnswered(const CardRecordList& sent, const SellCardsResponseDto& answer) {
    EndRequest();
    if (m_callbacks.answered) {
        m_callbacks.answered(sent, *answer.cardRecords);
    }
}

void BatchedHoldingPoolRequestManager::OnFailed(int statusCode, const std::string& message) {
    EndRequest();
    if (m_callbacks.failed) {
        m_callbacks.failed(statusCode, message);
    }
}

void BatchedHoldingPoolRequestManager::EndRequest() {
    --m_pendingRequests;
    if (m_kind == Kind::Sell) {
        m_analyticsService->EndRequestContext();
    }
}

}  // namespace gridlane
