// A player's connection that leads straight into a server, on the clock of the test.
#pragma once

#include "engine/program/test_frame.h"
#include "foundation/sheets/design_sheets.h"
#include "network/corvex_backend.h"
#include "network/corvex_backend_rest_api.h"
#include "server/game_server.h"

namespace gridlane {

/// Answers without a network between them, as late as the server wants.
class DirectHttp : public IHttpClient {
public:
    explicit DirectHttp(Site& site) : m_site(site) {}

    std::unique_ptr<HttpExchange> Send(HttpRequest request) override {
        std::string_view path = std::string_view(request.url).substr(kHost.size());
        WebRequest message{.method = request.body ? "POST" : "GET"};
        message.SetTarget(path);
        message.headers.assign(request.headers.begin(), request.headers.end());
        message.body = request.body.value_or("");
        sent.push_back({Clock::GameTime(), std::string(path), request.headers, message.body});
        return std::make_unique<Exchange>(m_site.Answer(message));
    }

    static constexpr std::string_view kHost = "http://test/";

    struct Sent {
        double time;
        std::string path;
        std::map<std::string, std::string> headers;
        std::string body;
    };
    std::vector<Sent> sent;

private:
    class Exchange : public HttpExchange {
    public:
        explicit Exchange(WebAnswer answer)
            : m_response{.status = answer.status, .body = std::move(answer.body)},
              m_due(answer.never ? std::numeric_limits<double>::infinity() : Clock::GameTime() + answer.delay) {}
        bool IsDone() const override { return Clock::GameTime() >= m_due; }
        const HttpResponse& Response() const override { return m_response; }

    private:
        HttpResponse m_response;
        double m_due;
    };

    Site& m_site;
};

/// One player with a server of their own.
class ConnectionTest : public testing::Test, protected TestFrame {
protected:
    static void SetUpTestSuite() { LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets"); }
    ConnectionTest() {
        CorvexBackend_RESTAPI::DeleteTokens();
        backend->ServerLogInSuccess.Add(backend.Get(), [this](bool isNew) { logins.push_back(isNew); });
        backend->ServerLogInFail.Add(backend.Get(),
                                     [this](AuthenticationError error, auto, auto) { loginErrors.push_back(error); });
    }

    /// As each start of the game does.
    void Connect() {
        http = std::make_shared<DirectHttp>(server);
        connection = std::make_shared<CorvexBackend_RESTAPI>(HostType::Local, std::string(DirectHttp::kHost), http);
        backend->Init(connection);
        backend->LogInWithDeviceId("", "");
    }
    void ConnectAndLogIn() {
        Connect();
        RunSeconds(5);
        ASSERT_TRUE(backend->IsLoggedIn());
        http->sent.clear();
    }
    void Disturb(const char* rules) { server.GetScript().Add(Json::parse(rules)); }
    std::vector<std::string> SentPaths() const {
        std::vector<std::string> paths;
        std::ranges::transform(http->sent, std::back_inserter(paths), &DirectHttp::Sent::path);
        return paths;
    }

    GameServer server{{.now = [] { return Clock::UtcNow(); }}};
    Ref<CorvexBackend> backend = SceneObject::Create("Backend").AddComponent<CorvexBackend>();
    std::shared_ptr<DirectHttp> http;
    std::shared_ptr<CorvexBackend_RESTAPI> connection;
    std::vector<bool> logins;  // each with whether the player was new
    std::vector<AuthenticationError> loginErrors;
};

}  // namespace gridlane
