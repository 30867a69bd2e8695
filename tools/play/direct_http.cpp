/*
 * Gets each answer from the site within the call to Send, without a thread or a network, and hands
 * it over in an exchange that hides it until the game's clock reaches its due time. The client
 * shares two objects with its exchanges: a token whose use count tells whether answers are
 * pending, and the frame of the last failure.
 */
#include "tools/play/direct_http.h"

namespace gridlane {

namespace {

class DirectExchange : public HttpExchange {
public:
    DirectExchange(WebAnswer answer, std::shared_ptr<void> underWay,
                   std::shared_ptr<std::optional<int64_t>> lastFailure)
        : m_response{.status = answer.status,
                     .body = std::move(answer.body),
                     .error = answer.status == 0 ? "Couldn't connect to server" : ""},
          m_due(answer.never ? std::numeric_limits<double>::infinity() : Clock::RealTime() + answer.delay),
          m_underWay(std::move(underWay)),
          m_lastFailure(std::move(lastFailure)) {}
    ~DirectExchange() override {
        // A request that the game drops before its answer is due counts as failed too, like a
        // status outside 200 to 299.
        if (!IsDone() || m_response.status / 100 != 2) {
            *m_lastFailure = Clock::Frame();
        }
    }

    bool IsDone() const override { return Clock::RealTime() >= m_due; }
    float Progress() const override {
        // Without a delay, IsDone is true at once, so nothing is divided by zero; an infinite
        // m_due gives 0.
        return IsDone() ? 1 : static_cast<float>((Clock::RealTime() - m_sent) / (m_due - m_sent));
    }
    const HttpResponse& Response() const override {
        // Reading the answer ends the wait for IsBusy, even if the exchange lives on.
        m_underWay = nullptr;
        return m_response;
    }

private:
    HttpResponse m_response;
    double m_sent = Clock::RealTime();  // also while the game is minimised
    double m_due;
    mutable std::shared_ptr<void> m_underWay;
    std::shared_ptr<std::optional<int64_t>> m_lastFailure;
};

}  // namespace

std::unique_ptr<HttpExchange> DirectHttp::Send(HttpRequest request) {
    if (!request.url.starts_with(kHost) || request.url.find(' ') != std::string::npos) {
        throw std::invalid_argument("No server can be reached at " + request.url);
    }
    std::string path = request.url.substr(kHost.size());
    WebRequest message{.method = request.body ? "POST" : "GET"};
    message.SetTarget(path);
    message.headers.assign(request.headers.begin(), request.headers.end());
    message.headers.emplace_back("Host", "test");
    message.body = request.body.value_or("");
    Log::Info(fmt::format("{:.2f}: the game asks for {}", Clock::RealTime(), path));
    // Recorded before the site is asked, so the entry exists even if Answer throws.
    sent.push_back({Clock::GameTime(), path, request.headers, message.body});
    WebAnswer answer = m_site.Answer(message);
    sent.back().status = answer.status;
    sent.back().isHeldUp = answer.never || answer.delay > 0 || answer.status == 0;
    sent.back().complaint = answer.status / 100 == 2 ? "" : answer.body;
    return std::make_unique<DirectExchange>(std::move(answer), m_underWay, m_lastFailure);
}

}  // namespace gridlane
