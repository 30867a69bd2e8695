/*
 * Logs in through the local REST backend, wired straight to the test's server, and then checks the
 * order in which requests leave while the server's answers are disturbed.
 */
#include "network/records/session_responses.h"
#include "spare/network/corvex_backend_rest_api_local.h"
#include "tests/server/direct_connection.h"

namespace gridlane {
namespace {

using testing::ElementsAre;

TEST_F(ConnectionTest, TheDevelopersConnectionLogsInAndKeepsOneLine) {
    http = std::make_shared<DirectHttp>(server);
    auto local = std::make_shared<CorvexBackend_RESTAPILocal>(HostType::Local, std::string(DirectHttp::kHost), http);
    backend->Init(local);
    backend->LogInWithDeviceId("", "");
    RunSeconds(5);
    ASSERT_TRUE(backend->IsLoggedIn());
    EXPECT_THAT(logins, ElementsAre(true));

    http->sent.clear();
    Disturb(R"([{"path": "first", "status": 504}, {"path": "first", "status": 429}])");
    backend->Execute("first", Json::object(), nullptr, nullptr);
    backend->Execute("second", Json::object(), nullptr, nullptr);
    backend->LogInWithDeviceId("", "");
    RunSeconds(20);
    // The login was asked for last but goes ahead of the waiting requests. "first" is sent three
    // times, for 504, 429 and success, and "second" waits for it.
    EXPECT_THAT(SentPaths(), ElementsAre("api/game/login_v2", "first", "first", "first", "second"));
    auto nonce = [this](size_t i) { return http->sent[i].headers["Corvex-Nonce"]; };
    // The repeat after 504 keeps its nonce, and the one after 429 gets a new one.
    EXPECT_EQ(nonce(1), nonce(2));
    EXPECT_NE(nonce(2), nonce(3));

    http->sent.clear();
    const std::string kSync = "api/game/v3/sync/null";
    Disturb(R"([{"path": "api/game/v3/sync/*", "expired": true}])");
    backend->Execute(kSync, nullptr, nullptr, nullptr);
    RunSeconds(5);
    // An expired answer causes a refresh, then the same request again.
    EXPECT_THAT(SentPaths(), ElementsAre(kSync, "api/refresh", kSync));
    EXPECT_THROW(backend->Execute<LoginResponseDto>("third", nullptr, nullptr, nullptr), std::logic_error);
}

}  // namespace
}  // namespace gridlane
