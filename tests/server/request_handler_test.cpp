#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "engine/program/program.h"
#include "features/progression/milestones/milestone_context.h"
#include "foundation/dependency_injector.h"
#include "foundation/events/event_router.h"
#include "game/game_network_request_handler.h"
#include "network/records/root_responses.h"
#include "tests/server/direct_connection.h"
#include "tests/support/frames.h"

namespace gridlane {
namespace {

using testing::ElementsAre;

// Fills in one optional part, so that the handler has something to apply besides the profile.
const Endpoint s_ping(
    "ping", +[](Call&, RootGridlaneNetworkResponseDto& answer) { answer.achievementsPlayerData.emplace(); });

// Fields named in braces travel in the path, the remaining ones in the JSON body. An empty
// optional such as hours is left out of the body, while cars must be there even when the list is
// empty.
struct ParkCarsRequest {
    std::string garage{};
    int floor = 0;
    std::string note{};
    std::vector<GUID> cars{};
    std::optional<int> hours{};
    POST_REQUEST(ParkCarsRequest, "park/{garage}/{floor}/in?for={note}", RootGridlaneNetworkResponseDto, garage, floor,
                 note, cars, hours)
};

// Holds the last request that was accepted. A refused one throws before the assignment and leaves
// it alone.
ParkCarsRequest s_parked;
void ParkCars(Call&, const ParkCarsRequest& request, RootGridlaneNetworkResponseDto&) {
    if (request.floor < 0) {
        // Status and message both reach the asker, as "409 The cellar is flooded" shows further
        // down.
        throw Refusal(409, "The cellar is flooded");
    }
    s_parked = request;
}
// No path is given here, as the request type in the handler's signature already declares it.
const Endpoint s_parkCars(&ParkCars);

class NotedCurrency : public Object, public ICurrencyReceiver {
public:
    explicit NotedCurrency(std::vector<std::string>& notes) : m_notes(notes) {}
    void ReceiveCurrencyUpdate(const std::shared_ptr<UserDto>&, const std::shared_ptr<WebshopPrizeCurrencyDto>&,
                               const std::string& endPoint) override {
        m_notes.push_back("currency of " + endPoint);
    }

private:
    // Only a reference, so the list has to outlive this object.
    std::vector<std::string>& m_notes;
};

class Listener : public Object {
public:
    explicit Listener(std::vector<std::string>& notes) : m_notes(notes) {}
    // Adds the status to failures and then cuts everything up to the first dot, so an enum's type
    // name does not get into the notes. Without a dot, npos + 1 wraps to 0 and the whole text
    // stays.
    void OnEvent(EnumValue code, const Param& parameter) {
        std::string note = ToText(code);
        if (const auto* failed = parameter.As<NetworkRequestFailedData>()) {
            note += fmt::format(" {}{}", failed->statusCode, failed->doQuietFail ? " quietly" : "");
        }
        m_notes.push_back(note.substr(note.find('.') + 1));
    }

private:
    std::vector<std::string>& m_notes;
    // Declared after m_notes, so the list is bound before the first event can arrive.
    RouterSubscription m_subscription =
        EventRouter::Global().Subscribe(this, TypeOf<GameEventCode>(), &Listener::OnEvent);
};

class RequestHandlerTest : public ConnectionTest {
protected:
    // Two of the services are bound to null, as these tests do without them. The handler is
    // injected last, once everything it asks for is bound.
    RequestHandlerTest() {
        injector->Bind<INetworkSyncService>(nullptr);
        injector->Bind<MilestoneContext>(nullptr);
        injector->Bind<ICurrencyReceiver>(std::make_shared<NotedCurrency>(notes));
        injector->Bind<ServerClock>(clock.Get());
        injector->Inject(*handler);
    }
    // Notes either end of the request, so a test sees where the asker's turn comes among the
    // events.
    void Ask(const std::string& endPoint) {
        handler->NetworkRequest<RootGridlaneNetworkResponseDto>(
            endPoint, nullptr, [this](const auto&) { notes.emplace_back("answer"); },
            [this](int status, const std::string&) { notes.push_back(fmt::format("failure {}", status)); });
    }
    // The untyped way of asking. It has no failure callback, so a failure shows up only through
    // the Listener.
    void AskKeyed(const std::string& endPoint) {
        handler->NetworkRequest(
            endPoint, Json::object(), [this](const Json&) { notes.emplace_back("answer"); }, nullptr, false, true);
    }

    // Declared before the injector and the handler, and so destroyed after them, since what they
    // hold refers to this list.
    std::vector<std::string> notes;
    std::shared_ptr<LightDependencyInjector> injector = std::make_shared<LightDependencyInjector>();
    Ref<ServerClock> clock = SceneObject::Create("Clock").AddComponent<ServerClock>();
    std::shared_ptr<GameNetworkRequestHandler> handler = std::make_shared<GameNetworkRequestHandler>();
};

// Special characters must be escaped on the way and restored on arrival: "a&b" is sent as a%26b,
// or the & would split the query. The body holds cars alone, because the other set fields are in
// the path and hours is empty.
TEST_F(RequestHandlerTest, ADeclaredRequestArrivesAsItWasSent) {
    ConnectAndLogIn();
    const GUID car = GUID::Generate();
    handler->Send(ParkCarsRequest{.garage = "Old mill", .floor = 3, .note = "a&b", .cars = {car}});
    RunSeconds(1);
    EXPECT_THAT(SentPaths(), ElementsAre("park/Old%20mill/3/in?for=a%26b"));
    EXPECT_EQ(http->sent.back().body, fmt::format(R"({{"cars":["{}"]}})", car.ToString()));
    EXPECT_EQ(std::tie(s_parked.garage, s_parked.floor, s_parked.note, s_parked.hours),
              std::tuple("Old mill", 3, "a&b", std::nullopt));
    EXPECT_THAT(s_parked.cars, ElementsAre(car));

    handler->Send(ParkCarsRequest{.garage = "Pit", .hours = 2});
    RunSeconds(1);
    EXPECT_EQ(s_parked.hours, 2);
}

// A path that matches with a value that does not fit gives 400: cars missing, no list or no GUID,
// or a floor that is no number. A path with another ending or one section too many matches nothing
// and gives 404.
TEST_F(RequestHandlerTest, WhatDoesNotFitTheDeclarationIsRefused) {
    ConnectAndLogIn();
    const std::tuple<const char*, const char*, int> cases[] = {{"park/Pit/1/in", R"({})", 400},
                                                               {"park/Pit/1/in", R"({"cars": 7})", 400},
                                                               {"park/Pit/1/in", R"({"cars": ["no GUID"]})", 400},
                                                               {"park/Pit/first/in", R"({"cars": []})", 400},
                                                               {"park/Pit/1/out", R"({"cars": []})", 404},
                                                               {"park/Pit/1/2/in", R"({"cars": []})", 404}};
    for (auto [path, payload, expected] : cases) {
        int status = 0;
        handler->NetworkRequest<RootGridlaneNetworkResponseDto>(path, Json::parse(payload), nullptr,
                                                                [&](int code, const std::string&) { status = code; });
        // Status 0 means that no failure has come yet, so the frames run until the callback sets
        // it.
        RunFramesUntil([&] { return status != 0; });
        EXPECT_EQ(status, expected) << path << " " << payload;
    }
}

TEST_F(RequestHandlerTest, ARoutineGoesOnHoweverItsRequestEnds) {
    auto park = [&](int floor) {
        std::string outcome;
        // The routine waits at AWAIT until the reply has ended in whatever way, then reads either
        // the answer or the status and message.
        clock->StartRoutine([&]() -> Routine {
            Reply parked = handler->Ask(ParkCarsRequest{.garage = "Pit", .floor = floor});
            AWAIT(parked);
            outcome = parked ? *parked->user->corvexId : fmt::format("{} {}", parked.StatusCode(), parked.Message());
        });
        // The routine writes to locals of park by reference, so park must not return before the
        // outcome is there.
        RunFramesUntil([&] { return !outcome.empty(); });
        return outcome;
    };
    EXPECT_EQ(park(1), "0 Nobody is logged in");
    ConnectAndLogIn();
    EXPECT_EQ(park(1), backend->UserId());
    EXPECT_EQ(park(-1), "409 The cellar is flooded");
}

// Currency, profile and achievements are all applied before the asker's callback, so a screen that
// reads the player there sees the new state. Success is announced after it.
TEST_F(RequestHandlerTest, AppliesWhatAnAnswerBringsBeforeTheAskerSeesIt) {
    ConnectAndLogIn();
    // Made after logging in, so the events of the login are not noted.
    auto listener = std::make_shared<Listener>(notes);
    Ask("ping");
    RunSeconds(1);
    EXPECT_THAT(notes, ElementsAre("Network_RequestStarted", "currency of ping", "Network_ReceivedUserProfile",
                                   "Achievements_NetworkReceivePlayerData", "answer", "Network_RequestSucceeded"));
    notes.clear();
    // Untyped requests must keep to the same order as typed ones.
    AskKeyed("ping");
    RunSeconds(1);
    EXPECT_THAT(notes, ElementsAre("Network_RequestStarted", "currency of ping", "Network_ReceivedUserProfile",
                                   "Achievements_NetworkReceivePlayerData", "answer", "Network_RequestSucceeded"));
}

// The failure must not come from within the call, where the asker may not have finished its own
// setup. Status 0 stands for a request that was never sent.
TEST_F(RequestHandlerTest, ARequestOfNobodyFailsInALaterFrame) {
    Ask("ping");
    EXPECT_THAT(notes, testing::IsEmpty());
    RunFrames(2);
    EXPECT_THAT(notes, ElementsAre("failure 0"));
}

TEST_F(RequestHandlerTest, TellsOfAFailureAfterTheAsker) {
    ConnectAndLogIn();
    auto listener = std::make_shared<Listener>(notes);
    // The answer arrives with status 200 but cannot be read, so it counts as a failure and still
    // carries the 200.
    Disturb(R"([{"path": "ping", "broken": true}])");
    Ask("ping");
    RunSeconds(1);
    AskKeyed("nowhere");
    RunSeconds(1);
    EXPECT_THAT(notes, ElementsAre("Network_RequestStarted", "failure 200", "Network_RequestFailed 200",
                                   "Network_RequestStarted", "Network_RequestFailed 404 quietly"));
}

// An exception in the asker's callback must not swallow the closing event, or whoever counts
// started requests would wait for ever.
TEST_F(RequestHandlerTest, TellsOfTheEndAlsoWhenTheAskerFails) {
    ExpectException("no such screen");
    ConnectAndLogIn();
    auto listener = std::make_shared<Listener>(notes);
    handler->NetworkRequest<RootNetworkResponseDto>(
        "ping", nullptr, [](const auto&) { throw std::runtime_error("no such screen"); }, nullptr);
    RunSeconds(1);
    EXPECT_THAT(notes, ElementsAre("Network_RequestStarted", "Network_RequestSucceeded"));
}

// 90 seconds after 12:00:00 it is 12:01:30, and a text that is no time leaves the clock as it is.
// A pause of 600 seconds is added, giving 12:11:30. The second pause appears to last -7200 seconds
// and must not turn the server's time back, so the same time is expected again.
TEST_F(RequestHandlerTest, TheServersClockRunsOnThroughPauses) {
    clock->UpdateServerDateTime("2030-01-01T12:00:00.000Z");
    Clock::Advance(90);
    EXPECT_EQ(clock->GetServerDateTime(), DateTime::Of(2030, 1, 1, 12, 1, 30));
    clock->UpdateServerDateTime("soon");
    EXPECT_EQ(clock->GetServerDateTime(), DateTime::Of(2030, 1, 1, 12, 1, 30));
    for (double pause : {600, -7200}) {  // in the second one the player sets the device's clock back
        Program::SetPaused(true);
        Clock::Advance(pause);
        Program::SetPaused(false);
        EXPECT_EQ(clock->GetServerDateTime(), DateTime::Of(2030, 1, 1, 12, 11, 30));
    }
}

}  // namespace
}  // namespace gridlane
