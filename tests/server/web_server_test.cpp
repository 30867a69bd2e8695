/*
 * The web and socket tests run a GameServer behind a WebServer on a background thread and talk to
 * it over real loopback connections, with HttpClient for single requests and GameSocketDotIO for
 * conversations. Two small endpoints, registered as static objects, send back what they get, so a
 * test can compare both ends. Socket events are collected in a locked list, and a test waits for a
 * certain number of them before it compares. The LocalServer tests need no such thread: they start
 * the server as a process, kill it and read its complaints.
 */
#include <netinet/in.h>
#include <unistd.h>

#include <csignal>
#include <thread>

#include "engine/core/file.h"
#include "foundation/text/uri_text.h"
#include "network/local_server.h"
#include "network/sockets/game_socket_dot_io.h"
#include "platform/data_folder.h"
#include "platform/http_client.h"
#include "server/game_server.h"

namespace gridlane {
namespace {

using testing::ElementsAre;
using namespace std::chrono_literals;

// Most texts come straight back, but "remind me" and "fail" are only stored and take effect in the
// next OnTick. So a test can see a message that answers nothing, and an exception thrown outside
// OnMessage.
class EchoConversation : public Conversation {
public:
    explicit EchoConversation(std::shared_ptr<ServerSocket> socket) : m_socket(std::move(socket)) {
        m_socket->Send("hello");
    }
    void OnMessage(std::string_view text) override {
        if (text == "bye") {
            m_socket->Close();
        } else if (text == "remind me" || text == "fail") {
            m_willDo = text;
        } else {
            m_socket->Send(std::string(text));
        }
    }
    void OnTick() override {
        // The task is emptied before it is carried out, so one request brings one reminder and not
        // another with each tick.
        std::string task = std::exchange(m_willDo, {});
        if (task == "remind me") {
            m_socket->Send("reminder");
        } else if (task == "fail") {
            throw std::runtime_error("This conversation has a fault");
        }
    }

private:
    std::string m_willDo;  // with the next tick
    std::shared_ptr<ServerSocket> m_socket;
};
const SocketEndpoint s_echo("test/echo", [](Call&, std::shared_ptr<ServerSocket> socket) {
    return std::make_unique<EchoConversation>(std::move(socket));
});
// The plus sign turns the lambda into a plain function pointer. The tests ask this endpoint
// without a token and expect 200.
const Endpoint s_quote(
    "quote", +[](Call& call, Json& answer) { answer["payload"] = call.payload; }, Endpoint::For::Everybody);

/// A server on a thread of its own, reached through the loopback interface.
class WebServerTest : public testing::Test {
protected:
    // Stop has to come before join, which waits until Run returns. Both happen in the destructor's
    // body, while the server objects still exist; a thread that is still joinable when it is
    // destroyed would end the whole program.
    ~WebServerTest() override {
        web.Stop();
        m_thread.join();
    }

    // Looks at the condition about every millisecond, for 10 seconds at most. A timeout is
    // recorded as a failure but leaves only this function: the calling test goes on.
    static void WaitFor(const std::function<bool()>& condition) {
        for (auto end = std::chrono::steady_clock::now() + 10s; !condition(); std::this_thread::sleep_for(1ms)) {
            ASSERT_LT(std::chrono::steady_clock::now(), end);
        }
    }
    // Sends a request and blocks until its answer is there, so it doesn't suit a request that is
    // meant to stay unanswered.
    HttpResponse Ask(const std::string& path, std::optional<std::string> body = {},
                     std::map<std::string, std::string> headers = {}) {
        auto exchange = http.Send({"http://" + web.Address() + "/" + path, std::move(headers), std::move(body)});
        WaitFor([&] { return exchange->IsDone(); });
        return exchange->Response();
    }

    GameServer game{{}};
    // Port 0 lets the system pick a free port, so test processes can run side by side. The tests
    // learn the real one from Address().
    WebServer web{game, 0};
    HttpClient http;

private:
    // Must stay the last member: members are initialized in the order of their declaration, so the
    // server is complete before the thread calls Run.
    std::thread m_thread{[this] { web.Run(); }};
};

TEST_F(WebServerTest, CarriesRequestsAndAnswers) {
    HttpResponse answer = Ask("quote", R"({"a":"\u00fc"})");
    EXPECT_EQ(answer.status, 200);
    EXPECT_EQ(Json::parse(answer.body)["payload"]["a"], "ü");
    EXPECT_EQ(Ask("quote", "{").status, 400);
    // Each placeholder pads an empty string to 500000 characters, one with opening and one with
    // closing brackets, while the doubled braces stand for single ones. The body is thus
    // well-formed JSON, {"a":[[...]]}, nested 500000 deep, and has to be refused instead of
    // exhausting the stack.
    EXPECT_EQ(Ask("quote", fmt::format(R"({{"a":{:[>500000}{:]>500000}}})", "", "")).status, 400) << "too deep to copy";
    EXPECT_EQ(Ask("nowhere").status, 404);
    EXPECT_EQ(Ask("api/game/register", "{}", {{"Authorization", "Bearer a.b.c"}}).status, 401);
}

TEST_F(WebServerTest, AnswersAsBadlyAsARequestWants) {
    // The Disturb header holds JSON that tells the server how to misbehave for this one request:
    // with another status, with a delay in seconds (0.2 gives the 200ms below), or with no answer
    // at all.
    EXPECT_EQ(Ask("quote", {}, {{"Disturb", R"({"status": 503})"}}).status, 503);
    auto start = std::chrono::steady_clock::now();
    EXPECT_EQ(Ask("quote", {}, {{"Disturb", R"({"late": 0.2})"}}).status, 200);
    EXPECT_GE(std::chrono::steady_clock::now() - start, 200ms);

    // Sent without Ask, which would wait for this answer until its time ran out. The exchange is
    // kept in a variable so that the request stays open during the next one.
    auto silent = http.Send({"http://" + web.Address() + "/quote", {{"Disturb", R"({"never": true})"}}});
    EXPECT_EQ(Ask("quote").status, 200);  // the silent request holds up no other
    EXPECT_FALSE(silent->IsDone());
}

TEST_F(WebServerTest, RefusesWhatAPageOnTheWebAsks) {
    // A browser names the host it believes to be asking in Host, even if that name resolves to
    // this machine, and the site of the page in Origin. A foreign name in either is refused,
    // although the endpoint itself is open to everybody.
    EXPECT_EQ(Ask("quote", {}, {{"Host", "elsewhere.example"}}).status, 403);
    EXPECT_EQ(Ask("quote", {}, {{"Origin", "https://elsewhere.example"}}).status, 403);
}

TEST_F(WebServerTest, HangsUpOnTheOldestOfTooManyIdleConnections) {
    sockaddr_in address{.sin_family = AF_INET,
                        .sin_port = htons(std::stoi(web.Address().substr(web.Address().find(':') + 1))),
                        .sin_addr = {htonl(INADDR_LOOPBACK)},
                        .sin_zero = {}};
    std::vector<int> idle(200);
    // These connections are opened one after the other and never send anything, so the first one
    // is the oldest.
    for (int& connection : idle) {
        connection = socket(AF_INET, SOCK_STREAM, 0);
        ASSERT_EQ(connect(connection, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
    }
    EXPECT_EQ(Ask("quote").status, 200);
    // A recv of 0 bytes means that the other side has closed the connection. With MSG_DONTWAIT, a
    // connection that is still open gives -1 at once, and the wait goes on. The lambda is mutable
    // because recv may write into its captured character.
    WaitFor([&, sign = '\0']() mutable { return recv(idle.front(), &sign, 1, MSG_DONTWAIT) == 0; });
    std::ranges::for_each(idle, close);
}

TEST_F(WebServerTest, AMissingServerIsAnErrorWithoutStatus) {
    // Relies on nothing listening at port 1 of this machine. Status 0 then tells that no HTTP
    // answer came, and the error text says why.
    auto exchange = http.Send({"http://127.0.0.1:1/"});
    WaitFor([&] { return exchange->IsDone(); });
    EXPECT_EQ(exchange->Response().status, 0);
    EXPECT_FALSE(exchange->Response().error.empty());
}

class EchoDetails : public IWebsocketServerDetails {
public:
    explicit EchoDetails(std::string url) : m_url(std::move(url)) {}
    std::string Url() const override { return m_url; }

private:
    std::string m_url;
};

/// Records what happens on a socket, on any thread.
class NotingHandler : public IGameSocketConnectionHandlerPingable,
                      public IGameSocketDataReceiveHandler,
                      public IGameSocketDataSendHandler,
                      public IGameSocketErrorHandler {
public:
    void OnOpen(IGameSocket&) override { Note("open"); }
    void OnClose(IGameSocket&, const std::string&, int code) override { Note(fmt::format("close {}", code)); }
    void OnPingSuccess(IGameSocket&, int) override { Note("ping"); }
    void OnPingFail(IGameSocket&, int) override { Note("no ping"); }
    void OnDataReceiveSuccess(IGameSocket&, const std::string& text, const std::string&) override { Note(text); }
    // These two leave no note, so they don't count in WaitForNotes.
    void OnDataReceiveFailure(IGameSocket&, const std::string&) override {}
    void OnSendBegin(IGameSocket&, const std::string&) override {}
    // The size counts bytes: "grüße" has five letters but is noted as "sent 7", because ü and ß
    // take two bytes each in UTF-8.
    void OnSendSuccess(IGameSocket&, int size) override { Note(fmt::format("sent {}", size)); }
    void OnSendFailure(IGameSocket&, const std::string&) override { Note("not sent"); }
    void OnError(IGameSocket&, const std::string&, GameSocketErrorCode code) override {
        Note(fmt::format("error {}", ToText(code)));
    }
    // Returns a copy made under the lock, so a test can compare it while other threads add notes.
    std::vector<std::string> Notes() const {
        std::lock_guard lock(m_lock);
        return m_notes;
    }

private:
    void Note(std::string text) {
        std::lock_guard lock(m_lock);
        m_notes.push_back(std::move(text));
    }
    mutable std::mutex m_lock;
    std::vector<std::string> m_notes;
};

class GameSocketTest : public WebServerTest {
protected:
    GameSocketTest() { NewSocket(); }
    // Also starts a second connection within one test. The new handler has an empty list, so the
    // counts for WaitForNotes begin at zero again.
    void NewSocket() {
        handler = std::make_shared<NotingHandler>();
        socket = std::make_unique<GameSocketDotIO>(1.f);
        socket->SetHandlers(handler, handler, handler, handler);
    }
    // Each call creates a new player and an access token for it. The token travels in the URL's
    // query and is escaped because "Bearer " contains a space; the parameter behind it shows that
    // the token ends at the ampersand.
    EchoDetails Details() {
        std::string token = "Bearer " + game.NewToken(TokenKind::Access, game.GetPlayers().Create().get());
        return EchoDetails("ws://" + web.Address() + "/test/echo?Authorization=" + EscapeUriText(token) + "&more=1");
    }
    void WaitForNotes(size_t count) {
        WaitFor([&] { return handler->Notes().size() >= count; });
    }

    // Both are destroyed before the destructor of WebServerTest stops the server, so the socket
    // goes while the server still runs.
    std::shared_ptr<NotingHandler> handler;
    std::unique_ptr<GameSocketDotIO> socket;
};

TEST_F(GameSocketTest, TalksUntilOneSideCloses) {
    socket->Connect(Details());
    EXPECT_EQ(socket->State(), GameSocketState::CONNECTED);
    WaitForNotes(2);
    // The empty text leaves no note: the two new ones are "sent 7" and the echo of the second
    // text.
    socket->SendAsync("");
    socket->SendAsync("grüße");
    WaitForNotes(4);
    socket->Update(2);
    WaitForNotes(5);
    socket->SendAsync("bye");
    WaitForNotes(7);
    // Unordered, because the note about a sent text and the server's reply to it may come in
    // either order.
    EXPECT_THAT(handler->Notes(),
                testing::UnorderedElementsAre("open", "hello", "sent 7", "grüße", "ping", "sent 3", "close 1000"));

    NewSocket();
    socket->Connect(Details());
    WaitForNotes(2);
    socket->Close();
    // Compared without waiting, so Close may return only after the closing has been noted.
    EXPECT_THAT(handler->Notes(), ElementsAre("open", "hello", "close 1000"));
    EXPECT_EQ(socket->State(), GameSocketState::CLOSED);
}

TEST_F(GameSocketTest, HearsWhatTheServerSaysUnasked) {
    socket->Connect(Details());
    socket->SendAsync("remind me");
    // The four notes are "open", "hello", "sent 9" and "reminder"; "remind me" itself isn't
    // echoed.
    WaitForNotes(4);
    EXPECT_EQ(handler->Notes().back(), "reminder");
}

TEST_F(GameSocketTest, IsClosedWhenTheServerFails) {
    // Atomic, because the listener can be called on the server's thread. It refers to this
    // variable, so it has to be removed before the test ends.
    std::atomic<int> exceptions = 0;
    int listener = Log::Listen([&](const LogEntry& entry) { exceptions += entry.level == LogLevel::Exception; });
    socket->Connect(Details());
    socket->SendAsync("fail");
    WaitForNotes(4);
    Log::StopListening(listener);
    // An exception in a tick reaches the client as an ordinary close, and the log exactly once.
    EXPECT_EQ(handler->Notes().back(), "close 1000");
    EXPECT_EQ(exceptions, 1);
}

TEST_F(GameSocketTest, CanBeClosedWhileItConnects) {
    socket->ConnectAsync(Details());
    socket->Close();
    EXPECT_EQ(socket->State(), GameSocketState::CLOSED);
    // Contains, because "open" may or may not have been noted before the close.
    EXPECT_THAT(handler->Notes(), testing::Contains("close 1000"));
}

TEST_F(GameSocketTest, AConnectionLostInMidMessageIsReportedAndTheNextOneWorks) {
    // The entry spoils only one connection: the second one below works without the script being
    // changed. Code 1006 stands for a connection that ended without a closing handshake.
    game.GetScript().Add(Json::parse(R"([{"path": "test/echo", "broken": true}])"));
    socket->ConnectAsync(Details());
    WaitForNotes(2);
    EXPECT_THAT(handler->Notes(), ElementsAre("open", "close 1006"));

    NewSocket();
    socket->ConnectAsync(Details());
    WaitForNotes(2);
    EXPECT_THAT(handler->Notes(), ElementsAre("open", "hello"));
}

TEST_F(GameSocketTest, ARefusedConnectionIsAnError) {
    // The URL has no token, so the server refuses it. The error is noted before the close, and
    // "open" never is.
    socket->Connect(EchoDetails("ws://" + web.Address() + "/test/echo"));
    WaitForNotes(2);
    EXPECT_THAT(handler->Notes(), ElementsAre("error ISSUE_CONNECTING_TO_SERVER", "close 1006"));
    EXPECT_TRUE(socket->HasError());
}

// Binding fails as long as another socket holds the port. The probe is closed either way, so it
// doesn't occupy the port itself.
bool CanTakePort(const std::string& address) {
    int port = std::stoi(address.substr(address.find(':') + 1));
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_port = htons(static_cast<uint16_t>(port));
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    int other = socket(AF_INET, SOCK_STREAM, 0);
    bool isFree = bind(other, reinterpret_cast<sockaddr*>(&place), sizeof place) == 0;
    close(other);
    return isFree;
}

TEST(LocalServer, RunsAsLongAsItsObject) {
    HttpClient http;
    // Gives 404 if a server answers, as it doesn't know this path, and 0 if nobody does.
    auto status = [&](const std::string& address) {
        auto exchange = http.Send({"http://" + address + "/nowhere"});
        while (!exchange->IsDone()) {
            std::this_thread::sleep_for(1ms);
        }
        return exchange->Response().status;
    };
    std::string address;
    std::unique_ptr<LocalServer> other;  // must not keep the first one alive
    {
        LocalServer server({});
        // Killed before anybody has asked for its address; the address and a request must work all
        // the same.
        kill(server.Process(), SIGKILL);
        address = server.Address();
        EXPECT_EQ(status(address), 404);
        pid_t first = server.Process();
        kill(first, SIGKILL);
        // Waits until the process is dead, but WNOWAIT leaves its exit status to be collected, so
        // LocalServer can still notice the death itself.
        waitid(P_PID, static_cast<id_t>(first), nullptr, WEXITED | WNOWAIT);
        EXPECT_FALSE(CanTakePort(address)) << "no other program gets it meanwhile";
        // Goes on until there is a new process and it answers, for 1000 rounds at most.
        for (int i = 0; i < 1000 && (server.Process() == first || status(address) == 0); ++i) {
            server.KeepRunning();
            std::this_thread::sleep_for(10ms);
        }
        EXPECT_EQ(status(address), 404) << "it is started again at the same address";
        other = std::make_unique<LocalServer>(std::vector<std::string>{});
    }
    EXPECT_EQ(status(address), 0);
    EXPECT_EQ(status(other->Address()), 404);
}

TEST(LocalServer, ThatCannotStartSaysWhy) {
    std::string players = DataFolder::Path() / "players_in_use.db";
    LocalServer first({"--players", players});
    EXPECT_NE(first.Address(), "");
    // Only the first entry names std::tuple: the type of the list is deduced from it, and the bare
    // braces are converted to it.
    for (auto [option, value, fault] : {std::tuple("--players", players, StartFault::PlayersInUse),
                                        {"--players", "/nonexistent/players.db", StartFault::PlayersNotKept},
                                        {"--nonsense", "", StartFault::Other}}) {
        LocalServer refused({option, value});
        EXPECT_EQ(refused.Address(), "");
        EXPECT_EQ(refused.Fault(), fault) << option << value;
    }
}

TEST(LocalServer, NamesWhatIsWrongWithItsOptions) {
    // The server program is expected in the same folder as the running test program.
    std::string program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("gridlane-server");
    std::string script = DataFolder::Path() / "script.json";
    File::Write(script, "{ no JSON");
    for (auto [options, complaint] : {std::pair(std::string("--players ''"), "--players needs something behind it."),
                                      {"--disturb " + script, "script.json isn't a list of disturbances"}}) {
        // popen reads only standard output, so the shell joins the error output to it. The shell
        // also turns the two quotes into an empty argument. pclose waits for the program, which
        // therefore has to end by itself.
        std::unique_ptr<FILE, int (*)(FILE*)> output(popen((program + " " + options + " 2>&1").c_str(), "r"), &pclose);
        char line[1024] = "";
        EXPECT_TRUE(std::fgets(line, sizeof line, output.get()));
        EXPECT_THAT(line, testing::HasSubstr(complaint));
    }
}

}  // namespace
}  // namespace gridlane
