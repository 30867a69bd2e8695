// A player's connection that leads straight into a server, on the game's clock.
#pragma once

#include "platform/http_client.h"
#include "server/web_server.h"

namespace gridlane {

/// Answers without a network between them, as late as the server wants. Status 0 is a server that can't be reached.
class DirectHttp : public IHttpClient {
public:
    /// As good as any other: all hosts lead to the same site.
    static constexpr std::string_view kHost = "http://test/";

    explicit DirectHttp(Site& site) : m_site(site) {}

    std::unique_ptr<HttpExchange> Send(HttpRequest request) override;
    /// Whether the game waits for an answer.
    bool IsBusy() const { return m_underWay.use_count() > 1; }
    /// The last frame in which the game was done with a request that had gone wrong.
    std::optional<int64_t> FrameOfLastFailure() const { return *m_lastFailure; }

    struct Sent {
        double time;
        std::string path;
        std::map<std::string, std::string> headers;
        std::string body;
        int status = 0;           // of its answer
        std::string complaint{};  // what came with a status that is no success
        bool isHeldUp = false;    // its answer comes late, or none does
    };
    std::vector<Sent> sent;

private:
    Site& m_site;
    std::shared_ptr<void> m_underWay = std::make_shared<char>();  // shared with each exchange
    std::shared_ptr<std::optional<int64_t>> m_lastFailure = std::make_shared<std::optional<int64_t>>();  // the same
};

}  // namespace gridlane
