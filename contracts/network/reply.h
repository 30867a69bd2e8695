// The outcome of a request, for a routine that waits for it.
#pragma once

#include <memory>
#include <string>

#include "engine/scene/routine.h"

namespace gridlane {

/// Copies stand for the same reply.
///
///     Reply sale = m_requests->Ask(SellCardRequest{card->Guid()});
///     AWAIT(sale);
///     if (sale) {
///         Receive(sale->cardRecord);
///     }
template <class T>
class Reply : public Wait {
public:
    /// Nothing has been asked yet: there is neither an answer nor anything to wait for.
    Reply() : Reply(std::make_shared<Outcome>(Outcome{.isKnown = true})) {}

    bool IsPending() const { return !m_outcome->isKnown; }
    /// Whether the request has succeeded.
    explicit operator bool() const { return m_outcome->answer != nullptr; }
    /// The answer's members; throws when there is no answer.
    T* operator->() const { return &*Ref<T>(m_outcome->answer); }
    const std::shared_ptr<T>& Answer() const { return m_outcome->answer; }

    /// For the manager that has asked: the answer is of no use, so the request has failed after all.
    void Refuse() const { m_outcome->answer = nullptr; }

    /// The HTTP status of a failed request; 0 when no answer came, below 0 when it was dropped.
    int StatusCode() const { return m_outcome->statusCode; }
    const std::string& Message() const { return m_outcome->message; }

private:
    friend class IGenericNetworkRequestHandler;
    struct Outcome {
        bool isKnown = false;
        std::shared_ptr<T> answer{};
        int statusCode = 0;
        std::string message{};
    };

    explicit Reply(std::shared_ptr<Outcome> outcome)
        : Wait(Until([outcome] { return outcome->isKnown; })), m_outcome(std::move(outcome)) {}

    std::shared_ptr<Outcome> m_outcome;
};

}  // namespace gridlane
