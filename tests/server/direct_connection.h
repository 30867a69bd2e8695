// Connects a player straight to a server, on the clock of the test.
#pragma once

#include "engine/program/test_frame.h"
#include "foundation/sheets/design_sheets.h"
#include "network/corvex_backend.h"
#include "network/corvex_backend_rest_api.h"
#include "server/game_server.h"
#include "tools/play/direct_http.h"

namespace gridlane {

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

    /// Connects as the game does at each start.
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
    std::vector<bool> logins;  // for each login, whether the player was new
    std::vector<AuthenticationError> loginErrors;
};

}  // namespace gridlane
