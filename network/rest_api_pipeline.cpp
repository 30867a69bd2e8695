/*
 * Sends the game's requests to the server one at a time and decides from each answer whether the
 * request succeeds, fails, is dropped or is tried again. Execute and ExecuteRaw put a request in
 * the queue; the routine ProcessRequests takes it out, sends it, waits, and passes the answer to
 * HandleAnswer, which calls the sender back or queues the request again. The active request, the
 * nonce of the session and the index of the pause are shared by these steps, which rely on a
 * single request being under way. Init starts the routine; Stop ends it and fails what is still
 * open.
 */
#include "network/rest_api_pipeline.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/network/outcome.h"
#include "engine/core/json.h"
#include "engine/program/clock.h"
#include "engine/program/main_thread.h"
#include "foundation/events/event_router.h"
#include "foundation/text/parse.h"
#include "network/corvex_backend.h"
#include "network/secrets.h"
#include "platform/corvex_player_prefs.h"
#include "platform/device_facts.h"

namespace gridlane {

namespace {

using Then = AnswerRule::Then;
using Place = RESTAPIRequest::Place;

// It is negative, like the statuses that HandleRefusal passes on for dropped requests, so it can't
// be taken for an answer of the server.
constexpr int kConnectionHasChanged = -1;  // the status of a request that was dropped without having been answered
const HttpResponse kAborted{.body = "Aborted request - client site timeout"};
constexpr const char* kNonce = "Corvex-Nonce";
constexpr std::string_view kBackingOff = "Received raw response {0} - backing off...";

// A row holds the status, what to do, the log level, the text for the log, the message for a
// retry, whether the retry gives up its nonce, and the signal to raise. {0} stands for the body of
// the answer. RuleFor takes the first row with the exact status, so a second row for the same
// status would have no effect.
const AnswerRule kAnswerRules[] = {
    {0, Then::Retry, LogLevel::Warning, "Internet is unreachable - backing off...",
     "Internet is unreachable - backing off..."},
    {401, Then::Fail, LogLevel::Error, "Received raw response {0}"},
    {408, Then::Retry, LogLevel::Warning, kBackingOff, kBackingOff},
    {410, Then::Drop, LogLevel::Error, "Received raw response {0}. Account deleted.", "", false,
     &IBackend::AccountDeleted},
    {423, Then::Retry, LogLevel::Warning, "Received raw response {0} - validation incorrect...", kBackingOff, false,
     &IBackend::UsedOnAnotherDevice},
    {426, Then::Drop, LogLevel::Warning, "Received raw response {0} - upgrade required...", "", false,
     &IBackend::UpgradeRequired},
    {429, Then::Retry, LogLevel::Warning, kBackingOff, kBackingOff, true},
    {442, Then::Drop, LogLevel::Warning, "Received 442 response {0}", "", false, &IBackend::EndpointDisabled},
    {451, Then::Drop, LogLevel::Error, "Received raw response {0} - region unsupported...", "", false,
     &IBackend::RegionUnsupported},
    {504, Then::Retry, LogLevel::Warning, "Received 504 response - backing off and retrying...",
     "Received 504 response {0} - backing off and retrying..."},
};
// Serves the statuses from 500 up that have no row of their own. Unlike the row for 504, it gives
// up the nonce, so a change that is retried after it isn't moved ahead of the others.
const AnswerRule kServerError{
    500, Then::Retry, LogLevel::Warning, "Retrying server request...", "Retrying server request...", true};
// RuleFor returns it for want of a better rule, so its status is never compared. Its log text is
// empty because LogRefusal writes the details itself.
const AnswerRule kOther{0, Then::Fail, LogLevel::Error, ""};

// The place in the queue decides first, then the priority; the time matters only between requests
// that are equal in both. The number of attempts must stay out of this, since HandleRefusal
// changes it while the request is in the queue.
int Compare(const std::shared_ptr<RESTAPIRequest>& a, const std::shared_ptr<RESTAPIRequest>& b) {
    auto rank = [](const RESTAPIRequest& request) {
        return std::tuple(request.QueuePlace, request.Priority, request.RequestTime);
    };
    return rank(*a) < rank(*b) ? -1 : rank(*b) < rank(*a) ? 1 : 0;
}

/// Fills a text for the log. It may quote an answer, so secrets are removed from the quote.
std::string Filled(std::string_view form, const std::string& text) {
    // The form comes from a table, so it is checked only when it is used: a wrong placeholder
    // throws here. A form without {0} is fine, and the text is then ignored.
    return fmt::format(fmt::runtime(form), WithoutSecrets(text));
}

std::string PayloadText(const Json& data) {
    // An empty payload marks a request that changes nothing, and the rest of the pipeline goes by
    // that. Null gives an empty one, but an empty object gives "{}" and so counts as a change.
    // Bytes that aren't valid UTF-8 are replaced, where dump would otherwise throw.
    return data.is_null() ? "" : data.dump(-1, ' ', false, Json::error_handler_t::replace);
}

// Takes a copy, so that the token is removed from the log only and not from the request.
std::string HeaderText(Json headers) {
    headers.erase("Authorization");
    return headers.dump(-1, ' ', false, Json::error_handler_t::replace);
}

/// Calls a callback of the game. An error in it is logged, so that it doesn't end the queue.
template <class... A>
void CallGuarded(const std::function<void(A...)>& callback, const std::type_identity_t<A>&... arguments) {
    if (!callback) {
        return;
    }
    try {
        callback(arguments...);
    } catch (...) {
        Log::Exception("The answer to a request");
    }
}

}  // namespace

RestApiPipeline::RestApiPipeline(std::string host, std::shared_ptr<IHttpClient> http)
    : hostPath(std::move(host)), m_http(std::move(http)), requests(20, &Compare) {
    SessionStarted();
}

// Starts the counts that RPS works with. A rate saved earlier is reported here and then set to 0,
// so that it isn't reported twice.
void RestApiPipeline::SessionStarted() {
    sessionStart = Clock::UtcNow();
    numRequests = numSuccessfulRequests = numFailedRequests = 0;
    float lastRate = CorvexPlayerPrefs::GetFloat("ClientRPS", 0);
    if (lastRate > 0) {
        Route(AnalyticsEventCode::Last_Session, lastRate);
    }
    CorvexPlayerPrefs::SetFloat("ClientRPS", 0);
}

// For example, 504 finds its own row, 503 gets kServerError and 404 gets kOther.
const AnswerRule& RestApiPipeline::RuleFor(int status) const {
    auto rule = std::ranges::find(kAnswerRules, status, &AnswerRule::status);
    if (rule != std::end(kAnswerRules)) {
        return *rule;
    }
    return status >= 500 ? kServerError : kOther;
}

void RestApiPipeline::Init(CorvexBackend& owner) {
    m_owner = owner;
    m_routine = owner.StartRoutine(ProcessRequests());
}

// Stopping comes first, so that nothing new gets into the queue while it is being emptied. The
// senders are told later through MainThread, not from within this call.
void RestApiPipeline::Stop() {
    m_isStopped = true;
    if (m_owner) {
        m_owner->StopRoutine(m_routine);
    }
    // The active request may be null, which is checked below. If it has ended by then, Fail finds
    // no callback and does nothing.
    std::vector<Request> open{activeRequest};
    for (; requests.Count() > 0; requests.Pop()) {
        open.push_back(requests.Top());
    }
    // When the whole game ends, its owner is gone by then, and nobody is to go on.
    MainThread::Answer([self = Ref(this).Share(), owner = m_owner, open = std::move(open)] {
        for (const Request& request : open) {
            if (owner && request) {
                Fail(*request, kConnectionHasChanged, "The connection was closed");
            }
        }
    });
}

void RestApiPipeline::SetDefaultHeader(const std::string& header, const std::string& value) {
    if (value.empty()) {
        m_defaultHeaders.erase(header);
    } else {
        m_defaultHeaders[header] = value;
    }
}

// The sender gets the answer as parsed JSON; with ExecuteRaw it gets the text itself.
void RestApiPipeline::Execute(const std::string& name, const Json& data, RESTAPIRequest::DictionaryAction success,
                              FailureAction failure, RequestPriority priority,
                              std::shared_ptr<const TimeoutErrorSettings> settings) {
    RESTAPIRequest request = MakeRequest(name, data, std::move(failure), priority, std::move(settings));
    request.SuccessCallback = std::move(success);
    Queue(std::move(request));
}

void RestApiPipeline::ExecuteRaw(const std::string& name, const Json& data, RESTAPIRequest::RawDataAction success,
                                 FailureAction failure, RequestPriority priority,
                                 std::shared_ptr<const TimeoutErrorSettings> settings) {
    RESTAPIRequest request = MakeRequest(name, data, std::move(failure), priority, std::move(settings));
    request.RawDataSuccessCallback = std::move(success);
    Queue(std::move(request));
}

RESTAPIRequest RestApiPipeline::MakeRequest(const std::string& name, const Json& data, FailureAction failure,
                                            RequestPriority priority,
                                            std::shared_ptr<const TimeoutErrorSettings> settings) const {
    // Wraps the sender's callback so that a failure is logged even if the sender gave none. A
    // dropped request isn't logged here.
    auto fail = [failure = std::move(failure)](int status, const std::string& message) {
        if (!WasDropped(status)) {
            Log::Error(fmt::format("Received status code: {} - {}", status, WithoutSecrets(message)));
        }
        if (failure) {
            failure(status, message);
        }
    };
    return {.Url = hostPath + name,
            .Payload = PayloadText(data),
            .FailureCallback = std::move(fail),
            .Priority = priority,
            .TimeoutErrorRequestSettings = std::move(settings)};
}

void RestApiPipeline::DeleteAccount(const std::string& endpoint, RESTAPIRequest::DictionaryAction success,
                                    FailureAction failure) {
    // The empty object matters: with null the payload would be empty, and the request would go out
    // without a body.
    Execute(endpoint, Json::object(), std::move(success), std::move(failure), RequestPriority::Normal, nullptr);
}

// After Stop a request is not taken, and neither of its callbacks is called.
void RestApiPipeline::Queue(RESTAPIRequest request) {
    if (!m_isStopped) {
        Arrange(request);
        requests.Push(std::make_shared<RESTAPIRequest>(std::move(request)));
    }
}

// Compares the whole address, with the host. The active request has left the queue, so it isn't
// found.
bool RestApiPipeline::IsQueued(const std::string& url) const {
    return requests.Exists([&](const Request& request) { return request->Url == url; });
}

// Empties the queue and fills it again with the requests that change nothing and those for the
// token or the login. The active request isn't touched.
void RestApiPipeline::DropWaitingChanges() {
    std::vector<Request> kept, dropped;
    for (; requests.Count() > 0; requests.Pop()) {
        const Request& waiting = requests.Top();
        bool isSessions = waiting->QueuePlace == Place::Token || waiting->QueuePlace == Place::Login;
        (waiting->Payload.empty() || isSessions ? kept : dropped).push_back(waiting);
    }
    for (const Request& request : kept) {
        requests.Push(request);
    }
    // The callbacks run once the queue is whole again, so a request that one of them queues stays
    // there.
    for (const Request& request : dropped) {
        Fail(*request, kConnectionHasChanged, "Another player has logged in");
    }
}

bool RestApiPipeline::IsLogHeard() const {
    return m_owner && m_owner->ServerLogWritten.IsHeard();
}

void RestApiPipeline::IncrementBackoffIndex() {
    // Stays at the last pause once it is reached: with four pauses the index goes 0, 1, 2, 3, 3.
    // The list must not be empty, or size() - 1 would wrap round.
    backOffStrategyIndex = std::min(backOffStrategyIndex + 1, backoffStrategy.size() - 1);
}

// Counts answers, not requests: one that is tried three times counts three times. 30 answers in 60
// seconds give 0.5.
double RestApiPipeline::RPS() const {
    double seconds = (Clock::UtcNow() - sessionStart).TotalSeconds();
    return seconds > 0 ? numRequests / seconds : 0;
}

Routine RestApiPipeline::ProcessRequests() {
    for (;;) {
        if (!WatchConnection()) {
            AWAIT(EndOfFrame);
            continue;
        }
        StepSession();
        if (requests.Count() == 0) {
            AWAIT(EndOfFrame);
            continue;
        }
        // A request without attempts left has failed and is out of the queue, so the loop can go
        // on to the next one without a pause.
        if (!TakeNextRequest()) {
            continue;
        }
        // HandleAnswer clears activeRequest and so ends this loop. It goes round again only for a
        // broken answer.
        for (int repeats = 0; activeRequest; ++repeats) {
            std::unique_ptr<HttpExchange> exchange = Send();
            // The time is added up frame by frame. When it exceeds Timeout, kAborted is handled in
            // place of an answer.
            for (float waited = 0; !exchange->IsDone() && waited <= Timeout; waited += Clock::FrameTime()) {
                AWAIT(NextFrame);
            }
            const HttpResponse& answer = exchange->IsDone() ? exchange->Response() : kAborted;
            // When the repeats are used up, the broken answer goes to HandleAnswer like any other.
            if (repeats < kRepeatsForBrokenAnswer && IsBrokenAnswerToChange(answer)) {
                BackendDebugLogWarning(
                    fmt::format("[RESTAPI][{}]: The answer is broken - asking again...", activeRequest->Url));
                KeepAhead();  // it goes back to the queue if its token has expired by now
            } else {
                HandleAnswer(answer);
            }
            // Must come after the answer has been handled, as the answer may be part of the
            // exchange. It also lets go of the exchange before the pause.
            exchange.reset();
            // The pause holds up whatever comes next, not only the request that caused it. After a
            // success the index is 0.
            AWAIT(Seconds(backoffStrategy[backOffStrategyIndex]));
        }
    }
}

/// Whether the answer to a change is broken. The server has made the change, but only its answer tells the game the
/// result. The server repeats an answer for the same nonce, but only its last one: so the request is sent again before
/// any other, without going through the queue.
bool RestApiPipeline::IsBrokenAnswerToChange(const HttpResponse& answer) const {
    return answer.status == 200 && !activeRequest->Payload.empty() && !answer.body.empty() &&
           !Json::accept(answer.body);
}

/// Lets no other change go before the active one, which the server may have made already.
void RestApiPipeline::KeepAhead() {
    if (!activeRequest->Payload.empty() && activeRequest->QueuePlace == Place::Rest) {
        activeRequest->QueuePlace = Place::Repeat;
    }
}

/// Whether requests may be sent. After a time without connection, the connection must last for a while first.
bool RestApiPipeline::WatchConnection() {
    connected = DeviceFacts::IsInternetAvailable();
    if (connected != previouslyConnected) {
        previouslyConnected = connected;
        ConnectionStateChanged.Raise(connected);
    }
    // One frame without connection sets the time back to 0, so a connection that comes and goes
    // has to start its quiet time again.
    timeConnected = connected ? timeConnected + Clock::FrameTime() : 0;
    return connected && timeConnected >= kQuietTimeAfterReconnect;
}

/// Takes the next request from the queue. A request that has used up its attempts fails instead.
bool RestApiPipeline::TakeNextRequest() {
    // The queue must not be empty; ProcessRequests checks that before.
    activeRequest = requests.Top();
    requests.Pop();
    const TimeoutErrorSettings& settings = activeRequest->Settings();
    // With MaxAttempts 3, a request whose AttemptNumber is 2 is still sent, and one that has
    // reached 3 fails.
    if (activeRequest->AttemptNumber < settings.MaxAttempts) {
        return true;
    }
    Fail(*activeRequest, settings.ErrorCode, settings.ErrorMessage);
    // Only now, because the settings used above may belong to the request.
    activeRequest = nullptr;
    return false;
}

std::unique_ptr<HttpExchange> RestApiPipeline::Send() {
    // Has to come before the message is built, which takes over the headers as they are then.
    SetHeaders();
    const RESTAPIRequest& request = *activeRequest;
    HttpRequest message{.url = request.Url, .headers = request.Headers};
    if (!request.Payload.empty()) {
        message.body = request.Payload;
    }
    BackendDebugLog([&] {
        return request.Payload.empty()
                   ? fmt::format("[RESTAPI][{}]: Getting...", request.Url)
                   : fmt::format("[RESTAPI][{}]: Posting {}...", request.Url, WithoutSecrets(request.Payload));
    });
    BackendDebugLog([&] {
        return fmt::format("[RESTAPI][{}]: Sending request headers {}", request.Url, HeaderText(request.Headers));
    });
    m_sentAt = Clock::RealTime();
    return m_http->Send(std::move(message));
}

void RestApiPipeline::SetHeaders() {
    // The headers stay on the request between attempts, so what no longer holds must be
    // overwritten or erased. The token is read afresh each time, and a retry after a renewal thus
    // carries the new one.
    std::map<std::string, std::string>& headers = activeRequest->Headers;
    bool hasBody = !activeRequest->Payload.empty();
    std::string token = BearerToken();
    if (token.empty()) {
        headers.erase("Authorization");
    } else {
        headers["Authorization"] = "Bearer " + token;
    }
    if (hasBody) {
        headers["Content-Type"] = "application/json";
    }
    headers["Accept-Encoding"] = "gzip";
    // Both headers get the same text, for example "android 13.00" for version 13.
    headers["Operating-System"] = headers["Corvex-OS"] = fmt::format("android {:.2f}", DeviceFacts::g_fOSVersion);
    if (activeRequest->IsUsingCorvexDto()) {
        headers["Corvex-DTO"] = "true";
    }
    SetNonce(*activeRequest);
    // These come last and so replace a header of the same name that was set above.
    for (const auto& [header, value] : m_defaultHeaders) {
        headers[header] = value;
    }
}

/// Sets the nonce of a request that changes something. The server sends a new nonce with each answer to a change, and
/// so recognises a request that is repeated. Until then even a request that was refused keeps it.
void RestApiPipeline::SetNonce(RESTAPIRequest& request) {
    // Requests that change nothing, and changes before the server has sent a first nonce, get a
    // random one at each attempt.
    if (request.Payload.empty() || nextSessionNonce.empty()) {
        request.Headers[kNonce] = GUID::Generate().ToString();
    } else {
        request.Headers[kNonce] = nextSessionNonce;
        request.Headers["Corvex-No-Cache"] = "true";
    }
}

void RestApiPipeline::HandleAnswer(const HttpResponse& answer) {
    const std::string& url = activeRequest->Url;
    Log::Info(fmt::format("{}: {} after {:.2f} s, {} bytes", url, answer.status, Clock::RealTime() - m_sentAt,
                          answer.body.size()));
    if (answer.status != 0) {
        BackendDebugLog([&] {
            return fmt::format("[RESTAPI][{}]: Received response headers {}", url, HeaderText(answer.headers));
        });
    }
    if (!answer.error.empty()) {
        BackendDebugLogError(fmt::format("[RESTAPI][{}]: {}", url, answer.error));
    }
    // Refusals are searched as well, since they can bring a nonce too. An answer without one
    // leaves the old nonce in force.
    TryExtractAndApplyNonce(answer.body);
    // Holds the text only as long as the latest answer has this status; any other answer clears
    // it.
    m_fullFolder = answer.status == kNothingCanBeSaved ? answer.body : "";
    if (answer.status == 200) {
        BackendDebugLog(
            [&] { return fmt::format("[RESTAPI][{}]: Received raw response {}", url, WithoutSecrets(answer.body)); });
        backOffStrategyIndex = 0;
        Succeed(answer.body);
    } else {
        // HandleRefusal compares the message with the body to see whether the client reported an
        // error of its own.
        HandleRefusal(answer.status, answer.body, answer.error.empty() ? answer.body : answer.error);
    }
    ++numRequests;
    // A status from 1 to 399 counts as a success here; 0, for no connection, and 404 count as
    // failures.
    ++(answer.status >= 1 && answer.status <= 399 ? numSuccessfulRequests : numFailedRequests);
    // Must stay last, because the steps above all read the active request. One that is to be
    // retried lives on in the queue.
    activeRequest = nullptr;
}

void RestApiPipeline::Succeed(const std::string& text) {
    bool isRaw = activeRequest->IsUsingCorvexDto();
    // An empty body counts as an empty object, so an answer without content is a success. Raw text
    // isn't parsed at all.
    Json answer = isRaw || text.empty() ? Json::object() : Json::parse(text, nullptr, false);
    if (answer.is_discarded()) {
        Fail(*activeRequest, 200, "The answer can't be read");
        return;
    }
    activeRequest->FailureCallback = nullptr;  // the sender may close the connection now, which drops what is open
    if (isRaw) {
        CallGuarded(activeRequest->RawDataSuccessCallback, text);
    } else {
        // JSON that isn't an object, such as [1, 2], reaches the sender as null.
        CallGuarded(activeRequest->SuccessCallback, answer.is_object() ? answer : Json());
    }
}

/// Takes the callback away, so that a request can't end twice.
void RestApiPipeline::Fail(RESTAPIRequest& request, int status, const std::string& message) {
    CallGuarded(std::exchange(request.FailureCallback, nullptr), status, message);
}

bool RestApiPipeline::IsExpiredToken(const std::string& text) {
    Json answer = Json::parse(text, nullptr, false);
    // Text that isn't JSON, or has no message, gives false: the missing value is null and equals
    // no string.
    return answer.is_object() && answer.value("message", Json()) == "Expired token";
}

void RestApiPipeline::HandleRefusal(int status, const std::string& text, const std::string& message) {
    // Then::Fail means here that there is no renewal, and the table below decides. Only a 401 that
    // names an expired token gets as far as RenewToken.
    Then renewal = status == 401 && IsExpiredToken(text) ? RenewToken(*activeRequest) : Then::Fail;
    if (renewal == Then::Retry) {
        BackendDebugLogWarning(fmt::format("[RESTAPI][{}]: Received raw response {} - will refresh token...",
                                           activeRequest->Url, WithoutSecrets(text)));
        RequeueRequestWithBackoff(200, "Refreshing access token...", true);
        // Takes back the attempt that requeueing has just added. The request is in the queue
        // already, but its order there doesn't depend on this number.
        --activeRequest->AttemptNumber;  // the server hasn't looked at the request yet
        backOffStrategyIndex = 1;        // it answers, so a long pause after earlier troubles would be for nothing
    }
    if (renewal != Then::Fail) {
        return;
    }
    const AnswerRule& rule = RuleFor(status);
    LogRefusal(rule, status, text, message);
    // Once set, these two stay set, while wasTurnedAway speaks only of the latest refusal. All are
    // set before the signal, so its listeners can rely on them.
    upgradeRequired |= status == 426;
    regionUnsupported |= status == 451;
    wasTurnedAway = rule.then == Then::Drop;

    // Another device may still be finishing its last request, so the player is told only one attempt before the limit.
    bool isLastAttempt = status == 423 && activeRequest->AttemptNumber >= activeRequest->Settings().MaxAttempts - 1;
    bool mayBeRequeued = allowRequestRequeue || status == kNothingCanBeSaved;  // that is told while it is tried again
    if (rule.then == Then::Retry && mayBeRequeued && !isLastAttempt) {
        // If the message is just the body, the sentence from the table is used; otherwise the
        // client's own error says more.
        RequeueRequestWithBackoff(status, message == text ? Filled(rule.retryMessage, text) : message, rule.newNonce);
        return;
    }
    bool isDropped = rule.then == Then::Drop;
    if (!isDropped) {
        Fail(*activeRequest, status, message);
    }
    if (rule.signal) {
        (this->*rule.signal).Raise();
    }
    if (isDropped) {  // after the signal, so that the message to the player comes before all that the sender does
        // A 426 arrives as -426, which tells the sender that the request was dropped and didn't
        // simply fail.
        Fail(*activeRequest, -status, message);
    }
}

void RestApiPipeline::LogRefusal(const AnswerRule& rule, int status, const std::string& text,
                                 const std::string& message) {
    std::string prefix = fmt::format("[RESTAPI][{}]: ", activeRequest->Url);
    // Compares addresses, not contents, which works because RuleFor returns references to these
    // very constants. A copied rule wouldn't be recognised.
    if (&rule == &kOther || &rule == &kServerError) {
        BackendDebugLogError(fmt::format("{}Received status code {}", prefix, status));
        BackendDebugLogError(fmt::format("{}Received raw response {}", prefix, WithoutSecrets(text)));
        BackendDebugLogError(fmt::format("{}Received error message {}", prefix, WithoutSecrets(message)));
    }
    if (!rule.log.empty()) {
        (rule.level == LogLevel::Error ? LogErrorWritten : LogWarningWritten).Raise(prefix + Filled(rule.log, text));
    }
}

/// Queues the active request again, after a pause.
void RestApiPipeline::RequeueRequestWithBackoff(int status, const std::string& message, bool clearNonce) {
    auto nonce = activeRequest->Headers.find(kNonce);
    bool hasNonce = nonce != activeRequest->Headers.end();
    // Goes out before the nonce is erased and the attempt is counted, so it reports both as they
    // were for the attempt that has failed.
    Route(GameEventCode::Network_RequestRetried,
          NetworkRequestRetriedData{.attemptNumber = activeRequest->AttemptNumber,
                                    .statusCode = status,
                                    .url = activeRequest->Url,
                                    .message = message,
                                    .nonce = hasNonce ? nonce->second : GUID::Invalid.ToString(),
                                    .clearNonce = clearNonce});
    if (clearNonce && hasNonce) {
        activeRequest->Headers.erase(nonce);
    }
    // A change keeps its nonce only as long as no other change is answered first, because that
    // answer would bring a new one. The server then couldn't recognise the repeat.
    if (!clearNonce) {
        KeepAhead();
    }
    bool waitsForPlayer = status == kNothingCanBeSaved;  // as long as it takes them to make room
    activeRequest->AttemptNumber += waitsForPlayer ? 0 : 1;
    // The place must be settled before the push, since the queue sorts by it.
    Arrange(*activeRequest);
    requests.Push(activeRequest);
    // Without a connection, or while the player makes room, the pause stays the same however often
    // it is tried. Other troubles move on to the next pause each time.
    if (status == 0 || waitsForPlayer) {
        backOffStrategyIndex = 1;
    } else {
        IncrementBackoffIndex();
    }
}

// Searches the plain text, so it finds a nonce even in an answer that can't be parsed. The key
// must be written without spaces.
void RestApiPipeline::TryExtractAndApplyNonce(std::string_view text) {
    constexpr std::string_view kKey = R"("nextSessionNonce":")";
    for (size_t at = text.find(kKey); at != std::string_view::npos; at = text.find(kKey, at + 1)) {
        size_t start = at + kKey.size();
        size_t end = text.find_first_not_of("0123456789abcdef/-", start);
        // Leaves out a value that is cut off, empty or has other characters, and looks for the
        // next key. "ab-1/2" is taken whole, while "AB" is passed over.
        if (end != std::string_view::npos && end > start && text[end] == '"') {
            nextSessionNonce = text.substr(start, end - start);
            return;
        }
    }
}

int RestApiPipeline::ParseResponseCode(const std::string& statusLine) {
    std::vector<std::string_view> words;
    for (size_t start = 0; start < statusLine.size();) {
        // The last word has no space after it: find then returns npos, and min turns that into the
        // end of the line.
        size_t end = std::min(statusLine.find(' ', start), statusLine.size());
        words.push_back(std::string_view(statusLine).substr(start, end - start));
        start = end + 1;
    }
    // "HTTP/1.1 200 OK" has three words and gives 200. A line with fewer gives 0, the same status
    // as an unreachable server in the table of rules.
    if (words.size() < 3) {
        Log::Error("invalid response status: " + statusLine);
        return 0;
    }
    std::optional<int> code = Parse<int>(words[1]);
    if (!code) {
        Log::Error(fmt::format("invalid response code: {}", words[1]));
    }
    return code.value_or(0);
}

}  // namespace gridlane
