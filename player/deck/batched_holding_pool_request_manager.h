// Tells the server about many kept or sold cards in one request, so that the player can go on at once.
#pragma once

#include <functional>

#include "contracts/cards/card_fwd.h"
#include "contracts/network/i_network_request_handler.h"
#include "engine/core/describe.h"
#include "network/records/card_records.h"

namespace gridlane {

class IAnalyticsService;
class IServerDateTimeService;

/// The deck has already made the changes. A batch is sent when the player has paused for the wait time, or at once when
/// the hold of one of its cards is about to end.
class BatchedHoldingPoolRequestManager : public Object {
    DESCRIBE(BatchedHoldingPoolRequestManager, Object, m_networkRequestHandler, m_serverDateTimeService,
             m_analyticsService)
public:
    static constexpr double kWaitTimeSendThreshold = 10;  // seconds

    enum class Kind { Sell, Keep, KeepAndLock };
    struct Callbacks {
        std::function<void()> beforeSending{};  // optional
        std::function<void(const RecordList<CardRecordDto>& cards)> answered{};
        FailureAction failed{};
    };
    BatchedHoldingPoolRequestManager(Kind kind, float waitTime, Callbacks callbacks)
        : m_kind(kind), m_waitSendTime(waitTime), m_callbacks(std::move(callbacks)) {}

    /// Call it once a frame.
    void UpdateTimer();
    /// Adds the card and starts the wait time again. A card that is waiting already isn't added twice.
    void AddItem(const std::shared_ptr<CardRecord>& card);
    /// Removes a card that is still waiting. It can't take back one that was sent.
    void Remove(const std::shared_ptr<CardRecord>& card) { std::erase(m_objectsToSend, card); }
    /// Sends the waiting cards, if there are any.
    void Send();
    /// Drops the waiting cards, so that the server never hears of them.
    void Clear() { m_objectsToSend.clear(); }

    /// How many requests are still to be answered.
    int PendingRequestCount() const;
    /// The cards that are waiting or on their way, and so aren't included in the server's figures yet.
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
    std::vector<std::weak_ptr<bool>> m_requests;  // each is held by the action for the request's answer
    size_t m_cardsOnTheirWay = 0;
};

}  // namespace gridlane
