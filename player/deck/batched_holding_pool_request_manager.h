// Tells the server of many kept or sold cards in one request, while the player goes on with the next.
#pragma once

#include <functional>

#include "contracts/cards/card_fwd.h"
#include "contracts/network/i_network_request_handler.h"
#include "engine/core/describe.h"
#include "network/records/card_records.h"

namespace gridlane {

class IAnalyticsService;
class IServerDateTimeService;

/// The deck has made each change already. A batch goes once the player has paused for the wait time, and at once when
/// the hold of one of its cards is about to end.
class BatchedHoldingPoolRequestManager : public Object {
    DESCRIBE(BatchedHoldingPoolRequestManager, Object, m_networkRequestHandler, m_serverDateTimeService,
             m_analyticsService)
public:
    static constexpr double kWaitTimeSendThreshold = 10;  // seconds

    enum class Kind { Sell, Keep, KeepAndLock };
    struct Callbacks {
        std::function<void()> beforeSending{};  // may be missing
        std::function<void(const RecordList<CardRecordDto>& cards)> answered{};
        FailureAction failed{};
    };
    BatchedHoldingPoolRequestManager(Kind kind, float waitTime, Callbacks callbacks)
        : m_kind(kind), m_waitSendTime(waitTime), m_callbacks(std::move(callbacks)) {}

    /// Once a frame.
    void UpdateTimer();
    /// A card that waits already only begins the wait anew.
    void AddItem(const std::shared_ptr<CardRecord>& card);
    /// Only from those that wait.
    void Remove(const std::shared_ptr<CardRecord>& card) { std::erase(m_objectsToSend, card); }
    /// Those that wait, if any.
    void Send();
    /// The server never hears of those that wait.
    void Clear() { m_objectsToSend.clear(); }

    /// Those whose answer can still come. The server answers some with a notice to the player alone, and then the
    /// action for their answer is dropped.
    int PendingRequestCount() const;
    /// Those that wait and those that are on their way: what the server's figures don't count yet.
    int PendingCardsCount() const { return static_cast<int>(m_objectsToSend.size() + m_cardsOnTheirWay); }

private:
    template <class BatchRequest>
    void SendAs(const CardRecordList& cards);
    void EndRequest(const std::weak_ptr<bool>& request, size_t cards);

    Use<IGenericNetworkRequestHandler> m_networkRequestHandler;
    Use<IServerDateTimeService> m_serverDateTimeService;
    Use<IAnalyticsService> m_analyticsService;

    Kind m_kind;
    float m_waitSendTime;
    Callbacks m_callbacks;
    CardRecordList m_objectsToSend;
    double m_timeTilSend = 0;
    std::vector<std::weak_ptr<bool>> m_requests;  // held by the actions for their answers
    size_t m_cardsOnTheirWay = 0;
};

}  // namespace gridlane
