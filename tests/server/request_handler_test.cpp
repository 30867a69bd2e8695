#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "foundation/dependency_injector.h"
#include "foundation/events/event_router.h"
#include "game/game_network_request_handler.h"
#include "network/records/root_responses.h"
#include "tests/server/direct_connection.h"

namespace gridlane {
namespace {

using testing::ElementsAre;

const Endpoint s_ping(
    "ping", +[](Call&, RootGridlaneNetworkResponseDto& answer) { answer.achievementsPlayerData.emplace(); });

class NotedCurrency : public Object, public ICurrencyReceiver {
public:
    explicit NotedCurrency(std::vector<std::string>& notes) : m_notes(notes) {}
    void ReceiveCurrencyUpdate(const std::shared_ptr<UserDto>&, const std::shared_ptr<WebshopPrizeCurrencyDto>&,
                               const std::string& endPoint) override {
        m_notes.push_back("currency of " + endPoint);
    }

private:
    std::vector<std::string>& m_notes;
};

class Listener : public Object {
public:
    explicit Listener(std::vector<std::string>& notes) : m_notes(notes) {}
    void OnEvent(EnumValue code, const Param& parameter) {
        std::string note = ToText(code);
        if (const auto* failed = parameter.As<NetworkRequestFailedData>()) {
            note += fmt::format(" {}{}", failed->statusCode, failed->doQuietFail ? " quietly" : "");
        }
        m_notes.push_back(note.substr(note.find('.') + 1));
    }

private:
    std::vector<std::string>& m_notes;
    RouterSubscription m_subscription =
        EventRouter::Global().Subscribe(this, TypeOf<GameEventCode>(), &Listener::OnEvent);
};

class RequestHandlerTest : public ConnectionTest {
protected:
    RequestHandlerTest() {
        injector->Bind<INetworkSyncService>(nullptr);
        injector->Bind<IMilestoneEndPoints>(nullptr);
        injector->Bind<ICurrencyReceiver>(std::make_shared<NotedCurrency>(notes));
        injector->Bind<ServerClock>(clock.Get());
        injector->Inject(*handler);
    }
    bool Ask(const std::string& endPoint) {
        return handler->NetworkRequest<RootGridlaneNetworkResponseDto>(
            endPoint, nullptr, [this](const auto&) { notes.emplace_back("answer"); },
            [this](int status, const std::string&) { notes.push_back(fmt::format("failure {}", status)); });
    }
    bool AskKeyed(const std::string& endPoint) {
        return handler->NetworkRequest(
            endPoint, Json::object(), [this](const Json&) { notes.emplace_back("answer"); }, nullptr, false, true);
    }

    std::vector<std::string> notes;
    std::shared_ptr<LightDependencyInjector> injector = std::make_shared<LightDependencyInjector>();
    Ref<ServerClock> clock = SceneObject::Create("Clock").AddComponent<ServerClock>();
    std::shared_ptr<GameNetworkRequestHandler> handler = std::make_shared<GameNetworkRequestHandler>();
};

TEST_F(RequestHandlerTest, AppliesWhatAnAnswerBringsBeforeTheAskerSeesIt) {
    EXPECT_FALSE(Ask("ping"));
    ConnectAndLogIn();
    auto listener = std::make_shared<Listener>(notes);
    EXPECT_TRUE(Ask("ping"));
    RunSeconds(1);
    EXPECT_THAT(notes, ElementsAre("Network_RequestStarted", "currency of ping", "Network_ReceivedUserProfile",
                                   "Achievements_NetworkReceivePlayerData", "answer", "Network_RequestSucceeded"));
    notes.clear();
    AskKeyed("ping");
    RunSeconds(1);
    EXPECT_THAT(notes, ElementsAre("Network_RequestStarted", "currency of ping", "Network_ReceivedUserProfile",
                                   "Achievements_NetworkReceivePlayerData", "answer", "Network_RequestSucceeded"));
}

TEST_F(RequestHandlerTest, TellsOfAFailureAfterTheAsker) {
    ConnectAndLogIn();
    auto listener = std::make_shared<Listener>(notes);
    Disturb(R"([{"path": "ping", "broken": true}])");
    Ask("ping");
    RunSeconds(1);
    AskKeyed("nowhere");
    RunSeconds(1);
    EXPECT_THAT(notes, ElementsAre("Network_RequestStarted", "failure 200", "Network_RequestFailed 200",
                                   "Network_RequestStarted", "Network_RequestFailed 404 quietly"));
}

TEST_F(RequestHandlerTest, TellsOfTheEndAlsoWhenTheAskerFails) {
    ConnectAndLogIn();
    auto listener = std::make_shared<Listener>(notes);
    handler->NetworkRequest<RootNetworkResponseDto>(
        "ping", nullptr, [](const auto&) { throw std::runtime_error("no such screen"); }, nullptr);
    RunSeconds(1);
    EXPECT_THAT(notes, ElementsAre("Network_RequestStarted", "Network_RequestSucceeded"));
}

TEST_F(RequestHandlerTest, TheServersClockRunsOnThroughPauses) {
    clock->UpdateServerDateTime("2030-01-01T12:00:00.000Z");
    Clock::Advance(90);
    EXPECT_EQ(clock->GetServerDateTime(), DateTime::Of(2030, 1, 1, 12, 1, 30));
    clock->UpdateServerDateTime("soon");
    EXPECT_EQ(clock->GetServerDateTime(), DateTime::Of(2030, 1, 1, 12, 1, 30));
}

}  // namespace
}  // namespace gridlane
