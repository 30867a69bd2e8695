// An HTTP connection that leads straight into a server, on the game's clock.
#pragma once

#include "platform/http_client.h"
#include "server/web_server.h"

namespace gridlane {

/// Answers without a network, as late as the server wants. Status 0 means that the server can't be reached.
class DirectHttp : public IHttpClient {
public:
    /// The site's only address. A request to another one raises std::invalid_argument, because the game has made it up.
    static constexpr std::string_view kHost = "http://test/";

    explicit DirectHttp(Site& site) : m_site(site) {}

    std::unique_ptr<HttpExchange> Send(HttpRequest request) override;
    /// Whether the game waits for an answer.
    bool IsBusy() const { return m_underWay.use_count() > 1; }
    /// The last frame in which the game handled a failed request.
    std::optional<int64_t> FrameOfLastFailure() const { return *m_lastFailure; }

    struct Sent {
        double time;
        std::string path;
        std::map<std::string, std::string> headers;
        std::string body;
        int status = 0;           // the status of the answer
        std::string complaint{};  // the text of an answer with an error status
        bool isHeldUp = false;    // the answer comes late or not at all
    };
    std::vector<Sent> sent;

private:
    Site& m_site;
    std::shared_ptr<void> m_underWay = std::make_shared<char>();  // shared with each exchange
    std::shared_ptr<std::optional<int64_t>> m_lastFailure = std::make_shared<std::optional<int64_t>>();  // shared too
};

}  // namespace gridlane
