// The queue of requests to the game server: one at a time, the most urgent first, sent again when that may help.
#pragma once

#include "engine/scene/routine.h"
#include "foundation/containers/priority_queue.h"
#include "network/i_backend.h"
#include "platform/http_client.h"

namespace gridlane {

/// What happens to a request whose answer isn't a success. In the texts, {0} stands for the answer.
struct AnswerRule {
    enum class Then : uint8_t { Retry, Fail, Drop };  // see outcome.h

    int status;
    Then then;
    LogLevel level;
    std::string_view log;
    std::string_view retryMessage{};        // for the listeners of the retries
    bool newNonce = false;                  // whether the server may be sent another nonce, if there is one by then
    Signal<> IBackend::* signal = nullptr;  // raised unless the request is sent again
};

/// Sends the queued requests one after another, in a routine of the object that owns it. Derived classes decide how it
/// gets a token.
class RestApiPipeline : public IBackendIpAddress {
public:
    void Init(CorvexBackend& owner) override;
    void Stop() override;
    void SetDefaultHeader(const std::string& header, const std::string& value) override;

    void Execute(const std::string& name, const Json& data, RESTAPIRequest::DictionaryAction success,
                 FailureAction failure, RequestPriority priority,
                 std::shared_ptr<const TimeoutErrorSettings> settings) override;
    void ExecuteRaw(const std::string& name, const Json& data, RESTAPIRequest::RawDataAction success,
                    FailureAction failure, RequestPriority priority,
                    std::shared_ptr<const TimeoutErrorSettings> settings) override;
    void DeleteAccount(const std::string& endpoint, RESTAPIRequest::DictionaryAction success,
                       FailureAction failure) override;

    bool IsConnected() const override { return connected; }
    std::string Host() const override { return hostPath; }
    void SetHost(const std::string& host) override { hostPath = host; }
    bool HasOpenRequests() const override { return activeRequest || requests.Count() > 0; }
    std::string FullFolder() const override { return m_fullFolder; }
    int NumRequests() const override { return numRequests; }
    int NumSuccessfulRequests() const override { return numSuccessfulRequests; }
    int NumFailedRequests() const override { return numFailedRequests; }
    double RPS() const override;
    bool AllowRequestRequeue() const override { return allowRequestRequeue; }
    void SetAllowRequestRequeue(bool allow) override { allowRequestRequeue = allow; }

    void LogRequests() {}
    /// The number in "HTTP/1.1 200 OK"; 0 when there is none.
    static int ParseResponseCode(const std::string& statusLine);

protected:
    using Request = std::shared_ptr<RESTAPIRequest>;

    RestApiPipeline(std::string host, std::shared_ptr<IHttpClient> http);

    /// Called before the next request is taken from the queue: the derived class may add what it needs to log in.
    virtual void StepSession() = 0;
    /// The token for the "Authorization" header; when it is empty the header isn't sent.
    virtual std::string BearerToken() const = 0;
    /// Called when the token of the active request has expired. Returns what happens to the request.
    virtual AnswerRule::Then RenewToken(RESTAPIRequest& request) = 0;
    static bool IsExpiredToken(const std::string& answer);

    /// Called for every request before it is queued, also when it comes back for another attempt.
    virtual void Arrange(RESTAPIRequest& /*request*/) {}
    virtual void SetNonce(RESTAPIRequest& request);
    virtual const AnswerRule& RuleFor(int status) const;

    void Queue(RESTAPIRequest request);
    bool IsQueued(const std::string& url) const;
    /// Drops the waiting requests that change something, when another player has logged in: what the last player has
    /// asked for would be done for the new one.
    void DropWaitingChanges();
    void IncrementBackoffIndex();
    bool IsStopped() const { return m_isStopped; }

    void BackendDebugLog(const std::string& text) { LogWritten.Raise(text); }
    /// For lines that quote headers and bodies. It takes longer to write them than to read the answer, so that is only
    /// done if somebody listens.
    template <std::invocable F>
    void BackendDebugLog(F write) {
        if (IsLogHeard()) {
            LogWritten.Raise(write());
        }
    }
    void BackendDebugLogError(const std::string& text) { LogErrorWritten.Raise(text); }
    void BackendDebugLogWarning(const std::string& text) { LogWarningWritten.Raise(text); }

    /// The pause after an answer, in seconds. It is the first one after a success, and grows with each request that
    /// must be sent again.
    std::array<float, 7> backoffStrategy{0.3f, 1, 2, 3, 5, 10, 30};
    std::string hostPath;
    /// These are set by an answer and kept until the next login: no further registration or login is sent.
    bool upgradeRequired = false;
    bool regionUnsupported = false;
    bool wasTurnedAway = false;  // the last answer has refused the player, who is told so

private:
    static constexpr float Timeout = 31;  // seconds for one attempt
    static constexpr float kQuietTimeAfterReconnect = 5;
    static constexpr int kRepeatsForBrokenAnswer = 2;

    RESTAPIRequest MakeRequest(const std::string& name, const Json& data, FailureAction failure,
                               RequestPriority priority, std::shared_ptr<const TimeoutErrorSettings> settings) const;
    Routine ProcessRequests();
    bool WatchConnection();
    bool TakeNextRequest();
    std::unique_ptr<HttpExchange> Send();
    void SetHeaders();
    bool IsBrokenAnswerToChange(const HttpResponse& answer) const;
    void KeepAhead();
    void HandleAnswer(const HttpResponse& answer);
    void HandleRefusal(int status, const std::string& text, const std::string& message);
    void Succeed(const std::string& text);
    static void Fail(RESTAPIRequest& request, int status, const std::string& message);
    void TryExtractAndApplyNonce(std::string_view text);
    void RequeueRequestWithBackoff(int status, const std::string& message, bool clearNonce);
    bool IsLogHeard() const;
    void LogRefusal(const AnswerRule& rule, int status, const std::string& text, const std::string& message);
    void SessionStarted();

    std::shared_ptr<IHttpClient> m_http;
    Ref<CorvexBackend> m_owner;
    Started m_routine;
    bool m_isStopped = false;

    PriorityQueue<Request> requests;
    Request activeRequest;
    double m_sentAt = 0;
    bool allowRequestRequeue = true;
    size_t backOffStrategyIndex = 0;
    bool connected = false;
    bool previouslyConnected = false;
    float timeConnected = kQuietTimeAfterReconnect;
    std::string nextSessionNonce;
    std::string m_fullFolder;
    std::map<std::string, std::string> m_defaultHeaders;
    DateTime sessionStart;
    int numRequests = 0;
    int numSuccessfulRequests = 0;
    int numFailedRequests = 0;
};

}  // namespace gridlane
