/*
 * Checks the connection's queue: which request goes first, when one is sent again, and how each
 * ends exactly once. Rules given to the server's script disturb chosen paths, and the tests let
 * the game's time run and compare what was sent with what the callbacks reported. Repeats matter
 * most, because a lost answer must be asked for again without the server doing the work twice.
 * Callbacks and the backend's signals go into one list, so their order is checked as well.
 */
#include "foundation/events/event_router.h"
#include "platform/phone.h"
#include "tests/server/direct_connection.h"

namespace gridlane {
namespace {

using testing::ElementsAre;

void AnswerTest(Call&, Json& answer) {
    answer = Json::object();
}
// Matches every path under test/, so tests can invent names that show up in the list of sent
// paths.
const Endpoint s_test("test/*", &AnswerTest);

class RequestQueueTest : public ConnectionTest {
protected:
    // The signals are connected before the login, so none can be missed. They write to the same
    // list as the callbacks, which shows whether a signal comes before or after the failure.
    void SetUp() override {
        for (auto [signal, name] : {std::pair(&backend->AccountDeleted, "AccountDeleted"),
                                    std::pair(&backend->UsedOnAnotherDevice, "UsedOnAnotherDevice"),
                                    std::pair(&backend->UpgradeRequired, "UpgradeRequired"),
                                    std::pair(&backend->EndpointDisabled, "EndpointDisabled"),
                                    std::pair(&backend->RegionUnsupported, "RegionUnsupported")}) {
            signal->Add(backend.Get(), [this, name] { outcomes.emplace_back(name); });
        }
        ConnectAndLogIn();
    }
    void Ask(const std::string& path, std::shared_ptr<const TimeoutErrorSettings> settings = nullptr) {
        connection->Execute(
            path, nullptr, [this](const Json&) { outcomes.emplace_back("success"); },
            [this](int status, const std::string&) { outcomes.push_back(fmt::format("failure {}", status)); },
            RequestPriority::Normal, std::move(settings));
    }
    // Gives one gap fewer than there were sends, so a request sent once yields an empty list.
    std::vector<double> SecondsBetweenSends() const {
        std::vector<double> seconds;
        for (size_t i = 1; i < http->sent.size(); ++i) {
            seconds.push_back(http->sent[i].time - http->sent[i - 1].time);
        }
        return seconds;
    }

    std::vector<std::string> outcomes;
};

// Statuses that may pass, such as 408 or 503, are sent three times, with gaps of 1 and 2 seconds,
// and then end with the 7 from the settings. Others end at once with their own status, negative
// where a signal tells of it first. 423 is different: it is repeated, keeps its status, and its
// signal follows the failure.
TEST_F(RequestQueueTest, EachStatusHasItsAttemptsBackoffAndEnd) {
    struct Case {
        int status;  // 0: no answer at all
        std::vector<double> secondsBetweenSends;
        std::string outcome;
    };
    const Case kCases[] = {
        {0, {32, 32}, "failure 7"},
        {201, {}, "failure 201"},
        {400, {}, "failure 400"},
        {401, {}, "failure 401"},
        {408, {1, 2}, "failure 7"},
        {410, {}, "AccountDeleted, failure -410"},
        {423, {1, 2}, "failure 423, UsedOnAnotherDevice"},
        {426, {}, "UpgradeRequired, failure -426"},
        {429, {1, 2}, "failure 7"},
        {442, {}, "EndpointDisabled, failure -442"},
        {451, {}, "RegionUnsupported, failure -451"},
        {500, {1, 2}, "failure 7"},
        {503, {1, 2}, "failure 7"},
        {504, {1, 2}, "failure 7"},
    };
    auto settings = std::make_shared<TimeoutErrorSettings>(TimeoutErrorSettings{4, 7, "given up"});
    for (const Case& expected : kCases) {
        SCOPED_TRACE(expected.status);
        // An undisturbed request goes ahead of each case, and the records are emptied afterwards,
        // so only the case's own sends are measured.
        Ask("test/before");
        RunSeconds(2);
        http->sent.clear();
        outcomes.clear();
        std::string path = fmt::format("test/{}", expected.status);
        // Zero times sets no limit, so the rule meets every repeat. Status 0 in the table becomes
        // an answer that never comes.
        Json rule{{"path", path}, {"times", 0}, {"status", expected.status}, {"never", expected.status == 0}};
        server.GetScript().Add(Json::array({rule}));
        Ask(path, settings);
        // Without an answer the three sends alone take 64 seconds, and the last one has to run out
        // too.
        RunSeconds(120);
        EXPECT_THAT(SecondsBetweenSends(), testing::Pointwise(testing::DoubleNear(0.1), expected.secondsBetweenSends));
        EXPECT_EQ(fmt::format("{}", fmt::join(outcomes, ", ")), expected.outcome);
    }
}

TEST_F(RequestQueueTest, SendsTheMostUrgentFirstAndTheOldestAmongEquals) {
    for (auto [path, priority] : {std::pair("test/normal", RequestPriority::Normal),
                                  {"test/high", RequestPriority::High},
                                  {"test/late", RequestPriority::Normal},
                                  {"test/low", RequestPriority::Low}}) {
        // Gives each request its own time, so that age decides between equal priorities.
        Clock::Advance(0.001);
        connection->Execute(path, nullptr, nullptr, nullptr, priority, nullptr);
    }
    Disturb(R"([{"path": "test/normal", "status": 503}])");
    RunSeconds(10);
    // After its 503, test/normal is repeated before test/late: a request keeps its age when it
    // goes back into the queue.
    EXPECT_THAT(SentPaths(), ElementsAre("test/high", "test/normal", "test/normal", "test/late", "test/low"));
}

TEST_F(RequestQueueTest, ARequestObjectEndsAlsoWhenItCannotReadItsAnswer) {
    struct Question : CorvexBackend::Request {
        std::string Name() const override { return "test/a"; }
        int NumArgs() const override { return 0; }
        void Prepare(Json&) override {}
        // The answer is an empty object, so at() throws. The request must then count as complete
        // but not succeeded, and its callback must still run once.
        void ParseResponse(const Json& answer) override { answer.at("missing"); }
    };
    auto question = std::make_shared<Question>();
    backend->Execute(question, [this](const auto& ended) { outcomes.push_back(ended->Name()); });
    EXPECT_FALSE(question->Complete());
    RunSeconds(2);
    EXPECT_TRUE(question->Complete());
    EXPECT_FALSE(question->Succeeded());
    EXPECT_THAT(outcomes, ElementsAre("test/a"));
}

// A 504 would otherwise be sent three times. With requeueing off it ends after one send, with its
// own status.
TEST_F(RequestQueueTest, WithoutRequeueingARetryableAnswerFailsAtOnce) {
    Disturb(R"([{"path": "test/a", "status": 504, "message": "busy"}])");
    connection->SetAllowRequestRequeue(false);
    Ask("test/a");
    RunSeconds(5);
    EXPECT_THAT(outcomes, ElementsAre("failure 504"));
}

// Status 507 is repeated even with requeueing off. The 20 refusals outlast the first 10 seconds,
// in which FullFolder gives the folder from the message, and are used up before 40 seconds have
// passed. Success clears the folder again.
TEST_F(RequestQueueTest, AServerWhoseDiskIsFullIsAskedUntilThereIsRoom) {
    Disturb(R"([{"path": "test/a", "status": 507, "message": "/home/jo", "times": 20}])");
    connection->SetAllowRequestRequeue(false);  // as while the game loads the player's state
    Ask("test/a");
    RunSeconds(10);
    EXPECT_EQ(connection->FullFolder(), "/home/jo");
    RunSeconds(30);
    EXPECT_THAT(outcomes, ElementsAre("success"));
    EXPECT_EQ(connection->FullFolder(), "");
}

TEST_F(RequestQueueTest, WaitsForAWhileAfterTheDeviceWasOffline) {
    std::vector<bool> changes;
    connection->ConnectionStateChanged.Add(connection.get(), [&](bool isOnline) { changes.push_back(isOnline); });
    Phone::Current().isConnected = false;
    // Gives the connection frames in which to notice that the device is offline. Otherwise the
    // state would be back before anyone had looked.
    RunFrames(2);
    Ask("test/a");
    Phone::Current().isConnected = true;
    // Nothing may be done after 4.5 seconds and all must be done after 5.5, so the wait lies
    // between the two.
    RunSeconds(4.5);
    EXPECT_THAT(outcomes, testing::IsEmpty());
    RunSeconds(1);
    EXPECT_THAT(outcomes, ElementsAre("success"));
    EXPECT_THAT(changes, ElementsAre(false, true));
}

// The first answer is lost after the work was done, and the repeat must bring that same answer. If
// the repeat were carried out anew, the two purchases would report 2 and 3, not 1 and 2.
TEST_F(RequestQueueTest, AnAnswerThatGotLostIsGivenAgainWithoutRepeatingTheWork) {
    // Static, because the endpoint's lambda becomes a plain function pointer and cannot capture.
    // It is set to zero separately, so that running the test again starts afresh.
    static int s_carriedOut;
    s_carriedOut = 0;
    static const Endpoint s_buy("buy", +[](Call&, Json& answer) { answer["bought"] = ++s_carriedOut; });
    Disturb(R"([{"path": "buy", "never": true}])");
    std::vector<int> bought;
    for (int i = 0; i < 2; ++i) {
        connection->Execute(
            "buy", Json::object(), [&](const Json& answer) { bought.push_back(answer["bought"]); }, nullptr,
            RequestPriority::Normal, nullptr);
    }
    RunSeconds(40);
    EXPECT_THAT(bought, ElementsAre(1, 2));
    // The nonce marks a repeat: both sends of the first purchase share one, and the second
    // purchase has its own although its content is equal.
    EXPECT_EQ(http->sent[0].headers["Corvex-Nonce"], http->sent[1].headers["Corvex-Nonce"]);
    EXPECT_NE(http->sent[1].headers["Corvex-Nonce"], http->sent[2].headers["Corvex-Nonce"]);
}

TEST_F(RequestQueueTest, NothingComesBetweenALostAnswerAndItsRepeat) {
    static int s_sold;
    static const Endpoint s_sell("sell", +[](Call&, Json& answer) { answer["sold"] = ++s_sold; });
    // In the second mishap the first answer is unreadable and the repeat then meets an expired
    // login, so a refresh comes in between and the sale must still count once.
    for (const char* mishap : {R"([{"path": "sell", "never": true}])",
                               R"([{"path": "sell", "broken": true}, {"path": "sell", "expired": true}])"}) {
        s_sold = 0;
        http->sent.clear();
        Disturb(mishap);
        connection->Execute("sell", Json::object(), nullptr, nullptr, RequestPriority::Normal, nullptr);
        // Lets the sale be sent before the more urgent requests are queued. Otherwise they would
        // simply go first.
        RunFrames(3);
        connection->Execute("test/change", Json::object(), nullptr, nullptr, RequestPriority::High, nullptr);
        connection->Execute("test/question", nullptr, nullptr, nullptr, RequestPriority::High, nullptr);
        backend->LogInWithDeviceId("", "");
        RunSeconds(40);
        EXPECT_EQ(s_sold, 1) << mishap;
        std::vector<std::string> others = SentPaths();
        // The sale's repeats and the refresh differ between the mishaps, so they are taken out.
        // What remains must come in one order, with the login ahead of the two urgent requests.
        std::erase_if(others, [](const std::string& path) { return path == "sell" || path == "api/refresh"; });
        EXPECT_THAT(others, ElementsAre("api/game/login_v2", "test/change", "test/question"));
    }
}

// Neither equal content nor an empty answer may make the server take a new request for a repeat,
// so three requests mean three times the work.
TEST_F(RequestQueueTest, EqualRequestsWithEmptyAnswersAreEachCarriedOut) {
    static int s_carriedOut;
    s_carriedOut = 0;
    static const Endpoint s_gather(
        "gather", +[](Call&, Json& answer) {
            ++s_carriedOut;
            answer = Json::object();
        });
    for (int i = 0; i < 3; ++i) {
        connection->Execute("gather", Json::object(), nullptr, nullptr, RequestPriority::Normal, nullptr);
    }
    RunSeconds(5);
    EXPECT_EQ(s_carriedOut, 3);
}

// One request is under way and one still waits in the queue when Connect replaces the connection.
// Both must fail with -1, and the 40 seconds show that no later answer or repeat reaches their
// callbacks.
TEST_F(RequestQueueTest, WhatIsOpenWhenTheConnectionIsReplacedIsDropped) {
    Disturb(R"([{"path": "test/sent", "never": true}])");
    Ask("test/sent");
    RunSeconds(1);
    Ask("test/waiting");
    Connect();
    RunSeconds(40);
    EXPECT_THAT(outcomes, ElementsAre("failure -1", "failure -1"));
}

// Every tenth request is disturbed, by 15 kinds in turn. Success and failure raise the same
// counter, so a request that ended twice or not at all has a count other than 1.
TEST_F(RequestQueueTest, TenThousandRequestsOnABadDayEndOnceEach) {
    constexpr int kRequests = 10'000;
    const char* const kDisturbances[] = {
        R"({"status": 400})", R"({"status": 408})",  R"({"status": 410})",
        R"({"status": 423})", R"({"status": 429})",  R"({"status": 442})",
        R"({"status": 451})", R"({"status": 500})",  R"({"status": 504})",
        R"({"never": true})", R"({"broken": true})", R"({"expired": true, "times": 1})",
        R"({"late": 3})",     R"({"status": 426})",  R"({"status": 200, "message": "no JSON"})",
    };
    std::vector<int> callbacks(kRequests);
    for (int i = 0; i < kRequests; ++i) {
        std::string path = fmt::format("test/{}", i);
        if (i % 10 == 0) {
            Json rule = Json::parse(kDisturbances[i / 10 % std::size(kDisturbances)]);
            rule["path"] = path;
            // The limit changes with each full round of 15 kinds. Request 0 meets its 400 without
            // limit, and request 150 meets the same kind once. The "expired" rule brings its own
            // limit, which value() leaves in place.
            rule["times"] = rule.value("times", i / 150 % 2);  // once or always
            server.GetScript().Add(Json::array({rule}));
        }
        // Distinct times fix the order of equal priorities, so test/last is the youngest of all.
        Clock::Advance(1e-6);
        connection->Execute(
            path, nullptr, [&callbacks, i](const Json&) { ++callbacks[i]; },
            [&callbacks, i](int, const std::string&) { ++callbacks[i]; }, RequestPriority::Normal, nullptr);
    }
    Clock::Advance(1e-6);
    Ask("test/last");
    // Signals such as AccountDeleted also land in outcomes, so the loop waits for the word
    // "success", which only test/last can add.
    while (outcomes.empty() || outcomes.back() != "success") {
        RunFrames(1, 0.5);
    }
    EXPECT_EQ(std::ranges::count(callbacks, 1), kRequests);
    EXPECT_THAT(loginErrors, testing::IsEmpty());
}

}  // namespace
}  // namespace gridlane
