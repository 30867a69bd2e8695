/*
 * Gathers cards and sends their identifiers in one request whose type depends on the kind of
 * batch. AddItem fills the list and UpdateTimer, or a hold that ends soon, empties it through
 * Send. Answer and failure both pass through EndRequest before the owner's callback, so the
 * callback finds the pending counts already brought up to date.
 */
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
    // Comes before the check for duplicates, so adding a waiting card again also prolongs the
    // wait. With a wait of 2 seconds, cards added at 0 and 1.5 leave together at about 3.5.
    m_timeTilSend = m_waitSendTime;
    if (std::ranges::count(m_objectsToSend, card) > 0) {
        return;
    }
    m_objectsToSend.push_back(card);
    DateTime soon = m_serverDateTimeService->GetServerDateTime() + TimeSpan::FromSeconds(kWaitTimeSendThreshold);
    // Looks at all waiting cards, not just the new one, as the earlier holds have run on
    // meanwhile. One card with 8 seconds left sends the whole batch now.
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
    // The list is emptied before sending, so cards added from now on form a new batch. Three
    // waiting cards become three on their way, and PendingCardsCount stays the same.
    CardRecordList cards = std::exchange(m_objectsToSend, {});
    m_cardsOnTheirWay += cards.size();
    switch (m_kind) {
        case Kind::Sell:
            m_analyticsService->StartRequestContext(RequestAnalyticsContext::BatchSell, "", "");
            return SendAs<SellCardsRequest>(cards);
        case Kind::Keep:
            return SendAs<KeepCardsRequest>(cards);
        case Kind::KeepAndLock:
            return SendAs<KeepAndLockCardsRequest>(cards);
    }
}

template <class BatchRequest>
void BatchedHoldingPoolRequestManager::SendAs(const CardRecordList& cards) {
    static const auto kTimeout = std::make_shared<const TimeoutErrorSettings>(
        TimeoutErrorSettings{.MaxAttempts = 3, .ErrorCode = 400, .ErrorMessage = "Failed to process batch operation"});
    BatchRequest request;
    std::ranges::transform(cards, std::back_inserter(request.cardRecordIds), &CardRecord::Guid);
    // Only the lifetime of this value matters, not its content. The action for the answer holds
    // it, so when that action is dropped, the request no longer counts as pending.
    auto sent = std::make_shared<bool>();
    m_requests.push_back(sent);
    // Must be built before the next lambda, which moves the pointer away.
    auto failed = [this, request = std::weak_ptr(sent), count = cards.size()](int statusCode,
                                                                              const std::string& message) {
        EndRequest(request, count);
        m_callbacks.failed(statusCode, message);
    };
    auto answered = [this, request = std::move(sent),
                     count = cards.size()](const std::shared_ptr<SellCardsResponseDto>& answer) {
        EndRequest(request, count);
        m_callbacks.answered(*answer->cardRecords);
    };
    if (!m_networkRequestHandler->Send(request, WhileAlive(this, answered), WhileAlive(this, failed),
                                       {.quiet = true, .timeout = kTimeout})) {
        // Nothing was sent, so the failure is raised here to settle the counts and tell the owner.
        // Failed cards don't go back into the list.
        failed(0, "Nobody is logged in");
    }
}

int BatchedHoldingPoolRequestManager::PendingRequestCount() const {
    return static_cast<int>(std::ranges::count(m_requests, false, &std::weak_ptr<bool>::expired));
}

void BatchedHoldingPoolRequestManager::EndRequest(const std::weak_ptr<bool>& request, size_t cards) {
    // The running answer action still holds its value, so waiting for it to expire wouldn't be
    // enough: the ended request is removed by comparison.
    std::erase_if(m_requests,
                  [ended = request.lock()](const auto& any) { return any.expired() || any.lock() == ended; });
    m_cardsOnTheirWay -= cards;
    if (m_kind == Kind::Sell) {
        m_analyticsService->EndRequestContext();
    }
}

}  // namespace gridlane
